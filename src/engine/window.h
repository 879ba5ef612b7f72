// The window that the game is played in. It opens as the player left it: as large, at the same place, or filling the
// screen.
#pragma once

#include <memory>
#include <stdexcept>
#include <string>

struct SDL_Window;

namespace engine
{

class Preferences;

struct NoDisplay : std::runtime_error
{
    using runtime_error::runtime_error;
};

class Window
{
public:
    // The size counts until the player has chosen another. Throws NoDisplay.
    Window(int width, int height, const std::string& title, Preferences&);
    Window(const Window&) = delete;
    ~Window();

    void toggleFullScreen();
    SDL_Window* get() const { return window_.get(); }

private:
    bool fillsScreen() const;
    void keepPlace();

    std::shared_ptr<SDL_Window> window_;
    Preferences& preferences_;
};

void require(bool opened, const char* what); // throws NoDisplay with SDL's reason

} // namespace engine
