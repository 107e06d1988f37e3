/*
 * Acts as a player who obeys the tutorial. A test signs in with chosen guides still open, then
 * FollowStep reads the shown step's data, checks what the overlay lets through and makes the move
 * the step asks for. FollowTo and Follow repeat this up to a named step or until guides are
 * passed. Passed guides are recorded twice, in the client's user data and in the server's account,
 * and the helpers keep the two apart.
 */
#pragma once

#include <set>

#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RenderLayer.h"
#include "engine/scene/Scene.h"
#include "framework/ui/GuideHeightLightComponent.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "game/model/rows/GuideRows.h"
#include "game/run/guide/GuidePicture.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/guide/GuideWindow.h"
#include "tests/play/support/RoomFixture.h"

// A player who does what the tutorial says. Each step leaves a picture under its key.
class GuideFixture : public RoomFixture {
protected:
    using Keys = std::vector<std::string>;  // start keys

    static GuideSyetem& Guides() { return GuideSyetem::GetInstance(); }
    static Ref<GuideWindow> Overlay() { return UIManager::GetUI<GuideWindow>(); }

    // Signs in with an account that has passed all guides but these.
    void SignInWithout(const Keys& startKeys) {
        SignIn();
        for (const std::string& startKey : startKeys) {
            const std::string key = Guides().GetConfigKeyByStartKey(startKey);
            // Erased on both sides, since IsPassedHere reads the client's list and ServerHasPassed
            // the server's.
            std::erase(Player::GetUserData()->guideData->guidePassData, key);
            ChangeAccount([&](UserData& data) { std::erase(data.guideData->guidePassData, key); });
        }
    }
    void ChangeAccount(const std::function<void(UserData&)>& change) {
        server->Change([&](World& world) { change(*GetAccount(world).data); });
    }
    bool ServerHasPassed(const std::string& startKey) {
        // The lists hold config keys, not start keys: SelectEnemy, for instance, is stored as
        // SelectEnemy_1.
        const std::string key = Guides().GetConfigKeyByStartKey(startKey);
        bool isPassed = false;
        ChangeAccount(
            [&](UserData& data) { isPassed = std::ranges::count(data.guideData->guidePassData, key); });
        return isPassed;
    }

    // Whatever is there takes it.
    static void TapAt(const Vector2& point) { Drag(point, point, 0.1f); }

    static void WaitForStep() {
        // Throws instead of noting a failed expectation, so that the loops in FollowTo and Follow
        // end when no step comes.
        if (!RunUntil([] { return !Guides().GetShownStep().empty(); })) throw Error("no guide step comes");
        WaitForFade();
        Run(2.5f);  // cards are dealt, windows slide in
    }
    void FollowStep() {
        WaitForStep();
        const std::string key = Guides().GetShownStep();
        if (key.empty()) return;  // the fight has ended under it
        const auto step = DataGenerateManager<GuideDataGenerate>::GetData(key);
        SavePicture(key + ".png");
        EXPECT_TRUE(CanTap(Overlay()->GetGameObject("Button_Skip"))) << key;
        EXPECT_TRUE(SeesTopBar()) << key;
        if (step->m_ClickToNext && !step->m_ShowHoloTrans.empty()) {
            EXPECT_TRUE(CanTapInHole(*step)) << key;
        }
        // The first match decides the move. A step with neither flag must name a custom event,
        // because at(0) throws on an empty list.
        if (step->m_CallToNext)
            TapAt({Screen::GetWidth() / 2, Screen::GetHeight() - 10});
        else if (step->m_ClickToNext)
            Tap(Scene::FindComponent<GuideHeightLightComponent>()->GetGameObject());
        else if (step->m_CustomEvent.at(0) == "ClickMonsterEvent")
            TapLiftedMonster();
        else  // also where it is only to be read: that step must not let it be played
            DropCard(CardContainer::GetInstance()->GetHandCards().at(0));
        // Waits for a different key, not for an empty one: the next step may follow at once, or
        // the guide may be over.
        if (!RunUntil([&] { return Guides().GetShownStep() != key; })) throw Error(key + " doesn't end");
        // Only a step marked as a start point enters its guide here, so a guide joined in the
        // middle isn't counted as started.
        if (step->m_StartPoint) startedGuides.insert(step->m_StartKey);
    }
    // Stops with the named step on screen and not yet followed, so the caller can act on it.
    void FollowTo(const std::string& step) {
        for (WaitForStep(); Guides().GetShownStep() != step; WaitForStep())
            FollowStep();
    }
    // Until the server counts all of them as passed.
    void Follow(const Keys& startKeys) {
        for (const std::string& startKey : startKeys) {
            // Steps of other guides that come in between are followed too. The client notes a
            // passed guide first, so the server's copy is awaited separately.
            while (!IsPassedHere(startKey))
                FollowStep();
            EXPECT_TRUE(RunUntil([&] { return ServerHasPassed(startKey); })) << startKey;
        }
    }
    static bool IsPassedHere(const std::string& startKey) {
        return std::ranges::count(Player::GetUserData()->guideData->guidePassData,
                                  Guides().GetConfigKeyByStartKey(startKey));
    }

    // Looks for whatever a step may have put up: the overlay, the highlight, the extra camera and
    // its picture, and the card camera raised above the top one.
    static void ExpectNothingLeft() {
        EXPECT_FALSE(Guides().IsStart());
        EXPECT_FALSE(Overlay());
        EXPECT_FALSE(Scene::FindComponent<GuideHeightLightComponent>());
        EXPECT_FALSE(Scene::Find("[Guide3DCamera]"));
        EXPECT_FALSE(Scene::Find("Image_FollowTexture"));
        EXPECT_LT(CardContainer::GetInstance()->cardCamera->GetDepth(),
                  UIManager::GetCamera("TopCamera")->GetDepth());
    }

    std::set<std::string> startedGuides;

private:
    // Through the mask: the talk may be about the coins there.
    static bool SeesTopBar() {
        const Ref<GameObject> mask = Overlay()->GetGameObject();
        const Ref<GamePlayerStateWindow> bar = GamePlayerStateWindow::Instance;
        // The mask would take the tap itself, so it is switched off for the question. It must come
        // back on, or the step would go on without its overlay.
        mask->SetActive(false);
        const bool isSeen =
            CanTap(bar->GetGameObject(Shows(bar, "Top_MainUI") ? "Button_Add_Coin" : "Image_HP_BG"));
        mask->SetActive(true);
        return isSeen;
    }
    static bool CanTapInHole(const GuideDataGenerate& step) {
        // The hole's description begins with a part of the guide's window. One button in that part
        // that can be tapped is enough.
        const std::string part = GuidePicture::ParseTextureNameTransform(step.m_ShowHoloTrans).name;
        return std::ranges::any_of(
            UIManager::GetUI(step.m_GuideWindowName)->GetGameObject(part)->GetComponentsBelow<Button>(),
            [](const Ref<Button>& button) { return CanTap(button->GetGameObject()); });
    }
    static void TapLiftedMonster() {
        // The step moves its monster to the guide's layer, which is how it is found. If none is
        // there nothing is tapped, and FollowStep throws unless the step ends by itself.
        for (const Ref<CharacterViewBase>& view : ShowManager::fightScene->characterList)
            if (view->GetGameObject()->GetLayer() == RenderLayer::Guide3D)
                return TapMonster(view->characterData->id);
    }
};
