#include "framework/ui/text/LanguageComponent.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/LanguageManager.h"

void LanguageComponent::ResetLanguage() {
    if (languageKey.empty()) return;
    Guard("设置语言出错！m_text：" + GetLabelName() + "\n", [&] {
        m_text->SetText(PlainText::Replace(LanguageManager::GetContentByKey(languageKey), "\\n", "\n"));
    });
}
