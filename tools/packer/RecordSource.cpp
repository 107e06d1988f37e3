#include "tools/packer/RecordSource.h"

#include "base/Error.h"

namespace {

void Fill(YAML::Node node, const YAML::Node& values, const std::string& where) {
    if (node.IsSequence()) {
        for (YAML::Node item : node)
            Fill(item, values, where);
    } else if (node.IsMap()) {
        for (auto entry : node)
            Fill(entry.second, values, where);
    } else if (node.IsScalar() && node.Scalar().size() > 1 && node.Scalar()[0] == '$') {
        YAML::Node value = values.IsMap() ? values[node.Scalar().substr(1)] : YAML::Node();
        if (!value || !value.IsDefined())
            throw Error(where + ": \"with\" gives no " + node.Scalar().substr(1));
        node = YAML::Clone(value);
    }
}

YAML::Node ReadOpen(const YAML::Node& group, const std::string& name, const std::string& where, int depth) {
    if (!group[name] || depth > 8)
        throw Error(where + " starts from \"" + name + "\", which is no entry beside it");
    YAML::Node own = YAML::Clone(group[name]);
    if (!own.IsMap() || !own["from"]) return own;
    YAML::Node whole = ReadOpen(group, own["from"].as<std::string>(), where, depth + 1);
    if (own["with"]) Fill(whole, own["with"], where);
    for (const auto& entry : own) {
        std::string key = entry.first.as<std::string>();
        if (key != "from" && key != "with") whole[key] = entry.second;
    }
    return whole;
}

}  // namespace

YAML::Node RecordSource::Read(const YAML::Node& group, const std::string& name, const std::string& where) {
    return ReadOpen(group, name, where, 0);
}

bool RecordSource::IsPattern(const std::string& name) {
    return !name.empty() && name[0] >= 'a' && name[0] <= 'z';
}
