#pragma once

#include <string>
#include <vector>

#include "framework/resources/PoolObject.h"

struct CardDataGenerate;

// A badge on a 3D card that shows one of its tags. The badges of a card are centred on their parent.
class CardTagItem : public PoolObject {
public:
    static constexpr float width = 4.29f;

    void InitItem(const CardDataGenerate& data, int index, int allNum);
    void OnRecycle() override { ReleaseSprites(); }

private:
    void WhenDestroyed() override { ReleaseSprites(); }
    void ShowSprite(const Ref<GameObject>& part, const std::string& name);
    void ReleaseSprites();

    Ref<GameObject> go_Bg;
    Ref<GameObject> go_Icon;
    std::vector<std::string> loadSpriteNames;

    BOOST_DESCRIBE_CLASS(CardTagItem, (PoolObject), (), (), (go_Bg, go_Icon))
};
