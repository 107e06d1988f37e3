/*
 * Puts the sprite named iconName on the Image of the same object, at creation and again on
 * enabling while no sprite is shown. Destruction gives back one count per recorded load.
 */
#include "framework/resources/ImageLoadComponent.h"

#include "base/Logger.h"
#include "engine/ui/graphics/Image.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/TGUITool.h"

void ImageLoadComponent::WhenCreated() {
    loadImage = LoadImage();
}

void ImageLoadComponent::WhenEnabled() {
    if (!loadImage || !loadImage->GetSprite()) loadImage = LoadImage();
}

Ref<Image> ImageLoadComponent::LoadImage() {
    Ref<Image> image = GetGameObject()->GetComponent<Image>();
    if (!image) {
        Logger::Error(" Dont have Image!!!");
        return nullptr;
    }
    // Recorded once per success, so a name loaded twice is released twice.
    if (!iconName.empty() && TGUITool::SetImageSprite(image, iconName, false)) loads.push_back(iconName);
    return image;
}

void ImageLoadComponent::WhenDestroyed() {
    for (const std::string& name : loads)
        ResourceManager::DestoryAssetsCounter(name, 1);
}
