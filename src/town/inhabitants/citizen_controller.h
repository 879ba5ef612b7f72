// Who walks through the town.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CitizenController : public Component
{
public:
    void TouchOnCitizen() {}
};

class VipController : public Component // a visitor
{
public:
    void TouchOnCitizen() {}
};

} // namespace quillhaven
