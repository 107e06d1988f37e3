/*
 * Registers the four windows and two list items of the story screens with Types, one call for each
 * class. The rows and options are registered just like the windows.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/story/BookWindow.h"
#include "game/run/story/ChoosePresentItem.h"
#include "game/run/story/ShowDifficultyEffectItem.h"
#include "game/run/story/ShowDifficultyEffectWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"

void RegisterStoryScreens() {
    Types::Register<StoryTalkWindow>();
    Types::Register<BookWindow>();
    Types::Register<StartPresentWindow>();
    Types::Register<ChoosePresentItem>();
    Types::Register<ShowDifficultyEffectWindow>();
    Types::Register<ShowDifficultyEffectItem>();
}
