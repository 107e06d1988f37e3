#pragma once

#include <string>

#include "engine/scene/Component.h"

class TextMesh;

// A row of text in the panel beside a held card, such as the explanation of a keyword.
class CardKeyItem : public Component {
public:
    // `index` is how far below the parent's origin it stands.
    void InitItem(const std::string& info, float index, const Ref<GameObject>& parent);

    Ref<TextMesh> txt;
};
BOOST_DESCRIBE_STRUCT(CardKeyItem, (Component), (txt))
