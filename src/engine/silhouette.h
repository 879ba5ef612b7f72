#pragma once

#include "engine/canvas.h"

namespace engine
{

// The same picture in plain white, to be tinted and laid over it. Kept as long as the picture.
TexturePtr silhouetteOf(const TexturePtr&);

} // namespace engine
