#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "framework/data/language/AppLanguage.h"

class Text;

// Gives its label a named style when the label is made. It does not follow later changes of the language.
class UITextStyleComponent : public Component {
public:
    std::string styleName;
    Ref<Text> text;  // the one on the same object unless the template names another

    void SetTextStyleData(AppLanguage language);

private:
    BOOST_DESCRIBE_CLASS(UITextStyleComponent, (Component), (styleName, text), (), ())

    void WhenCreated() override;
};

// Marks a label for tools that write styles.
class UIStyleComponent : public Component {
public:
    std::string m_styleID;
    std::string m_languageID;

private:
    BOOST_DESCRIBE_CLASS(UIStyleComponent, (Component), (m_styleID, m_languageID), (), ())
};
