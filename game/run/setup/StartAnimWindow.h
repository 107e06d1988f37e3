#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

class TypewriteEffect;
struct CommenDialogConfigDataGenerate;

// The story that opens the game: pages with a moving picture and lines typed out below it, with fades through
// black in between. CommenDialogSystem supplies the pages. A tap completes the line or goes on to the next.
class StartAnimWindow : public UIWindowBase {
public:
    // Call it right after opening. The callback gets the start id when the window has faded out.
    void InitAnim(const std::string& startID, bool l_toSelectDifficultyWindow,
                  const CallBack<const std::string&>& l_callBack = {});

    void OnDialogShow(const Ptr<CommenDialogConfigDataGenerate>& t);
    void OnDialogEnd();
    void Btn_Next();
    void Btn_Skip() { OnDialogEnd(); }

    void OnOpen() override;
    void OnClose() override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    // What a tap meets: a fade, a line that is being typed, or a complete one.
    enum class SkipType { None, Writer, WriterEnd };
    static constexpr float c_ToBlackTime = 2;
    static constexpr float c_ToWhiteTime = 2;

    void RefreshShow();
    void ShowPicture(const std::string& name);
    void SetSkipType(SkipType type);
    void TypeLine(const std::string& key);

    std::string pageID;
    Ptr<CommenDialogConfigDataGenerate> talkData;  // the current page
    size_t talkIndex = 0;
    bool isFirst = true;
    SkipType skipType = SkipType::None;
    Ref<GameObject> picture;
    Ref<TypewriteEffect> typewriteEffect;
    bool toSelectDifficultyWindow = false;  // the run setup opens again afterwards
    CallBack<const std::string&> animCallBack;
};
BOOST_DESCRIBE_STRUCT(StartAnimWindow, (UIWindowBase), ())
