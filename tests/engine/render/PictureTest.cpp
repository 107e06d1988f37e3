/*
 * Checks how pictures get to the screen and stay there: through cameras that draw into textures,
 * after a lost graphics context, with little memory, with damaged data and with changed materials.
 * Most tests draw, disturb something and draw again, then compare colours, whole pictures, draw
 * calls or the errors logged on the way. The allocation functions are replaced for the whole
 * program, so that a test can make large allocations fail; such a test must set the limit back
 * before it goes on.
 */
#include <GLES3/gl31.h>
#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <new>

#include "engine/render/MeshRenderer.h"
#include "engine/render/PackedPicture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/TrailRenderer.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/graphics/Text.h"
#include "tests/engine/render/DrawFixture.h"

// Larger allocations fail.
static std::atomic<size_t> largestAllocation = SIZE_MAX;

// Both forms of new end here and read the same limit, on whichever thread they run. The limit has
// its value before any code runs, so early allocations pass too. A size of 0 asks for one byte,
// since malloc may answer 0 with null, which would look like a failure.
void* operator new(size_t size, const std::nothrow_t&) noexcept {
    return size > largestAllocation ? nullptr : std::malloc(size ? size : 1);
}
void* operator new(size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
// Memory from the functions above comes from malloc, so both forms of delete have to give it back
// with free.
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

using PictureTest = DrawFixture;

TEST_F(PictureTest, ModelViewLooksTheSameStraightAndThroughATexture) {
    const Ref<GameObject> top = GameObject::Create("View");
    top->SetLocalPosition({5000, 5000, 5000});
    const Ref<Camera> camera = GameObject::Create("Camera", top)->AddComponent<Camera>();
    camera->GetGameObject()->SetLocalPosition({0, 0, 0});
    camera->SetOrthographicSize(1);
    camera->SetBackgroundColor({0, 0, 0, 0});
    camera->SetTargetTexture(RenderTexture::Create(256, 256));
    // Fills the right upper quarter, and reaches over the edge.
    AddSprite(camera->GetGameObject(), {1, 1, 10}, {2, 2}, red);
    top->SetLayerOfTree(RenderLayer::UI);

    // The image only serves to make an object with a place. It is replaced by a raw image, which
    // shows the camera's texture there.
    const auto addView = [&](float x) {
        const Ref<GameObject> object = AddImage(root, {x, 0, 200, 200}, {})->GetGameObject();
        object->GetComponent<Image>()->Destroy();
        const Ref<RawImage> view = object->AddComponent<RawImage>();
        view->SetTexture(camera->GetTargetTexture());
        return view;
    };
    // The view covers 200 units from x and from 0, so its red quarter is x + 100 to x + 200 across
    // and 100 to 200 up. The last point lies above the view, where the sprite would go on if it
    // were not cut.
    const auto expectView = [&](float x) {
        const Bitmap picture = Draw();
        EXPECT_EQ(At(picture, x + 150, 150), 'r');
        EXPECT_EQ(At(picture, x + 50, 150), '.');
        EXPECT_EQ(At(picture, x + 150, 50), '.');
        EXPECT_EQ(At(picture, x + 150, 250), '.');
    };
    const Ref<RawImage> first = addView(0);
    expectView(0);
    // A single image of the view is drawn straight to the screen, without a call to fill the
    // texture first.
    EXPECT_EQ(CameraPass::GetDrawCallCount(), 1);
    // A negative size turns the picture over in both axes.
    camera->SetOrthographicSize(-1);
    EXPECT_EQ(At(Draw(), 50, 50), 'r');
    EXPECT_EQ(At(Draw(), 150, 150), '.');
    camera->SetOrthographicSize(1);
    // A second image of the same view needs the texture.
    const Ref<RawImage> second = addView(300);
    expectView(0);
    expectView(300);
    // One call fills the texture and one draws both images from it.
    EXPECT_EQ(CameraPass::GetDrawCallCount(), 2);
    first->GetGameObject()->SetActive(false);
    second->GetGameObject()->SetActive(false);
    Draw();
    // With no image left to show it, the camera's view is not drawn either.
    EXPECT_EQ(CameraPass::GetDrawCallCount(), 0);
}

TEST_F(PictureTest, ModelViewKeepsTheMasksInside) {
    const Ref<GameObject> top = GameObject::Create("View");
    top->SetLocalPosition({5000, 5000, 0});
    const Ref<Camera> camera = GameObject::Create("Camera", top)->AddComponent<Camera>();
    camera->GetGameObject()->SetLocalPosition({0, 0, -10});
    camera->SetOrthographicSize(100);
    camera->SetBackgroundColor({0, 0, 0, 0});
    camera->SetTargetTexture(RenderTexture::Create(256, 256));
    // The camera shows 100 units to each side of its middle, and this frame covers the upper half
    // of that. The red child reaches further down and has to be cut at the middle of the view.
    const Ref<GameObject> frame = AddImage(top, {-100, 0, 200, 100}, {0, 0, 0, 0})->GetGameObject();
    frame->AddComponent<RectMask>();
    AddImage(frame, {-100, -100, 200, 200}, red);

    const Ref<GameObject> object = AddImage(root, {0, 0, 200, 200}, {})->GetGameObject();
    object->GetComponent<Image>()->Destroy();
    object->AddComponent<RawImage>()->SetTexture(camera->GetTargetTexture());
    const Bitmap picture = Draw();
    EXPECT_EQ(At(picture, 100, 150), 'r');
    EXPECT_EQ(At(picture, 100, 50), '.');
    object->GetRect()->Destroy();
    EXPECT_EQ(At(Draw(), 100, 150), '.') << "without a rectangle it has no place";
}

TEST_F(PictureTest, EverythingReturnsAfterALostContext) {
    Bitmap small(16, 16, 0, 255, 0), large(3000, 20, 0, 0, 255);
    // An empty colour leaves the picture's own colours as they are.
    AddImage(root, {-100, 0, 100, 100}, {})->SetSprite(Sprite::Create(Texture::Create(small)));
    AddImage(root, {0, 0, 100, 100}, {})->SetSprite(Sprite::Create(Texture::Create(large)));
    const Ref<Text> text =
        AddImage(root, {-300, -300, 600, 200}, {0, 0, 0, 0})->GetGameObject()->AddComponent<Text>();
    text->SetText("重来 again");
    text->SetFontSize(90);
    const Bitmap before = Draw();
    EXPECT_EQ(At(before, -50, 50), 'g');
    EXPECT_EQ(At(before, 50, 50), 'b');
    Screen::RenewContext();
    // Compares all pixels, so the letters have to come back exactly too, not just the two
    // pictures.
    EXPECT_EQ(Draw().pixels, before.pixels);
}

TEST_F(PictureTest, PicturesOffTheScreenMakeRoomAndComeBack) {
    const auto addPicture = [&](const Rect& place, const Bitmap& picture) {
        const Ref<Image> image = AddImage(root, place, {});
        image->SetSprite(Sprite::Create(Texture::Create(picture)));
        return image->GetGameObject();
    };
    // Counts the layers of the shared texture array and the texture names in use, which shows
    // whether memory on the graphics card grows.
    const auto countOnCard = [] {
        GLint pages = 0, own = 0;
        TexturePages::Bind(0);
        glGetTexLevelParameteriv(GL_TEXTURE_2D_ARRAY, 0, GL_TEXTURE_DEPTH, &pages);
        for (GLuint name = 1; name < 1000; ++name)
            own += glIsTexture(name);
        return std::pair(pages, own);
    };
    addPicture({-200, 0, 100, 100}, Bitmap(16, 16, 0, 255, 0));
    const std::vector<GameObject*> hidden{addPicture({-100, 0, 100, 100}, Bitmap(1000, 1000, 0, 0, 255)),
                                          addPicture({0, 0, 100, 100}, Bitmap(2048, 2048, 0, 0, 255))};
    const Bitmap before = Draw();
    const auto [pages, own] = countOnCard();
    for (GameObject* object : hidden)
        object->SetActive(false);

    // More than the pages hold, and more backgrounds than are kept. None is destroyed.
    for (int i = 0; i < pages * 4 + 4; ++i) {
        // With 2 pages, for example, this makes 12 pictures: 4 large ones and 8 of 1000. Each is
        // shown for one step and then hidden but kept, so room can only come from dropping what is
        // out of sight.
        const int side = i < 4 ? 2048 : 1000;
        GameObject* passing = addPicture({100, 0, 100, 100}, Bitmap(side, side, 255, 0, 0));
        FrameLoop::Step(1);
        passing->SetActive(false);
    }
    for (GameObject* object : hidden)
        object->SetActive(true);
    // The hidden pictures have to be loaded again for this, as the others have taken their room.
    EXPECT_TRUE(Draw().pixels == before.pixels);
    EXPECT_EQ(countOnCard().first, pages);
    EXPECT_LE(countOnCard().second, own + 2);
}

TEST_F(PictureTest, GameRunsOnUntilANewContextCanBeMade) {
    AddImage(root, {0, 0, 100, 100}, green);
    // No context of version 9 can be made, so renewing throws and leaves the game without one. The
    // step after it has to get by without drawing.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 9);
    EXPECT_THROW(Screen::RenewContext(), Error);
    FrameLoop::Step(0.02f);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    // Only the type is set, so any window event is enough to try for a new context.
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    Screen::HandleEvent(event);
    EXPECT_EQ(At(Draw(), 50, 50), 'g');
    EXPECT_TRUE(errorTexts.empty());
}

TEST_F(PictureTest, ATextureThatGoesAfterALostContextTakesNoOtherWithIt) {
    Ptr<RenderTexture> first = RenderTexture::Create(8, 8);
    const Ptr<RenderTexture> second = RenderTexture::Create(8, 8);
    // Asking for the framebuffers makes both textures own names in the first context.
    first->GetFramebuffer();
    second->GetFramebuffer();
    Screen::RenewContext();
    // The new context gives out the same names again.
    second->GetFramebuffer();
    // If first had the name 1 and second got 1 in the new context, deleting the old name now would
    // take the framebuffer from second.
    first.reset();
    glBindFramebuffer(GL_FRAMEBUFFER, second->GetFramebuffer());
    EXPECT_EQ(glCheckFramebufferStatus(GL_FRAMEBUFFER), GLenum(GL_FRAMEBUFFER_COMPLETE));
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

TEST_F(PictureTest, DamagedPictureIsNamedAndTheRestIsDrawn) {
    std::string bytes = Bitmap(64, 64, 255, 0, 0).EncodePng();
    const auto whole = MakePtr<Texture>(), cut = MakePtr<Texture>();
    whole->SetData(PackedData(bytes));
    // The start of the file is still whole, so SetData accepts it and the damage is found only
    // when the picture is loaded for drawing. The name must then be in the error.
    bytes.resize(bytes.size() - 40);
    cut->SetName("cards/wolf");
    cut->SetData(PackedData(bytes));
    AddImage(root, {-100, 0, 100, 100}, {})->SetSprite(Sprite::Create(cut));
    AddImage(root, {0, 0, 100, 100}, {})->SetSprite(Sprite::Create(whole));
    EXPECT_EQ(At(Draw(), 50, 50), 'r');
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("cards/wolf"), std::string::npos) << errorTexts[0];

    EXPECT_THROW(MakePtr<Texture>()->SetData(PackedData("no picture")), Error);
    // Starts like a JPEG, so the failure has to come out of decoding as an Error.
    EXPECT_THROW(Bitmap::Decode("\xff\xd8 no picture", "x.jpg"), Error);
    const Bitmap back = Bitmap::Decode(Bitmap(20, 10, 250, 5, 5).EncodeJpeg(), "x.jpg");
    EXPECT_EQ(back.width, 20);
    // JPEG loses a little, so the colour is only near.
    EXPECT_NEAR(back.At(3, 3)[0], 250, 4);
}

TEST_F(PictureTest, APictureWithoutMemoryIsLoadedWhenThereIsSome) {
    const auto addPicture = [&](float x, const Bitmap& picture) {
        const auto texture = MakePtr<Texture>();
        texture->SetData(PackedData(picture.EncodePng()));
        AddImage(root, {x, 0, 100, 100}, {})->SetSprite(Sprite::Create(texture));
    };
    Draw();  // the driver takes memory once
    addPicture(-100, Bitmap(700, 700, 255, 0, 0));
    addPicture(0, Bitmap(1100, 1100, 0, 0, 255));
    // Unpacked, the pictures need 700 * 700 * 4 = 1,960,000 and 4,840,000 bytes, so both fail. A
    // plain step is used because the picture Draw returns takes 2,073,600 bytes itself and would
    // fail as well.
    largestAllocation = 1'000'000;
    FrameLoop::Step(0.02f);
    largestAllocation = SIZE_MAX;
    const size_t problems = errorTexts.size();
    EXPECT_GT(problems, 0u);
    // Lets time pass for another try. It must succeed without a new error.
    FrameLoop::Step(1);
    const Bitmap picture = Draw();
    EXPECT_EQ(At(picture, -50, 50), 'r');
    EXPECT_EQ(At(picture, 50, 50), 'b');
    EXPECT_EQ(errorTexts.size(), problems);
}

TEST_F(PictureTest, APictureMayBeAsNarrowAsALine) {
    // One to three columns are stretched over 100 units. If clear neighbours were mixed in at the
    // edges, the middle would not be a full green.
    for (int width : {1, 2, 3}) {
        const Ref<Image> line = AddImage(root, {float(width * 100), 0, 100, 100}, {});
        line->SetSprite(Sprite::Create(Texture::Create(Bitmap(width, 1001, 0, 255, 0))));
    }
    const Bitmap picture = Draw();
    for (int width : {1, 2, 3})
        EXPECT_EQ(At(picture, float(width * 100 + 50), 50), 'g') << width;
    EXPECT_TRUE(errorTexts.empty());
}

// Each picture is read by the cheapest filter that shows it as it should be.
TEST_F(PictureTest, IsSharpOnWholePixelsAndSmoothElsewhere) {
    Bitmap stripes(64, 64, 0, 0, 0);
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; x += 2)
            std::fill_n(stripes.At(x, y), 3, uint8_t(255));
    const Ref<Image> image = AddImage(root, {}, {1, 1, 1, 1});
    image->SetSprite(Sprite::Create(Texture::Create(stripes)));
    const float pixel = 1 / Screen::GetUnitPixels();
    // At its own size on whole pixels each stripe keeps its colour. Half a pixel aside, or at half
    // the size, each pixel takes in a white and a black column equally: 255 / 2 = 127.5.
    const struct {
        float shift, size;  // in pixels
        int darkest, brightest;
    } cases[] = {{0, 64, 0, 255}, {0.5f, 64, 127, 128}, {0, 32, 127, 128}};
    for (const auto& [shift, size, darkest, brightest] : cases) {
        SCOPED_TRACE(testing::Message() << shift << ", " << size);
        image->GetGameObject()->GetRect()->SetAnchoredPosition({shift * pixel, 0});
        image->GetGameObject()->GetRect()->SetSizeDelta(Vector2(size * pixel));
        const Bitmap picture = Draw();
        const uint8_t* middle = picture.At(picture.width / 2, picture.height / 2);
        // Index 4 is the red of the next pixel to the right, so the two values come from
        // neighbouring stripes.
        EXPECT_NEAR(std::min(middle[0], middle[4]), darkest, 10);
        EXPECT_NEAR(std::max(middle[0], middle[4]), brightest, 10);
    }
}

TEST_F(PictureTest, PackedPictureKeepsWhatCanBeSeen) {
    Bitmap picture(37, 21);
    // The values run from 1 to 251, so no pixel is clear by chance except the one set below.
    for (size_t i = 0; i < picture.pixels.size(); ++i)
        picture.pixels[i] = uint8_t(i * i % 251 + 1);
    picture.At(5, 7)[3] = 0;
    const std::string packed = PackedPicture::Encode(picture);
    // The colour of a clear pixel is not kept: it comes back as four zeros. All other pixels have
    // to return exactly.
    std::fill_n(picture.At(5, 7), 4, 0);
    EXPECT_EQ(Bitmap::DecodeSize(packed, "x").width, 37);
    EXPECT_EQ(Bitmap::Decode(packed, "x").pixels, picture.pixels);
    EXPECT_THROW(Bitmap::Decode(packed.substr(0, packed.size() - 9), "x"), Error);
    EXPECT_THROW(Bitmap::Decode(packed.substr(0, 6), "x"), Error);
    EXPECT_THROW(Bitmap::DecodeSize("PIC1\xff\xff\xff\xff and more", "x"), Error);
}

TEST_F(PictureTest, WhatCannotBeDrawnIsLoggedAndTheRestIsDrawn) {
    const Ref<MeshRenderer> broken = GameObject::Create("Broken card")->AddComponent<MeshRenderer>();
    broken->SetSprite(MakePtr<Sprite>());  // its texture could not be loaded
    AddSprite(nullptr, {0, 0, 0}, {2, 2}, green);
    EXPECT_EQ(At(Draw(), 0, 0), 'g');
    // One error for the broken object, with its name, and the frame goes on to the sprite.
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("Broken card"), std::string::npos) << errorTexts[0];
}

TEST_F(PictureTest, WhatReturnsToItsOldSizeIsDrawnInIt) {
    const Ref<Image> image = AddImage(root, {-50, -50, 100, 100}, blue);
    RectTransform& rect = *image->GetRectTransform();
    Draw();
    Draw();  // unchanged
    image->SetColor(red);
    rect.SetSizeDelta({400, 400});
    EXPECT_EQ(At(Draw(), 150, 0), 'r');
    // This is the size of the first two frames again. It has to be compared with the last frame,
    // of 400, or the change would go unnoticed and red would stay at 150.
    rect.SetSizeDelta({100, 100});
    EXPECT_EQ(At(Draw(), 150, 0), '.');
}

TEST_F(PictureTest, MovingObjectLeavesATrailForAWhile) {
    const Ref<GameObject> spark = GameObject::Create("Spark");
    spark->AddComponent<TrailRenderer>()->SetColor(red);
    // Gives the trail its starting point. The move of 4 world units is 432 UI units, so the trail
    // crosses 200.
    Draw();
    spark->SetLocalPosition({4, 0, 0});
    EXPECT_EQ(At(Draw(), 200, 0), 'r');
    // 30 steps of 0.02 let 0.6 pass, by which time the trail has faded.
    for (int i = 0; i < 30; ++i)
        FrameLoop::Step(0.02f);
    EXPECT_EQ(At(Draw(), 200, 0), '.');
}

TEST_F(PictureTest, LooksCombine) {
    const Ref<Image> image = AddImage(root, {0, 0, 100, 100}, {1, 0, 0, 1});
    const auto grey = MakePtr<Material>();
    grey->SetFloat("_Grey", 1);
    image->SetMaterial(grey);
    const auto brightness = [&] {
        const Bitmap picture = Draw();
        const uint8_t* pixel = picture.At(picture.width / 2 + 20, picture.height / 2 - 20);
        return std::array<int, 3>{pixel[0], pixel[1], pixel[2]};
    };
    // Red counts for 0.299 in the grey: 255 * 0.299 = 76. Half the alpha over black makes it 38.
    EXPECT_EQ(brightness(), (std::array<int, 3>{76, 76, 76}));
    image->SetAlpha(0.5f);
    EXPECT_EQ(brightness(), (std::array<int, 3>{38, 38, 38}));
    // The renderer's own copy changes alone.
    image->GetMaterial()->SetColor("_AddColor", {0, 1, 0, 1});
    // The added green is weakened by the alpha as well: 38 + 127.5 is about 166.
    EXPECT_NEAR(brightness()[1], 166, 1);
    EXPECT_EQ(grey->GetAdded(), (Color{0, 0, 0, 0}));
    image->SetMaterial(nullptr);
    // Without the material the plain red at half alpha is back: 127.5.
    EXPECT_NEAR(brightness()[0], 128, 1);
}

TEST_F(PictureTest, CameraPointsAndScreenPointsAgree) {
    const Ref<Camera> cards = AddCamera("Cards", 2, 0);
    cards->GetGameObject()->SetLocalPosition({0, 1, 0});
    cards->SetOrthographic(false);
    cards->SetFieldOfView(19.6f);
    for (const Ref<Camera>& camera : {stage, cards}) {
        const Vector3 world(2, -1, 30);
        const Vector3 screen = camera->WorldToScreenPoint(world);
        EXPECT_LT(glm::distance(camera->ScreenToWorldPoint(screen), world), 0.001f);
        const Ray ray = camera->ScreenPointToRay(Vector2(screen));
        // The cross product is zero when the point lies on the ray's line.
        EXPECT_LT(glm::length(glm::cross(ray.direction, world - ray.origin)), 0.001f);
    }
    // Five units up on the stage is the upper edge, whatever the window measures.
    EXPECT_NEAR(stage->WorldToScreenPoint({0, 5, 0}).y, 1080, 0.01f);
    // Screen points count in the design's 1920 by 1080, so the middle is at 960 although the
    // window is only 960 wide.
    EXPECT_NEAR(stage->WorldToScreenPoint({0, 0, 0}).x, 960, 0.01f);
}
