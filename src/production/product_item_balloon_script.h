// The balloon over a workshop: what it makes, and what is done.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class ProductItemBalloonScript : public Component
{
};

} // namespace quillhaven
