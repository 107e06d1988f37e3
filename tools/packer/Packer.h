#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "tools/packer/Catalogue.h"
#include "tools/packer/FieldWriter.h"
#include "tools/packer/Output.h"
#include "tools/packer/art/ArtRecipes.h"
#include "tools/packer/sound/SoundRecipes.h"

// Packs the whole content folder: first it lists every name, then all the assets are made side by side, then
// come the lists that the game finds them by. All mistakes are collected and told together.
class Packer {
public:
    Packer(const std::string& contentFolder, const std::string& outputFolder);

    // Gives the number of mistakes.
    int Run();

private:
    struct Job {
        std::string place;  // for errors that don't tell it themselves
        std::function<void()> work;
    };

    void FindArt();
    void FindSounds();
    void FindTexts();
    void FindConfigurations();
    void FindTables();
    void FindLanguages();
    void FindRecords();
    void FindTemplates();

    void AddText(const std::string& name, const std::string& text, const std::string& source);
    void PackPicture(const ArtRecipe& recipe);
    void PackSound(const std::string& name);
    void PackRecord(const std::string& className, const std::string& name, const std::string& file);
    void PackTemplate(const std::string& name);
    // A writer that knows the catalogue; the assets it meets go into the list.
    std::unique_ptr<FieldWriter> MakeWriter(std::vector<std::string>& dependencies) const;

    void RunJobs();
    void TryTemplates();
    void TryRules();
    void WriteLists();
    void Report(const std::string& mistake);
    std::vector<std::string> ListFiles(const std::string& folder, const std::string& extension) const;

    std::string content;
    Output output;
    Catalogue catalogue;
    std::unique_ptr<ArtRecipes> art;
    SoundRecipes sounds;
    std::set<std::string> languageKeys;
    std::map<std::string, std::string> templateFiles;  // by name
    std::map<std::string, std::string> texts;          // by name
    std::vector<Job> jobs;
    std::mutex mutex;
    std::map<std::string, std::string> templates;  // packed, to try them
    int mistakes = 0;
};
