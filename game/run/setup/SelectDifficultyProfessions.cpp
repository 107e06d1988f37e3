// The second page of the run setup: the professions' cards, and the information that unfolds between them.
#include "framework/ui/Window.h"
#include "game/model/rows/FightRows.h"
#include "game/run/setup/ProfessionInfoItem.h"
#include "game/run/setup/SelectDifficultyWindow.h"

namespace {

// The cards appear in this order. A key names the row and a part of the sprite, and has to parse
// as a ProfessionType when the run starts.
constexpr const char* professionInfo[] = {"Hunter", "Mage"};
constexpr float c_infoWidth = 1186;
constexpr const char* c_infoPanel = "ProfessionInfo";

}  // namespace

void SelectDifficultyWindow::InitProfession() {
    // The second page hangs on the first, one screen to the right.
    SetAnchoredPosition("Center", 0, 0);
    // With a page 1920 wide, the second one starts at x = 1920.
    SetAnchoredPosition("Center_Profession", GetRectTransform("Center")->GetWidth(), 0);
    selectedProfession = nullptr;
    GetRectTransform(c_infoPanel)->SetSize(0, 0);
    // A key without a row gets no card, so a card with a key has data to show.
    for (const char* key : professionInfo)
        if (DataGenerateManager<ProfessionDataGenerate>::GetExistKey(key)) AddProfessionCard(key);
    GetGameObject(c_infoPanel)->SetAsLastSibling();
    // The placeholder has to come last: ShowProfessionInfo takes the last card of the list for it
    // and never folds it.
    AddProfessionCard("");
}

void SelectDifficultyWindow::AddProfessionCard(const std::string& key) {
    professionInfoItems.push_back(CreateItem<ProfessionInfoItem>("ProfessionInfoItem", "Content_Profession"));
    professionInfoItems.back()->InitItem(key, this);
}

// Slides between the two pages, to x = -1920 for the professions if the page is 1920 wide and back
// to 0 for the chapters, and drops the chosen profession either way.
void SelectDifficultyWindow::SelectProfession(bool open) {
    const Ref<GameObject> pages = GetGameObject("Center");
    AnimSystem::StopAnim(pages);
    AddAnimData(AnimSystem::TguiMove(pages, std::nullopt, {open ? -pages->GetRect()->GetWidth() : 0, 0, 0},
                                     {.interp = InterpType::OutCubic}));
    // The type is set before UpdateProfessionInfo(nullptr), which leaves it as it is.
    ChangeStartType(open ? StartType::Profession : StartType::Difficulty);
    GetRectTransform(c_infoPanel)->SetSize(0, 0);
    UpdateProfessionInfo(nullptr);
}

void SelectDifficultyWindow::UpdateProfessionInfo(const Ref<ProfessionInfoItem>& item) {
    if (item && IsOnChapterPage()) return;  // a tap while the page slides away
    // A tap toggles: with a card chosen, the next tap clears the choice whichever card it hits,
    // and a tap chooses a card only if none is chosen.
    selectedProfession = selectedProfession ? nullptr : item;
    ShowProfessionInfo(bool(selectedProfession), item);
    if (selectedProfession) {
        ChangeStartType(StartType::Start);
        FillProfessionInfo();
    } else if (item) {
        // Back to no choice, so the start button asks for a profession again. A null item skips
        // this, as SelectProfession has already set the type.
        ChangeStartType(StartType::Profession);
    }
}

void SelectDifficultyWindow::ShowProfessionInfo(bool show, const Ref<ProfessionInfoItem>& item) {
    for (const Ref<ProfessionInfoItem>& card : professionInfoItems)
        card->Fold(show && card != item && card != professionInfoItems.back());
    const Ref<GameObject> panel = GetGameObject(c_infoPanel);
    AnimSystem::StopAnim(panel);
    AddAnimData(AnimSystem::TguiSizeDelta(panel, std::nullopt,
                                          {show ? c_infoWidth : 0, panel->GetRect()->GetHeight()},
                                          {.interp = InterpType::OutCubic}));
    // The panel moves only when it opens, and then item is the chosen card. On closing, item may
    // be null and the panel shrinks where it stands.
    if (show) panel->SetSiblingIndex(GetIndexBehind(*item->GetGameObject(), *panel));
}

void SelectDifficultyWindow::FillProfessionInfo() {
    const ProfessionDataGenerate& profession = *selectedProfession->data;
    SetTextByLanguagePath("ProfessionName", profession.m_Name);
    SetTextByLanguagePath("ProfessionDec", profession.m_Describe);
    SetText("LifeNum", std::to_string(profession.m_Life));
    SetText("MoneyNum", std::to_string(profession.m_Money));
    SetActive("RelicBg", !profession.m_Relic.empty());
    // Without a relic its block stays hidden and the texts aren't touched; with several, only the
    // first is shown.
    if (profession.m_Relic.empty()) return;
    const auto relic = DataGenerateManager<RelicDataGenerate>::GetData(profession.m_Relic.front());
    SetImageSprite("RelicIcon", relic->m_Icon);
    SetTextByLanguagePath("RelicName", relic->m_name);
    SetTextByLanguagePath("RelicDec", relic->m_explain);
}
