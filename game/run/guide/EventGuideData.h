#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"

class GameObject;
class UIWindowBase;

// The start keys of the guides that screens ask for with an event.
struct GuideEventConst {
    static constexpr const char* EnemyEntention = "EnemyEntention";
    static constexpr const char* HavePet = "PetFight";
    static constexpr const char* MultiEnemy_Select = "SelectEnemy";
    static constexpr const char* MultiEnemy_CanSelect = "ChangeEnemy";
    static constexpr const char* MapCanSelectItems = "MapItemEnter";
    static constexpr const char* EnemyAddBuff = "BuffGuide";
    // Not a start key: the text event that is published when a fight has ended.
    static constexpr const char* FightFinish = "FightFinish";
};

// A screen's request for a guide, with the objects that the guide points at.
//
//     EventGuideData::Raise(GuideEventConst::EnemyAddBuff, this, {}, {icon});
struct EventGuideData {
    using Objects = std::vector<Ref<GameObject>>;

    std::string guideStartKey;
    Ref<UIWindowBase> window;        // the one that asks; may be null
    Objects highLight3DObjects;      // on the stage
    Objects highLight2DItemObjects;  // in windows

    // Publishes the request on the event bus.
    static void Raise(const std::string& startKey, const Ref<UIWindowBase>& window = nullptr,
                      const Objects& stageObjects = {}, const Objects& windowObjects = {});
};
