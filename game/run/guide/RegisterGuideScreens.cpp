/*
 * Registers the tutorial's window, its two routine types and its invokable functions by type, in a
 * single call.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/guide/FollowTextureRunKestro.h"
#include "game/run/guide/GuideAnimRunKestro.h"
#include "game/run/guide/GuideInvokeFunctions.h"
#include "game/run/guide/GuideWindow.h"

void RegisterGuideScreens() {
    Types::Register<GuideWindow>();
    Types::Register<GuideAnimRunKestro>();
    Types::Register<FollowTextureRunKestro>();
    GuideInvokeFunctions::Register();
}
