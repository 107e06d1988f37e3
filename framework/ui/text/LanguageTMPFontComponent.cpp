/*
 * Puts one shared font on the label. Once a load has filled s_fontAssets, neither the key nor the
 * language plays a part any more.
 */
#include "framework/ui/text/LanguageTMPFontComponent.h"

#include "base/Logger.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/ResourceManager.h"

void LanguageTMPFontComponent::ResetLanguage() {
    Guard("设置语言出错！m_text：" + GetLabelName() + "\n",
          [&] { m_text->SetFont(GetTMPFontAsset(languageFontKey)); });
}

Ptr<Font> LanguageTMPFontComponent::GetTMPFontAsset(const std::string& key) {
    // A load that gives null is not kept, so the next call tries again with its own key.
    if (!s_fontAssets) s_fontAssets = ResourceManager::Load<Font>(LanguageManager::GetContentByKey(key));
    return s_fontAssets;
}
