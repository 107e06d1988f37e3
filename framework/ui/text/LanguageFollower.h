#pragma once

#include <map>
#include <string>

#include "engine/scene/Component.h"
#include "framework/data/language/AppLanguage.h"

class Text;

// The base of the components that keep a label in the player's language: applied when they are made and again
// after every change of the language, also while the label is not shown. Problems are logged and leave the
// label as it is.
class LanguageFollower : public Component {
public:
    virtual void ResetLanguage() = 0;
    virtual void OnChangeLanguage(AppLanguage) { ResetLanguage(); }

protected:
    LanguageFollower() = default;

    std::string GetLabelName() const;

    Ref<Text> m_text;  // the one on the same object unless the template names another

private:
    BOOST_DESCRIBE_CLASS(LanguageFollower, (Component), (), (m_text), ())

    void WhenCreated() override;
    void WhenDestroyed() override;

    // There are thousands of labels: they share one subscription.
    static void TellAll(AppLanguage language);
    inline static std::map<uint64_t, LanguageFollower*> followers;
};
