/*
 * Hands the label to UITextStyleManager with its style name and the language current at its
 * creation; an empty name leaves the label as it is.
 */
#include "framework/ui/text/UITextStyleComponent.h"

#include "engine/scene/GameObject.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/ui/text/UITextStyleManager.h"

void UITextStyleComponent::WhenCreated() {
    SetTextStyleData(LanguageManager::GetCurrentLanguage());
}

void UITextStyleComponent::SetTextStyleData(AppLanguage language) {
    if (!text) text = GetGameObject()->GetComponent<Text>();
    if (!styleName.empty()) UITextStyleManager::SetText(*text, styleName, language);
}
