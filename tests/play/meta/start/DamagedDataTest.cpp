#include "base/WholeFile.h"
#include "framework/data/config/SingleField.h"
#include "framework/data/records/JsonTool.h"
#include "tests/play/support/PlayFixture.h"

// A start with what an earlier one left behind in a bad state.
class DamagedData : public PlayFixture {
protected:
    void SetUp() override {}
};

TEST_F(DamagedData, TheGameStartsAndClearsUp) {
    errors.Allow("The stored value of TargetFPS is damaged");
    const OrderedMap<std::string, SingleField> settings{{"TargetFPS", SingleField(std::string("5x"))}};
    WriteWholeFile(clientOptions.dataFolder + "/Record/GameSettingData.json",
                   JsonTool::Dictionary2Json(settings));
    const std::string abandoned = clientOptions.dataFolder + "/Resources/map.99999999-1.tmp";
    WriteWholeFile(abandoned, "half of it");

    PlayFixture::SetUp();
    EXPECT_FALSE(ReadWholeFile(abandoned));
    SignIn();
    EXPECT_GT(errors.Count("TargetFPS"), 0);
}
