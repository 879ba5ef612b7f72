// The pictures of the loading screen, and a word of advice with each.
// The feature itself is still to come.
#pragma once

#include <string>

#include "core/game.h"

namespace engine
{
class Label;
}

namespace quillhaven
{

inline std::string GetLoadingImgTexture2D(int /*type*/, bool /*another*/, Label&)
{
    return "castle";
}
inline double LoadingImageSeconds()
{
    return 15;
}

} // namespace quillhaven
