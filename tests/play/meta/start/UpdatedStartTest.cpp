#include "app/RegisterAllTypes.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "framework/resources/AssetsManifestManager.h"
#include "tests/play/support/PlayFixture.h"

// A start from bundles, against a server that has a newer version of the texts that the start itself shows.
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
        Change("langdata_english_ui_public", "Cancel\tCancel", "Cancel\tReturn");
        Change("langdata_english_ui_hotupdatewindow", "again", "AGAIN");
        list = PlainText::Replace(list, manifest->checksum, manifest->ComputeChecksum());
        WriteWholeFile(serverOptions.bundleFolder + "/StreamingAssets", list);
    }

private:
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

    const std::string packaged = ContentFolder() + "/StreamingAssets/";
    Ptr<BundleManifest> manifest;
    std::string list;  // the manifest's file
};

TEST_F(UpdatedStart, ReachesTheMainMenuWithoutAnError) {
    SignIn();
    EXPECT_EQ(Localize("UI/Public/Cancel"), "Return");
}
