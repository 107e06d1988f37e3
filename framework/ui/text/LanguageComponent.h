#pragma once

#include "framework/ui/text/LanguageFollower.h"

// Shows the text of a language key on its label: "UI/Public/Ok".
class LanguageComponent : public LanguageFollower {
public:
    std::string languageKey;

    void ResetLanguage() override;

private:
    BOOST_DESCRIBE_CLASS(LanguageComponent, (LanguageFollower), (languageKey), (), ())
};
