/*
 * Registers the hand's component types with Types and its input events with InputManager, in one
 * call. The two registries take different kinds of class: objects such as the card and its tags go
 * to the first, events such as a press or the end of a fight to the second.
 */
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/scene/GameObject.h"
#include "framework/util/input/InputManager.h"
#include "game/RegisterGameTypes.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardFit.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardItemTool_TextAlphaAnim.h"
#include "game/cards/hand/CardTagInfoItem.h"
#include "game/cards/hand/CardTagItem.h"
#include "game/cards/hand/FightInputEvents.h"

void RegisterHandScreens() {
    Types::Register<CardContainer>();
    Types::Register<CardItem>();
    Types::Register<CardTagItem>();
    Types::Register<CardKeyItem>();
    Types::Register<CardTagInfoItem>();
    Types::Register<CardItemTool_TextAlphaAnim>();
    Types::Register<CardDescribeFit>();
    Types::Register<CardFightFit>();

    // A new event type of the hand belongs in this second group, a new component in the group
    // above.
    InputManager::Register<PutCardEvent>();
    InputManager::Register<ClickCardEvent>();
    InputManager::Register<PressCardEvent>();
    InputManager::Register<CardLongPressEvent>();
    InputManager::Register<ClickMonsterEvent>();
    InputManager::Register<ClickPetEvent>();
    InputManager::Register<FightEndEvent>();
    InputManager::Register<PressBuffIconEvent>();
}
