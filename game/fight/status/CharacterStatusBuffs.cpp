// The status window's buff icons, and what it plays on the character's figure: hit effects, buff effects and
// the freeze under buffs that stop the character.

#include <algorithm>

#include "engine/anim/SkeletonPlayer.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/EffectComponents.h"
#include "game/fight/status/BuffItem.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/PressAreas.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/EventGuideData.h"

namespace {

constexpr const char* c_stopBuff_Frozen = "FrozenBuff";
constexpr const char* c_stopBuff_StoneCurse = "StoneCurse";
constexpr const char* c_stopBuff_Intertwine = "Intertwine";

constexpr float c_iconStagger = 0.2f;
constexpr float c_iconFadeTime = 0.5f;
constexpr float c_effectTime = 3;

// These buffs hold the figure still. ChangeStatue_Buff freezes it for them, and
// CanContinueAnim_Buff keeps it frozen while one of them has stacks.
bool IsStopBuff(const std::string& key) {
    return key == c_stopBuff_Frozen || key == c_stopBuff_StoneCurse || key == c_stopBuff_Intertwine;
}

void LogNoHitEffect(const std::string& effectID) {
    Logger::Log("<color=#00EEEE>无受击特效</color>" + effectID);
}

void RemoveEffects(CharacterViewBase& view, const std::string& name) {
    // Loops over a copy, so that RemoveEffect can take entries out of view.effects meanwhile.
    for (const Ref<GameObject>& effect : std::vector(view.effects))
        if (effect && effect->GetName() == name) view.RemoveEffect(effect);
}

}  // namespace

// --- Buffs

void CharacterStatusWindow::InitBuffInfo() {
    SetActive("newBuffInfo", false);
    SetPosition("newBuffInfo", 0, 0, 0, false);
}

void CharacterStatusWindow::UpdateBuffInfo(const Ref<BuffItem>& item) {
    SetText("buffInfo_Txt", item->GetDescription());
    SetActive("buffInfo_Num", item->data->m_NumberChange);
    SetText("buffInfo_Num", std::to_string(item->count));
    SetActive("buffInfo_Time", item->data->m_ShowTime);
    SetText("buffInfo_Time", std::to_string(item->time));
    SetImageSprite("buffInfo_Img", BuffItem::CreatBuffIconName(*item->data));
}

void CharacterStatusWindow::ChangeStatue_Buff(const Ptr<FightCharacterBase>& /*target*/,
                                              const std::string& buffKey, int count, int /*time*/,
                                              const Ptr<FightBuffInfo>& fightBuffInfo,
                                              BuffChangeType changeType) {
    if (buffKey.empty() || !fightBuffInfo)
        return Logger::Error(
            Concat("ChangeStatue_Buff buffinfo == null buffKey ->", buffKey, " count ->", count));
    // Stands before the branch for removal, so the poison display is updated when the buff goes,
    // too.
    if (buffKey == "Poison") UpdatePoison();
    if (changeType == BuffChangeType::Remove) {
        RemoveBuff(*fightBuffInfo);
        return PlayBuffEffect(changeType, count, buffKey);
    }
    const Ref<BuffItem> item = GetOrCreateBuffItem(buffKey);
    // A new icon has no table row yet, and the lines below read it. The change of 0 loads the row
    // without adding stacks; ShowBuffChange adds them later, so a new buff with count 3 goes from
    // 0 to 3 and not to 6.
    if (!item->data) item->UpdateItem(*fightBuffInfo, 0);
    if (count > 0) {
        ShowIcon(BuffItem::CreatBuffIconName(*item->data));
        animDelayTime += c_iconStagger;
    }
    // Changes to a stop buff other than its removal arrive here. PlayAnim returns early if the
    // figure is frozen already.
    if (IsStopBuff(buffKey)) PlayAnim(false);
    PlayBuffEffect(changeType, count, buffKey);
    ShowBuffChange(*item, *fightBuffInfo, count, changeType);
}

Ref<BuffItem> CharacterStatusWindow::GetOrCreateBuffItem(const std::string& key) {
    // One icon per buff key: further stacks of the same buff find the icon made for the first.
    if (const auto found = allBuffItem.find(key); found != allBuffItem.end()) return found->second;
    const Ref<BuffItem> item = CreateItem<BuffItem>("BuffItem", "buffBg");
    item->ClearNum();
    item->GetGameObject()->GetComponentBelow<BuffItemClick>(true)->characterStatusWindow = this;
    return allBuffItem[key] = item;
}

void CharacterStatusWindow::ShowBuffChange(BuffItem& item, const FightBuffInfo& buff, int count,
                                           BuffChangeType changeType) {
    // None and Trigger leave the numbers alone. The other types pass count on to UpdateItem, which
    // adds it to the stacks.
    if (changeType == BuffChangeType::None) return;
    if (changeType == BuffChangeType::Trigger) return item.Trigger();
    const bool isNew = changeType == BuffChangeType::Add;
    if (changeType == BuffChangeType::TimeChange)
        item.TimeChange();
    else if (!isNew)
        item.CountChange();
    item.UpdateItem(buff, count);
    // The sound is for a new buff or a gain in stacks; a loss stays silent. The argument is true
    // for a buff that helps.
    if (isNew || count >= 1) fightCharacterBase->PlayBuffAudio(!item.data->m_negative);
    // The guide hears only of a new harmful buff on an enemy that lasts at least one turn.
    if (isNew && buff.time >= 1 && !IsPlayer() && item.data->m_negative)
        EventGuideData::Raise(GuideEventConst::EnemyAddBuff, this, {}, {item.GetGameObject()});
}

void CharacterStatusWindow::RemoveBuff(const FightBuffInfo& buff) {
    const auto found = allBuffItem.find(buff.key);
    if (found == allBuffItem.end()) return;
    const Ref<BuffItem> item = found->second;
    // The entry goes at once, though the icon still fades for half a second. If the buff comes
    // back in that time it gets a fresh icon, and CanContinueAnim_Buff no longer counts the old
    // one.
    allBuffItem.erase(found);
    if (const Ref<CharacterViewBase> view = GetView()) RemoveEffects(*view, item->data->m_EFXName);
    // Runs when the fade ends. The figure moves again only if no other stop buff has stacks by
    // then, so one frozen by two buffs waits for the second. The captured item keeps the icon
    // reachable after its entry is erased.
    const auto remove = [this, item] {
        DestroyItem(item);
        if (CanContinueAnim_Buff()) PlayAnim(true);
    };
    // Ends a fade-in that may still run, which would work against the fade-out on the same alpha.
    AnimSystem::StopAnim(item->GetGameObject());
    AnimSystem::TguiAlpha(item->GetGameObject(), 1, 0, {.time = c_iconFadeTime, .callBack = remove});
}

bool CharacterStatusWindow::CanContinueAnim_Buff() const {
    return std::none_of(allBuffItem.begin(), allBuffItem.end(),
                        [](const auto& entry) { return IsStopBuff(entry.first) && entry.second->count > 0; });
}

// --- The figure

// Freezes by setting the speed to 0, because a disabled skeleton isn't drawn.
void CharacterStatusWindow::PlayAnim(bool isPlay) {
    const Ref<CharacterViewBase> view = GetView();
    // frozenFigure is also the state: it is null while the figure plays. A call that asks for the
    // present state does nothing, so repeated freezes don't restart the animation.
    const bool isPlaying = !frozenFigure;
    if (!view || isPlay == isPlaying) return;
    Logger::Warning(Concat(fightCharacterBase->currentHp, "------"));
    // Goes to idle before the speed changes, so a living figure freezes in the idle pose and not
    // in the middle of a blow. One without life keeps its animation.
    if (fightCharacterBase->currentHp > 0) view->PlayAnim("idle01", true);
    // Thaw clears frozenFigure, so the field has to be set after it. When the call is to play, it
    // stays null and the last line does nothing.
    Thaw();
    if (!isPlay) frozenFigure = view->GetFigure();
    if (frozenFigure) frozenFigure->SetSpeed(0);
}

void CharacterStatusWindow::Thaw() {
    if (frozenFigure) frozenFigure->SetSpeed(1);
    frozenFigure = nullptr;
}

void CharacterStatusWindow::PlayBuffEffect(BuffChangeType changeType, int count, const std::string& key) {
    // A new buff shows its effect whatever its count; other changes need a count above 0, so
    // losing stacks shows none.
    if (changeType != BuffChangeType::Add && count <= 0) return;
    const Ptr<BuffDataGenerate> row = DataGenerateManager<BuffDataGenerate>::GetData(key);
    if (row->m_EFXName.empty()) return Logger::Log("<color=#00EEEE>无buff 特效</color>" + key);
    const Ref<CharacterViewBase> view = GetView();
    if (!view) return;
    RemoveEffects(*view, row->m_EFXName);  // lasting ones would pile up with every stack
    const Ref<GameObject> effect =
        AttachEffect(row->m_EFXName, row->m_FXOffset, row->m_NeedMirror && !IsPlayer(), false);
    // An effect with an EffectLife is left to that component; any other is removed after
    // c_effectTime.
    if (!effect->GetComponent<EffectLife>()) RemoveEffectLater(effect);
}

float CharacterStatusWindow::PlayHitEffect(const Ptr<FightCharacterBase>& l_target,
                                           const std::string& effectID, bool isHp, float delatTime,
                                           int changeNum, bool isbuff) {
    // A known effect replaces the caller's delay with the one from its row. For an unknown or
    // empty id the delay passed in stays.
    if (DataGenerateManager<SkillEffectDataGenerate>::GetExistKey(effectID))
        delatTime = PlayHitRow(effectID, isHp, isbuff);
    else if (!effectID.empty())
        LogNoHitEffect(effectID);
    // Only a loss plays the hit animation, and only after the delay. The view and the life are
    // read when the timer fires, since the character may have died or lost its figure by then.
    if (changeNum < 0)
        After(delatTime, [this, l_target] {
            const Ref<CharacterViewBase> view = GetView();
            if (view && l_target->currentHp > 0) view->PlayAnimOnce("hit01", true);
        });
    return delatTime;
}

// The sound and effect of one hit of a combo. Returns its delay.
float CharacterStatusWindow::PlayHitRow(const std::string& effectID, bool isHp, bool isbuff) {
    const Ptr<SkillEffectDataGenerate> row = DataGenerateManager<SkillEffectDataGenerate>::GetData(effectID);
    ShowManager& show = ShowManager::GetInsatnece();
    const int combo = show.comboNum;
    const int waits = int(row->m_NumChangeChokeTime.size());
    // The middle hits of a combo play only their own pair of sound and delay; the others play all pairs.
    const int soundIndex = combo >= 2 && combo + 1 < waits ? 2 * combo - 2 : -1;
    show.PlayAudio(effectID, isHp ? row->m_SFX_HP : row->m_SFX_Armor, GetView(), soundIndex);

    const std::string& effect = isbuff ? row->m_BuffEffect : row->m_HurtFX;
    // hitGroup holds the combo numbers that have shown an effect, so a second call for the same
    // hit adds none. A negative m_HitEFXNumMax sets no limit; with 3, the fourth hit shows
    // nothing.
    const bool isDue = std::count(hitGroup.begin(), hitGroup.end(), combo) == 0 &&
                       (row->m_HitEFXNumMax < 0 || row->m_HitEFXNumMax >= combo);
    if (effect.empty()) {
        LogNoHitEffect(effectID);
    } else if (isDue && GetView()) {
        hitGroup.push_back(combo);
        RemoveEffectLater(AttachEffect(effect, row->m_HitFXOffest, row->m_IsMirror_hit, !isbuff));
    }

    // A fixed delay in the row wins over the list; -1 means there is none.
    if (row->m_ChangeLifeTime != -1) return row->m_ChangeLifeTime;
    // With the list {0.1, 0.2, 0.3}, hit 2 waits 0.2, hit 5 waits 0.3 like the last, and hit 0
    // counts as the first. An empty list gives 0 and must not reach clamp, whose upper bound would
    // lie below the lower.
    return waits > 0 ? row->m_NumChangeChokeTime[size_t(std::clamp(combo, 1, waits) - 1)] : 0;
}

Ref<GameObject> CharacterStatusWindow::AttachEffect(const std::string& name, const Vector3& offset,
                                                    bool isMirrored, bool isHit) {
    const Ref<GameObject> effect =
        GameObjectManager::CreateGameObjectByPool(name, effectPoint ? effectPoint : character);
    // RemoveEffects searches this list, so an effect left out of it couldn't be found by name. The
    // view is used unchecked here: callers make sure that there is one.
    GetView()->effects.push_back(effect);
    // Position and scale are set each time, because an instance from the pool may still have those
    // of its last use.
    effect->SetLocalPosition(isHit ? GetView()->GetStep() : Vector3(0));
    effect->SetLocalScale({isMirrored ? -1 : 1, 1, 1});
    // The offset goes to the child, below the mirrored root, so mirroring flips it as well: an x
    // of 1 ends up at -1.
    if (effect->GetChildCount() > 0) effect->GetChild(0)->SetLocalPosition(offset);
    return effect;
}

void CharacterStatusWindow::RemoveEffectLater(const Ref<GameObject>& effect) {
    // Holds the view of this moment, so the effect is taken from the figure it was put on, even if
    // the window has another by then.
    Timer::DelayCallBack(effect, c_effectTime, [view = GetView(), effect] {
        if (view) view->RemoveEffect(effect);
    });
}
