/*
 * Runs a two-step flow in which a listener to OnFinished decides what comes next. An item reports
 * its end through Finish, and an empty error text means success.
 */
#include "framework/util/SimpleFlowManager.h"

#include <gtest/gtest.h>

namespace {

struct DownloadItem : FlowItemBase {
    int runs = 0;

protected:
    void OnFlowStart(const Values& paras) override {
        ++runs;
        Finish(paras.empty() ? "" : paras[0].ToText());
    }
};
struct LoginItem : FlowItemBase {};

TEST(SimpleFlowManager, ListenersDriveTheFlow) {
    SimpleFlowManager manager;
    manager.AddFlowItems({MakePtr<DownloadItem>(), MakePtr<LoginItem>()});
    // A disabled item still finishes without an error, so the flow isn't held up; the log shows
    // "LoginItem()".
    manager.GetFlowItem<LoginItem>()->Enable = false;
    std::string log;
    manager.OnFinished += [&](FlowItemBase& item, const std::string& error) {
        log += item.GetName() + "(" + error + ") ";
        if (item.GetName() == "DownloadItem" && error.empty()) manager.RunFlowItem<LoginItem>();
    };

    manager.RunFlowItem("DownloadItem", false, {"no network"});
    // An item that has already run is not started again, even after a failure. Passing true forces
    // it, which makes two runs in all.
    manager.RunFlowItem<DownloadItem>();
    EXPECT_EQ(log, "DownloadItem(no network) ");
    manager.RunFlowItem<DownloadItem>(true);
    EXPECT_EQ(log, "DownloadItem(no network) DownloadItem() LoginItem() ");
    EXPECT_EQ(manager.GetFlowItem<DownloadItem>()->runs, 2);
    EXPECT_EQ(manager.CurrentRunFlowItem->GetName(), "LoginItem");
    manager.RunFlowItem("Unknown");

    manager.SetVariable("url", std::string("x"));
    EXPECT_EQ(manager.GetVariable<std::string>("url"), "x");
    EXPECT_FALSE(manager.GetVariable<std::string>("none"));
}

}  // namespace
