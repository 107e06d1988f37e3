#pragma once

#include <cstdint>
#include <string>

// Outlines that a style can ask for by name instead of drawing them: ridges,
// tree lines, roofs, torn paper. All of them are grown from a seed, so equal
// seeds give equal pictures. Each result is path data.
namespace Scenery {

// A value from 0 to 1 that depends on nothing but its arguments.
double Noise(uint32_t seed, int index);

// A mountain line from the left to the right edge, closed below.
std::string Ridge(uint32_t seed, double width, double bottom, double y, double height, double roughness);

// Bare or pointed trees standing side by side on the line y.
std::string Pines(uint32_t seed, double width, double bottom, double y, double size, int count);
std::string DeadTree(uint32_t seed, double x, double y, double size);

// Towers and roofs on the line y.
std::string Castle(uint32_t seed, double x, double y, double size);

// A rectangle whose edges are torn like old paper.
std::string Torn(uint32_t seed, double x, double y, double width, double height, double depth);

// A round blot with a soft, uneven edge.
std::string Blob(uint32_t seed, double x, double y, double radius, double depth);

// A rounded star or burst with the given number of points.
std::string Star(double x, double y, double outer, double inner, int points);

}  // namespace Scenery
