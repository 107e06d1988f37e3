#pragma once

#include <string>
#include <vector>

#include "base/Logger.h"
#include "game/model/ModelTypes.h"
#include "localserver/ContentTexts.h"
#include "localserver/rules/GameTables.h"
#include "tests/Folders.h"

// The rules of this build's content, read once for all tests of a program.
inline const Ptr<const GameTables>& Tables() {
    static const Ptr<const GameTables> tables = [] {
        RegisterModelTypes();
        return MakePtr<const GameTables>(ContentTexts(ContentFolder()));
    }();
    return tables;
}

// The same content after a slip of its editor: `from`, in the text of that name, has become `to`.
inline GameTables TablesWithSlip(const std::string& text, const std::string& from, const std::string& to) {
    Tables();
    static const ContentTexts contents(ContentFolder());
    return GameTables([&](const std::string& name) {
        std::string content = contents(name);
        if (name != text) return content;
        const size_t place = content.find(from);
        if (place == std::string::npos) throw Error(text + " has no " + from);
        return content.replace(place, from.size(), to);
    });
}

// Keeps what is logged as an error while it lives.
struct ErrorWatch {
    std::vector<std::string> errors;
    Logger::Listener listener{[this](const std::string& text, const std::string&, LogKind kind) {
        if (kind != LogKind::Log && kind != LogKind::Warning) errors.push_back(text);
    }};
    ErrorWatch() { Logger::AddListener(listener); }
    ~ErrorWatch() { Logger::RemoveListener(listener); }
};
