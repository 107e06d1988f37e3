/*
 * Picks the label's font anew at each ResetLanguage, from the language that LanguageManager holds
 * then; without a label it does nothing.
 */
#include "framework/ui/text/FontChooserComponent.h"

#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"

void FontChooserComponent::ResetLanguage() {
    if (!m_text) return;
    bool isTraditional = LanguageManager::GetCurrentLanguage() == AppLanguage::ChineseTraditional;
    m_text->SetFont(isTraditional ? m_Traditional : m_Simplified);
}
