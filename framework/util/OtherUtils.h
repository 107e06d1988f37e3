#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "framework/util/Platform.h"

// Small questions about lists, versions, and the names that download folders have for each platform.
class OtherUtils {
public:
    // Empty for a platform without one.
    static std::string GetPlatformFolderName(RuntimePlatform platform);
    static std::string GetWWWLoadPath(const std::string& path) { return path; }

    template <class M>
    static bool ArrayContains(const std::vector<M>& array, const M& t) {
        return std::find(array.begin(), array.end(), t) != array.end();
    }

    // 1 when the first is newer, -1 when the second is, 0 when they mean the same: "1.2" and "1.2.0" do. A
    // piece that is no number is an error.
    static int CompareVersions(const std::string& first, const std::string& second);
};
