#pragma once

#include <string>

#include "framework/core/IApplicationStatus.h"
#include "game/model/dialog/MiniGames.h"
#include "game/model/map/MapSettingData.h"

class GameObject;

// A mini-game inside a story event. The server names a setting file, and that names the game's window, the
// class of its settings, and an object for the stage.
class MiniGameStatus : public IApplicationStatus {
public:
    // The game's own settings, for its window. They are read before the window opens.
    Ptr<MiniGameContent> content;

    // The same by class; throws if they have another one.
    template <class T>
    Ptr<T> GetContent() const {
        if (auto typed = std::dynamic_pointer_cast<T>(std::shared_ptr<MiniGameContent>(content)))
            return typed;
        throw Error("The mini-game has no settings of the class " + ClassName<T>());
    }

    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void LoadSetting(const std::string& fileName);
    void StartGame();

    std::string instertGameConfigFileName;  // the setting file that is loaded, or empty
    MiniGameSettingData settingData;
    Ref<GameObject> gameObject;
};
BOOST_DESCRIBE_STRUCT(MiniGameStatus, (IApplicationStatus), ())
