#pragma once

#include <string>

#include "engine/assets/Sprite.h"
#include "engine/scene/GameObject.h"

class Image;

// Asks what is under the pointer, and puts pictures by name into images and sprites.
class TGUITool {
public:
    static bool IsHitUI();
    static bool IsClickGameObject(const Ref<GameObject>& go);

    // Takes one use of the sprite; false, with a logged error, when there was none to take.
    static bool SetImageSprite(const Ref<Image>& img, const std::string& name, bool is_nativesize = false);
    static void SetSpriteRender(const Ref<GameObject>& go, const std::string& name);
    // From a whole texture, turning about its middle.
    static Ptr<Sprite> LoadSprite(const std::string& resName);
};
