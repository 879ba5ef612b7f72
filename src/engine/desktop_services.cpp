#include "engine/desktop_services.h"

#include <cstdlib>
#include <filesystem>

#include <SDL.h>

#include "engine/report.h"

namespace engine
{

namespace
{

namespace fs = std::filesystem;

fs::path picturesFolder()
{
    const char* pictures = std::getenv("XDG_PICTURES_DIR");
    if (pictures && fs::path(pictures).is_absolute())
        return pictures;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / "Pictures";
}

struct PicturesFolder : Gallery
{
    void save(const std::string& file, std::string_view album, std::function<void(bool)> done) override
    {
        const fs::path folder = picturesFolder() / album;
        std::error_code error;
        fs::create_directories(folder, error);
        const bool isSaved =
            fs::copy_file(file, folder / fs::path(file).filename(), fs::copy_options::overwrite_existing, error);
        if (!isSaved)
            report(folder.string(), ": can't keep a picture: ", error.message());
        done(isSaved);
    }
};

// From which the player can send it on.
struct PictureViewer : Share
{
    void picture(const std::string& file, std::string_view, std::string_view) override
    {
        if (SDL_OpenURL(("file://" + file).c_str()) != 0)
            report(file, ": can't be shown: ", SDL_GetError());
    }
};

} // namespace

void useDesktop(Services& services)
{
    services.gallery = std::make_unique<PicturesFolder>();
    services.share = std::make_unique<PictureViewer>();
}

} // namespace engine
