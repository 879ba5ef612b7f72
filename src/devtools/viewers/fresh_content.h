// Shows developers what they have just changed in content/, without a restart.
#pragma once

#include "data/table.h"
#include "engine/sequence.h"

namespace quillhaven
{

// Pictures and models are made anew from their files, and these tables read as the content server has them by now. The
// others keep what they know of the player.
Sequence ReadAnew(std::vector<AnyTable*>);

} // namespace quillhaven
