#pragma once

// The shared texture array on the graphics card. Every picture that fits, glyphs too, gets a place on one of
// its pages, so pictures and labels can follow each other in one draw call. Smaller copies of each picture
// stand beside it, so that it also looks clean when it is drawn small.
class TexturePages {
public:
    static constexpr int pageSide = 2048;
    static constexpr int levels = 3;  // of mipmaps

    // In pixels of the page; the border around the picture is not part of it.
    struct Place {
        int page = -1;
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
    };

    static bool Fits(int width, int height);
    // It shows whatever was there before, until Mipmaps are copied to it.
    static Place Take(int width, int height);
    static void Remove(const Place& place);

    static void Bind(int textureUnit);

    // After a lost context: empty pages in the same number; the places stay valid and wait to be filled.
    static void Renew();
};
