#pragma once

#include <list>
#include <optional>

// Finds room for pictures on one square page and takes it back: the page is cut into shelves, a shelf into
// spans. Neighbouring free room joins up again.
class ShelfPacker {
public:
    struct Spot {
        int x = 0;
        int y = 0;
    };

    explicit ShelfPacker(int side);

    std::optional<Spot> Add(int width, int height);
    void Remove(Spot spot);
    bool IsEmpty() const;

private:
    struct Span {
        int x;
        int width;
        bool used;
    };
    struct Shelf {
        int y;
        int height;
        std::list<Span> spans;
        bool IsFree() const { return spans.size() == 1 && !spans.front().used; }
    };
    using ShelfAt = std::list<Shelf>::iterator;
    using SpanAt = std::list<Span>::iterator;

    SpanAt FindSpan(Shelf& shelf, int width);
    // How much height would be lost there; std::nullopt when it does not fit.
    std::optional<int> Waste(Shelf& shelf, int width, int height);
    void JoinFreeShelves(ShelfAt shelf);

    int side;
    std::list<Shelf> shelves;
};
