/*
 * A relogin and a detour through the menu both lead back into the shop.
 */
#include "tests/play/support/RunFixture.h"

TEST_F(RunFixture, AShopIsRebuilt) {
    StartRun();
    WalkTo(MapItemType::Shop);
    EXPECT_TRUE(IsInSync());
    Relogin();
    EXPECT_TRUE(Reaches("ShopStatus"));
    GoToMenuAndContinue();
    EXPECT_TRUE(Reaches("ShopStatus"));
    EXPECT_TRUE(IsInSync());
}
