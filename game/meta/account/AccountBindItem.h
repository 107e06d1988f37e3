#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "game/meta/start/LoginConfigData.h"

struct ConfirmMergeExistAccount2Client;

// One login platform in the binding window: its sign, its name, and a button to bind it or the mark that it
// is bound.
class AccountBindItem : public UIBase {
public:
    void Init(const Ptr<LoginConfigDataGenerate>& row, bool haseBind);
    using UIBase::Init;

    void SetBindState(bool isBound);
    void UpdateBindState(const std::vector<LoginPlatform>& boundPlatforms);

private:
    void OnButton_Bind();
    void OnConfirmMerge(const Ptr<ConfirmMergeExistAccount2Client>& e);

    Ptr<LoginConfigDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(AccountBindItem, (UIBase), ())
