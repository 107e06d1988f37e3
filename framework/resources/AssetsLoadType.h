#pragma once

#include <boost/describe.hpp>

// Where the game's resources come from: the built-in folder, or bundles that can be brought up to date.
enum class AssetsLoadType { Resources = 0, AssetBundle = 1 };
BOOST_DESCRIBE_ENUM(AssetsLoadType, Resources, AssetBundle)
