/*
 * Translates the key into a font name, loads that font and sets it on the label.
 */
#include "framework/ui/text/LanguageFontComponent.h"

#include "base/Logger.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/ResourceManager.h"

void LanguageFontComponent::ResetLanguage() {
    Guard("设置语言出错！m_text：" + languageFontKey + "\n", [&] {
        const Ptr<Font> font = ResourceManager::Load<Font>(Localize(languageFontKey));
        // Thrown so that SetFont is not reached with a null font; Guard takes it from there.
        if (!font) throw Error("There is no such font");
        m_text->SetFont(font);
    });
}
