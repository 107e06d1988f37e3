/*
 * Feeds the language manager with tables made in memory instead of files, hangs labels with keys
 * into those tables under one root, and times each SetLanguage. The text source is in place before
 * the first SetLanguage, and the labels are awake before the loop starts.
 */
#include <benchmark/benchmark.h>

#include "engine/RegisterEngineTypes.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/ui/text/LanguageComponent.h"

// What a change of the language costs while 5,000 labels show texts of 50 tables.

namespace {

constexpr int c_tables = 50;
constexpr int c_rows = 100;

std::string MakeText(const std::string& name) {
    if (name == "LanguageConfig")
        return R"({"defaultLanguage": "English", "gameExistLanguages": ["English", "French"]})";
    std::string text = "key\tvalue\n";
    // The table's name is part of each text, so the same row reads differently in every table.
    for (int row = 0; row < c_rows; ++row)
        text +=
            "Row" + std::to_string(row) + "\tThe text of row " + std::to_string(row) + " in " + name + "\n";
    return text;
}

void SwitchLanguage(benchmark::State& state) {
    RegisterEngineTypes();
    TextResources::SetSource(
        {[](const std::string&) { return true; }, MakeText, [](const std::string&, int) {}});
    LanguageManager::SetLanguage(AppLanguage::English);
    Ref<GameObject> root = GameObject::Create("Labels");
    root->SetActive(false);
    for (int i = 0; i < c_tables * c_rows; ++i) {
        Ref<GameObject> label = GameObject::Create("Label", root);
        RectTransform::Of(*label);
        label->AddComponent<Text>();
        // Neighbours use different tables and no key occurs twice: label 123 gets 123 % 50 = 23
        // and 123 / 50 = 2, so "Table23/Row2".
        label->AddComponent<LanguageComponent>()->languageKey =
            "Table" + std::to_string(i % c_tables) + "/Row" + std::to_string(i / c_tables);
    }
    root->SetActive(true);
    bool isEnglish = true;
    state.SetLabel("200 ms");
    for (auto _ : state) {
        // English was set above, so the first pass goes to French and every pass is a real change.
        isEnglish = !isEnglish;
        LanguageManager::SetLanguage(isEnglish ? AppLanguage::English : AppLanguage::French);
    }
    Scene::Clear();
}
BENCHMARK(SwitchLanguage)->Unit(benchmark::kMillisecond);

}  // namespace
