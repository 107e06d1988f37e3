#pragma once

#include "framework/ui/UIBase.h"

struct CommunityURLDataGenerate;

// One link of the community window. A tap opens it in the browser.
class CommunityShowItem : public UIBase {
public:
    void Init(const Ptr<CommunityURLDataGenerate>& row);
    using UIBase::Init;

private:
    void OnButton_ShowURL();

    Ptr<CommunityURLDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(CommunityShowItem, (UIBase), ())
