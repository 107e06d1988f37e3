/*
 * Tells the language of the system: the one set by the program if there is one, otherwise a guess
 * from the environment variables for the locale. The guess is made anew on each call and not kept.
 */
#include "framework/data/language/AppLanguage.h"

#include <cstdlib>
#include <optional>
#include <string_view>

namespace {

struct Code {
    // Compared with the beginning of the variable only, so region and encoding may follow:
    // "de_DE.UTF-8" matches "de".
    std::string_view start;
    AppLanguage language;
};

// How the environment names languages; longer starts stand before shorter ones.
constexpr Code c_codes[] = {
    {"zh_TW", AppLanguage::ChineseTraditional},
    {"zh_HK", AppLanguage::ChineseTraditional},
    {"zh", AppLanguage::ChineseSimplified},
    {"af", AppLanguage::Afrikaans},
    {"ar", AppLanguage::Arabic},
    {"eu", AppLanguage::Basque},
    {"be", AppLanguage::Belarusian},
    {"bg", AppLanguage::Bulgarian},
    {"ca", AppLanguage::Catalan},
    {"cs", AppLanguage::Czech},
    {"da", AppLanguage::Danish},
    {"nl", AppLanguage::Dutch},
    {"en", AppLanguage::English},
    {"et", AppLanguage::Estonian},
    {"fo", AppLanguage::Faroese},
    {"fi", AppLanguage::Finnish},
    {"fr", AppLanguage::French},
    {"de", AppLanguage::German},
    {"el", AppLanguage::Greek},
    {"he", AppLanguage::Hebrew},
    {"hu", AppLanguage::Hungarian},
    {"is", AppLanguage::Icelandic},
    {"id", AppLanguage::Indonesian},
    {"it", AppLanguage::Italian},
    {"ja", AppLanguage::Japanese},
    {"ko", AppLanguage::Korean},
    {"lv", AppLanguage::Latvian},
    {"lt", AppLanguage::Lithuanian},
    {"nb", AppLanguage::Norwegian},
    {"nn", AppLanguage::Norwegian},
    {"no", AppLanguage::Norwegian},
    {"pl", AppLanguage::Polish},
    {"pt", AppLanguage::Portuguese},
    {"ro", AppLanguage::Romanian},
    {"ru", AppLanguage::Russian},
    {"sr", AppLanguage::SerboCroatian},
    {"hr", AppLanguage::SerboCroatian},
    {"bs", AppLanguage::SerboCroatian},
    {"sk", AppLanguage::Slovak},
    {"sl", AppLanguage::Slovenian},
    {"es", AppLanguage::Spanish},
    {"sv", AppLanguage::Swedish},
    {"th", AppLanguage::Thai},
    {"tr", AppLanguage::Turkish},
    {"uk", AppLanguage::Ukrainian},
    {"vi", AppLanguage::Vietnamese},
};

// Empty until SetSystemLanguage() is called; from then on the environment is no longer asked.
std::optional<AppLanguage> s_language;

AppLanguage FromEnvironment() {
    // In the order of precedence that POSIX gives them: LC_ALL overrides the others, and LANG is
    // the fallback.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        // An empty variable counts as unset, and the next one is tried.
        if (value == nullptr || value[0] == '\0') continue;
        // The first match wins, so "zh_TW" has to be met before "zh", or it would come out as
        // simplified Chinese.
        for (const Code& code : c_codes)
            if (std::string_view(value).starts_with(code.start)) return code.language;
        // The first variable with a value decides, even if no code matches: LC_ALL=C gives Unknown
        // although LANG may say "de_DE".
        return AppLanguage::Unknown;
    }
    return AppLanguage::Unknown;
}

}  // namespace

AppLanguage GetSystemLanguage() {
    return s_language ? *s_language : FromEnvironment();
}
void SetSystemLanguage(AppLanguage language) {
    s_language = language;
}
