/*
 * Runs the shop for pets: browsing, unlocking, levelling and choosing the one in use. Everything
 * shown follows from currentSelectItem and the user data, and OnSelectItem draws it anew; answers
 * from the server go through it again instead of changing single controls. CreateList makes the
 * first selection, which ShowLevels, ShowModel and the button handlers rely on. An unlock goes
 * through a question and PayWaitingWindow, a level-up is held by levelUpReply until its answer,
 * and a change of the pet in use shows only when the server confirms it.
 */
#include "game/meta/store/PetsStoreWindow.h"

#include <algorithm>

#include "base/PlainText.h"
#include "engine/anim/SkeletonPlayer.h"
#include "engine/ui/layout/Layout.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/widgets/ScrollArrows.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/PetsItem.h"
#include "game/meta/store/Purse.h"
#include "game/meta/store/ShowPetSkillItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/GuideSyetem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr float c_effectTime = 2;
constexpr int c_secondSkillLevel = 2;  // counted from 0
constexpr int c_thirdSkillLevel = 4;

}  // namespace

void PetsStoreWindow::OnOpen() {
    isOpen = true;
    levelUpReply.Attach(*this);
    AudioPlayManager::PlaySFX2D("UI_Window0");
    AddEventListener<PetUse2Client>({this, &PetsStoreWindow::OnPetUse});
    AddEventListener<BuyPets2Client>({this, &PetsStoreWindow::OnBuyPets});
    AddEventListener<PetLevelUp2Client>({this, &PetsStoreWindow::OnPetLevelUp});
    // Coins affect only the price and its colour, so the model is left alone and keeps its
    // animation.
    AddEventListener<UserCoinChange2Client>({this, &PetsStoreWindow::ShowLevels});
    // After a reconnection the account is new.
    AddEventListener<UserData2Client>([this] { OnSelectItem(currentSelectItem); });
    AddOnClickListener("Button_Close", {this, &PetsStoreWindow::OnButton_Close});
    AddOnClickListener("Button_Unlock", {this, &PetsStoreWindow::OnButton_Unlock});
    AddOnClickListener("Button_Use", {this, &PetsStoreWindow::OnButton_Use});
    AddOnClickListener("Button_Upgrade", {this, &PetsStoreWindow::OnButton_Upgrade});
    CreateList();
    for (const char* guide : {"PayWaiting", "UsePet", "PetWarning"})
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey(guide);
    ScrollArrows::Bob(*this, "Image_arrowDown", {154, 35, 0}, {154, 45, 0});
    ScrollArrows::Bob(*this, "Image_arrowUp", {154, -35, 0}, {154, -45, 0});
}

void PetsStoreWindow::OnClose() {
    isOpen = false;
    CleanUp();
    petItemObjs.clear();
    petShowData = nullptr;
    // UnlockCallBack and the delayed part of SelectAnim check this for null to notice that the
    // store has closed.
    currentSelectItem = nullptr;
}

void PetsStoreWindow::EachFrame() {
    // After OnClose the list is gone, so the arrows are no longer updated.
    if (isOpen) ScrollArrows::Show(*this, "Scroll View");
}

// --- The selection

void PetsStoreWindow::CreateList() {
    for (const Ptr<PetDataGenerate>& pet : DataGenerateManager<PetDataGenerate>::GetAllDataList()) {
        petItemObjs.push_back(CreateItem<PetsItem>(GetGameObject("PetsStoreItem"), "Content"));
        petItemObjs.back()->Init(this, pet);
    }
    const Ref<PetsItem> inUse = GetPetsItem(Player::GetUserData()->usePetKey);
    // A player without a pet in use starts with the first one in the table, which must therefore
    // hold at least one row.
    OnSelectItem(inUse ? inUse : petItemObjs.at(0));
    // Comes after the selection, whose place in the list it looks up.
    ScrollToSelected();
}

// Into the middle of the list's view, as far as its ends allow.
void PetsStoreWindow::ScrollToSelected() {
    // The entries have only just been created; without this the height read below would not
    // include them yet.
    Layout::RebuildNow(*GetGameObject("Content"));
    const float list = GetRectTransform("Content")->GetRect().height;
    const float view = GetRectTransform("Scroll View")->GetRect().height;
    const auto place = std::ranges::find(petItemObjs, currentSelectItem) - petItemObjs.begin();
    // With ten pets in a list 2000 high, a view of 600 and the pet at place 4, its middle is at
    // 2000 * 4.5 / 10 = 900. Then 900 - 300 = 600 is hidden above the view, of at most 1400, and
    // the position is 1 - 600 / 1400, about 0.57, where 1 is the top.
    const float middle = list * (float(place) + 0.5f) / float(petItemObjs.size());
    const float hidden = std::clamp(middle - view / 2, 0.f, std::max(list - view, 0.f));
    // A list that fits needs no scrolling, and the test also keeps the division from having a zero
    // divisor.
    if (list > view) GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(1 - hidden / (list - view));
}

Ref<PetsItem> PetsStoreWindow::GetPetsItem(const std::string& petID) const {
    for (const Ref<PetsItem>& item : petItemObjs)
        if (item->data->m_key == petID) return item;
    return nullptr;
}

bool PetsStoreWindow::GetLockState() const {
    // No selection counts as locked.
    return !currentSelectItem || !currentSelectItem->GetPetInfo();
}

void PetsStoreWindow::OnSelectItem(const Ref<PetsItem>& item) {
    // The item must not be null, as its row is read below. Handlers without a matching pet pass
    // the current selection again.
    currentSelectItem = item;
    for (const Ref<PetsItem>& listed : petItemObjs)
        listed->UpdateUI(listed == item);
    const bool isInUse = item->data->m_key == Player::GetUserData()->usePetKey;
    // Exactly one of the three shows: Unlock for a pet not owned, Use for an owned one, InUse for
    // the one already chosen.
    SetActive("Button_Unlock", GetLockState());
    SetActive("Button_Use", !GetLockState() && !isInUse);
    SetActive("InUse", !GetLockState() && isInUse);
    SetText("Text_PetName", Localize(item->data->m_name));
    SetText("Text_Introduction", Localize(item->data->m_Introduction));
    ShowLevels();
    ShowModel();
}

void PetsStoreWindow::ShowLevels() {
    const PetDataGenerate& row = *currentSelectItem->data;
    const Ptr<GamePetInfo> pet = currentSelectItem->GetPetInfo();
    // A pet not owned is presented at level 0, with level 1 beside it as the preview.
    const int level = pet ? pet->level : 0;
    GetPart<ShowPetSkillItem>("Skill_Level_Current")
        ->Init(level, GetPetLevelDescribtion(row.m_key, level, ""));

    const bool canGrow = level < GamePetInfo::MaxPetLevel;
    for (const char* part : {"Skill_Level_Next", "Image_ShowCoin", "Image_Arrow"})
        SetActive(part, canGrow);
    SetActive("MaxLevel", !canGrow);
    // Growth is previewed for a locked pet too, but the button needs an owned one.
    SetActive("Button_Upgrade", canGrow && pet);
    if (canGrow)
        GetPart<ShowPetSkillItem>("Skill_Level_Next")
            ->Init(level + 1, GetPetLevelDescribtion(row.m_key, level + 1, "green"));

    // The price rises with the level: at 100 per step, level 0 pays 100 and level 2 pays 300. For
    // a locked pet this comes to m_price, the same sum that OnButton_Unlock asks for.
    levelUpPrice = canGrow ? (level + 1) * row.m_price : row.m_price;
    const std::string price = std::to_string(levelUpPrice);
    // Red only warns. The button stays, and CheckCoins decides when it is tapped.
    SetText("Text_NeedMoney",
            Player::GetUserData()->coin < levelUpPrice ? "<color=red>" + price + "</color>" : price);
}

void PetsStoreWindow::ShowModel() {
    // Each selection builds a new model with its own camera, so the previous one has to go first
    // or they would pile up.
    if (petShowData) RemoveModelShowCamera(petShowData);
    // The negative x scale mirrors the figure.
    petShowData = SetRawImageByModelShowCamera(
        "RawImage_Pet", currentSelectItem->data->m_PerfabName,
        {.orthographicSize = 0.85f, .localPosition = {-0.25f, -0.9f, 1}, .localScale = {-0.5f, 0.5f, 1}});
    petShowData->model->GetComponentBelow<SkeletonPlayer>()->SetClip("idle01", true);
    // The shadow shares the figure's texture and so follows its movements without a second model.
    GetRawImage("RawImage_Pet_Shadow")->SetTexture(petShowData->renderTexture);
}

void PetsStoreWindow::Cheer() {
    const Ref<SkeletonPlayer> figure = petShowData->model->GetComponentBelow<SkeletonPlayer>();
    figure->SetClip("skill01", false);
    // The skill clip doesn't loop, so the idle one is queued to follow it.
    figure->QueueClip("idle01", true);
}

void PetsStoreWindow::PlayEffect(const std::string& effect, const std::string& parent, float seconds) {
    const Ref<GameObject> object = GameObjectManager::CreateGameObjectByPool(effect, GetGameObject(parent));
    // An object from the pool may still carry the place and size of its last use.
    object->SetLocalPosition(Vector3(0));
    object->SetLocalScale(Vector3(1));
    GameObjectManager::DestroyGameObjectByPool(object, seconds);
}

// --- Skill texts

std::vector<PetsStoreWindow::PetSkillShowData> PetsStoreWindow::GetPetLevelDescribtion(
    const std::string& petKey, int level, const std::string& numberColor) {
    const Ptr<PetDataGenerate> row = DataGenerateManager<PetDataGenerate>::GetData(petKey);
    // All four numbers are offered to each skill's text; a placeholder that doesn't occur in it
    // changes nothing.
    const std::vector<std::string> placeholders{"|Number_1|", "|Number_2|", "|Number_3|", "|Number_4|"};
    const std::vector<std::string> numbers{
        GetLevelNumber(row->m_Number_1, level), GetLevelNumber(row->m_Number_2, level),
        GetLevelNumber(row->m_Number_3, level), GetLevelNumber(row->m_Number_4, level)};
    std::vector<PetSkillShowData> skills;
    const auto add = [&](const std::string& name, const std::string& icon, const std::string& describe) {
        skills.push_back(
            {Localize(name), icon, SkillDescrptChange(name, describe, placeholders, numbers, numberColor)});
    };
    add(row->m_SkillName_1, row->m_Skill_Icon_1, row->m_SkillDescribe_1);
    // Levels count from 0, so the second skill comes at the level displayed as 3 and the third at
    // 5. At level 1 the current board lists one skill and the next board two, which shows what the
    // upgrade brings.
    if (level >= c_secondSkillLevel) add(row->m_SkillName_2, row->m_Skill_Icon_2, row->m_SkillDescribe_2);
    if (level >= c_thirdSkillLevel) add(row->m_SkillName_3, row->m_Skill_Icon_3, row->m_SkillDescribe_3);
    return skills;
}

std::string PetsStoreWindow::GetLevelNumber(const std::vector<int>& numbers, int level) {
    if (numbers.empty()) return "0";
    const auto index = size_t(level);
    // A level beyond the list falls back to the first number, so one entry can serve all levels.
    // From 10, 20, 30, level 1 gives 20 and level 7 gives 10.
    return std::to_string(numbers[index < numbers.size() ? index : 0]);
}

std::string PetsStoreWindow::SkillDescrptChange(const std::string& /*skillName*/, const std::string& describe,
                                                const std::vector<std::string>& replaceKey,
                                                const std::vector<std::string>& replaceSctring,
                                                const std::string& numberColor) {
    // Translated first, because the placeholders stand in the translated text.
    std::string text = Localize(describe);
    for (size_t i = 0; i < replaceKey.size(); ++i) {
        // Needs a number for each placeholder; at() throws if the second list is shorter.
        std::string number = "<b>" + replaceSctring.at(i) + "</b>";
        if (!numberColor.empty()) number = "<color=" + numberColor + ">" + number + "</color>";
        text = PlainText::Replace(text, replaceKey[i], number);
    }
    return text + "\n";
}

// --- Unlocking

void PetsStoreWindow::OnButton_Unlock() {
    const PetDataGenerate& row = *currentSelectItem->data;
    if (!Purse::CheckCoins(row.m_price)) return;
    // The key travels with the question and comes back as petKey, so the purchase doesn't depend
    // on what is selected by then.
    Purse::AskToBuy(Localize(row.m_name), PriceType::Coin, float(row.m_price),
                    {this, &PetsStoreWindow::Unlock}, row.m_key);
}

void PetsStoreWindow::Unlock(const std::string& petKey, bool isConfirmed) {
    if (!isConfirmed) return;
    // Opened before the request goes out, so that it is there to take the answer.
    payWaitingWindow = PayWaitingWindow::OpenWindow({this, &PetsStoreWindow::UnlockCallBack});
    SendRecord(BuyPets2Server{petKey});
}

void PetsStoreWindow::OnBuyPets(const Ptr<BuyPets2Client>& e) {
    // While that window is open, it calls UnlockCallBack itself as it starts to close, so the pet
    // is unlocked on screen after the player's tap.
    if (payWaitingWindow) payWaitingWindow->SetResult(e->code, "");
    if (e->code != 0) return;
    SDKManager::Log("UserBuyPet", {{"ID", e->petID}});
    // The answer may come after the waiting window has given up.
    if (!UIManager::GetUI<PayWaitingWindow>()) UnlockCallBack(0);
}

void PetsStoreWindow::UnlockCallBack(int code) {
    // A refusal or an unknown result leaves the store as it was.
    if (code != 0 || !currentSelectItem) return;
    // The refresh comes first, since it decides whether Button_Use is shown, and the effect's
    // place depends on that.
    OnSelectItem(currentSelectItem);
    Cheer();
    // The first pet is in use at once, and then has no such button.
    PlayEffect("EFX_UI_Pet_Unlock", GetGameObject("Button_Use")->IsActive() ? "Button_Use" : "Middle",
               c_effectTime);
}

// --- Levelling and choosing

void PetsStoreWindow::OnButton_Upgrade() {
    // Further taps are ignored until the answer is in, so one step isn't requested twice. The
    // price is the one ShowLevels last worked out.
    if (levelUpReply.IsRunning() || !Purse::CheckCoins(levelUpPrice)) return;
    levelUpReply.Start();
    SendRecord(PetLevelUp2Server{currentSelectItem->data->m_key});
}

void PetsStoreWindow::OnPetLevelUp(const Ptr<PetLevelUp2Client>& e) {
    levelUpReply.Stop();
    // Refreshed after a failure as well, so that the level and price match the user data.
    OnSelectItem(currentSelectItem);
    // The player may have moved on to another pet, which shouldn't cheer for this one's level.
    if (e->code != 0 || currentSelectItem->data->m_key != e->petID) return;
    Cheer();
    PlayEffect("EFX_UI_Pet_GOUp", "Middle", c_effectTime);
    AudioPlayManager::PlaySFX2D("SFX_Game_LevelUpCard");
}

void PetsStoreWindow::OnButton_Use() {
    SendRecord(PetUse2Server{currentSelectItem->data->m_key});
    AudioPlayManager::PlaySFX2D("UI_00");
}

void PetsStoreWindow::OnPetUse(const Ptr<PetUse2Client>& e) {
    const Ref<PetsItem> item = GetPetsItem(e->petID);
    // Selects the confirmed pet even if the player has moved on since. An unlisted key just
    // refreshes the current selection and gets no cheer.
    OnSelectItem(item ? item : currentSelectItem);
    if (!item) return;
    Cheer();
    SDKManager::Log("UserUsePet", {{"ID", e->petID}});
}
