#pragma once

// Loads the effects and sounds that the tables of skills and buffs name, so that their first use in a fight
// costs no frame. Cheap when they are loaded already.
void PreloadSkillEffects();
