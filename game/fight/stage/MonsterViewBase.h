#pragma once

#include "engine/input/PointerEventData.h"
#include "game/fight/stage/CharacterViewBase.h"

class Material;
struct ClickMonsterEvent;

// A monster's figure. A press on it makes it the player's target, which its selection marker shows.
class MonsterViewBase : public CharacterViewBase, public IPointerDownHandler {
public:
    static constexpr const char* ShaderName = "MAT_Figure";

    float scale = 1;
    Ref<GameObject> go_select;  // the marker; its first child holds the four arrows

    void Init() override;
    void Dispose() override;
    void ResetAnim() override;
    void MissNowEnemy();
    void AddSelectAnim();
    // A hidden monster is drawn faintly.
    void ShowHidden(bool isHidden);
    void RunAway();
    void OnPointerDown(const PointerEventData& data) override;

private:
    void WhenCreated() override;

    Ptr<ClickMonsterEvent> clickMonsterEvent;
    Ptr<Material> shader;
    Ref<GameObject> efx_select;
};
BOOST_DESCRIBE_STRUCT(MonsterViewBase, (CharacterViewBase), (scale, go_select))

// Null when the view is not a monster's.
Ref<MonsterViewBase> AsMonster(const Ref<CharacterViewBase>& view);

// A monster whose template asks for this class. It behaves like any other.
class AncientPuppetView : public MonsterViewBase {};
BOOST_DESCRIBE_STRUCT(AncientPuppetView, (MonsterViewBase), ())
