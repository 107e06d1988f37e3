#pragma once

#include <string>

#include "engine/scene/Component.h"

// Gives the button on its object a sound.
class AudioButtonClickComponent : public Component {
public:
    std::string audioName;
    float volume = 1;

private:
    BOOST_DESCRIBE_CLASS(AudioButtonClickComponent, (Component), (audioName, volume), (), ())

    void WhenCreated() override;
    void OnClick();
};
