#pragma once

#include "engine/assets/Font.h"
#include "framework/ui/text/LanguageFollower.h"

// The same for large titles. They all share one font, that of the first one, until the game ends.
class LanguageTMPFontComponent : public LanguageFollower {
public:
    std::string languageFontKey = "FontData/Font/TMP_Normal";

    void ResetLanguage() override;
    static Ptr<Font> GetTMPFontAsset(const std::string& key);

private:
    BOOST_DESCRIBE_CLASS(LanguageTMPFontComponent, (LanguageFollower), (languageFontKey), (), ())

    inline static Ptr<Font> s_fontAssets;
};
