/*
 * Walks the skill table and then the buff table, and passes their effect names to PreloadEffect
 * and their sound lists to PreloadSounds. Both helpers skip what they find loaded. Effects end up
 * in the object pool, sounds with ResourceManager.
 */
#include "game/fight/stage/PreloadSkillEffects.h"

#include <set>

#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "game/model/rows/FightRows.h"

namespace {

void PreloadEffect(const std::string& name) {
    if (name.empty() || GameObjectManager::IsExist(name)) return;
    // Creating an instance and returning it at once leaves it in the pool for the first real use.
    GameObjectManager::DestroyGameObjectByPool(GameObjectManager::CreateGameObjectByPool(name));
}

// The list holds pairs of name and delay. Each sound keeps one load for the life of the process.
void PreloadSounds(const std::vector<std::string>& pairs) {
    static std::set<std::string> loaded;
    // Steps by two to reach only the names: of {"a", "0", "b", "0.2"} it loads a and b.
    for (size_t i = 0; i < pairs.size(); i += 2)
        if (loaded.insert(pairs[i]).second) ResourceManager::Load(pairs[i]);
}

}  // namespace

void PreloadSkillEffects() {
    for (const auto& skill : DataGenerateManager<SkillEffectDataGenerate>::GetAllDataList()) {
        for (const std::string& name :
             {skill->m_AttackFX, skill->m_SkillEFX, skill->m_HurtFX, skill->m_BuffEffect, skill->m_UIEFX})
            PreloadEffect(name);
        for (const auto* sounds : {&skill->m_SFX, &skill->m_SFX_HP, &skill->m_SFX_Armor})
            PreloadSounds(*sounds);
    }
    for (const auto& buff : DataGenerateManager<BuffDataGenerate>::GetAllDataList())
        PreloadEffect(buff->m_EFXName);
}
