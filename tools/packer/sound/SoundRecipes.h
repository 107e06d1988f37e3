#pragma once

#include <map>
#include <string>

#include "tools/packer/sound/SoundRecipe.h"

// All sounds and pieces of music under content/sound, by name.
class SoundRecipes {
public:
    void ReadFile(const std::string& file);

    struct Entry {
        std::string file;
        std::string source;  // as it was written, for the key of what is kept
        SoundRecipe sound;
        MusicRecipe music;
        bool isMusic = false;
    };
    const std::map<std::string, Entry>& GetAll() const { return entries; }

    // With everything that it takes over from the sounds it is like.
    SoundRecipe Complete(const std::string& name) const;

private:
    std::map<std::string, Entry> entries;
};
