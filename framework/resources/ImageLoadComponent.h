#pragma once

#include <vector>

#include "engine/scene/Component.h"

class Image;

// Shows a sprite by its resource name on the image beside it, and gives its loads back at the end.
class ImageLoadComponent : public Component {
public:
    std::string iconName;

    Ref<Image> LoadImage();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDestroyed() override;

    BOOST_DESCRIBE_CLASS(ImageLoadComponent, (Component), (iconName), (), ())

    Ref<Image> loadImage;
    std::vector<std::string> loads;  // the name of each
};
