#pragma once

#include "game/fight/stage/CharacterViewBase.h"

// The player's figure. It behaves like any character.
class RoleViewBase : public CharacterViewBase {};
BOOST_DESCRIBE_STRUCT(RoleViewBase, (CharacterViewBase), ())
