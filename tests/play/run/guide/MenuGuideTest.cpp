/*
 * Plays through the guides that lead a player from the main menu to tasks, pets and card packs. A
 * test names the guides that are still open when it signs in, shapes the user data that decides
 * whether they apply, and follows the hints in the expected order. The final look for leftovers
 * catches a guide that should not have started.
 */
#include "base/WholeFile.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/store/OpenPackageWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "tests/play/run/guide/GuideFixture.h"

class MenuGuide : public GuideFixture {
protected:
    // The menu registers its guides when it is entered.
    static void EnterMenuAgain() {
        // Forcing the status runs the entry again even though the menu is already open. The wait
        // keeps the next tap from falling into the fade.
        ApplicationStatusManager::ForceEnterStatus<MainStatus>();
        WaitForFade();
    }
};

TEST_F(MenuGuide, LeadsToTasksAndUpgrades) {
    SignInWithout({"GetNewTask", "GetNewTask1", "LevelUpCard"});
    // With no debris only the guide to the tasks is expected after this entry. The 1000 debris
    // further down need an entry of their own before the other two guides can follow.
    Player::GetUserData()->debris = 0;
    Player::GetUserData()->daiyTaskInfos.at(0)->currentCount = 1000;
    EnterMenuAgain();
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_DailyTask"));
    Follow({"GetNewTask"});
    Player::GetUserData()->debris = 1000;
    EnterMenuAgain();
    Follow({"GetNewTask1", "LevelUpCard"});
    ExpectNothingLeft();
}

TEST_F(MenuGuide, DoesNotPointAtARewardThatHasBeenClaimed) {
    SignInWithout({"FirstGuide", "GetNewTask1"});
    // A reference into the user data, so that the later reset reaches the same task. It holds only
    // as long as that data isn't replaced.
    int& progress = Player::GetUserData()->daiyTaskInfos.at(0)->currentCount;
    progress = 1000;
    EnterMenuAgain();  // the guide to the tasks waits behind the first one
    // The guide was registered while the progress stood at 1000. By the time its turn comes the
    // ground for it is gone, so the condition has to be looked at again then, not only on
    // registration.
    progress = 0;
    Follow({"FirstGuide"});
    ExpectNothingLeft();
}

TEST_F(MenuGuide, EndsAtOnceWhenItsRecordCannotBeStored) {
    errors.Allow("The record is not stored");
    SignInWithout({"FirstGuide"});
    const std::string records = clientOptions.dataFolder + "/Record";
    // A plain file under the folder's name makes every write below it fail. The folder has to go
    // first, because one path can't be both.
    std::filesystem::remove_all(records);
    WriteWholeFile(records, "a file where the folder should be");
    EnterMenuAgain();
    Follow({"FirstGuide"});
    Run(1);
    ExpectNothingLeft();
}

TEST_F(MenuGuide, LeadsToThePets) {
    const Keys guides{"BuyPet", "PayWaiting", "UsePet", "PetWarning"};
    SignInWithout(guides);
    Player::GetUserData()->coin = 5000;
    EnterMenuAgain();
    Follow(guides);
    ExpectNothingLeft();
}

TEST_F(MenuGuide, LeavesAloneWhoHasAPet) {
    SignInWithout({"BuyPet"});
    Player::GetUserData()->coin = 5000;
    // Coins alone would start BuyPet, as they do in the test before; the owned pet is what has to
    // hold it back.
    Player::GetUserData()->buyPets.push_back(MakePtr<GamePetInfo>());
    EnterMenuAgain();
    ExpectNothingLeft();
}

TEST_F(MenuGuide, PointsAtAButtonOnlyOnceItAnswers) {
    SignInWithout({"BuyPet"});
    Player::GetUserData()->coin = 5000;
    // EnterMenuAgain would wait out the fade and miss the moment in question. The hint is tapped
    // in the very state in which RunUntil found it, with no frame in between.
    ApplicationStatusManager::ForceEnterStatus<MainStatus>();  // the door starts to fall shut
    ASSERT_TRUE(RunUntil([] {
        const Ref<GuideHeightLightComponent> hint = Scene::FindComponent<GuideHeightLightComponent>();
        return hint && CanTap(hint->GetGameObject());
    }));
    Tap(Scene::FindComponent<GuideHeightLightComponent>()->GetGameObject());
    Run(1);
    EXPECT_TRUE(UIManager::GetUI("PetsStoreWindow"));
}

TEST_F(MenuGuide, LeadsToTheFirstCardPack) {
    SignInWithout({"OpenCardPackage", "GetCardWarning"});
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_DailyTask"));
    CloseDailyTasks();  // any closing window starts it
    Follow({"OpenCardPackage"});

    const Ref<StoreWindow> store = WaitFor<StoreWindow>();
    Drag(ScreenPoint(store->GetItemByIndex("CardPackageItem_CardBag", 1)->GetGameObject()),
         ScreenPoint(store->GetGameObject("Shopping")), 0.2f);
    const Ref<OpenPackageWindow> result = WaitFor<OpenPackageWindow>();
    Drag({1200, 230}, {600, 230}, 0.1f);  // turns all cards
    Run(3);
    Tap(result->GetGameObject("Btn_Close"));
    Run(1);
    EXPECT_FALSE(Guides().IsStart()) << "it waits for the answer to the rating dialog";
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_1"));
    Follow({"GetCardWarning"});
    ExpectNothingLeft();
}
