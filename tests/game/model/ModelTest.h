/*
 * Runs the model on tables and language texts kept in memory instead of files. A test fills texts
 * through AddTable and AddCards, and the model reads them through the text source installed in
 * SetUp. The model's caches live as long as the process, so they are emptied both before and after
 * a test. Tables have to be added before the model first reads them, because a later change
 * doesn't empty a cache.
 */
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>

#include "base/Folders.h"
#include "base/GlobalEvent.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/data/tables/DataManager.h"
#include "game/model/ModelTypes.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "tests/Folders.h"

// Gives the model small tables and texts of the test's own, and clears what it keeps for the whole session.
class ModelTest : public testing::Test {
protected:
    using Cells = std::map<std::string, std::string>;

    void SetUp() override {
        RegisterModelTypes();
        // Saved records go to a fresh folder, so nothing that an earlier test stored can be read
        // back.
        Folders::SetPersistentDataPath(FreshFolder("model"));
        // The functions hold a pointer to this fixture and look into texts at the time of the
        // call. That is why tables can still be added after SetUp, and why TearDown has to take
        // the source away before the fixture is gone.
        TextResources::SetSource({[this](const std::string& name) { return texts.contains(name); },
                                  [this](const std::string& name) {
                                      // Without this check the index operator would add an empty
                                      // text under the missing name, and the name would count as
                                      // present from then on.
                                      if (!texts.contains(name)) throw Error("Dont Find ->" + name + "<-");
                                      return texts[name];
                                  },
                                  [](const std::string&, int) {}});
        texts["LanguageConfig"] =
            R"({"defaultLanguage":"English","gameExistLanguages":["English"],"useSystemLanguage":false})";
        texts["LangData_English_Card"] = "key\tvalue\r\n";
        AddTable<CardKeyGenerate>("CardKey", {});
        Forget();
    }
    void TearDown() override {
        Player::SetGameData(nullptr);
        Player::SetUserData(nullptr);
        Forget();
        TextResources::SetSource({});
    }

    // A table whose rows name only the cells that matter; the others hold zeros and nothing.
    template <class Row>
    void AddTable(const std::string& name, const std::map<std::string, Cells>& rows) {
        // Builds tab-separated text: a line of column names, a line of standard values, then one
        // line per key. Columns come from the fields of Row, so a cell whose name matches no
        // column is dropped without a word; check the spelling first when a value seems to have no
        // effect.
        std::string head = "key", standard = "default";
        std::vector<std::string> columns;
        for (const FieldInfo& field : ClassOf<Row>().GetOwnFields()) {
            if (field.name == "m_key") continue;
            // Cuts the two-character prefix off the field name, so m_Cost becomes the column Cost.
            columns.push_back(field.name.substr(2));
            if (columns.back() == "LastWords") columns.back() += " ";  // the table's own slip
            head += "\t" + columns.back();
            standard += "\t" + StandardCell(*field.type);
        }
        std::string text = head + "\r\n" + standard + "\r\n";
        for (const auto& [key, cells] : rows) {
            text += key;
            for (const std::string& column : columns) {
                auto cell = cells.find(column);
                // A cell that wasn't named is still written, as an empty one, to keep the later
                // cells under their columns.
                text += "\t" + (cell == cells.end() ? "" : cell->second);
            }
            text += "\r\n";
        }
        texts[name] = text;
    }
    // A card whose rule text is the same at all levels.
    void AddCards(std::map<std::string, Cells> rows, const std::string& ruleText) {
        // The rows are a copy, so the caller's map stays as it was. A Describe cell that the test
        // set itself is overwritten.
        for (auto& [key, cells] : rows)
            cells["Describe"] = "Card/Rule";
        AddTable<CardDataGenerate>("CardData", rows);
        // The one rule covers levels 0 to 4. This replaces the whole language text for cards, so a
        // second call drops the rule of the first.
        texts["LangData_English_Card"] = "key\tvalue\r\nRule\t{[0,4][" + ruleText + "]}\r\n";
    }

    std::map<std::string, std::string> texts;

private:
    static std::string StandardCell(const ValueType& type) {
        switch (type.kind) {
            case ValueKind::Enumeration:
                // Takes the first member, so the enumeration needs at least one.
                return type.GetEnum().GetMembers().front().name;
            case ValueKind::Bool:
                return "False";
            case ValueKind::Object:
                return "0,0,0";
            case ValueKind::Integer:
            case ValueKind::Real:
                return "0";
            case ValueKind::List:
                // A list takes the standard of its elements, as a single entry: a list of integers
                // gets "0".
                return type.GetElement().kind == ValueKind::Text ? "null" : StandardCell(type.GetElement());
            default:
                return "null";
        }
    }
    static void Forget() {
        DataManager::CleanCache();
        DataGenerateManager<CardDataGenerate>::CleanCache();
        DataGenerateManager<BuffDataGenerate>::CleanCache();
        CardDescriptionManager::Clear();
        CardDescriptionManager::ClearNewCardDescribe();
        LanguageManager::Release();
        // Marks the languages as not loaded, so that the next use reads this test's configuration
        // again.
        LanguageManager::SetIsInit(false);
    }
};
