// A hand that points at something in the town until the player has seen it.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

void ShowHandAt(const FieldUnit&);
void ShowHandAt(const Ref<Object>& thing); // where a touch reaches it

} // namespace quillhaven
