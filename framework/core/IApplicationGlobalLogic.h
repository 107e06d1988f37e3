#pragma once

#include "base/Types.h"

// A piece of game logic that runs beside all statuses, named in the first scene's settings.
class IApplicationGlobalLogic : public Referable {
public:
    virtual void Init() {}
    virtual void Update() {}
};
BOOST_DESCRIBE_STRUCT(IApplicationGlobalLogic, (), ())
