#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// The pack that follows the finger to the store's counter and bursts open there.
class OpenPackageItem : public UIBase {
public:
    // Shows one closed pack of that kind.
    void InitItem(const std::string& id);
    void UpdateNum(int packageNum);
    void PlayOpenAnim(float time);

    std::string cardBagID;
    int openNum = 0;  // packs to open at once

private:
    void PlayState(const std::string& state);
};
BOOST_DESCRIBE_STRUCT(OpenPackageItem, (UIBase), ())
