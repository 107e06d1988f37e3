#pragma once

// Components without data or behaviour. A template can put one on an object to mark what the object shows.

#include "engine/scene/Component.h"

class CardLevel : public Component {};
BOOST_DESCRIBE_STRUCT(CardLevel, (Component), ())

class UserCardInfo : public Component {};
BOOST_DESCRIBE_STRUCT(UserCardInfo, (Component), ())

class UserRoleInfo : public Component {};
BOOST_DESCRIBE_STRUCT(UserRoleInfo, (Component), ())
