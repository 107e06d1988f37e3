#pragma once

#include <cstdint>
#include <vector>

#include "base/Ptr.h"
#include "base/Vectors.h"
#include "engine/assets/PackedAsset.h"
#include "engine/render/Bitmap.h"
#include "engine/render/TexturePages.h"

class Coverage;

// Where a picture or a part of it lies, in 1/65535 of the page, as the vertices carry it.
struct TextureArea {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
    uint16_t page = 0;

    // A part of it: fractions from the lower left corner.
    TextureArea Part(const Rect& part) const;
};

// A picture on the graphics card. Most share the pages of all others; a background, and what a camera draws
// into, has a texture of its own. The card is a cache: a picture that is not on the screen gives up its room to
// a new one, and comes back by itself when it is drawn again, as it does after a lost context.
class Texture : public PackedAsset {
public:
    // One that the loader fills: its data is an encoded Bitmap.
    Texture();
    ~Texture() override;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    // One made at run time. The pixels are kept for a lost context.
    static Ptr<Texture> Create(Bitmap picture);
    // One white pixel, for plain colours.
    static const Ptr<Texture>& GetWhite();

    void SetData(PackedData newData) override;

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
    // These bring it onto the graphics card when it is not there yet. Damaged data is logged and shows
    // nothing. The answer holds for the current period only.
    const TextureArea& GetArea();
    // The name of its own GL texture; 0 when it lies on the shared pages.
    uint32_t GetOwnName();
    // Where it is clear or opaque, once it is on the card; null for what a camera draws into.
    const Coverage* GetCoverage() const { return coverage.get(); }
    // Its pixels in one unit of TextureArea.
    Vector2 GetPixelsPerUnit() const;
    size_t GetMemorySize() const override;
    // Its pixels as they were loaded or made.
    Bitmap ReadPicture() const;

    // Use is tracked in periods of half a second. Whoever keeps an area must ask for it again in each.
    static int GetPeriod();
    // Once a frame, before anything is drawn.
    static void BeginFrame();
    // Frees the place on these shared pages that has been unused the longest; false when all are in use.
    static bool UnloadOldest(const std::vector<int>& pages);
    // Forgets what was on the graphics card, after a lost context.
    static void RenewAll();

protected:
    virtual void Upload();

    int width = 0;
    int height = 0;
    TextureArea area;
    uint32_t ownName = 0;

private:
    BOOST_DESCRIBE_CLASS(Texture, (PackedAsset), (), (), ())

    void Prepare();
    void TakeOwn();
    void Unload();
    bool IsBackground() const;
    void MakeRoomForBackground() const;

    Bitmap kept;
    Ptr<Coverage> coverage;
    TexturePages::Place place;
    bool isUploaded = false;
    bool isMissing = false;  // its pixels are on their way, or there was no memory for them
    int lastPeriod = 0;  // in which it was used
};
