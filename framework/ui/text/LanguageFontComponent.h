#pragma once

#include "framework/ui/text/LanguageFollower.h"

// Gives its label the font that the player's language needs: the text of the key is the font's name.
class LanguageFontComponent : public LanguageFollower {
public:
    std::string languageFontKey = "FontData/Font/Normal";

    void ResetLanguage() override;

private:
    BOOST_DESCRIBE_CLASS(LanguageFontComponent, (LanguageFollower), (languageFontKey), (), ())
};
