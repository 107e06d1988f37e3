/*
 * Opens the packed bundles of the content folder, from files or from memory, and checks what comes
 * out: objects by class and name, hashes and dependencies from the manifest, and references that
 * cross from one bundle to another. Pointers are compared directly, so a second copy of an asset
 * would show even if its content were equal. The last test feeds cut and altered bytes through the
 * same open and load calls and expects errors instead of a crash.
 */
#include "engine/assets/AssetBundle.h"

#include <gtest/gtest.h>

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/WholeFile.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/assets/AudioClip.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/BundleManifest.h"
#include "engine/assets/SkeletonData.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/scene/Scene.h"
#include "tests/Folders.h"

// Works on the packed content of this build.

namespace {

class AssetBundleTest : public testing::Test {
protected:
    // PathOf asks for the streaming assets path when a test calls it, so the data path set here is
    // already in place by then.
    AssetBundleTest() {
        RegisterEngineTypes();
        Folders::SetDataPath(ContentFolder());
    }
    ~AssetBundleTest() override { Scene::Clear(); }

    static std::string PathOf(const std::string& bundle) {
        return Folders::GetStreamingAssetsPath() + "/" + bundle;
    }
};

TEST_F(AssetBundleTest, GivesObjectsByExactClass) {
    Ptr<AssetBundle> bundle = AssetBundle::OpenFile(PathOf("monster_goblin"));
    EXPECT_EQ(bundle->GetName(), "monster_goblin");
    // The two objects are the sprite and its texture. Both are called Monster_Goblin, so the class
    // decides which of them a load by name returns.
    EXPECT_EQ(bundle->LoadAll().size(), 2u);
    Ptr<Sprite> sprite = bundle->LoadFirst<Sprite>();
    EXPECT_EQ(bundle->GetMainObject(), sprite);
    EXPECT_EQ(sprite->GetName(), "Monster_Goblin");
    EXPECT_EQ(sprite->texture, bundle->Load<Texture>("Monster_Goblin"));
    EXPECT_EQ(sprite->rect.width, float(sprite->texture->GetWidth()));
    EXPECT_FALSE(bundle->LoadFirst<PackedAsset>());  // a base class fits nothing
    EXPECT_FALSE(bundle->Load("CLT_monster_Wolf"));

    // The bundle lists nothing after this, but the sprite held here still owns its texture.
    bundle->Close(true);
    EXPECT_TRUE(bundle->LoadAll().empty());
    EXPECT_GT(sprite->texture->GetWidth(), 0);  // who holds an asset keeps it
}

TEST_F(AssetBundleTest, ManifestTellsHashesAndDependencies) {
    Ptr<BundleManifest> manifest =
        AssetBundle::OpenFile(PathOf("StreamingAssets"))->Load<BundleManifest>("AssetBundleManifest");
    EXPECT_EQ(manifest->GetDirectDependencies("skel_goblin").size(), 8u);
    for (const std::string& bundle : manifest->GetAllBundles()) {
        std::string hash;
        // Each byte becomes two hex digits, the high half first: 0x3f gives 3 and then f. The
        // digest covers the whole file as it lies on disk.
        for (unsigned char byte : MD5Utils::Digest(*ReadWholeFile(PathOf(bundle)))) {
            hash += "0123456789abcdef"[byte >> 4];
            hash += "0123456789abcdef"[byte & 15];
        }
        // An assertion, so the first wrong hash ends the test, while a bad dependency below is
        // noted and the loop goes on.
        ASSERT_EQ(manifest->GetHash(bundle), hash) << bundle;
        for (const std::string& other : manifest->GetDirectDependencies(bundle))
            EXPECT_NE(manifest->GetHash(other), "") << other;
    }
    EXPECT_EQ(manifest->GetHash("nothing"), "");
}

TEST_F(AssetBundleTest, ReferencesMeetTheAssetThatIsInUse) {
    // As a bundle from memory whose dependencies are open: no built-in resources needed.
    Ptr<AssetBundle> picture = AssetBundle::OpenFile(PathOf("monster_goblin"));
    // Held to the end of the test, so that the skeleton and the built-in resources below find this
    // sprite in use and must return the same pointer.
    Ptr<Sprite> sprite = picture->LoadFirst<Sprite>();
    Ptr<AssetBundle> bundle = AssetBundle::OpenMemory(*ReadWholeFile(PathOf("skel_goblin")), "skel_goblin");
    Ptr<SkeletonData> skeleton = bundle->LoadFirst<SkeletonData>();
    EXPECT_EQ(skeleton->parts.at(1).sprite, sprite);
    EXPECT_TRUE(skeleton->clips.At("idle01")->isLooped);
    EXPECT_EQ(BuiltInResources::Load<Sprite>("Monster_Goblin"), sprite);
}

TEST_F(AssetBundleTest, BuiltInResourcesByPath) {
    EXPECT_TRUE(BuiltInResources::Exists("ResourcesManifest"));
    EXPECT_FALSE(BuiltInResources::Exists("Nobody"));
    EXPECT_FALSE(BuiltInResources::Load("Nobody"));
    EXPECT_FALSE(BuiltInResources::Load<Sprite>("ResourcesManifest"));
    std::string list = BuiltInResources::Load<TextAsset>("ResourcesManifest")->GetText();
    // The line break in front is part of the search, so the entry has to be a whole line and not
    // the tail of a longer one.
    EXPECT_NE(list.find("\r\nmonster_goblin\tMonster_Goblin\r\n"), std::string::npos);
    Ptr<AudioClip> clip = BuiltInResources::Load<AudioClip>("SFX_UI_Click");
    // A frame holds one sample for each channel: 100 frames of stereo would give 200 samples.
    EXPECT_EQ(clip->ReadSamples().size(), size_t(clip->frameCount * clip->channels));
}

TEST_F(AssetBundleTest, DamagedFilesGiveErrorsWithTheirNames) {
    std::string folder = FreshFolder("damaged");
    std::string whole = *ReadWholeFile(PathOf("cardface"));
    // From an empty file to one that lacks just its last byte, so even the smallest loss has to be
    // noticed.
    for (size_t length : {size_t{0}, size_t{5}, size_t{30}, whole.size() - 1}) {
        WriteWholeFile(folder + "/cut", whole.substr(0, length));
        try {
            AssetBundle::OpenFile(folder + "/cut");
            // Reached if the cut file opens without an error. It records the failure and lets the
            // other lengths be tried.
            ADD_FAILURE() << length;
        } catch (const Error& problem) {
            EXPECT_NE(std::string(problem.what()).find(folder + "/cut"), std::string::npos);
        }
    }
    EXPECT_THROW(AssetBundle::OpenFile(folder + "/missing"), Error);
    // Whatever stands in the file, nothing but an error may come of it.
    Logger::SetTerminal(false);
    // One byte is altered per round and the first eight stay whole. A file of 50 bytes would be
    // damaged at 8, 15, 22, 29, 36 and 43. As the step is odd, the damage wanders through all
    // offsets of a four or eight byte field.
    for (size_t i = 8; i < whole.size(); i += 7) {
        std::string damaged = whole;
        // The mask is not zero, so the byte is sure to change: 0x00 becomes 0x55 and 0xff becomes
        // 0xaa.
        damaged[i] = char(damaged[i] ^ 0x55);
        Guard("", [&] {
            // The bundle is a temporary that is let go at the end of this statement, so the model
            // has to live without it. GetModel carries the damage on into the template's own
            // content.
            Ptr<Template> model = AssetBundle::OpenMemory(damaged, "damaged")->LoadFirst<Template>();
            if (model) model->GetModel();
        });
    }
    // The setting is static and would otherwise outlast this test.
    Logger::SetTerminal(true);
}

}  // namespace
