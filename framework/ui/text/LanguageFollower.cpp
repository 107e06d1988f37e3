/*
 * Keeps the living label components in one shared map and passes a change of language on to them.
 * Creation applies the language at once and adds the component; destruction takes it out, so the
 * map's plain pointers stay valid. The subscription to LanguageManager lasts as long as the map
 * has entries.
 */
#include "framework/ui/text/LanguageFollower.h"

#include <vector>

#include "engine/scene/GameObject.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"

void LanguageFollower::WhenCreated() {
    if (!m_text) m_text = GetGameObject()->GetComponent<Text>();
    ResetLanguage();
    // Must be tested before the insertion, as only an empty map means that TellAll is not
    // subscribed yet.
    if (followers.empty()) LanguageManager::OnChangeLanguage += &LanguageFollower::TellAll;
    followers[GetCreationNumber()] = this;
}

void LanguageFollower::WhenDestroyed() {
    followers.erase(GetCreationNumber());
    if (followers.empty()) LanguageManager::OnChangeLanguage -= &LanguageFollower::TellAll;
}

void LanguageFollower::TellAll(AppLanguage language) {
    // A follower may create or destroy others while it is told. The copy keeps the loop valid, and
    // its Refs let the destroyed ones be skipped.
    std::vector<Ref<LanguageFollower>> told;
    told.reserve(followers.size());
    for (const auto& [number, follower] : followers)
        told.push_back(follower);
    for (const Ref<LanguageFollower>& follower : told)
        if (follower) follower->OnChangeLanguage(language);
}

std::string LanguageFollower::GetLabelName() const {
    return m_text ? m_text->GetGameObject()->GetName() : "";
}
