// The buildings of a season's event, and the ground for what comes to the town by itself.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/field/cells.h"

namespace quillhaven
{

struct FieldUnitData_DB;

// The corner of the free ground whose middle is nearest to that place; none in a full town.
std::optional<Cell> FreeGroundNear(vec3 middle, int columns, int rows, int rotate, int ground);

// Whatever the player has built there, what comes by itself finds its place: the one that is nearest to the planned
// one.
vec3 GroundFor(const FieldUnitData_DB&, vec3 planned, int rotate);

bool IsHidden(Cell); // behind a building, or behind the woods: who puts something there can't touch it

} // namespace quillhaven
