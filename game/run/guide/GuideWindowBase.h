#pragma once

#include "framework/ui/UIWindowBase.h"

// What GuideSystemBase needs of its overlay: a mask, a tip, and effects and frames that it can put on the
// objects of other windows.
class GuideWindowBase : public UIWindowBase {
public:
    void OnOpen() override;
    virtual void OnOpenUI() {}

    // An empty text hides the tip, an alpha of 0 the mask.
    virtual void ShowTips(const std::string& content, const Vector3& pos);
    virtual void ClearTips();
    virtual void SetMaskAlpha(float alpha);

    // --- Pooled effects. One that doesn't follow only starts at the element's place.
    Ref<GameObject> CreateEffect(const std::string& name);
    Ref<GameObject> CreateEffect(const std::string& name, const Ref<UIBase>& ui, const Vector3& offset,
                                 bool isFollow);
    // Has no effect.
    void CreateEffect(const std::string& /*name*/, const std::string& /*windowName*/,
                      const std::string& /*itemName*/, bool /*isFollow*/) {}
    void ClearEffect();

    // --- Parts of this window, lent to another
    void ShowGuideUIByObject(const std::string& uiName, const Ref<UIBase>& ui, const std::string& objName,
                             const Vector3& offset, bool isFollow);
    void ShowGuideUIByItem(const std::string& uiName, const Ref<UIBase>& ui, const std::string& itemName,
                           const Vector3& offset, bool isFollow);
    void ShowGuideUI(const Ref<GameObject>& guideUI, const Ref<GameObject>& aimUI, const Vector3& offset,
                     bool isFollow);
    void HideGuideUI(const std::string& uiName);
    void HideAllGuideUI();

protected:
    Ref<Image> m_mask;
    Ref<Text> m_TipText;
    Ref<RectTransform> m_TipTransfrom;

private:
    void TakeBack(const Ref<GameObject>& guideUI);

    std::vector<Ref<GameObject>> m_effectList;
    std::vector<Ref<GameObject>> m_uiList;
};
BOOST_DESCRIBE_STRUCT(GuideWindowBase, (UIWindowBase), ())
