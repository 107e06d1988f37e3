#include "tools/packer/Packer.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <sstream>
#include <thread>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/AudioClip.h"
#include "engine/assets/BundleManifest.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/render/PackedPicture.h"
#include "engine/scene/Scene.h"
#include "framework/data/config/SingleField.h"
#include "framework/data/language/AppLanguage.h"
#include "framework/data/records/JsonTool.h"
#include "framework/data/tables/DataTable.h"
#include "localserver/RuleCheck.h"
#include "tools/packer/AssetFileWriter.h"
#include "tools/packer/RecordSource.h"
#include "tools/packer/TableCheck.h"
#include "tools/packer/TableJoiner.h"
#include "tools/packer/TemplateWriter.h"
#include "tools/packer/art/VectorPicture.h"
#include "tools/packer/sound/Composer.h"
#include "tools/packer/sound/SoundFile.h"

namespace {

namespace fs = std::filesystem;

std::string Stem(const std::string& file) {
    return fs::path(file).stem().string();
}

std::string WriteFields(const std::string& yaml, const ClassInfo& info) {
    FieldWriter writer;
    writer.findAsset = [](const std::string& name, const ClassInfo&) { return name; };
    writer.Fields(YAML::Load(yaml), info, info.GetName());
    return writer.Finish();
}

}  // namespace

Packer::Packer(const std::string& contentFolder, const std::string& outputFolder)
    : content(contentFolder), output(outputFolder) {}

int Packer::Run() {
    auto start = std::chrono::steady_clock::now();
    for (auto find :
         {&Packer::FindArt, &Packer::FindSounds, &Packer::FindTexts, &Packer::FindConfigurations,
          &Packer::FindTables, &Packer::FindLanguages, &Packer::FindRecords, &Packer::FindTemplates}) {
        try {
            (this->*find)();
        } catch (const std::exception& problem) {
            Report(problem.what());
        }
    }
    // After a mistake above, everything that names what was not found would count as one more.
    if (mistakes == 0) RunJobs();
    if (mistakes == 0) TryTemplates();
    if (mistakes == 0) TryRules();
    if (mistakes == 0) WriteLists();
    std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
    if (mistakes > 0)
        std::printf("%d mistakes in the content\n", mistakes);
    else
        std::printf("%zu assets, %d files changed, %.1f s\n", catalogue.GetAll().size(),
                    output.GetChangeCount(), time.count());
    return mistakes;
}

void Packer::Report(const std::string& mistake) {
    std::lock_guard lock(mutex);
    std::fprintf(stderr, "%s\n", mistake.c_str());
    ++mistakes;
}

std::vector<std::string> Packer::ListFiles(const std::string& folder, const std::string& extension) const {
    std::vector<std::string> files;
    if (!fs::exists(content + "/" + folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(content + "/" + folder))
        if (entry.is_regular_file() && (extension.empty() || entry.path().extension() == extension))
            files.push_back(entry.path().string());
    std::sort(files.begin(), files.end());
    return files;
}

void Packer::RunJobs() {
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i; (i = next++) < jobs.size();) {
            try {
                jobs[i].work();
            } catch (const std::exception& problem) {
                std::string text = problem.what();
                Report(text.find(jobs[i].place) == std::string::npos ? jobs[i].place + ": " + text : text);
            }
        }
    };
    std::vector<std::thread> threads;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i)
        threads.emplace_back(work);
    work();
    for (std::thread& thread : threads)
        thread.join();
}

// --- Pictures

void Packer::FindArt() {
    if (!fs::exists(content + "/art")) return;
    art = std::make_unique<ArtRecipes>(content + "/art",
                                       content + "/../node_modules/@iconify-json/game-icons/icons.json");
    for (const ArtRecipe& recipe : art->GetAll()) {
        catalogue.Add(recipe.name, {"Sprite", "Texture"}, recipe.file);
        jobs.push_back({recipe.file, [this, &recipe] { PackPicture(recipe); }});
    }
}

void Packer::PackPicture(const ArtRecipe& recipe) {
    std::string source = art->WriteSource(recipe);
    std::vector<double> border = recipe.GetNumbers("border"), pivot = recipe.GetNumbers("pivot");
    const double detail = recipe.parameters.count("detail") ? recipe.GetNumbers("detail")[0] : 1;
    const int width = int(recipe.GetWidth() * detail), height = int(recipe.GetHeight() * detail);
    std::ostringstream fields;
    fields << "{texture: " << recipe.name << ", rect: [0, 0, " << width << ", " << height << "], border: ["
           << border[0] << ", " << border[1] << ", " << border[2] << ", " << border[3] << "]";
    if (recipe.parameters.count("pivot")) fields << ", pivot: [" << pivot[0] << ", " << pivot[1] << "]";
    if (recipe.parameters.count("pixelsPerUnit"))
        fields << ", pixelsPerUnit: " << recipe.parameters.at("pixelsPerUnit");
    fields << "}";
    bool isPhoto = recipe.GetNumbers("jpeg")[0] != 0;  // large, without transparency

    std::string key = BundleManifest::HashOf("picture 3 " + recipe.name + fields.str() + source);
    if (output.WriteKept(recipe.name, key)) return;
    Bitmap picture = DrawVectorPicture(source, width, height);
    std::string bytes =
        WriteAssetFile({{"Sprite", recipe.name, WriteFields(fields.str(), ClassOf<Sprite>()), ""},
                        {"Texture", recipe.name, WriteFields("{}", ClassOf<Texture>()),
                         isPhoto ? picture.EncodeJpeg(88) : PackedPicture::Encode(picture)}});
    output.WriteAndKeep(recipe.name, key, bytes);
}

// --- Sounds

void Packer::FindSounds() {
    for (const std::string& file : ListFiles("sound", ".yaml"))
        sounds.ReadFile(file);
    for (const auto& [name, entry] : sounds.GetAll()) {
        catalogue.Add(name, {"AudioClip"}, entry.file);
        jobs.push_back({entry.file, [this, name = name] { PackSound(name); }});
    }
}

void Packer::PackSound(const std::string& name) {
    const SoundRecipes::Entry& entry = sounds.GetAll().at(name);
    SoundRecipe recipe = sounds.Complete(name);  // throws when sounds are like each other in a circle
    std::string source = entry.source;
    for (std::string like = entry.sound.like; sounds.GetAll().count(like);
         like = sounds.GetAll().at(like).sound.like)
        source += "\n" + sounds.GetAll().at(like).source;
    std::string key = BundleManifest::HashOf("sound 7 " + name + "\n" + source);
    if (output.WriteKept(name, key)) return;
    Sound sound = entry.isMusic ? Composer::Make(entry.music) : Synthesizer::Make(recipe);
    std::string fields = "{channels: " + std::to_string(entry.isMusic ? 2 : 1) +
                         ", sampleRate: " + std::to_string(c_sampleRate) +
                         ", frameCount: " + std::to_string(sound.GetCount()) + "}";
    std::string bytes = WriteAssetFile({{"AudioClip", name, WriteFields(fields, ClassOf<AudioClip>()),
                                         WriteSoundFile(sound, entry.isMusic)}});
    output.WriteAndKeep(name, key, bytes);
}

// --- Texts and tables

void Packer::AddText(const std::string& name, const std::string& text, const std::string& source) {
    catalogue.Add(name, {"TextAsset"}, source);
    texts[name] = text;
    jobs.push_back({source, [this, name, &text = texts[name]] {
                        output.Write(name, WriteAssetFile({{"TextAsset", name,
                                                            WriteFields("{}", ClassOf<TextAsset>()), text}}));
                        output.WritePlain("Texts/" + name + ".txt", text);
                    }});
}

void Packer::FindTexts() {
    for (const std::string& file : ListFiles("texts", "")) {
        std::string text = ReadSource(file);
        // The game only knows lines of these that end in both characters, which editors like to lose.
        if (fs::path(file).extension() == ".properties")
            text = PlainText::Replace(PlainText::Replace(text, "\r\n", "\n"), "\n", "\r\n");
        AddText(Stem(file), PlainText::Replace(text, "$PACK_TIME", std::to_string(std::time(nullptr))), file);
    }
}

// Names with plain values, in the form in which the game stores them together with their types.
void Packer::FindConfigurations() {
    for (const std::string& file : ListFiles("configurations", ".yaml")) {
        OrderedMap<std::string, SingleField> fields;
        for (const auto& entry : YAML::LoadFile(file)) {
            SingleField& field = fields[entry.first.as<std::string>()];
            bool truth = false;
            int number = 0;
            float real = 0;
            const YAML::Node& value = entry.second;
            bool isQuoted = value.Tag() == "!";
            if (!isQuoted && YAML::convert<bool>::decode(value, truth))
                field = SingleField(truth);
            else if (!isQuoted && YAML::convert<int>::decode(value, number))
                field = SingleField(number);
            else if (!isQuoted && YAML::convert<float>::decode(value, real))
                field = SingleField(real);
            else
                field = SingleField(value.as<std::string>());
        }
        AddText(Stem(file), JsonTool::Dictionary2Json(fields), file);
    }
}

void Packer::FindTables() {
    std::map<std::string, TableJoiner> tables;
    std::map<std::string, std::string> sources;
    for (const std::string& file : ListFiles("tables", ".txt")) {
        tables[Stem(file)].Add(file, ReadSource(file));
        sources.emplace(Stem(file), file);
    }
    for (const auto& [name, table] : tables) {
        AddText(name, table.Join(), sources[name]);
        jobs.push_back({sources[name], [this, text = table.Join(), file = sources[name]] {
                            TableCheck(catalogue, languageKeys).Run(text, file);
                        }});
    }
}

void Packer::FindLanguages() {
    std::map<std::string, TableJoiner> tables;
    std::map<std::string, std::string> sources;
    for (const std::string& file : ListFiles("language", ".txt")) {
        tables[Stem(file)].Add(file, ReadSource(file));
        sources.emplace(Stem(file), file);
    }
    std::set<std::string> languages;
    for (const auto& [name, table] : tables)
        for (const std::string& language : table.GetColumns()) {
            if (!ParseEnum<AppLanguage>(language))
                throw Error(sources[name] + ": there is no language \"" + language + "\"");
            languages.insert(language);
        }
    for (const auto& [name, table] : tables) {
        for (const std::string& key : table.GetKeys())
            languageKeys.insert(name + "/" + key);
        for (const std::string& language : languages) {
            std::string text = table.JoinLanguage(language);
            DataTable::Analysis(text);
            AddText("LangData_" + language + "_" + name, text, sources[name]);
        }
    }
}

// --- Records: materials, clips, skeletons, fonts

void Packer::FindRecords() {
    for (const std::string& file : ListFiles("records", ".yaml")) {
        for (const auto& group : YAML::LoadFile(file)) {
            std::string className = group.first.as<std::string>();
            const ClassInfo* info = Types::Find<Asset>(className);
            if (!info || info->IsAbstract())
                throw Error(file + ": there is no class of assets \"" + className + "\"");
            for (const auto& entry : group.second) {
                std::string name = entry.first.as<std::string>();
                if (RecordSource::IsPattern(name)) continue;
                catalogue.Add(name, {className}, file);
                jobs.push_back({file, [this, className, name, file] { PackRecord(className, name, file); }});
            }
        }
    }
}

void Packer::PackRecord(const std::string& className, const std::string& name, const std::string& file) {
    // Each thread reads the file for itself: parsed trees can't be shared between them.
    YAML::Node source = RecordSource::Read(YAML::LoadFile(file)[className], name, file + ": " + name);
    std::string payload;
    if (source.IsMap() && source["file"]) {
        payload = ReadSource(source["file"].as<std::string>());
        source.remove("file");
    }
    // A font may only be passed on together with it.
    if (source.IsMap() && source["license"]) {
        output.WritePlain("Resources/" + name + ".license.txt",
                          ReadSource(source["license"].as<std::string>()));
        source.remove("license");
    }
    std::vector<std::string> dependencies;
    std::unique_ptr<FieldWriter> writer = MakeWriter(dependencies);
    writer->Fields(source, *Types::Find(className), file + ": " + name);
    output.Write(name, WriteAssetFile({{className, name, writer->Finish(), payload}}), dependencies);
}

std::unique_ptr<FieldWriter> Packer::MakeWriter(std::vector<std::string>& dependencies) const {
    auto writer = std::make_unique<FieldWriter>();
    writer->findAsset = [this, &dependencies](const std::string& name, const ClassInfo& info) {
        const std::string& known = catalogue.Find(name, info.GetName());
        if (!std::count(dependencies.begin(), dependencies.end(), PlainText::ToLower(known)))
            dependencies.push_back(PlainText::ToLower(known));
        return known;
    };
    writer->findColour = [this](const std::string& name) { return art ? art->FindColour(name) : name; };
    return writer;
}

// --- Templates

void Packer::FindTemplates() {
    for (const std::string& file : ListFiles("templates", ".yaml")) {
        if (!templateFiles.emplace(Stem(file), file).second)
            throw Error(file + ": another template has this name");
        if (RecordSource::IsPattern(Stem(file))) continue;
        catalogue.Add(Stem(file), {"Template"}, file);
        jobs.push_back({file, [this, name = Stem(file)] { PackTemplate(name); }});
    }
}

void Packer::PackTemplate(const std::string& name) {
    auto tree = TemplateTree::Read(name, [this](const std::string& wanted) {
        auto found = templateFiles.find(wanted);
        if (found == templateFiles.end())
            throw Error("there is no template \"" + wanted + "\" to start from");
        return found->second;
    });
    std::vector<std::string> dependencies;
    std::unique_ptr<FieldWriter> writer = MakeWriter(dependencies);
    TemplateWriter(*writer).Write(*tree);
    std::string payload = writer->Finish();
    std::erase(dependencies, PlainText::ToLower(name));  // a list may hold copies of its own window's rows
    output.Write(name, WriteAssetFile({{"Template", name, WriteFields("{}", ClassOf<Template>()), payload}}),
                 dependencies);
    std::lock_guard lock(mutex);
    templates[name] = payload;
}

// Builds every template as the game does, with empty pictures: what fails there must fail here.
void Packer::TryTemplates() {
    AssetReferences::substitute = [](const std::string&, const ClassInfo& info) {
        return info.Create<Asset>();
    };
    for (const auto& [name, payload] : templates) {
        try {
            Template asset;
            asset.SetName(templateFiles[name]);
            asset.SetData(PackedData(payload));
            asset.GetModel();
        } catch (const std::exception& problem) {
            Report(problem.what());
        }
    }
    AssetReferences::substitute = nullptr;
    Scene::BuryDestroyed();
}

// Reads the tables as the server does: what it would stumble over in the middle of a game must fail here.
void Packer::TryRules() {
    if (!catalogue.Contains("CardRule")) return;  // a smaller game, without a server
    const auto report = [this](const RuleMistake& mistake) {
        Report(catalogue.GetAll().at(PlainText::ToLower(mistake.source)).source + ": " + mistake.text);
    };
    try {
        const GameTables tables(
            [this](const std::string& name) { return texts.at(catalogue.Find(name, "TextAsset")); });
        for (const RuleMistake& mistake : FindRuleMistakes(tables))
            report(mistake);
    } catch (const RuleMistake& mistake) {
        report(mistake);
    } catch (const std::exception& problem) {
        Report(problem.what());
    }
}

// --- What the game finds all this by

void Packer::WriteLists() {
    std::string resources = "name\tPath", inBundles = resources;
    for (const auto& [key, entry] : catalogue.GetAll()) {
        resources += "\r\n" + key + "\t" + entry.name;
        inBundles += "\r\n" + key + "\t" + key;
    }
    auto writeText = [](const std::string& text) {
        return WriteAssetFile(
            {{"TextAsset", "ResourcesManifest", WriteFields("{}", ClassOf<TextAsset>()), text}});
    };
    output.WriteResource("ResourcesManifest", writeText(resources));
    output.WriteBundle("ResourcesManifest", writeText(inBundles));
    output.WritePlain("Texts/ResourcesManifest.txt", resources);

    BundleManifest manifest;
    for (const auto& [name, bundle] : output.GetBundles())
        manifest.bundles[name] = bundle;
    manifest.checksum = manifest.ComputeChecksum();
    const std::string fields = WriteFields(JsonTool::Object2Json(manifest), ClassOf<BundleManifest>());
    output.WriteManifest(WriteAssetFile({{"BundleManifest", "AssetBundleManifest", fields, ""}}));
    output.RemoveOld();
}
