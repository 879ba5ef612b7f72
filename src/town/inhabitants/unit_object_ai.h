// Leads the creature of a board on its way out of the town and back.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UnitObject_AI : public Component
{
};

} // namespace quillhaven
