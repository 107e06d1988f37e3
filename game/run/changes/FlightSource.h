#pragma once

#include <optional>
#include <string>

#include "base/Vectors.h"

// An open window that shows cards or relics on offer. When the player gains one of them, its picture flies to
// the top bar from where it lay, not from the middle of the screen. A window only has to derive from this; of
// several that answer, the topmost counts.
//
//     class ShopWindow : public UIWindowBase, public FlightSource {
//         std::optional<FlightStart> GetCardFlightStart(const std::string& key) override {
//             return FlightStart{GetCarItemPos(key)};
//         }
class FlightSource {
public:
    struct FlightStart {
        Vector3 position;  // in UI units from the middle of the screen; zero if the window doesn't show it
        float delay = 0;   // seconds for which the picture stays hidden, while the window reveals the card
        float scale = 1;
    };

    virtual ~FlightSource() = default;

    virtual std::optional<FlightStart> GetCardFlightStart(const std::string& /*cardKey*/) { return {}; }
    virtual std::optional<FlightStart> GetRelicFlightStart(const std::string& /*icon*/) { return {}; }
};
