#pragma once

#include "engine/assets/Font.h"
#include "framework/ui/text/LanguageFollower.h"

// Chooses between two fonts: one for traditional Chinese, one for everything else.
class FontChooserComponent : public LanguageFollower {
public:
    Ptr<Font> m_Traditional;
    Ptr<Font> m_Simplified;

    void ResetLanguage() override;

private:
    BOOST_DESCRIBE_CLASS(FontChooserComponent, (LanguageFollower), (m_Traditional, m_Simplified), (), ())
};
