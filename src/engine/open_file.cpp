#include "engine/open_file.h"

#include <SDL.h>

#include "engine/report.h"

namespace engine
{

void openOnDesktop(const std::filesystem::path& file)
{
    if (SDL_OpenURL(("file://" + std::filesystem::absolute(file).string()).c_str()) != 0)
        report(file.native(), ": can't be opened: ", SDL_GetError());
}

} // namespace engine
