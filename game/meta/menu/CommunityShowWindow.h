#pragma once

#include "framework/ui/UIWindowBase.h"

// Links to the places where players meet.
class CommunityShowWindow : public UIWindowBase {};
