/*
 * Drives the object pool with real scene objects: they are made, parked, handed out again or
 * destroyed, and the tests then look at their state and at the reference count of the asset behind
 * them. An object made from an asset holds one load until it is destroyed, parked or not, while a
 * copy of another object holds none. Tests that depend on time move it by hand, through GameTime
 * and Timer or by stepping frames. The preload step is tested here too because it fills the same
 * pool, and a last test checks how the system's memory figures are parsed.
 */
#include "framework/resources/GameObjectManager.h"

#include "framework/data/config/TextResources.h"
#include "framework/data/tables/DataManager.h"
#include "framework/resources/MemoryInfo.h"
#include "framework/resources/PoolObject.h"
#include "framework/resources/PreLoadResFlowItem.h"
#include "tests/framework/resources/ResourceFixture.h"

namespace {

// Writes down which pool hooks ran, in order. The recycle hook makes its note before it throws, so
// a test can see both that it ran and that its failure did not stop the parking.
class Noted : public PoolObject {
public:
    void OnCreate() override { Note("create"); }
    void OnFetch() override { Note("fetch"); }
    void OnRecycle() override {
        Note("recycle");
        throw Error("a hook that fails");
    }
    void OnObjectDestroy() override { Note("end"); }

    // Static, so it is shared by all instances and outlives a test. Clear it before counting.
    inline static std::vector<std::string> notes;
    static void Note(const std::string& note) { notes.push_back(note); }

private:
    BOOST_DESCRIBE_CLASS(Noted, (PoolObject), (), (), ())
};

}  // namespace

class GameObjectManagerTest : public ResourceFixture {
protected:
    GameObjectManagerTest() {
        Types::Register<Noted>();
        ResourceManager::Initialize(AssetsLoadType::Resources, true);
    }
    // Throws std::out_of_range when the asset is not cached, so a result of 0 means an entry that
    // is still there but has no user.
    static int CountLoads(const std::string& name) {
        return ResourceManager::GetLoadAssetsController()->GetLoadAssets().at(name)->refCount;
    }
};

TEST_F(GameObjectManagerTest, HandsParkedObjectsOutAgain) {
    Ref<GameObject> first = GameObjectManager::CreateGameObjectByPool("CardFace");
    Ref<GameObject> second = GameObjectManager::CreateGameObjectByPool("CardFace");
    EXPECT_EQ(CountLoads("CardFace"), 2);
    first->SetName("renamed by its user");
    // The lease outlasts the parking and ends when the object is handed out again below.
    Lease lease(first);
    GameObjectManager::DestroyGameObjectByPool(first);
    EXPECT_TRUE(lease.Holds());
    EXPECT_FALSE(first->IsActive());

    // A second parking must be refused, or the object would lie in the pool twice and two callers
    // would get the same one.
    GameObjectManager::DestroyGameObjectByPool(first);
    EXPECT_EQ(CountLogged("Repeat Destroy GameObject"), 1);

    // CreateGameObject passes the pool by, although first lies there ready, and takes a third
    // load.
    Ref<GameObject> third = GameObjectManager::CreateGameObject("CardFace");
    EXPECT_NE(third, first);
    Ref<GameObject> parent = GameObject::Create("parent");
    // A reused object must look like a new one: the name its last user gave it is undone, the
    // parent is set and it is active again.
    EXPECT_EQ(GameObjectManager::CreateGameObjectByPool("CardFace", parent), first);
    EXPECT_EQ(first->GetName(), "CardFace");
    EXPECT_EQ(first->GetParent(), parent.Get());
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(lease.Holds());

    GameObjectManager::DestroyGameObject(first);
    // With false the object is not switched off but moved to s_OutOfRange.
    GameObjectManager::DestroyGameObjectByPool(second, false);
    EXPECT_TRUE(second->IsActive());
    EXPECT_EQ(second->GetPosition(), GameObjectManager::s_OutOfRange);
    // Of the three loads, first gave one back when it was destroyed and second gives one back
    // here. That leaves 1 for third, which is in use and not the pool's to destroy.
    GameObjectManager::CleanPool();
    EXPECT_FALSE(second);
    EXPECT_TRUE(third);
    EXPECT_EQ(CountLoads("CardFace"), 1);
}

// Rows of lists are copies of an object in the window, which took no load of any asset.
TEST_F(GameObjectManagerTest, PoolsCopiesOfObjectsByTheirPath) {
    Ref<GameObject> shop = GameObject::Create("Shop"), map = GameObject::Create("Map");
    Ref<GameObject> shopItem = GameObject::Create("Item", shop), mapItem = GameObject::Create("Item", map);
    shopItem->AddComponent<Noted>();
    shopItem->SetActive(false);
    // Drops whatever the original itself has noted, so that the list below belongs to the copy.
    Noted::notes.clear();
    Ref<GameObject> row = GameObjectManager::CreateGameObjectByPool(shopItem, shop);
    GameObjectManager::DestroyGameObjectByPool(row);
    // Both originals are called Item, so a pool keyed by the bare name would hand out the shop's
    // row here.
    EXPECT_NE(GameObjectManager::CreateGameObjectByPool(mapItem, map), row);
    EXPECT_EQ(GameObjectManager::CreateGameObjectByPool(shopItem, shop), row);
    GameObjectManager::DestroyGameObject(row);
    // One create against two fetches shows that the row was reused, although its recycle hook
    // threw in between.
    EXPECT_THAT(Noted::notes, testing::ElementsAre("create", "fetch", "recycle", "fetch", "end"));
    EXPECT_EQ(CountLogged("资源"), 0);
}

TEST_F(GameObjectManagerTest, ParksLaterOnlyTheUseItWasAskedFor) {
    Ref<GameObject> card = GameObjectManager::CreateGameObjectByPool("CardFace");
    GameObjectManager::DestroyGameObjectByPool(card, 2.0f);
    // Parks the card at once while the order for 2 s later still stands. The card is then handed
    // out again, and when 3 s have passed the old order must not take it from its new user.
    GameObjectManager::DestroyGameObjectByPool(card);
    ASSERT_EQ(GameObjectManager::CreateGameObjectByPool("CardFace"), card);
    GameTime::Advance(3);
    Timer::Update();
    EXPECT_TRUE(card->IsActive());

    GameObjectManager::DestroyGameObjectByPool(card, 2.0f);
    GameTime::Advance(3);
    Timer::Update();
    EXPECT_FALSE(card->IsActive());
}

TEST_F(GameObjectManagerTest, SkipsParkedObjectsThatSomebodyDestroyed) {
    Ref<GameObject> card = GameObjectManager::CreateGameObjectByPool("CardFace");
    GameObjectManager::DestroyGameObjectByPool(card);
    // The pool still lists the card but must not hand out a dead object. The dead card's load is
    // given back and the new one takes its own: 1 - 1 + 1 = 1.
    card->Destroy();
    EXPECT_TRUE(GameObjectManager::CreateGameObjectByPool("CardFace"));
    EXPECT_EQ(CountLoads("CardFace"), 1);
}

// Rows go with their window, without a word to the pool.
TEST_F(GameObjectManagerTest, ForgetsWhatEndedWithItsParent) {
    // If dead objects were noticed only by CleanPool, the count would stand at 1100 after the
    // loop. The limit of 500 leaves open how often the manager looks for them.
    for (int i = 0; i < 1100; ++i) {
        Ref<GameObject> window = GameObject::Create("window");
        GameObjectManager::CreateGameObjectByPool("CardFace", window);
        window->Destroy();
    }
    EXPECT_LT(CountLoads("CardFace"), 500);
    GameObjectManager::CleanPool();
    EXPECT_EQ(CountLoads("CardFace"), 0);
}

TEST_F(GameObjectManagerTest, PreloadsOneResourceAFrame) {
    auto row = [](const std::string& key, ReloadResType type, int copies) {
        auto made = MakePtr<PreloadResourcesDataGenerate>();
        made->m_key = key;
        made->m_ResType = type;
        made->m_instantiateNum = copies;
        return made;
    };
    // Without the game's own list, which grows with its screens.
    DataManager::CleanCache();
    // No text can be found from here on, so the step has just the three rows added below. The
    // cache is emptied first, or a table read earlier would still serve.
    TextResources::SetSource({[](const std::string&) { return false; },
                              [](const std::string&) { return std::string(); },
                              [](const std::string&, int) {}});
    std::vector<std::string> reports;
    PreLoadResFlowItem step;
    step.OnPreLoadProgressCallBack = [&](int done, int count, bool isFinished) {
        reports.push_back(Concat(done, "/", count, isFinished ? " finished" : ""));
    };
    step.OnFinished = [&](FlowItemBase&, const std::string& error) { reports.push_back("end" + error); };
    step.AddOtherPreLoadResources({row("CardFace", ReloadResType::TarvoEngine_GameObject, 2),
                                   row("UI_Panel", ReloadResType::TarvoEngine_Sprite, 0),
                                   row("NoSuchThing", ReloadResType::TarvoEngine_Sprite, 0)});
    step.Start();
    // Start deals with the first resource itself; the others wait for later frames.
    EXPECT_THAT(reports, testing::ElementsAre("1/3"));
    for (int i = 0; i < 4; ++i)
        FrameLoop::Step(0.02f, false);
    // The missing resource counts towards the progress like the others and is no error for the
    // step: nothing follows "end".
    EXPECT_THAT(reports, testing::ElementsAre("1/3", "2/3", "3/3 finished", "end"));
    // Both copies lie parked for their first users. The sprite's load has been given back, and its
    // entry merely stays in the cache.
    EXPECT_EQ(GameObjectManager::GetRecyclePool().at("CardFace").size(), 2u);
    EXPECT_EQ(CountLoads("UI_Panel"), 0);
    EXPECT_FALSE(Scene::Find("[PreloadManager]"));
}

TEST(MemoryInfoTest, ReadsTheSystemsFigures) {
    // Labels must match as a whole: Cached is 30 and not the 7 of SwapCached, Active is 40 and not
    // the 50 of Inactive or the 20 of Active(file).
    MemoryInfo::ReadFigures(
        "MemTotal:        1024 kB\nMemFree:  100 kB\nMemAvailable:  256 kB\nCached:  30 kB\nSwapCached:  7 "
        "kB\nActive:  40 kB\nInactive:  50 kB\nActive(file):  20 kB\n");
    EXPECT_EQ(MemoryInfo::minf.memtotal, 1 << 20);
    // Used is the total less what is available, 1024 - 256 = 768 kB. Less MemFree it would be 924.
    EXPECT_EQ(MemoryInfo::minf.memused, 768 * 1024);
    EXPECT_EQ(MemoryInfo::minf.cached, 30 * 1024);
    EXPECT_EQ(MemoryInfo::minf.active, 40 * 1024);
    EXPECT_EQ(MemoryInfo::GetMemoryLimit(), -1);
    EXPECT_TRUE(MemoryInfo::GetMemoryInfo());
}
