// The buildings of a season's event, and the ground for what comes to the town by itself.
#pragma once

#include <functional>
#include <optional>

#include "core/game.h"
#include "engine/field/cells.h"

namespace quillhaven
{

struct FieldUnitData_DB;

void ChangeSeasonEventLooks(); // of those that look different at the season's new step

// The corner of the free ground whose middle is nearest to that place; none in a full town. A drawback counts as so
// many cells of way.
std::optional<Cell> FreeGroundNear(vec3 middle, int columns, int rows, int rotate, int ground,
                                   const std::function<float(Cell)>& drawback = {});

// For a building, where the player sees it and it is in nobody's way.
vec3 OpenGroundNear(vec3 middle, int unitIndex, int rotate);

// Whatever the player has built there, what comes by itself finds its place: the one that is nearest to the planned
// one.
vec3 GroundFor(const FieldUnitData_DB&, vec3 planned, int rotate);

bool IsHidden(Cell); // behind a building, or behind the woods: who puts something there can't touch it

} // namespace quillhaven
