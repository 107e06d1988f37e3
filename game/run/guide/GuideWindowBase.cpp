/*
 * Puts masks, tips, pooled effects and parts of this window on top of other windows for the
 * tutorial. Effects and lent parts are both attached to their target first and positioned there,
 * and moved back under this window if they are not to follow. Two lists remember what was handed
 * out, so that ClearEffect and HideAllGuideUI can collect it without being told the names.
 */
#include "game/run/guide/GuideWindowBase.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"

void GuideWindowBase::OnOpen() {
    m_mask = GetImage("mask");
    m_TipText = GetText("Text_tip");
    m_TipTransfrom = GetRectTransform("Tips");
    OnOpenUI();
}

void GuideWindowBase::ShowTips(const std::string& content, const Vector3& pos) {
    SetActive("Tips", !content.empty());
    m_TipText->SetText(content);
    m_TipTransfrom->SetAnchoredPosition3D(pos);
}

void GuideWindowBase::ClearTips() {
    SetActive("Tips", false);
}

void GuideWindowBase::SetMaskAlpha(float alpha) {
    // An exact 0 deactivates the mask's object, while a small alpha such as 0.01 keeps it active.
    SetActive("mask", alpha != 0);
    m_mask->SetAlpha(alpha);
}

// --- Effects

Ref<GameObject> GuideWindowBase::CreateEffect(const std::string& name) {
    // The list entry is what lets ClearEffect return the effect to the pool later.
    return m_effectList.emplace_back(GameObjectManager::CreateGameObjectByPool(name, GetGameObject()));
}

Ref<GameObject> GuideWindowBase::CreateEffect(const std::string& name, const Ref<UIBase>& ui,
                                              const Vector3& offset, bool isFollow) {
    const Ref<GameObject> effect = CreateEffect(name);
    effect->SetParent(ui->GetGameObject());
    effect->SetLocalPosition(offset);
    // The offset was applied under the element, so the effect already stands at its place. From
    // now on it no longer moves with the element.
    if (!isFollow) effect->SetParent(m_uiRoot);
    return effect;
}

void GuideWindowBase::ClearEffect() {
    // The list is emptied before the loop, so no effect goes back to the pool twice. Empty
    // references are skipped.
    for (const Ref<GameObject>& effect : std::exchange(m_effectList, {}))
        if (effect) GameObjectManager::DestroyGameObjectByPool(effect);
}

// --- Lent parts

void GuideWindowBase::ShowGuideUIByObject(const std::string& uiName, const Ref<UIBase>& ui,
                                          const std::string& objName, const Vector3& offset, bool isFollow) {
    ShowGuideUI(GetGameObject(uiName), ui->GetGameObject(objName), offset, isFollow);
}

void GuideWindowBase::ShowGuideUIByItem(const std::string& uiName, const Ref<UIBase>& ui,
                                        const std::string& itemName, const Vector3& offset, bool isFollow) {
    ShowGuideUI(GetGameObject(uiName), ui->GetGuideDynamicCreateItem(itemName), offset, isFollow);
}

void GuideWindowBase::ShowGuideUI(const Ref<GameObject>& guideUI, const Ref<GameObject>& aimUI,
                                  const Vector3& offset, bool isFollow) {
    m_uiList.push_back(guideUI);
    guideUI->SetActive(true);
    guideUI->SetParent(aimUI);
    // As first sibling the part is drawn beneath the target's other children.
    guideUI->SetAsFirstSibling();
    RectTransform::Of(*guideUI).SetAnchoredPosition3D(offset);
    if (!isFollow) guideUI->SetParent(GetGameObject());
}

void GuideWindowBase::TakeBack(const Ref<GameObject>& guideUI) {
    guideUI->SetParent(m_uiRoot);
    guideUI->SetActive(false);
}

void GuideWindowBase::HideGuideUI(const std::string& uiName) {
    // The entry in m_uiList stays, so HideAllGuideUI takes the part back once more, with the same
    // result.
    TakeBack(GetGameObject(uiName));
}

void GuideWindowBase::HideAllGuideUI() {
    for (const Ref<GameObject>& guideUI : std::exchange(m_uiList, {}))
        if (guideUI) TakeBack(guideUI);
}
