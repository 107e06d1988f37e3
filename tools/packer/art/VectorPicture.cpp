#include "tools/packer/art/VectorPicture.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>

#include "base/Error.h"

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

[[noreturn]] void Fail(const char* what, GError* problem) {
    std::string text = std::string(what) + (problem ? problem->message : "unknown");
    g_clear_error(&problem);
    throw Error(text);
}

// Cairo keeps a pixel as one number, blue lowest, with its colour multiplied by alpha.
Bitmap TakePixels(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Bitmap picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const unsigned char* rows = cairo_image_surface_get_data(surface);
    for (int y = 0; y < picture.height; ++y, rows += cairo_image_surface_get_stride(surface)) {
        for (int x = 0; x < picture.width; ++x) {
            const unsigned char* from = rows + x * 4;
            unsigned alpha = from[3];
            auto plain = [alpha](unsigned value) {
                return uint8_t(alpha == 0 ? 0 : std::min(255u, (value * 255 + alpha / 2) / alpha));
            };
            uint8_t* to = picture.At(x, y);
            to[0] = plain(from[2]);
            to[1] = plain(from[1]);
            to[2] = plain(from[0]);
            to[3] = uint8_t(alpha);
        }
    }
    return picture;
}

}  // namespace

Bitmap DrawVectorPicture(const std::string& svg, int width, int height) {
    GError* problem = nullptr;
    RsvgHandle* handle =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &problem);
    if (!handle) Fail("the style gives no valid picture: ", problem);
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    cairo_t* context = cairo_create(surface.get());
    RsvgRectangle area{0, 0, double(width), double(height)};
    bool isDrawn = rsvg_handle_render_document(handle, context, &area, &problem);
    cairo_destroy(context);
    g_object_unref(handle);
    if (!isDrawn) Fail("the picture can't be drawn: ", problem);
    return TakePixels(surface.get());
}
