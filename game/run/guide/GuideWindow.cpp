/*
 * Shows what a guide step needs on the screen: a talker with a text box, a bouncing arrow,
 * pictures taken from a pool, and a mask with a hole in it. Taps on the mask go back to
 * GuideSyetem as Next, and a confirmed skip as SkipAllGuide. The mask is a child of the hole, so
 * whatever moves or switches the hole must end in ResetMaskTransform. Pictures stay in
 * showTextureList until ClearShowTextures returns them to the pool.
 */
#include "game/run/guide/GuideWindow.h"

#include "engine/ui/graphics/Mask.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/model/rows/GuideRows.h"
#include "game/run/guide/GuideAnimRunKestro.h"
#include "game/run/guide/GuideSyetem.h"

namespace {

// Indexed by the bool isRight, so the left one must stay first.
constexpr const char* c_talkers[] = {"Image_Left", "Image_Right"};
constexpr float c_talkerY = 140;
constexpr float c_talkerEntryX = 300;
constexpr float c_leftX = 50;
constexpr float c_leftHalfX = -120;
constexpr float c_wobbleAngle = 1.5f;
constexpr float c_wobbleTime = 0.15f;

const Vector3 c_arrowTop(0, 10, 0);
constexpr float c_arrowTime = 0.4f;

}  // namespace

void GuideWindow::OnOpenUI() {
    AddOnClickListener("mask", {this, &GuideWindow::OnClickMask});
    AddOnClickListener("FullClickMask", {this, &GuideWindow::OnFullClickMask});
    AddOnClickListener("Button_Skip", {this, &GuideWindow::OnButton_Skip});
    SetActive("ShowTextures", true);
    // This is the template that CreateShowTexture copies; it isn't shown itself.
    SetActive("Image_GuideTexture", false);
    SetActive("Button_Skip", true);
    // Read before the arrow is ever animated, since SetTalkArrow returns it to this place.
    talkArrowOldPos = GetRectTransform("Image_TalkArrow")->GetAnchoredPosition();
    SetHoloDisEnable();
}

void GuideWindow::OnClose() {
    CleanUp();
    // Also stops the arrow and puts it back, so if the window is opened again OnOpenUI reads the
    // resting place and not a point of the bounce.
    SetTalkArrow(false);
    for (const char* talker : c_talkers)
        SetActive(talker, false);
}

void GuideWindow::OnClickMask() {
    GuideSyetem::GetInstance().Next();
}

void GuideWindow::OnButton_Skip() {
    // Hidden while the question is open, so it can't be asked twice; the callback goOn brings the
    // button back.
    SetActive("Button_Skip", false);
    const auto goOn =
        NetErrorCodeWindow::ButtonCallBack::Owned(this, [this] { SetActive("Button_Skip", true); });
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), Localize("UI/Tips/GuideSkip"),
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")},
                                   {[] { GuideSyetem::GetInstance().SkipAllGuide(); }, goOn});
}

// --- The talker

void GuideWindow::ShowTips(const std::string& content, const Vector3& pos) {
    GuideWindowBase::ShowTips(content, pos);
    if (content.empty()) return;
    // A fade that is still running would work against the new one, which begins at 0 again.
    AnimSystem::StopAnim(GetGameObject("Tips"));
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Tips"), 0.f, 1));
}

void GuideWindow::ShowTalker(TalkerPosition position) {
    AudioPlayManager::PlaySFX2D("Button_04", 1, 0.1f);
    const bool isRight = position == TalkerPosition::Right;
    const Ref<GameObject> talker = GetGameObject(c_talkers[isRight]);
    // Read before SetActive changes it, as it decides between a wobble and an entry from the side.
    const bool wasShown = talker->IsActiveSelf();
    // With NoTalker isRight is false, so this hides the right image and the next line the left
    // one.
    SetActive(c_talkers[!isRight], false);
    talker->SetActive(position != TalkerPosition::NoTalker);
    if (position == TalkerPosition::NoTalker) return;

    const float side = isRight ? 1 : -1;
    AnimSystem::StopAnim(talker);
    // A wobble that was stopped midway would leave the image tilted.
    talker->SetLocalEulerAngles(Vector3(0));
    if (wasShown)
        AddAnimData(
            AnimSystem::Rotate(talker, Vector3(0), Vector3(0, 0, side * c_wobbleAngle),
                               {.time = c_wobbleTime, .repeatType = RepeatType::PingPang, .repeatCount = 2}));
    else
        RectTransform::Of(*talker).SetAnchoredPosition({side * c_talkerEntryX, c_talkerY});
    // A new talker on the left starts at -300 and slides to 50, or to -120 for the half position;
    // on the right it goes from 300 to 0. One that was already shown moves without the jump to the
    // side.
    const float x = isRight ? 0 : position == TalkerPosition::Left ? c_leftX : c_leftHalfX;
    AddAnimData(AnimSystem::TguiMove(talker, std::nullopt, Vector3(x, c_talkerY, 0),
                                     {.interp = InterpType::OutBack}));

    // On the left the box is mirrored, and its text mirrored back.
    const Vector2 corner(isRight ? 1 : 0, 0);
    // Equal anchors pin the box to a single point, (1, 0) on the right and (0, 0) on the left, so
    // it keeps its size instead of stretching with its parent.
    m_TipTransfrom->SetAnchors(corner, corner);
    SetScale("Tips", side, 1, 1);
    SetScale("Text_tip", side, 1, 1);
}

void GuideWindow::SetTalkArrow(bool active) {
    const Ref<GameObject> arrow = GetGameObject("Image_TalkArrow");
    SetActive("Arrow_Obj", active);
    AnimSystem::StopAnim(arrow);
    // Put back before a new bounce, so that repeated calls don't shift the arrow bit by bit.
    RectTransform::Of(*arrow).SetAnchoredPosition(talkArrowOldPos);
    if (active)
        AnimSystem::TguiMove(arrow, std::nullopt, c_arrowTop,
                             {.time = c_arrowTime, .repeatType = RepeatType::PingPang});
}

void GuideWindow::SetMaskCanUse(bool isClickHeight) {
    // When isClickHeight is true, neither the full mask nor the talker images catch taps, so those
    // can reach what lies beneath them.
    SetActive("FullClickMask", !isClickHeight);
    for (const char* talker : c_talkers)
        GetImage(talker)->SetRaycastTarget(!isClickHeight);
}

// --- Pictures

void GuideWindow::CreateShowTexture(const std::string& texName, const std::string& animName, Vector2 pos,
                                    Vector2 size, const Vector3& rot) {
    const Ref<GameObject> picture = GameObjectManager::CreateGameObjectByPool(
        GetGameObject("Image_GuideTexture"), GetGameObject("ShowTextures"));
    // Listed right away, so ClearShowTextures finds the picture even if a later line fails.
    showTextureList.push_back(picture);
    SetImageSprite(picture->GetComponent<Image>(), texName);
    // A pooled object may still carry the values of its last use, so scale, position, rotation and
    // size are all set anew.
    picture->SetLocalScale(Vector3(1));
    picture->SetLocalPosition(Vector3(pos, 0));
    picture->SetLocalEulerAngles(rot);
    RectTransform::Of(*picture).SetSizeDelta(size);
    picture->GetComponent<GuideAnimRunKestro>()->Init(animName);
}

void GuideWindow::ClearShowTextures() {
    // The list is emptied before the loop, so no picture can be returned to the pool twice.
    for (const Ref<GameObject>& picture : std::exchange(showTextureList, {})) {
        picture->GetComponent<GuideAnimRunKestro>()->Clear();
        GameObjectManager::DestroyGameObjectByPool(picture);
    }
}

// --- The hole

void GuideWindow::SetHoloEnable(const Vector3& pos, Vector2 localPosOffset, Vector2 size,
                                const Vector3& rot) {
    const Ref<GameObject> hole = GetGameObject("HoleMask");
    hole->SetPosition(pos);
    // The offset counts in the hole's local space, so it is added after the world position has
    // been set.
    hole->SetLocalPosition(hole->GetLocalPosition() + Vector3(localPosOffset, 0));
    hole->SetLocalEulerAngles(rot);
    RectTransform::Of(*hole).SetSizeDelta(size);
    // Has to come last: moving the hole has dragged the mask along, and this puts the mask back
    // over the screen.
    SwitchHole(true);
}

void GuideWindow::SetHoloDisEnable() {
    SwitchHole(false);
}

void GuideWindow::SwitchHole(bool isOn) {
    // Only the components are switched. Deactivating the object would hide its child, the mask, as
    // well.
    GetImage("HoleMask")->SetEnabled(isOn);
    GetPart<Mask>("HoleMask")->SetEnabled(isOn);
    ResetMaskTransform();
}

// Being a child of the hole, the mask can't follow a resized screen by its anchors.
void GuideWindow::LateFrame() {
    // The sizes are compared so that the mask is only laid out again when the two differ.
    if (m_mask && m_mask->GetRectTransform()->GetSize() != RectTransform::Of(*m_uiRoot).GetSize())
        ResetMaskTransform();
}

void GuideWindow::ResetMaskTransform() {
    const Ref<GameObject> mask = GetGameObject("mask");
    // Position and rotation are set in world space, so the mask covers the root wherever its
    // parent, the hole, has gone.
    mask->SetPosition(m_uiRoot->GetPosition());
    mask->SetRotation(m_uiRoot->GetRotation());
    RectTransform::Of(*mask).SetSize(RectTransform::Of(*m_uiRoot).GetSize());
}
