#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/run/setup/PendingUnlocks.h"

class ChapterItem;
class DifficultyItem;
class ProfessionInfoItem;
struct NewGameStart2Server;

// The steps of the run setup, from the last to the first: a profession is chosen, the professions are shown,
// a difficulty is chosen, none is.
enum class StartType { Start, Profession, Difficulty, Chapter };
enum class UnlockAnimType { None, Endless, Chapter, Difficuly };

// Where a new run is set up, on two pages: chapter and difficulty, then the profession. The button that leads
// from one to the other decides the mode. It ends by asking the server for the run; MainStatus enters it.
//
// The two pages have a source file each, beside the one for the window and its buttons.
class SelectDifficultyWindow : public UIWindowBase {
public:
    // For windows that lead here when they close. Does nothing if the main menu is being left, or a run is
    // waiting to be entered.
    static void OpenInMainMenu();
    // The sibling index that moves the panel right behind the card.
    static int GetIndexBehind(const GameObject& card, const GameObject& panel);

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

    // --- Steps and buttons
    void ChangeStartType(StartType type);
    void SetStartBtn(bool canStart);
    void SetEndlessStartBtn(bool canStart);
    void BtnReturn();
    // Sends the request, or hands it to the weekly challenge's window.
    NewGameStart2Server StartGame();

    // --- Chapters
    std::string chapterItemKey;           // of the chapter whose panel is open; empty when none is
    PendingUnlocks::List gameUnlockData;  // what the player has unlocked of that chapter

    void InitAllChaper();
    void InitDiffculty();
    void ClearAllChaper();
    // Its panel has only one choice, so that is made at once.
    void ChooseIntro();
    // Unfolds a panel at that place in the list and folds the last one. The open chapter only folds.
    void ChangeChapter(int childIndex, const std::string& chapterKey, const PendingUnlocks::List& unlocks);
    void DifficultyItemChange(const Vector2& size);
    void DifficultyItemBack(const Vector2& size);
    Ref<DifficultyItem> GetNextPanel() const { return isDifficultyItem1 ? difficultyItem2 : difficultyItem1; }
    bool IsOnChapterPage() const {
        return startType == StartType::Chapter || startType == StartType::Difficulty;
    }
    // False for a panel that is folding, and for one whose page slides away.
    bool IsOpenPanel(const DifficultyItem& panel) const;
    bool IsIntroOpen() const { return chapterItemKey == "-1"; }

    // Whether such an unlock waits for its animation. Asking for an endless one uses it up.
    bool PlayUnlockAnim(UnlockAnimType type, const std::string& chapterKey,
                        GameDifficulty diff = GameDifficulty::Normal);
    void ClearUnlockData(const Ptr<GameUnlockData>& entry);

    // --- Professions. A card opens its information; while one is open, any card closes it.
    void UpdateProfessionInfo(const Ref<ProfessionInfoItem>& item);

private:
    void CreateEFX();
    void ClearEFX();
    void ShowWeeklyButton();
    void BtnStartGame();
    void Btn_StartEndless();
    void BtnStartActivityGame();
    void BtnStartGame2();
    // Marks the endless mode or the weekly challenge on its button.
    void SetMode(GamePlayModeType mode, ActivityModeType activity = ActivityModeType::None);
    void OnWeeklyClosed() { SetMode(GamePlayModeType::Normal); }
    void StartIntro();

    void InitProfession();
    void AddProfessionCard(const std::string& key);
    void SelectProfession(bool open);
    void ShowProfessionInfo(bool show, const Ref<ProfessionInfoItem>& item);
    void FillProfessionInfo();

    StartType startType = StartType::Chapter;
    GamePlayModeType selectMode = GamePlayModeType::Normal;
    ActivityModeType activityModeType = ActivityModeType::None;
    bool canPlayNormal = false;  // a difficulty is chosen
    bool canPlayEndless = false;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Anniu, EFX_Fire, EFX_Endless, EFX_Weekly;

    std::vector<Ref<ChapterItem>> chapterItems;
    Ref<ChapterItem> chapterItem0;  // the placeholder card; an open panel has its size
    // Two panels take turns, so that one can fold while the other unfolds.
    Ref<DifficultyItem> difficultyItem1, difficultyItem2;
    bool isDifficultyItem1 = false;  // the one used last
    Ref<DifficultyItem> difficultyItem, lastDifficultyItem;
    Ptr<AnimData> unfolding, folding;

    std::vector<Ref<ProfessionInfoItem>> professionInfoItems;  // the placeholder is the last
    Ref<ProfessionInfoItem> selectedProfession;
};
BOOST_DESCRIBE_STRUCT(SelectDifficultyWindow, (UIWindowBase), ())
