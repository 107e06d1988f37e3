#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"
#include "game/model/fight/FightEvents.h"

class BuffItem;
class RelicItem;
class SkeletonPlayer;
class TrapItem;

// Stands over one character of a fight and shows its life, armor, buffs, traps and intention. It also plays
// what happens to the character: hit effects, rising numbers, triggered relics. Life and armor are read once
// and then follow the events, because the character's data is ahead of the show.
class CharacterStatusWindow : public FadingWindow {
public:
    inline static Ref<CharacterStatusWindow> playerWindow;

    // --- Set-up, life and armor (CharacterStatusWindow.cpp). parent is the character's view.
    // It starts from the life, armor and buffs of `earlier`, if given: a copy from before the queued events.
    void InitWindow(const Ref<GameObject>& parent, const Ptr<FightCharacterBase>& shown, int maxNum,
                    const Ptr<FightCharacterBase>& earlier = nullptr);
    void ChangeStatue_Num(const Ptr<NumberChangeAnimEvent>& cae);
    // Lets the low-life warning fade.
    void SetWarning();

    // --- Buffs, and effects on the figure (CharacterStatusBuffs.cpp)
    void ChangeStatue_Buff(const Ptr<FightCharacterBase>& target, const std::string& buffKey, int count,
                           int time, const Ptr<FightBuffInfo>& fightBuffInfo, BuffChangeType changeType);
    // Fills the panel that explains a pressed buff icon.
    void UpdateBuffInfo(const Ref<BuffItem>& item);
    // Returns the delay after which the hit lands.
    float PlayHitEffect(const Ptr<FightCharacterBase>& l_target, const std::string& effectID, bool isHp,
                        float delatTime, int changeNum, bool isbuff);
    void ClearHitGroup() { hitGroup.clear(); }
    // Resumes or freezes the figure's animation.
    void PlayAnim(bool isPlay);

    // --- Intention, traps and relics (CharacterStatusSigns.cpp)
    void ChangeStatue_Intention(const Ptr<IntentionAnimEvent>& e);
    void ChangeStatue_Trap(const Ptr<TrapAnimEvent>& e);
    void TrigerRelic(const std::string& id);
    void ClearRelic(const Ref<RelicItem>& item);

    void OnOpen() override;
    void OnClose() override { ReleaseWindow(); }
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void EachFrame() override;
    void ReleaseWindow();
    bool IsPlayer() const { return fightCharacterBase->camp == Camp::Player; }
    // Null once the figure has left the stage.
    Ref<CharacterViewBase> GetView() const;
    // Runs the step after the delay, unless the window has closed by then.
    void After(float delay, const CallBack<>& step);

    void Place();
    void SetAllInfo(const Ptr<FightCharacterBase>& shown);
    void SlowDownLastKill(float delay);
    void ApplyNumber(const NumberChangeAnimEvent& cae);
    void ChangeHp(int change);
    void ChangeMaxHp(int change);
    void ChangeArmor(int change, bool hasLapsed);
    void ShowLife();
    void ShowNumber(const std::string& text, const Color& color);
    void ShowIcon(const std::string& icon);
    void SetWarning(int change);
    void UpdatePoison();
    void SetTrapSum();
    void SetShield(bool on);
    void HideShield();

    void InitBuffInfo();
    Ref<BuffItem> GetOrCreateBuffItem(const std::string& key);
    void RemoveBuff(const FightBuffInfo& buff);
    void ShowBuffChange(BuffItem& item, const FightBuffInfo& buff, int count, BuffChangeType changeType);
    bool CanContinueAnim_Buff() const;
    void Thaw();
    void PlayBuffEffect(BuffChangeType changeType, int count, const std::string& key);
    float PlayHitRow(const std::string& effectID, bool isHp, bool isbuff);
    // A hit strikes the figure where it is at this moment.
    Ref<GameObject> AttachEffect(const std::string& name, const Vector3& offset, bool isMirrored, bool isHit);
    void RemoveEffectLater(const Ref<GameObject>& effect);

    void InitIntention();
    void ShowIntention(bool isShown);
    void InitTrap();
    Ref<TrapItem> FindTrapItem(int trapID) const;
    bool UpdateTrapItem(const TrapAnimEvent& e);
    void ResetTrapItem();
    Ref<RelicItem> CreateRelicItem(const std::string& id);
    Vector3 FindRelicSpot() const;

    Ptr<FightCharacterBase> fightCharacterBase;  // null while the window is closed
    Ref<GameObject> character;                   // its view
    Ref<GameObject> effectPoint;
    Ref<SkeletonPlayer> frozenFigure;  // null while it moves

    int nowHp = 0;
    int nowArmor = 0;
    float nowHpRatio = 1;
    bool hasDied = false;
    float flashAlpha = 0;
    std::string sliderName = "LifeSlider";
    Ref<Image> animSlider;  // trails behind the life
    Ref<Image> animLight;   // flashes over it
    Ref<Image> armorSlider;
    Ref<Image> activeIcon;
    Ref<GameObject> go_ShieldBg;
    Ref<GameObject> go_coverBG;
    Ref<GameObject> go_FilledArmor;

    float animDelayTime = 0;  // staggers the icon pop-ups
    std::map<std::string, Ref<BuffItem>> allBuffItem;
    std::vector<int> hitGroup;  // the combo numbers that have had their hit effect
    std::vector<Ref<TrapItem>> allTrapItems;
    int trapNumSum = 0;
    std::vector<Ref<RelicItem>> relicItems;
};
BOOST_DESCRIBE_STRUCT(CharacterStatusWindow, (FadingWindow), ())
