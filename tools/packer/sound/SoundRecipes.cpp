#include "tools/packer/sound/SoundRecipes.h"

#include "base/Error.h"
#include "engine/assets/FieldReader.h"
#include "tools/packer/FieldWriter.h"

namespace {

// The way through the packed form checks every name and value.
template <class T>
T ReadRecipe(const YAML::Node& source, const std::string& where) {
    FieldWriter writer;
    writer.Fields(source, ClassOf<T>(), where);
    T recipe;
    FieldReader(PackedData(writer.Finish()), where).ReadFields(&recipe, ClassOf<T>());
    return recipe;
}

}  // namespace

void SoundRecipes::ReadFile(const std::string& file) {
    for (const auto& group : YAML::LoadFile(file)) {
        std::string kind = group.first.as<std::string>();
        if (kind != "Sound" && kind != "Music")
            throw Error(file + ": there is no group \"" + kind + "\", only Sound and Music");
        for (const auto& item : group.second) {
            std::string name = item.first.as<std::string>(), where = file + ": " + name;
            Entry entry;
            entry.file = file;
            entry.source = YAML::Dump(item.second);
            entry.isMusic = kind == "Music";
            if (entry.isMusic) {
                entry.music = ReadRecipe<MusicRecipe>(item.second, where);
            } else if (item.second.IsSequence()) {
                YAML::Node layers;
                layers["layers"] = item.second;
                entry.sound = ReadRecipe<SoundRecipe>(layers, where);
            } else if (item.second.IsScalar()) {
                entry.sound.like = item.second.as<std::string>();
            } else {
                entry.sound = ReadRecipe<SoundRecipe>(item.second, where);
            }
            if (!entries.emplace(name, std::move(entry)).second) throw Error(where + " is written twice");
        }
    }
}

SoundRecipe SoundRecipes::Complete(const std::string& name) const {
    SoundRecipe recipe = entries.at(name).sound;
    for (int depth = 0; !recipe.like.empty(); ++depth) {
        auto model = entries.find(recipe.like);
        if (model == entries.end() || model->second.isMusic || depth > 8)
            throw Error(entries.at(name).file + ": " + name + " is like \"" + recipe.like +
                        "\", which is no other sound");
        const SoundRecipe& base = model->second.sound;
        recipe.layers.insert(recipe.layers.begin(), base.layers.begin(), base.layers.end());
        recipe.pitch *= base.pitch;
        recipe.speed *= base.speed;
        recipe.volume *= base.volume;
        recipe.like = base.like;
    }
    return recipe;
}
