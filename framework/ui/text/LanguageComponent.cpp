/*
 * Looks up the key in the current language and writes the result on the label, within a Guard that
 * deals with a missing text.
 */
#include "framework/ui/text/LanguageComponent.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"

void LanguageComponent::ResetLanguage() {
    // A label without a key keeps the text it has.
    if (languageKey.empty()) return;
    Guard("设置语言出错！m_text：" + GetLabelName() + "\n", [&] {
        const std::optional<std::string> text = LanguageManager::FindContentByKey(languageKey);
        if (!text) throw Error("There is no text " + languageKey);
        // A backslash followed by n in the stored text becomes a real line break.
        m_text->SetText(PlainText::Replace(*text, "\\n", "\n"));
    });
}
