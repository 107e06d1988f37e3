/*
 * Reads a word list once, when created, and searches the input field's text for its words at each
 * change. The first word found empties the field and calls the callback given to Init, which
 * should therefore be set before the player types.
 */
#include "framework/ui/text/MaskWord.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/controls/InputField.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageManager.h"

void MaskWord::WhenCreated() {
    inputField = GetGameObject()->GetComponent<InputField>();
    inputField->onValueChanged += {this, &MaskWord::OnValueChanged};
    // Leaves SentiWords empty, which makes OnValueChanged return at once.
    if (textName.empty()) {
        Logger::Error("MaskWord textName error = " + textName);
        return;
    }
    const std::string list = TextResources::Read(textName);
    // Only the first character of splitChar counts, and at throws if there is none.
    for (std::string_view piece : PlainText::Split(list, splitChar.at(0))) {
        // A list may have a word a line.
        std::string word(piece);
        if (word.find('\n') != std::string::npos)
            std::erase_if(word, [](char c) { return c == '\r' || c == '\n'; });
        // An empty word would be found in any text and so clear the field at each change.
        if (!word.empty()) SentiWords.push_back(word);
    }
}

void MaskWord::OnValueChanged(const std::string& text) {
    // The test for empty text also ends the call that clearing the field below may bring about.
    if (!GetEnabled() || SentiWords.empty() || text.empty() || !LanguageManager::CurrentLanguageIsChinese())
        return;
    for (const std::string& word : SentiWords) {
        if (text.find(word) == std::string::npos) continue;
        Logger::Log("包含敏感词汇:" + word + ",需要进行替换");
        inputField->SetText("");
        callBack(true);
        return;
    }
}
