/*
 * Localizes a text after turning its inserts into strings, looked up or taken literally, with a
 * colour tag where one is set.
 */
#include "game/run/event/DialogGameUtils.h"

#include "framework/data/language/LanguageManager.h"

std::string DialogGameUtils::GetLanguageContent(const std::string& contentKey,
                                                const std::vector<InsertLangusgeText>& insertLangusgeTexts) {
    Values inserts;
    for (const InsertLangusgeText& insert : insertLangusgeTexts) {
        // With the keys "a", "" and "b", b fills the second placeholder.
        if (insert.langKey.empty()) continue;
        const std::string text = insert.isLangKey ? Localize(insert.langKey) : insert.langKey;
        inserts.push_back(insert.color.empty() ? text : "<color=" + insert.color + ">" + text + "</color>");
    }
    return Localize(contentKey, inserts);
}
