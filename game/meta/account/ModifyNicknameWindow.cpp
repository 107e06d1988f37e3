/*
 * Takes a new name from the input field to the server and reacts to the answer. The price steers
 * the whole window: at zero or less there is no close button and the name goes out at once, above
 * zero the coins are checked and the player is asked first. From SendName until OnModifyNickname
 * the running reply timer makes OnButton_Ok ignore clicks. Each answer is followed by a request
 * for the next price, which comes back through InitPrice. If the player logs in again meanwhile,
 * OnRelogin works out from the nickname whether the rename went through.
 */
#include "game/meta/account/ModifyNicknameWindow.h"

#include "base/PlainText.h"
#include "engine/assets/Material.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/text/MaskWord.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/meta/store/Purse.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/SendRecord.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_grayMaterial = "MAT_Gray";
constexpr float c_moveTime = 0.3f;
const Vector3 c_above(0, 1000, 0);

std::string LocalizeOwn(const std::string& key) {
    return Localize("UI/ModifyNicknameWindow/" + key);
}

}  // namespace

void ModifyNicknameWindow::OnOpen() {
    reply.Attach(*this);
    AddEventListener<ModifyNickname2Client>({this, &ModifyNicknameWindow::OnModifyNickname});
    AddEventListener<UserData2Client>({this, &ModifyNicknameWindow::OnRelogin});
    // Just after a rename, the price at hand is still that of the last one.
    AddEventListener<RequestModifyName2Client>([this] { InitPrice(Player::GetUserData()->reNamePrice); });
    inputField = GetInputField("InputField");
    InitRandomNames();
    AddOnClickListener("Button_Ok", {this, &ModifyNicknameWindow::OnButton_Ok});
    AddOnClickListener("Button_Random", {this, &ModifyNicknameWindow::OnButton_Random});
    AddOnClickListener("Button_Close", [this] { Close(); });
    SetMale(true);
    // OnRelogin compares the nickname with this one to find out whether a rename has got through.
    nameAtOpening = Player::user->nickName;
    inputField->SetText(nameAtOpening);
    InitWordFilter();
    InitPrice(Player::GetUserData()->reNamePrice);
}

void ModifyNicknameWindow::OnClose() {
    // mat_gray is set only if some price was too high, so a window that never loaded the material
    // releases nothing.
    if (mat_gray) ResourceManager::DestoryAssetsCounter(c_grayMaterial);
    mat_gray = nullptr;
}

Routine ModifyNicknameWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_WoodFall");
    AnimSystem::TguiMove(m_uiRoot, c_above, Vector3(0),
                         {.time = c_moveTime, .interp = InterpType::OutBack, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}

Routine ModifyNicknameWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // An enter move that is still running would pull the root the other way.
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiMove(m_uiRoot, std::nullopt, c_above,
                         {.time = c_moveTime, .interp = InterpType::InBack, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}

void ModifyNicknameWindow::InitWordFilter() {
    const Ref<MaskWord> filter = GetPart<MaskWord>("InputField");
    filter->Init([](bool isFiltered) {
        if (isFiltered) MiniHintWindow::ShowHint("UI/Public/MaskWord");
    });
    // Only the exact value "true" turns the filter off; a missing property counts as "false" and
    // leaves it on.
    filter->SetEnabled(SDKManager::GetProperties("CloseHealthGamePact", "false") != "true");
}

// --- Random names

void ModifyNicknameWindow::InitRandomNames() {
    const std::string adjectives = LocalizeOwn("AdjName"), men = LocalizeOwn("FirstNameMan"),
                      women = LocalizeOwn("FirstNameWoman"), lastNames = LocalizeOwn("LastName");
    // The two lists below hold the same strings that Init gets here and differ only in the second
    // one, so a text must go into both places unchanged.
    randomString.Init({adjectives, men, women, lastNames}, ',');
    maleName = {adjectives, men, lastNames};
    feMaleName = {adjectives, women, lastNames};
    addString = {LocalizeOwn("de"), LocalizeOwn("Dot")};
}

void ModifyNicknameWindow::SetMale(bool male) {
    isMale = male;
    SetActive("Chosen_Male", isMale);
    SetActive("Chosen_Female", !isMale);
}

void ModifyNicknameWindow::ChangeSex(bool male) {
    SetMale(male);
    OnButton_Random();
}

void ModifyNicknameWindow::OnButton_Random() {
    inputField->SetText(randomString.GetRandomResult(isMale ? maleName : feMaleName, addString).value_or(""));
}

// --- Renaming

const Ptr<Material>& ModifyNicknameWindow::GetMat_gray() {
    if (!mat_gray) mat_gray = ResourceManager::Load<Material>(c_grayMaterial);
    return mat_gray;
}

// Price 0 hides the close button and shows the plain OK text. Price 100 with 80 coins shows the
// close button and the price, and grays the OK button. The gray is only a look: OnButton_Ok still
// takes the click and checks the coins itself.
void ModifyNicknameWindow::InitPrice(int newPrice) {
    price = newPrice;
    const bool isPaid = price > 0;
    SetActive("Button_Close", isPaid);
    SetActive("txt_ok", !isPaid);
    SetActive("img_price", isPaid);
    SetText("txt_price", std::to_string(price));
    GetImage("Button_Ok")->SetMaterial(Player::GetUserData()->coin < price ? GetMat_gray() : nullptr);
}

void ModifyNicknameWindow::OnButton_Ok() {
    if (reply.IsRunning()) return;
    const std::string name = inputField->GetText();
    if (PlainText::IsBlank(name)) {
        MiniHintWindow::ShowHint("UI/Public/NoEmpty");
    } else if (name.size() > c_nameLengh) {
        // The limit counts bytes: in UTF-8, 13 characters of three bytes make 39 and pass, 14 make
        // 42 and land here.
        MiniHintWindow::ShowHint("UI/Public/NameTooLong");
        inputField->SetText("");
    } else if (!Purse::CheckCoins(price)) {
        return;  // it has told why
    } else if (price <= 0) {
        // A free name skips the comparison below, so it may also be the present one.
        SendName();
    } else if (name == Player::user->nickName) {
        MiniHintWindow::ShowHint("UI/Public/NameNoChange");
    } else {
        const auto question = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ConfirmedWindow>();
        question->InitWindow(PriceType::Coin, float(price), {this, &ModifyNicknameWindow::OnConfirmed}, "");
        question->InitContent(Localize("UI/ModifyNicknameWindow/AskToPay", {price}));
    }
}

void ModifyNicknameWindow::OnConfirmed(const std::string& /*key*/, bool isOk) {
    if (isOk) SendName();
}

void ModifyNicknameWindow::SendName() {
    // Started first, so that OnButton_Ok is already shut when the request goes out.
    reply.Start();
    SendRecord(ModifyNickname2Server{inputField->GetText()});
}

void ModifyNicknameWindow::OnModifyNickname(const Ptr<ModifyNickname2Client>& e) {
    // A refusal, say code 1, shows no hint here; at price 100 the window closes all the same, at
    // price 0 it stays open.
    reply.Stop();
    if (e->code == 0) MiniHintWindow::ShowHint("UI/Public/ReNameSuccess", {}, MiniHintWindow::c_done);
    RequestModifyName2Server::SendMsg();
    // A player without a name can only try another one.
    if (e->code == 0 || price > 0) Close();
}

// The answer may have been lost with the old connection.
void ModifyNicknameWindow::OnRelogin() {
    // A changed nickname means that the rename has arrived, so nothing is left to do here.
    if (Player::user->nickName != nameAtOpening) return Close();
    InitPrice(Player::GetUserData()->reNamePrice);
}
