#include "app/RegisterAllTypes.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "framework/resources/AssetsManifestManager.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "tests/play/support/PlayFixture.h"

// A start from bundles, against a server that has a newer version of some of them.
class UpdatedStart : public PlayFixture {
protected:
    UpdatedStart() {
        RegisterAllTypes();
        clientOptions.useBundles = true;
        clientOptions.language = AppLanguage::English;
        serverOptions.bundleFolder = FreshFolder("update");

        list = *ReadWholeFile(packaged + "StreamingAssets");
        manifest = AssetsManifestManager::OpenManifest(packaged + "StreamingAssets");
        Change("version", R"("SmallVerson": 0)", R"("SmallVerson": 1)");
    }
    void SetUp() override {
        list = PlainText::Replace(list, manifest->checksum, manifest->ComputeChecksum());
        WriteWholeFile(serverOptions.bundleFolder + "/StreamingAssets", list);
        PlayFixture::SetUp();
    }

    // The two texts have the same length, so the packed file stays valid.
    void Change(const std::string& bundle, const std::string& from, const std::string& to) {
        const std::string before = *ReadWholeFile(packaged + bundle);
        const std::string after = PlainText::Replace(before, from, to);
        EXPECT_TRUE(after != before) << bundle << " lacks " << from;
        WriteWholeFile(serverOptions.bundleFolder + "/" + bundle, after);
        std::string& hash = manifest->bundles[bundle].hash;
        list = PlainText::Replace(list, hash, BundleManifest::HashOf(after));
        hash = BundleManifest::HashOf(after);
    }

private:
    const std::string packaged = ContentFolder() + "/StreamingAssets/";
    Ptr<BundleManifest> manifest;
    std::string list;  // the manifest's file
};

// The texts that the start itself shows.
class UpdatedTexts : public UpdatedStart {
protected:
    UpdatedTexts() {
        Change("langdata_english_ui_public", "Cancel\tCancel", "Cancel\tReturn");
        Change("langdata_english_ui_hotupdatewindow", "again", "AGAIN");
    }
};

TEST_F(UpdatedTexts, ReachTheMainMenuWithoutAnError) {
    SignIn();
    EXPECT_EQ(Localize("UI/Public/Cancel"), "Return");
}

// Rows with words that this client doesn't know, as a newer table may bring them.
class UpdatedTables : public UpdatedStart {
protected:
    UpdatedTables() {
        Change("carddata", "LastStand\tNeutrality\tDefense", "LastStand\tNeutrality\tUnknown");
        Change("loginconfigdata", "mVarnet\tmVarnet", "mVarnet\tUnknown");
    }
};

TEST_F(UpdatedTables, LoseOnlyTheRowsThatCannotBeRead) {
    errors.Allow("The row LastStand of CardData is left out");
    errors.Allow("The row mVarnet of LoginConfigData is left out");
    ASSERT_TRUE(Reaches("LoginStatus"));
    EXPECT_EQ(WaitFor<LoginWindow>()->GetItems().size(), 2u);
    SignIn();
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Collect"));
    EXPECT_THAT(WaitFor<CollectWindow>()->GetItems(), testing::Not(testing::IsEmpty()));
}
