/*
 * Checks which of several overlapping things ends up on top, by drawing them in plain colours and
 * reading the colour at chosen points. The tests start from the order of cameras and of siblings,
 * then add canvases, sorting orders, groups and perspective cameras that change it. One test
 * counts draw calls instead, since keeping the order must not split what can be drawn together.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/render/SortGroup.h"
#include "engine/ui/graphics/Text.h"
#include "tests/engine/render/DrawFixture.h"

using DrawOrderTest = DrawFixture;

// The images reach 100 units from the middle and the blue sprite 162, so the point at 150 shows
// the sprite alone and the point at 0 shows which image won.
TEST_F(DrawOrderTest, CamerasThenLayersThenOrdersThenHierarchy) {
    const Ref<Image> first = AddImage(root, {-100, -100, 200, 200}, red);
    const Ref<Image> second = AddImage(root, {-100, -100, 200, 200}, green);
    // In the world, and much nearer: the UI is above it all the same.
    AddSprite(nullptr, {0, 0, -5}, {3, 3}, blue);
    Bitmap picture = Draw();
    EXPECT_EQ(At(picture, 0, 0), 'g');
    EXPECT_EQ(At(picture, 150, 0), 'b');

    first->GetGameObject()->SetAsLastSibling();
    EXPECT_EQ(At(Draw(), 0, 0), 'r');

    // A canvas that overrides sorting leaves the order of siblings: with order 1 the second image
    // rises above the first, although it comes earlier.
    const Ref<Canvas> lifted = second->GetGameObject()->AddComponent<Canvas>();
    lifted->SetOverrideSorting(true);
    lifted->SetSortingOrder(1);
    EXPECT_EQ(At(Draw(), 0, 0), 'g');

    // The sorting layer counts before the order, so the first image wins without an order of its
    // own against the other's 1.
    const Ref<Canvas> guided = first->GetGameObject()->AddComponent<Canvas>();
    guided->SetOverrideSorting(true);
    guided->SetSortingLayerName("Guide");
    EXPECT_EQ(At(Draw(), 0, 0), 'r');
    guided->SetSortingLayerName("");
    EXPECT_EQ(At(Draw(), 0, 0), 'g');
}

TEST_F(DrawOrderTest, WorldRenderersStandInsideTheInterface) {
    const Ref<Image> window = AddImage(root, {-200, -200, 400, 400}, red);
    const Ref<SpriteRenderer> monster = AddSprite(window->GetGameObject(), {0, 0, 0}, {100, 100}, green);
    monster->GetGameObject()->SetLocalScale({1, 1, 1});
    // The stage camera draws only the default layer, so in this one the monster appears just as
    // part of the UI.
    monster->GetGameObject()->SetLayer(RenderLayer::UI);
    const Ref<Image> front = AddImage(root, {0, -200, 200, 400}, blue);
    Bitmap picture = Draw();
    // The monster reaches 50 units to either side and the front image begins at 0, so -20 shows
    // the monster against the window and 20 shows it against the front image.
    EXPECT_EQ(At(picture, -20, 0), 'g');
    EXPECT_EQ(At(picture, 20, 0), 'b');
    // Its order counts from that of the drawing layer around it.
    monster->SetSortingOrder(-1);
    EXPECT_EQ(At(Draw(), -20, 0), 'r');
    monster->SetSortingOrder(1);
    EXPECT_EQ(At(Draw(), 20, 0), 'g');
}

TEST_F(DrawOrderTest, HeldCardCoversItsNeighboursAndNeverMixes) {
    const Ref<Camera> cards = AddCamera("Cards", 2, RenderLayer::Mask(RenderLayer::Card));
    cards->GetGameObject()->SetLocalPosition({0, 0, 0});
    cards->SetOrthographic(false);
    cards->SetFieldOfView(20);
    const auto addCard = [&](float distance, const Color& body, const Color& picture) {
        const Ref<GameObject> card = GameObject::Create("Card");
        card->SetLocalPosition({0, 0, distance});
        card->AddComponent<SortGroup>();
        AddSprite(card, {0, 0, 0}, {4, 4}, body)->SetOneSided(true);
        // Lies a little behind its card's body, and before that of the other card.
        AddSprite(card, {0, 0, 0.2f}, {2, 2}, picture)->SetOneSided(true);
        // Comes after both sprites are added, so that the whole card is in the layer which the
        // cards camera draws.
        card->SetLayerOfTree(RenderLayer::Card);
        return card;
    };
    // The held card's picture lies at 39.9 + 0.2 = 40.1, behind both bodies, at 39.9 and 40. It is
    // seen all the same, because a group is sorted as one thing and its parts keep their own order
    // within it.
    const Ref<GameObject> held = addCard(39.9f, red, green);
    addCard(40, blue, blue);
    Bitmap picture = Draw();
    EXPECT_EQ(At(picture, 0, 0), 'g');
    EXPECT_EQ(At(picture, 110, 0), 'r');

    held->SetLocalPosition({0, 0, 41});
    EXPECT_EQ(At(Draw(), 0, 0), 'b');
    // Turned away, its one-sided parts are not seen.
    held->SetLocalPosition({0, 0, 30});
    // At 30 this is the nearer card, but it shows its back, so the one at 40 is seen through it.
    held->SetLocalEulerAngles({0, 170, 0});
    EXPECT_EQ(At(Draw(), 0, 0), 'b');
}

TEST_F(DrawOrderTest, LabelsAndPicturesShareADrawCall) {
    for (int i = 0; i < 20; ++i) {
        const Ref<Image> image = AddImage(root, {float(i) * 40, 0, 30, 30}, red);
        Bitmap own(8, 8, 255, uint8_t(i * 10), 0);
        image->SetSprite(Sprite::Create(Texture::Create(own)));
        const Ref<Text> label = AddImage(image->GetGameObject(), {-15, -15, 30, 30}, {0, 0, 0, 0})
                                    ->GetGameObject()
                                    ->AddComponent<Text>();
        label->SetText(std::to_string(i));
    }
    Draw();
    EXPECT_EQ(CameraPass::GetDrawCallCount(), 1);
    // 20 pictures and 30 digits: ten labels of one digit and ten of two. The clear images that
    // carry the labels add no quads.
    EXPECT_EQ(CameraPass::GetQuadCount(), 20 + 30);
}

TEST_F(DrawOrderTest, PageTurnedLastLiesOnTop) {
    const Ref<Camera> reader = AddCamera("Reader", 2, RenderLayer::Mask(RenderLayer::Card));
    reader->GetGameObject()->SetLocalPosition({0, 0, 0});
    reader->SetOrthographic(false);
    reader->SetFieldOfView(20);
    const Ref<GameObject> book = GameObject::Create("Book");
    book->SetLocalPosition({0, 0, 30});
    std::vector<Ref<MeshRenderer>> pages;
    for (int i = 0; i < 2; ++i) {
        const Ref<GameObject> page = GameObject::Create("Page", book);
        // The first page lies nearer, at 0.1 against 0.11, so red covers green while the book is
        // closed. Turned by 180 both lie left of the spine, and their order is reversed.
        page->SetLocalPosition({2, 0, 0.1f + 0.01f * float(i)});
        page->SetLocalEulerAngles({-90, 0, 0});
        pages.push_back(page->AddComponent<MeshRenderer>());
        pages.back()->SetBent(true);
        pages.back()->SetSize({4, 4});
        pages.back()->SetColor(i == 0 ? red : green);
    }
    book->SetLayerOfTree(RenderLayer::Card);
    const Bitmap closed = Draw();
    EXPECT_EQ(At(closed, 200, 0), 'r');
    EXPECT_EQ(At(closed, -200, 0), '.');
    for (const Ref<MeshRenderer>& page : pages)
        page->GetMaterial()->SetFloat("_Angle", 180);
    const Bitmap turned = Draw();
    EXPECT_EQ(At(turned, -200, 0), 'g');
    EXPECT_EQ(At(turned, 200, 0), '.');
}
