#pragma once

#include "game/run/guide/GuideWindowBase.h"

enum class TalkerPosition;

// The tutorial's overlay: the dark mask with its hole, the goblin and his text box, pointing pictures,
// and the skip button. GuideSyetem tells it what to show; a tap on it asks for the next step.
class GuideWindow : public GuideWindowBase {
public:
    void OnOpenUI() override;
    void OnClose() override;

    void ShowTips(const std::string& content, const Vector3& pos) override;
    // Also moves the text box to the talker's side, so call it before ShowTips.
    void ShowTalker(TalkerPosition position);
    // The arrow in the text box, which invites a tap.
    void SetTalkArrow(bool active);
    // Whether taps get through to the highlighted objects.
    void SetMaskCanUse(bool isClickHeight);

    void CreateShowTexture(const std::string& texName, const std::string& animName, Vector2 pos, Vector2 size,
                           const Vector3& rot);
    void ClearShowTextures();

    void SetHoloEnable(const Vector3& pos, Vector2 localPosOffset, Vector2 size, const Vector3& rot);
    void SetHoloDisEnable();
    // The mask is a child of the hole, and has to cover the screen wherever that goes.
    void ResetMaskTransform();

private:
    void LateFrame() override;
    void OnClickMask();
    void OnFullClickMask() { OnClickMask(); }
    void OnButton_Skip();
    void SwitchHole(bool isOn);

    std::vector<Ref<GameObject>> showTextureList;
    Vector2 talkArrowOldPos{0, 0};
};
BOOST_DESCRIBE_STRUCT(GuideWindow, (GuideWindowBase), ())
