/*
 * Parses the settings from a built-in JSON text; they are assigned only after the reading has
 * succeeded, so without the text every member stays empty.
 */
#include "devtools/DeveloperSettings.h"

#include "devtools/lan/services/JsonReflectUtils.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"

DeveloperSettings DeveloperSettings::Load() {
    DeveloperSettings settings;
    if (const Ptr<TextAsset> text = BuiltInResources::Load<TextAsset>("DeveloperSettings"))
        Guard("DeveloperSettings: ", [&] {
            settings = SimpleNetManager::JsonReflectUtils::Read<DeveloperSettings>(text->GetText());
        });
    return settings;
}
