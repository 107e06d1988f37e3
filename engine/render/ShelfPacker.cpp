/*
 * Packs rectangles onto a square page that is cut into shelves by rising y, each cut into spans by
 * rising x. Add picks the shelf that loses least height, trims it if it is free and splits a span;
 * Remove frees the span again and joins free room, spans first, then shelves. Both lists stay
 * sorted and without gaps, and two free neighbours are never left side by side, so joining has to
 * look only one step each way.
 */
#include "engine/render/ShelfPacker.h"

#include <iterator>

namespace {

// A lower picture may stand on a shelf this much higher before a new shelf is better.
constexpr int c_looseness = 4;

}  // namespace

// An empty page is one free shelf with one free span, the state that IsEmpty looks for.
ShelfPacker::ShelfPacker(int side) : side(side), shelves{{0, side, {{0, side, false}}}} {}

ShelfPacker::SpanAt ShelfPacker::FindSpan(Shelf& shelf, int width) {
    auto span = shelf.spans.begin();
    while (span != shelf.spans.end() && (span->used || span->width < width))
        ++span;
    return span;
}

std::optional<int> ShelfPacker::Waste(Shelf& shelf, int width, int height) {
    if (shelf.height < height || FindSpan(shelf, width) == shelf.spans.end()) return std::nullopt;
    // For a picture 32 high a free shelf counts as 32 / 4 = 8: a shelf in use that is 36 high
    // wastes 4 and wins, one that is 44 high wastes 12 and loses.
    if (shelf.IsFree()) return height / c_looseness;  // is cut to measure, but uses up height for good
    return shelf.height - height;
}

std::optional<ShelfPacker::Spot> ShelfPacker::Add(int width, int height) {
    ShelfAt best = shelves.end();
    int leastWaste = 0;
    for (ShelfAt shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
        const std::optional<int> waste = Waste(*shelf, width, height);
        // On equal waste the earlier shelf stays.
        if (!waste || (best != shelves.end() && *waste >= leastWaste)) continue;
        best = shelf;
        leastWaste = *waste;
    }
    if (best == shelves.end()) return std::nullopt;
    // A free shelf of height 1024 at y = 0 that takes a picture 100 high becomes 100 high, with a
    // new free shelf of 924 at y = 100. The rest is computed before the height is overwritten.
    if (best->IsFree() && best->height > height) {
        shelves.insert(std::next(best), {best->y + height, best->height - height, {{0, side, false}}});
        best->height = height;
    }
    // This finds a span for certain, since Waste has checked the width and trimming the shelf
    // leaves its spans alone.
    const SpanAt span = FindSpan(*best, width);
    if (span->width > width)
        best->spans.insert(std::next(span), {span->x + width, span->width - width, false});
    span->width = width;
    span->used = true;
    return Spot{span->x, best->y};
}

void ShelfPacker::Remove(Spot spot) {
    for (ShelfAt shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
        if (shelf->y != spot.y) continue;
        SpanAt span = shelf->spans.begin();
        while (span != shelf->spans.end() && span->x != spot.x)
            ++span;
        if (span == shelf->spans.end()) return;
        span->used = false;
        // The right neighbour is joined first, because joining to the left erases this span.
        if (const SpanAt next = std::next(span); next != shelf->spans.end() && !next->used) {
            span->width += next->width;
            shelf->spans.erase(next);
        }
        if (span != shelf->spans.begin() && !std::prev(span)->used) {
            std::prev(span)->width += span->width;
            shelf->spans.erase(span);
        }
        if (shelf->IsFree()) JoinFreeShelves(shelf);
        return;
    }
}

void ShelfPacker::JoinFreeShelves(ShelfAt shelf) {
    if (const ShelfAt next = std::next(shelf); next != shelves.end() && next->IsFree()) {
        shelf->height += next->height;
        shelves.erase(next);
    }
    if (shelf != shelves.begin() && std::prev(shelf)->IsFree()) {
        std::prev(shelf)->height += shelf->height;
        shelves.erase(shelf);
    }
}

bool ShelfPacker::IsEmpty() const {
    return shelves.size() == 1 && shelves.front().IsFree();
}
