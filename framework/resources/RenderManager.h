#pragma once

#include <boost/describe.hpp>

enum class RenderEventEnum { UpdateLOD = 0 };
BOOST_DESCRIBE_ENUM(RenderEventEnum, UpdateLOD)

// The level of detail at which effects are shown, from 0 to 3. A change is published as
// RenderEventEnum::UpdateLOD.
class RenderManager {
public:
    static constexpr int MaxLOD = 3;
    static constexpr int MinLOD = 0;

    static void Init() {}
    static int GetLOD() { return s_LOD; }
    static void SetLOD(int level);

private:
    static int s_LOD;
};
