// The templates of all that stands in the town. They are made from the rows of its tables and from
// content/town/unit_looks.json, so that a new row needs no template of its own.
#pragma once

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

// Of units by the name of their model, with "_flip" or "_02" for a variant; also what units wear, and what stands or
// hangs around them while they change. None for any other path.
LayoutPtr makeUnitTemplate(const std::string& path);
void forgetUnitLooks(); // the next template reads them anew

} // namespace quillhaven
