#include "engine/graphics_name.h"

#include <SDL.h>

#include "engine/runtime.h"

namespace engine
{

std::string graphicsName()
{
    SDL_RendererInfo info{.name = "software"};
    if (const auto& window = runtime().window)
        SDL_GetRendererInfo(SDL_GetRenderer(window->get()), &info);
    return info.name;
}

} // namespace engine
