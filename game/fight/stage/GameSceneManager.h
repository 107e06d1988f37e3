#pragma once

#include "engine/scene/GameObject.h"

// Puts the scenery of a level on the stage and takes it away again. Fights, bonfires and treasure rooms are
// played in front of it.
class GameSceneManager {
public:
    // Clear it before ShowScene to keep the decoration that the scenery had last time.
    inline static bool isRefresh = true;

    static void ShowScene(int level);
    static void DisposeScene();
    // Null when the stage is empty.
    static const Ref<GameObject>& GetScence() { return scence; }

private:
    inline static Ref<GameObject> scence;
};

struct SceneData {};
