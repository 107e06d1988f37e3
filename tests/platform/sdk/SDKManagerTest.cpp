/*
 * Tests the SDK manager against a fake host that records requests as JSON text. Answers travel the
 * other way: Reply hands in JSON, runs the waiting main thread calls, and the manager passes the
 * result to the login callback or to the listeners of a function. The manager and the request list
 * outlive a single test, so SetUp clears the list and sets the callback afresh.
 */
#include "platform/sdk/SDKManager.h"

#include <gtest/gtest.h>

#include "base/Folders.h"
#include "base/MainThread.h"
#include "engine/scene/Scene.h"
#include "framework/data/config/SingleField.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/records/JsonTool.h"
#include "framework/util/json/JsonUtils.h"
#include "platform/sdk/RegisterSDKTypes.h"
#include "platform/sdk/SDKManagerNew.h"
#include "tests/Folders.h"

namespace {

// Holds the requests made through the plain and the string call, oldest first. The bool and int
// calls leave no trace here.
std::vector<std::string> requests;
// While set, plain requests throw. It outlives a test, so whoever sets it must also reset it.
bool isHostGone = false;

class FakeHost : public SDKHost {
public:
    void TarvoRequestFunction(const std::string& request) override {
        if (isHostGone) throw Error("no such class");
        requests.push_back(request);
    }
    std::string TarvoRequestFunctionString(const std::string& request) override {
        requests.push_back(request);
        return "IsRealName";
    }
    bool TarvoRequestFunctionBool(const std::string&) override { return false; }
    int TarvoRequestFunctionInt(const std::string&) override { return 7; }
    bool ADIsLoad(const std::string&) override { return true; }
    // "Nobody" is no known platform and must be dropped from the list without an error.
    std::string GetSupportLoginPlatform() override { return "Tourist|Nobody|WeiXin"; }
    // Unknown keys give back the caller's own default: "NetworkID" with "3" gives "3".
    std::string GetProperties(const std::string&, const std::string& key, const std::string& other) override {
        return key == "ChannelName" ? "Taverne" : other;
    }
    bool IsSDKExist(const std::string& name) override { return name == "WeiXin"; }
};

// The scheme is packed twice: it becomes JSON text, which is then the value of one field in a JSON
// dictionary. It names a single login class, so AccountLogin is the one service the client has
// itself.
std::string SchemeText() {
    SchemeData scheme;
    scheme.UseNewSDKManager = true;
    scheme.LoginScheme = {{"AccountLoginSDKClass", R"({"m_SDKName":"AccountLogin"})"}};
    OrderedMap<std::string, SingleField> config;
    config[SDKManager::c_KeyName] = SingleField(JsonUtils::ToJson(scheme));
    return JsonTool::Dictionary2Json(config);
}

void Reply(const std::string& text) {
    SDKManagerNew::OnHostReply(text);
    RunMainThreadCalls();
}

// The manager starts once in a process, so these tests share one that runs with the bridge on.
class SDKManagerTest : public testing::Test {
protected:
    // The order matters: types, config source and host factory must be in place before Init uses
    // them. Before it, Log must throw, while a listener may already be added and has to survive.
    // The second Init must change nothing.
    static void SetUpTestSuite() {
        RegisterSDKTypes();
        Folders::SetPersistentDataPath(FreshFolder("data"));
        TextResources::SetSource({[](const std::string& name) { return name == SDKManager::c_ConfigName; },
                                  [](const std::string&) { return SchemeText(); },
                                  [](const std::string&, int) {}});
        SDKManagerNew::SetHostFactory([] { return std::make_unique<FakeHost>(); });
        EXPECT_THROW(SDKManager::Log("early"), Error);
        SDKManager::AddOtherCallBackListener("Early", [] { ++earlyReplies; });
        SDKManager::Init();
        SDKManager::Init();
    }
    void SetUp() override {
        requests.clear();
        SDKManager::LoginCallBack = [this](const OnLoginInfo& info) { logins.push_back(info); };
    }
    // The callback holds a pointer to this fixture, which is destroyed after the test, so it must
    // not stay in the manager.
    void TearDown() override { SDKManager::LoginCallBack = nullptr; }

    std::vector<OnLoginInfo> logins;
    inline static int earlyReplies = 0;
};

TEST_F(SDKManagerTest, AnAccountLoginIsAnsweredByTheClientItself) {
    // The text is split at the bars into account "anna" and password "digest". The answer is there
    // when the call returns, without a Reply.
    SDKManager::LoginByPlatform(LoginPlatform::AccountLogin, "anna|digest|x");
    ASSERT_EQ(logins.size(), 1u);
    EXPECT_TRUE(logins[0].isSuccess);
    EXPECT_EQ(logins[0].accountId, "anna");
    EXPECT_EQ(logins[0].password, "digest");
    EXPECT_TRUE(requests.empty());
}

TEST_F(SDKManagerTest, ALoginThatNothingTakesIsReportedAsFailed) {
    // Without a bar there is no account and password to take apart, yet the caller must still get
    // one answer.
    SDKManager::LoginByPlatform(LoginPlatform::AccountLogin, "no separator");
    ASSERT_EQ(logins.size(), 1u);
    EXPECT_FALSE(logins[0].isSuccess);
    EXPECT_EQ(logins[0].error, LoginErrorEnum::SDKError);

    isHostGone = true;
    SDKManager::LoginByPlatform(LoginPlatform::WeiXin, "t");
    SDKManager::LoginBySDKName("QQ", "t");
    // Reset before the next ASSERT, which leaves the test on failure and would otherwise pass the
    // broken host on to later tests.
    isHostGone = false;
    ASSERT_EQ(logins.size(), 3u);
    EXPECT_EQ(logins[1].loginPlatform, LoginPlatform::WeiXin);
    EXPECT_EQ(logins[2].loginPlatform, LoginPlatform::QQ);
}

TEST_F(SDKManagerTest, OtherPlatformsGoToTheHostWhichRepliesLater) {
    SDKManager::LoginByPlatform(LoginPlatform::WeiXin, "t");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_NE(requests[0].find(R"("SDKName":"WeiXin","Tag":"t")"), std::string::npos);
    Reply(
        R"({"ModuleName":"Login","IsSuccess":"False","AccountId":"a","Error":"x","loginPlatform":"WeiXin"})");
    // IsSuccess decides, so the Error text "x" is ignored here. Without a loginPlatform field the
    // answer counts as AccountLogin.
    Reply(R"({"ModuleName":"Login","IsSuccess":"true","AccountId":"a","Error":"x"})");
    ASSERT_EQ(logins.size(), 2u);
    EXPECT_EQ(logins[0].sdkError, "x");
    EXPECT_EQ(logins[0].loginPlatform, LoginPlatform::WeiXin);
    EXPECT_EQ(logins[1].error, LoginErrorEnum::None);
    EXPECT_EQ(logins[1].loginPlatform, LoginPlatform::AccountLogin);
}

TEST_F(SDKManagerTest, RequestsKeepTheirOrderAndWriteWhatIsAbsent) {
    EXPECT_EQ(SDKManager::GetRealNameType(), RealNameStatus::IsRealName);
    // Whole texts are compared because the order of the fields counts. A missing tag is written as
    // the bare word undefined, while the empty SDK name below stays as an empty string.
    EXPECT_EQ(requests.back(),
              R"({"ModuleName":"RealName","FunctionName":"GetRealNameType","Tag":undefined})");
    SDKManager::PlayAD("", ADType::Reward, "x");
    EXPECT_EQ(requests.back(),
              R"({"SDKName":"","ModuleName":"AD","FunctionName":"PlayAD","ADType":"Reward","Tag":"x"})");
    // The event map is JSON inside a JSON string, hence the escaped quotes.
    SDKManager::Log("act", {{"Layer", "3"}});
    EXPECT_EQ(
        requests.back(),
        R"({"ModuleName":"Log","FunctionName":"LogEvent","EventID":"act","EventMap":"{\"Layer\":\"3\"}"})");
}

TEST_F(SDKManagerTest, QueriesAndLookups) {
    EXPECT_EQ(SDKManager::GetProperties("ChannelName", "GameCenter"), "Taverne");
    EXPECT_EQ(SDKManager::GetProperties("NetworkID", "3"), "3");
    std::vector<LoginPlatform> platforms = {LoginPlatform::AccountLogin, LoginPlatform::Tourist,
                                            LoginPlatform::WeiXin};
    EXPECT_EQ(SDKManager::GetSupportLoginPlatform(), platforms);
    EXPECT_EQ(SDKManager::GetLoginService("AccountLogin").GetLoginPlatform(), LoginPlatform::AccountLogin);
    // The scheme lists no advertising service, so even index 0 is out of range.
    EXPECT_THROW(SDKManager::GetADService(0), Error);
    // The host knows only WeiXin; AccountLogin is found among the client's own services.
    EXPECT_TRUE(SDKManager::IsSDKExist("AccountLogin"));
    EXPECT_TRUE(SDKManager::IsSDKExist("WeiXin"));
    EXPECT_FALSE(SDKManager::IsSDKExist("QQ"));
}

TEST_F(SDKManagerTest, OtherRepliesReachTheHandlersOfTheirFunction) {
    std::string size;
    // Kept in a variable because removal needs the same handler again. It writes to a local
    // string, so it must be removed before the test ends.
    OtherCallBack handler = [&](const OnOtherInfo& info) { size = info.data.At("Size"); };
    SDKManager::AddOtherCallBackListener("GetAPKSize", handler);
    // The size is beyond the 2147483647 of a 32-bit int, so it has to stay text.
    Reply(R"({"ModuleName":"Other","FunctionName":"GetAPKSize","Size":"5000000000"})");
    Reply(R"({"ModuleName":"Other","FunctionName":"DownloadAPK","Size":"1"})");
    EXPECT_EQ(size, "5000000000");
    Reply(R"({"ModuleName":"Other","FunctionName":"Early"})");
    EXPECT_EQ(earlyReplies, 1);
    SDKManager::RemoveOtherCallBackListener("GetAPKSize", handler);
}

}  // namespace
