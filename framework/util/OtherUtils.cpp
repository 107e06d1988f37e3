/*
 * Maps platforms to folder names and orders version texts. Versions are cut at the dots and
 * compared as numbers, piece by piece from the left, so the first difference decides.
 */
#include "framework/util/OtherUtils.h"

#include "base/PlainText.h"

namespace {

// An empty piece, as in "1..2" or an empty version, is no number either and makes ToInt throw.
std::vector<int> VersionPieces(const std::string& version) {
    std::vector<int> pieces;
    for (const auto piece : PlainText::Split(version, '.'))
        pieces.push_back(PlainText::ToInt(piece));
    return pieces;
}

}  // namespace

std::string OtherUtils::GetPlatformFolderName(RuntimePlatform platform) {
    switch (platform) {
        case RuntimePlatform::MacEditor:
        case RuntimePlatform::MacPlayer:
            return "OSX";
        case RuntimePlatform::WindowsPlayer:
        case RuntimePlatform::WindowsEditor:
            return "Windows";
        case RuntimePlatform::IPhone:
            return "IOS";
        case RuntimePlatform::Android:
            return "Android";
        case RuntimePlatform::LinuxPlayer:
        case RuntimePlatform::LinuxEditor:
            return "Linux";
        case RuntimePlatform::WebGL:
            return "WebGL";
        case RuntimePlatform::WindowsStoreX86:
        case RuntimePlatform::WindowsStoreX64:
        case RuntimePlatform::WindowsStoreARM:
            return "WindowsStoreApps";
        case RuntimePlatform::PSVita:
            return "PS_Vita";
        case RuntimePlatform::PS4:
            return "PS4";
        case RuntimePlatform::XboxOne:
            return "XboxOne";
        case RuntimePlatform::TvOS:
            return "Apple_TvOS";
    }
    // Reached only by a value that has no case above.
    return "";
}

int OtherUtils::CompareVersions(const std::string& first, const std::string& second) {
    std::vector<int> a = VersionPieces(first);
    std::vector<int> b = VersionPieces(second);
    const size_t common = std::min(a.size(), b.size());
    // Numbers, not text, are compared: "1.10" against "1.9" gives 1, because 10 is greater than 9.
    for (size_t i = 0; i < common; ++i)
        if (a[i] != b[i]) return a[i] > b[i] ? 1 : -1;
    const auto isNewer = [&](const std::vector<int>& longer) {
        return std::any_of(longer.begin() + ptrdiff_t(common), longer.end(),
                           [](int piece) { return piece != 0; });
    };
    if (isNewer(a)) return 1;
    return isNewer(b) ? -1 : 0;
}
