// What the status window shows around the life bar: an enemy's intention, the player's traps, and the relics
// that trigger.

#include <algorithm>

#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/RelicItem.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/TrapItem.h"
#include "game/model/SafeAdd.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/EventGuideData.h"

namespace {

constexpr Vector3 c_intentionLow{42, 55, 0};
constexpr Vector3 c_intentionHigh{42, 60, 0};
constexpr float c_intentionSwingTime = 1.5f;

// In degrees. Many traps share the widest fan.
constexpr int c_trapStep = 38;
constexpr int c_widestTrapFan = 190;
constexpr int c_manyTraps = 7;

constexpr float c_randomRadius = 100;
constexpr int c_maxRandomTime = 5;
constexpr float c_minRelicDis = 80;
constexpr float c_relicShowTime = 2;
constexpr float c_relicNameHeight = 44;

std::string GetIntentionLabel(const IntentionAnimEvent& e, const IntentionInfoGenerate& row) {
    const bool isAttack = e.intentionType <= IntentionType::DefenseAttack;  // the attacks are listed first
    if (!isAttack) return Localize(row.m_Title);
    // Damage arrives as a negative number: -6 with a count of 3 reads "6x3", and with a count of 1
    // just "6". The cast comes before the minus, because negating the lowest int would overflow.
    const std::string damage = std::to_string(-static_cast<long long>(e.damage));
    return e.count >= 2 ? Concat(damage, "x", e.count) : damage;
}

}  // namespace

// --- Intention

void CharacterStatusWindow::InitIntention() {
    SetActive("intentionInfo", false);
    SetPosition("intentionInfo", 0, 0, 0, false);
    // Comes before the return, so that the player's window hides these parts too; only an enemy's
    // icon goes on to swing.
    ShowIntention(false);
    if (IsPlayer()) return;
    AnimSystem::TguiMove(GetGameObject("active"), c_intentionLow, c_intentionHigh,
                         {.time = c_intentionSwingTime, .repeatType = RepeatType::PingPang});
}

void CharacterStatusWindow::ShowIntention(bool isShown) {
    SetActive("Intention", isShown);
    activeIcon->GetGameObject()->SetActive(isShown);
    if (!isShown) SetText("active", "");
}

void CharacterStatusWindow::ChangeStatue_Intention(const Ptr<IntentionAnimEvent>& e) {
    if (const Ref<FightWindow> window = UIManager::GetUI<FightWindow>(); window && !window->isFirstTurn)
        EventGuideData::Raise(GuideEventConst::EnemyEntention, this);
    // The same string is the key of the table row and the name of the sprite: DefenseAttack gives
    // "CLT_Intention_DefenseAttack". A new intention type therefore needs both under that name.
    const std::string icon = "CLT_Intention_" + EnumName(e->intentionType);
    const Ptr<IntentionInfoGenerate> row = DataGenerateManager<IntentionInfoGenerate>::GetData(icon);
    ShowIntention(true);
    SetText("intention_Txt", Localize(row->m_Introduce));
    SetText("active", GetIntentionLabel(*e, *row));
    SetImageSprite("intention_Img", icon);
    SetImageSprite(activeIcon, icon);
}

// --- Traps

void CharacterStatusWindow::InitTrap() {
    SetActive("Trap", IsPlayer());
    if (!IsPlayer()) return;
    // Traps that are there already go straight to UpdateTrapItem, which counts their bait but
    // plays no sound, unlike ChangeStatue_Trap.
    for (const Ptr<FightTrapInfo>& trap : fightCharacterBase->trapInfos) {
        TrapAnimEvent add;
        add.trap = trap;
        add.trapID = trap->trapID;
        add.trapKey = trap->key;
        add.bait = trap->bait;
        UpdateTrapItem(add);
    }
}

void CharacterStatusWindow::ChangeStatue_Trap(const Ptr<TrapAnimEvent>& e) {
    if (e->target && e->target->camp == Camp::Enemy) return Logger::Error("怪物不应该加诱饵");
    const bool breaks = e->trapChangeType == TrapChangeType::Break;
    // The bait serves as the change of the hit, so the figure flinches only when it is negative. A
    // break with a bait of 0 plays the effect alone.
    if (e->bait < 0 || breaks) PlayHitEffect(fightCharacterBase, e->effectID, false, 0, e->bait, false);
    if (!UpdateTrapItem(*e)) {
        Logger::Error(Concat("找不到陷阱", e->trapID));
        for (const Ref<TrapItem>& item : allTrapItems)
            Logger::Error(Concat("当前有陷阱", item->trapID));
    } else if (e->trapChangeType == TrapChangeType::Add) {
        Logger::Log("添加诱饵");
        AudioPlayManager::PlaySFX2D("AddArmor");
    } else if (breaks) {
        AudioPlayManager::PlaySFX2D("HitArmor_1");
    }
}

Ref<TrapItem> CharacterStatusWindow::FindTrapItem(int trapID) const {
    // Searches from the back, so that after an Add the item just appended is found even if an
    // older one has the same id.
    const auto found = std::find_if(allTrapItems.rbegin(), allTrapItems.rend(),
                                    [&](const Ref<TrapItem>& item) { return item->trapID == trapID; });
    return found != allTrapItems.rend() ? *found : nullptr;
}

// False when the event's trap is not shown.
bool CharacterStatusWindow::UpdateTrapItem(const TrapAnimEvent& e) {
    if (e.trapChangeType == TrapChangeType::Add) {
        allTrapItems.push_back(CreateItem<TrapItem>("TrapItem", "AllTraps"));
        allTrapItems.back()->trapID = e.trapID;
    }
    const Ref<TrapItem> item = FindTrapItem(e.trapID);
    if (!item) return false;
    // A broken or removed trap leaves the list before ResetTrapItem, so the others close the gap.
    // The local item still refers to it, and UpdateItem can pass it the event.
    if (e.trapChangeType == TrapChangeType::Break || e.trapChangeType == TrapChangeType::Remove)
        std::erase(allTrapItems, item);
    ResetTrapItem();
    item->UpdateItem(e);
    // Adds the bait of each event, so the sum falls with negative ones. An event for a trap that
    // isn't found has returned before this and doesn't count.
    trapNumSum = SafeAdd(trapNumSum, e.bait);
    SetTrapSum();
    return true;
}

void CharacterStatusWindow::ResetTrapItem() {
    const int count = int(allTrapItems.size());
    // Three traps stand at -38, 0 and 38 degrees. From seven on the fan is divided instead: 190 /
    // 7 is 27 in whole degrees, so they run from -81 to 81. An empty list takes the fixed step and
    // never divides by zero.
    const float step = float(count >= c_manyTraps ? c_widestTrapFan / count : c_trapStep);
    float angle = -step * float(count - 1) / 2;
    for (const Ref<TrapItem>& item : allTrapItems) {
        item->GetGameObject()->SetLocalPosition(Vector3(0));
        item->ChangeAimRotate(FromEuler({0, 0, angle}));
        angle += step;
    }
}

// --- Relics

void CharacterStatusWindow::TrigerRelic(const std::string& id) {
    const auto found = std::find_if(relicItems.begin(), relicItems.end(),
                                    [&](const Ref<RelicItem>& item) { return item->data->m_key == id; });
    const bool isNew = found == relicItems.end();
    const Ref<RelicItem> item = isNew ? CreateRelicItem(id) : *found;
    const Ref<GameObject> object = item->GetGameObject();
    const float fadeInTime = isNew ? 0.5f : 0.3f;
    // The three stages are built from last to first, because each passes the next as its callback.
    // They run after this method has returned, so they capture the item and the times by value.
    const auto fadeOut = [=, this] {
        AnimSystem::TguiAlpha(object, 1, 0,
                              {.interp = isNew ? InterpType::OutBack : InterpType::Default,
                               .callBack = [=, this] { ClearRelic(item); }});
    };
    // A tween from 1 to 1 changes nothing and only waits. A new relic fades in for 0.5 and holds
    // for 1.5, a repeated one takes 0.3 and 1.7, so both start to fade out after 2.
    const auto hold = [=] {
        AnimSystem::TguiAlpha(object, 1, 1, {.time = c_relicShowTime - fadeInTime, .callBack = fadeOut});
    };
    // If the relic triggers again while it is shown, the earlier chain has to stop first, or its
    // fade-out would clear the item in the middle of the new one.
    AnimSystem::StopAnim(object);
    AnimSystem::TguiAlpha(object, 0, 1, {.time = fadeInTime, .callBack = hold});
    AnimSystem::Scale(object, Vector3(0), Vector3(1), {.interp = InterpType::InBack});
}

Ref<RelicItem> CharacterStatusWindow::CreateRelicItem(const std::string& id) {
    // An unknown relic throws here, before there is an item to leave behind.
    const Ptr<RelicDataGenerate> row = DataGenerateManager<RelicDataGenerate>::GetData(id);
    const Ref<RelicItem> item = CreateItem<RelicItem>("RelicItem", "RelicsInfo");
    // Chosen before the item joins relicItems, so it isn't compared with itself. With the spot at
    // y = 10, a pop-up at -20 loses its name, as 10 is below -20 + 44 = 24, while one at -40 keeps
    // it.
    const Vector3 spot = FindRelicSpot();
    // Names stand at the foot of the pop-ups, so only one that is clearly lower keeps its own.
    for (const Ref<RelicItem>& other : relicItems)
        if (spot.y < other->GetGameObject()->GetLocalPosition().y + c_relicNameHeight)
            other->SetActive("Name", false);
    item->GetGameObject()->SetLocalPosition(spot);
    item->InitItem(row->m_key);
    relicItems.push_back(item);
    return item;
}

// A random spot; it tries a few times to keep clear of the other pop-ups.
Vector3 CharacterStatusWindow::FindRelicSpot() const {
    Vector2 spot;
    const auto isNear = [&](const Ref<RelicItem>& other) {
        return glm::distance(spot, Vector2(other->GetGameObject()->GetLocalPosition())) < c_minRelicDis;
    };
    // The count is checked after each draw, which allows the first and up to five more. The sixth
    // is kept even if it is too near, so a crowded ring can't loop forever.
    int tries = 0;
    do {
        // Normalizing leaves only the direction, so the spots lie on a circle of radius 100 and
        // not inside it.
        spot = glm::normalize(EffectRandom::InsideUnitSphere()) * c_randomRadius;
    } while (tries++ < c_maxRandomTime && std::any_of(relicItems.begin(), relicItems.end(), isNear));
    return {spot, 0};
}

void CharacterStatusWindow::ClearRelic(const Ref<RelicItem>& item) {
    // Off the list first, so that a later trigger of this relic makes a new item and FindRelicSpot
    // no longer avoids the old place.
    std::erase(relicItems, item);
    DestroyItem(item);
}
