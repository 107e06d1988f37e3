#include "engine/anim/ParticleSystem.h"
#include "framework/resources/GameObjectManager.h"
#include "game/fight/show/ShowWaits.h"
#include "game/fight/stage/EffectComponents.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/model/rows/FightRows.h"
#include "tests/play/support/PlayFixture.h"

namespace {

class StageParts : public PlayFixture {
    void SetUp() override {
        PlayFixture::SetUp();
        ASSERT_TRUE(Reaches("LoginStatus"));
    }
};

Ptr<FightAnimEvent> Hit(NumberChangeType type) {
    const auto e = MakePtr<NumberChangeAnimEvent>();
    e->effectType = EffectType::NumberChange;
    e->numberChangeType = type;
    e->effectID = "Bite";
    return e;
}

TEST_F(StageParts, WaitsFollowTheComboAndTheRestOfTheGroup) {
    std::vector<float>& times =
        DataGenerateManager<SkillEffectDataGenerate>::GetData("Bite")->m_NumChangeChokeTime;
    times = {0.3f, 0.2f};
    for (const auto& [hit, wait] : {std::pair{0, 0.3f}, {1, 0.3f}, {2, 0.2f}, {3, 9.f}})
        EXPECT_EQ(ShowWaits::HitTime("Bite", hit, 9), wait) << hit;
    EXPECT_EQ(ShowWaits{.comboNum = 5}.EffectTime("Bite", 9), 0.2f);
    EXPECT_EQ(ShowWaits{}.EffectTime("NoSuchEffect", 9), 9);

    const Ptr<FightAnimEvent> control = MakePtr<AnimControlEvent>();
    const std::vector blocked{Hit(NumberChangeType::Armor), control};
    const std::vector broken{Hit(NumberChangeType::Armor), Hit(NumberChangeType::Hp), control};
    EXPECT_FLOAT_EQ(ShowWaits{}.GroupTime(blocked), 0.3f);
    EXPECT_FLOAT_EQ(ShowWaits{}.GroupTime(broken), 0.35f);

    times.clear();
    EXPECT_EQ(ShowWaits{}.EffectTime("Bite", 9), 9);
}

TEST_F(StageParts, SceneriesVaryTheirDecorationUnlessToldToKeepIt) {
    const auto isShown = [](const char* name) {
        return GameSceneManager::GetScence()->FindChild(name)->IsActiveSelf();
    };
    int fires = 0;
    for (int i = 0; i < 100; ++i) {
        GameSceneManager::ShowScene(1);
        const bool hasBrazier = isShown("Brazier");
        EXPECT_TRUE(hasBrazier || !isShown("Fire"));
        fires += isShown("Fire");
        GameSceneManager::DisposeScene();
        GameSceneManager::isRefresh = false;
        GameSceneManager::ShowScene(1);
        EXPECT_EQ(isShown("Brazier"), hasBrazier);
        GameSceneManager::DisposeScene();
    }
    EXPECT_GT(fires, 0);
    EXPECT_LT(fires, 100);
    GameSceneManager::ShowScene(5);
    EXPECT_EQ(GameSceneManager::GetScence()->GetName(), "PFB_SnowMountain_01");
}

TEST_F(StageParts, ADelayedEffectWaitsAgainOnEveryUse) {
    const Ref<GameObject> effect = GameObject::Create("Effect");
    const Ref<GameObject> part = GameObject::Create("Part", effect);
    effect->AddComponent<EffectDelay>();
    for (int use = 0; use < 2; ++use) {
        effect->SetActive(true);
        Run(0.5f);
        EXPECT_FALSE(part->IsActive());
        Run(0.7f);
        EXPECT_TRUE(part->IsActive());
        effect->SetActive(false);
    }
}

TEST_F(StageParts, AnEffectsPartsFollowAnotherObjectsScale) {
    const Ref<GameObject> effect = GameObject::Create("Effect");
    const Ref<EffectScaleChange> scaler = effect->AddComponent<EffectScaleChange>();
    scaler->follow = GameObject::Create("Leader", effect);
    scaler->child = {GameObject::Create("First", effect), GameObject::Create("Second", effect)};
    scaler->baseScale = {{1, 1, 1}, {3, 4, 5}};
    scaler->follow->SetLocalScale({2, 1, 1});

    // Effects are copies of their templates.
    const Ref<GameObject> copy = GameObjectManager::CreateGameObject(effect);
    copy->FindChild("Leader")->SetLocalScale({1, 2, 1});
    Run(0.1f);
    EXPECT_EQ(effect->FindChild("First")->GetLocalScale(), Vector3(2, 1, 1));
    EXPECT_EQ(effect->FindChild("Second")->GetLocalScale(), Vector3(6, 4, 5));
    EXPECT_EQ(copy->FindChild("Second")->GetLocalScale(), Vector3(3, 8, 5));
}

TEST_F(StageParts, AStopperPlaysTheParticlesBelowItWhileItIsEnabled) {
    const Ref<GameObject> effect = GameObject::Create("Effect");
    const auto addEndlessSparks = [](const Ref<GameObject>& parent) {
        return GameObjectManager::CreateGameObject("EFX_UI_PhyNum_01", parent)
            ->GetComponentBelow<ParticleSystem>();
    };
    const Ref<ParticleSystem> first = addEndlessSparks(effect);
    const Ref<ParticleSystem> inner = addEndlessSparks(first->GetGameObject());
    first->Stop(true, true);
    const Ref<EffectTool_Stop> stopper = effect->AddComponent<EffectTool_Stop>();
    for (const bool isOn : {true, false, true}) {
        stopper->SetEnabled(isOn);
        Run(2);  // longer than a particle lives
        EXPECT_EQ(first->GetParticleCount() > 0, isOn);
        EXPECT_EQ(inner->GetParticleCount() > 0, isOn);
    }
}

TEST_F(StageParts, AReversedEffectRunsBackwardsAndIsCleared) {
    const Ref<GameObject> effect = GameObject::Create("Effect");
    const Ref<ParticleSystem> particles = effect->AddComponent<ParticleSystem>();
    effect->AddComponent<ReParticleSystem>();
    Run(1.2f);
    EXPECT_NEAR(particles->GetTime(), 0.8f, 0.1f);
    EXPECT_GT(particles->GetParticleCount(), 0);
    Run(1);
    EXPECT_EQ(particles->GetParticleCount(), 0);
}

}  // namespace
