/*
 * Starts the remote console on a port that another server holds, then again once it is free. The
 * failed start must return false, log its error once and leave nothing behind that blocks the
 * next.
 */
#include "devtools/lan/services/NetServer.h"
#include "devtools/remote/TRCServerStarter.h"
#include "devtools/remote/TRCSettingData.h"
#include "tests/ErrorWatch.h"
#include "tests/devtools/lan/Peers.h"

using namespace TarvoRemoteConsole;

TEST(ConsoleStart, CanBeTriedAgainWhenThePortWasTaken) {
    SimpleNetCore::SimpleTCP::Server other;
    TRCSettingData::configData = MakePtr<TRCSettingData>();
    TRCSettingData::configData->netPort = FreePort();
    ASSERT_TRUE(other.Start(TRCSettingData::configData->netPort));

    ErrorWatch errors;
    // Both texts belong to the failure provoked here; another logged error would fail the test.
    errors.Allow("Server Exception");
    errors.Allow("can't listen");
    EXPECT_FALSE(TRCServerStarter::ConsoleStart());
    EXPECT_EQ(errors.Count("the remote console can't listen"), 1);
    other.Stop();
    EXPECT_TRUE(TRCServerStarter::ConsoleStart());
    EXPECT_FALSE(TRCServerStarter::ConsoleStart()) << "it runs already";
    SimpleNetManager::NetServer::Stop();
}
