/*
 * Opens an SDL window at the place kept in the preferences, and writes the place back when the
 * window closes or changes to or from full screen. lastPlace() reads the numbers and fitted()
 * brings them onto a present screen. keepPlace() leaves them alone while the window is full
 * screen, so they remain the way back from it. The window's deleter also holds the video
 * subsystem.
 */
#include "engine/window.h"

#include <algorithm>
#include <string_view>

#include <SDL.h>

#include "engine/preferences.h"

namespace engine
{

namespace
{

constexpr auto xKey = "WindowX", yKey = "WindowY", widthKey = "WindowWidth", heightKey = "WindowHeight",
               fullKey = "WindowFillsScreen";

// All of it is to be seen, whatever has become of the screens since.
SDL_Rect fitted(SDL_Rect place)
{
    // If SDL can't tell the bounds this stays as it is, and the place comes out unchanged.
    SDL_Rect screen = place;
    SDL_GetDisplayUsableBounds(std::max(0, SDL_GetRectDisplayIndex(&place)), &screen);
    const auto fit = [](int& at, int& size, int from, int room) {
        constexpr int least = 200;
        // The size comes first, as the room for the position depends on it: 800 wide at 1800, on a
        // screen from 0 to 1920, moves to 1120. On a screen smaller than 200 the least size
        // shrinks with it, as clamp needs its bounds in order.
        size = std::clamp(size, std::min(least, room), room);
        at = std::clamp(at, from, from + room - size);
    };
    fit(place.x, place.w, screen.x, screen.w);
    fit(place.y, place.h, screen.y, screen.h);
    return place;
}

SDL_Rect lastPlace(int width, int height, const Preferences& preferences)
{
    // Centres a window that has no stored place: 1280 wide on a screen of 1920, it starts at 320.
    SDL_Rect screen{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &screen);
    return fitted({preferences.number(xKey, screen.x + (screen.w - width) / 2),
                   preferences.number(yKey, screen.y + (screen.h - height) / 2), preferences.number(widthKey, width),
                   preferences.number(heightKey, height)});
}

std::shared_ptr<SDL_Window> open(int width, int height, const std::string& title, const Preferences& preferences)
{
    require(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "a display");
    // A shared_ptr runs its deleter for a null pointer, too, so a throw further down also quits
    // the subsystem. The window's deleter captures it, which puts the quitting after
    // SDL_DestroyWindow.
    const std::shared_ptr<void> video(nullptr, [](void*) { SDL_QuitSubSystem(SDL_INIT_VIDEO); });
    // What SDL takes last, when there is nothing that anybody could see.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        throw NoDisplay("there is no display");
    const SDL_Rect place = lastPlace(width, height, preferences);
    SDL_Window* window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    require(window, "a window");
    return {window, [video](SDL_Window* opened) { SDL_DestroyWindow(opened); }};
}

} // namespace

void require(bool opened, const char* what)
{
    if (!opened)
        throw NoDisplay(std::string("can't open ") + what + ": " + SDL_GetError());
}

Window::Window(int width, int height, const std::string& title, Preferences& preferences)
    : window_(open(width, height, title, preferences)), preferences_(preferences)
{
    if (preferences.number(fullKey))
        toggleFullScreen();
}

Window::~Window()
{
    // window_ still exists here, and the preferences must outlive the window.
    keepPlace();
}

void Window::toggleFullScreen()
{
    // Comes before the switch, while SDL still reports the size to come back to.
    keepPlace();
    const bool leaves = fillsScreen();
    SDL_SetWindowFullscreen(get(), leaves ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    if (!leaves)
        return;
    // Not every system knows the way back when the window has filled the screen from the start.
    const SDL_Rect place = lastPlace(0, 0, preferences_);
    SDL_SetWindowSize(get(), place.w, place.h);
    SDL_SetWindowPosition(get(), place.x, place.y);
}

bool Window::fillsScreen() const
{
    // SDL_WINDOW_FULLSCREEN_DESKTOP contains this bit, so the test covers it.
    return SDL_GetWindowFlags(get()) & SDL_WINDOW_FULLSCREEN;
}

void Window::keepPlace()
{
    preferences_.set(fullKey, fillsScreen());
    if (fillsScreen())
        return; // it will go back to where it was before
    SDL_Rect place{};
    SDL_GetWindowPosition(get(), &place.x, &place.y);
    SDL_GetWindowSize(get(), &place.w, &place.h);
    preferences_.set(xKey, place.x);
    preferences_.set(yKey, place.y);
    preferences_.set(widthKey, place.w);
    preferences_.set(heightKey, place.h);
}

} // namespace engine
