/*
 * Checks loading by name, reference counting and unloading. The first group runs each test both
 * from loose resources and from bundles and expects the same results. The second looks at what
 * bundles alone have: dependencies that are loaded and counted along, files that close after a
 * while, and the order in which unused entries are dropped. Most checks compare the refCount of a
 * cache entry before and after loads are given back with DestoryAssetsCounter.
 */
#include "framework/resources/ResourceManager.h"

#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "framework/data/config/TextResources.h"
#include "tests/framework/resources/ResourceFixture.h"

// The game must not notice which of the two modes it runs in.
class ResourceModesTest : public ResourceFixture, public testing::WithParamInterface<AssetsLoadType> {
protected:
    ResourceModesTest() { ResourceManager::Initialize(GetParam(), true); }

    // The cache is keyed by load path, which depends on the mode, so the name is translated first.
    // Returns null when the asset is not cached.
    static const AssetsData* Find(const std::string& name) {
        const auto& cache = ResourceManager::GetLoadAssetsController()->GetLoadAssets();
        auto entry = cache.find(ResourcesConfigManager::GetLoadPath(GetParam(), name));
        return entry == cache.end() ? nullptr : entry->second.get();
    }
};
INSTANTIATE_TEST_SUITE_P(Modes, ResourceModesTest,
                         testing::Values(AssetsLoadType::Resources, AssetsLoadType::AssetBundle),
                         [](const auto& info) { return EnumName(info.param); });

TEST_P(ResourceModesTest, LoadsByNameAndClass) {
    // Case does not matter in names: both spellings must give the very same object.
    Ptr<Sprite> sprite = ResourceManager::Load<Sprite>("ui_PANEL");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(ResourceManager::Load<Sprite>("UI_Panel"), sprite);
    // One name can stand for objects of several classes, and the class asked for decides which is
    // returned.
    EXPECT_TRUE(ResourceManager::Load<Texture>("UI_Panel"));
    EXPECT_TRUE(ResourceManager::Load("Button"));
    EXPECT_EQ(ResourceManager::Load<Template>("Button")->GetModel()->GetName(), "Button");
    EXPECT_EQ(TextResources::Load("Version").front(), '{');

    EXPECT_FALSE(ResourceManager::GetResourceIsExist("NoSuchThing"));
    // Loading a missing name throws, while giving back a load of it is tolerated.
    EXPECT_THROW(ResourceManager::Load("NoSuchThing"), Error);
    EXPECT_NO_THROW(ResourceManager::DestoryAssetsCounter("NoSuchThing"));
    // Button exists but is no text, which gives no value and one logged error instead of an
    // exception.
    EXPECT_EQ(ResourceManager::LoadText("Button"), std::nullopt);
    EXPECT_EQ(CountLogged("Error=> Load Name :Button"), 1);
}

TEST_P(ResourceModesTest, CountsLoadsAndDropsOnlyWhatNobodyHas) {
    Ptr<Sprite> used = ResourceManager::Load<Sprite>("UI_Panel");
    ResourceManager::Load<Sprite>("UI_Panel");
    ResourceManager::DestoryAssetsCounter("UI_Panel", 1);
    // Two loads less one leave a count of 1, so Release must leave the entry alone.
    ResourceManager::Release("UI_Panel");
    ASSERT_TRUE(Find("UI_Panel"));
    EXPECT_EQ(Find("UI_Panel")->refCount, 1);

    ResourceManager::DestoryAssetsCounter("UI_Panel", 0);  // counts as one
    EXPECT_EQ(Find("UI_Panel")->refCount, 0);
    EXPECT_EQ(ResourceManager::Load<Sprite>("UI_Panel"), used);  // served from the cache
    // The load above raised the count from 0 to 1, and giving back 2 brings it to -1, which is
    // logged.
    ResourceManager::DestoryAssetsCounter("UI_Panel", 2);
    EXPECT_EQ(CountLogged("资源引用计数错误：(-1) "), 1);

    AssetsUnloadHandler::UnloadAll();
    EXPECT_FALSE(Find("UI_Panel"));
    EXPECT_GT(used->texture->GetWidth(), 0);  // whoever still shows it keeps it
}

TEST_P(ResourceModesTest, LoadsOnLaterFrames) {
    std::vector<std::string> got;
    CallBack<const Ptr<Asset>&> keep = [&](const Ptr<Asset>& asset) { got.push_back(asset->GetName()); };
    ResourceManager::LoadAsync("Button", keep);
    ResourceManager::LoadAsync("UI_Panel", ClassOf<Texture>(), keep);
    // Even an asset that could be had at once must not arrive inside the call, so callers can rely
    // on the callback coming later.
    EXPECT_TRUE(got.empty());
    for (int i = 0; i < 20; ++i)
        FrameLoop::Step(0.02f, false);
    // The order of arrival is left open.
    EXPECT_THAT(got, testing::UnorderedElementsAre("Button", "UI_Panel"));
    EXPECT_EQ(Find("Button")->refCount, 1);
}

TEST_P(ResourceModesTest, ALaterLoadDeliversOnlyTheTypeAskedFor) {
    std::vector<Ptr<Asset>> got;
    CallBack<const Ptr<Asset>&> keep = [&](const Ptr<Asset>& asset) { got.push_back(asset); };
    for (const ClassInfo* type : {&ClassOf<Texture>(), &ClassOf<Sprite>(), &ClassOf<TextAsset>()}) {
        ResourceManager::LoadAsync("UI_Panel", *type, keep);
        for (int i = 0; i < 5; ++i)
            FrameLoop::Step(0.02f, false);
    }
    // There is no TextAsset of this name, so the third request delivers nothing and takes no load
    // either: two arrivals, count 2.
    ASSERT_EQ(got.size(), 2u);
    EXPECT_TRUE(CastPtr<Texture>(got[0]) && CastPtr<Sprite>(got[1]));
    EXPECT_EQ(Find("UI_Panel")->refCount, 2);
}

class BundleTest : public ResourceFixture {
protected:
    BundleTest() { ResourceManager::Initialize(AssetsLoadType::AssetBundle, false); }

    // Throws std::out_of_range for a bundle that is not cached, which a test below uses to show
    // that one was dropped.
    static Ptr<AssetsData> Entry(const std::string& bundle) {
        return ResourceManager::GetLoadAssetsController()->GetLoadAssets().at(
            Folders::GetStreamingAssetsPath() + "/" + bundle);
    }
};

TEST_F(BundleTest, LoadsCountsAndKeepsOpenWhatABundleNeeds) {
    ResourceManager::Load<Template>("Button");
    // A copy of the map that shares its entries, so the same entries can be checked again after
    // the load is given back.
    const auto cache = ResourceManager::GetLoadAssetsController()->GetLoadAssets();
    ASSERT_GT(cache.size(), 1u);
    for (const auto& [path, entry] : cache)
        EXPECT_GE(entry->refCount, 1) << path;

    ResourceManager::DestoryAssetsCounter("Button");
    // Giving back the one load of Button must also give back those of the bundles it needs, or
    // they would stay in memory for good.
    for (const auto& [path, entry] : cache)
        EXPECT_EQ(entry->refCount, 0) << path;
    EXPECT_EQ(AssetsUnloadHandler::GetNoUsedAssets().size(), cache.size());
}

TEST_F(BundleTest, ClosesFilesFiveSecondsAfterTheLastUse) {
    ResourceManager::Load("Version");
    ResourceManager::Load("BGM_MainMenu");
    auto wait = [](float seconds) {
        GameTime::Advance(seconds);
        AssetsUnloadHandler::LateUpdate();
    };
    // Version is used again after 3 s and starts anew. BGM_MainMenu has been idle for 4.9 s at the
    // next check and for 5.1 s at the one after, where its file closes.
    wait(3);
    ResourceManager::Load("Version");
    wait(1.9f);
    EXPECT_TRUE(Entry("bgm_mainmenu")->GetAssetBundle());
    wait(0.2f);
    EXPECT_FALSE(Entry("bgm_mainmenu")->GetAssetBundle());
    EXPECT_TRUE(Entry("version")->GetAssetBundle());
    // Even without the 0.2 s of that frame, Version has been idle for 1.9 + 3.2 = 5.1 s.
    wait(3.2f);  // closing one ended the count of the others in that frame
    EXPECT_FALSE(Entry("version")->GetAssetBundle());
    EXPECT_TRUE(ResourceManager::Load<TextAsset>("Version"));  // its objects stay
}

TEST_F(BundleTest, DropsTheLeastUsedFirst) {
    for (int i = 0; i < 10; ++i)
        ResourceManager::Load("Relic_Crown");
    ResourceManager::DestoryAssetsCounter("Relic_Crown", 10);
    GameTime::Advance(80);
    ResourceManager::Load("Card_Back");
    ResourceManager::DestoryAssetsCounter("Card_Back");
    GameTime::Advance(20);
    ResourceManager::Load("Card_Wolf");
    ResourceManager::DestoryAssetsCounter("Card_Wolf");  // sorts the list again

    // 100 s for 10 uses against 20 s for one.
    AssetsUnloadHandler::UnloadOne();
    EXPECT_TRUE(Entry("relic_crown"));
    EXPECT_THROW(Entry("card_back"), std::out_of_range);
}

TEST_F(BundleTest, BundlesThatNeedEachOtherAreLoadedOnce) {
    auto& bundles = AssetsManifestManager::GetManifest()->bundles;
    bundles["ui_button"].dependencies = {"ui_slot"};
    bundles["ui_slot"].dependencies = {"ui_button"};
    // The paths are worked out from the manifest, so the circle made above takes effect through
    // this call.
    AssetsManifestManager::LoadDependenciePaths();
    const auto expectOneLoadOfEach = [] {
        const auto& loaded = ResourceManager::GetLoadAssetsController()->GetLoadAssets();
        EXPECT_EQ(loaded.size(), 2u);
        // Following the circle back to a bundle already being loaded must neither go on endlessly
        // nor count it twice.
        for (const auto& [path, entry] : loaded)
            EXPECT_EQ(entry->refCount, 1) << path;
        ResourceManager::ReleaseAll(true);
    };
    ResourceManager::ReleaseAll(true);
    EXPECT_TRUE(ResourceManager::Load("UI_Button"));
    expectOneLoadOfEach();

    bool hasArrived = false;
    // Loading over several frames has to cope with the same circle, where each bundle could end up
    // waiting for the other.
    ResourceManager::LoadAsync("UI_Button", [&] { hasArrived = true; });
    EXPECT_TRUE(RunUntil([&] { return hasArrived; }));
    expectOneLoadOfEach();
}
