#pragma once

#include <string>

#include <yaml-cpp/yaml.h>

// One entry of a file of records, finished: "from" starts with another entry of the same group in that file,
// and "with" fills the $names that stand in it. Entries whose name begins with a small letter are only there
// to start from.
namespace RecordSource {

YAML::Node Read(const YAML::Node& group, const std::string& name, const std::string& where);

bool IsPattern(const std::string& name);

}  // namespace RecordSource
