// The game's own namespace, in which the engine's names are at home. A name of the game hides the engine's.
#pragma once

namespace engine
{
}

namespace quillhaven
{
using namespace engine;
}
