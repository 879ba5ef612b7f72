#include "engine/canvas.h"

#include <SDL.h>

#include "engine/picture_drawing.h"
#include "engine/report.h"

namespace engine
{

namespace
{

void require(bool opened, const char* what)
{
    if (!opened)
        throw std::runtime_error(std::string("can't open ") + what + ": " + SDL_GetError());
}

std::shared_ptr<void> openWindow(int width, int height, const std::string& title)
{
    require(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "a display");
    const std::shared_ptr<void> video(nullptr, [](void*) { SDL_QuitSubSystem(SDL_INIT_VIDEO); });
    // What SDL takes last, when there is nothing that anybody could see.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        throw std::runtime_error("there is no display");
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    require(window, "a window");
    return {window, [video](SDL_Window* open) { SDL_DestroyWindow(open); }};
}

// In the order of colours that SDL's software renderer mixes fastest.
std::shared_ptr<void> takeMemory(int width, int height)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    require(surface, "a picture in memory");
    return {surface, SDL_FreeSurface};
}

SDL_Renderer* makeRenderer(Display::Kind kind, void* target)
{
    SDL_Renderer* renderer = kind == Display::Kind::Window
                                 ? SDL_CreateRenderer(static_cast<SDL_Window*>(target), -1, 0)
                                 : SDL_CreateSoftwareRenderer(static_cast<SDL_Surface*>(target));
    require(renderer, "a renderer");
    return renderer;
}

} // namespace

Display::Display(Kind kind, int width, int height, const std::string& title)
    : target_(kind == Kind::Window ? openWindow(width, height, title) : takeMemory(width, height)),
      renderer_(makeRenderer(kind, target_.get())), canvas_(renderer_)
{}

vec2 Display::size() const
{
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    return {width, height};
}

Canvas& Display::canvas()
{
    return canvas_;
}

void Display::begin(Color background)
{
    canvas_.flush();
    canvas_.clip({});
    const auto& [r, g, b, a] = background;
    SDL_SetRenderDrawColor(renderer_, toByte(r), toByte(g), toByte(b), toByte(a));
    SDL_RenderClear(renderer_);
}

void Display::present()
{
    canvas_.flush();
    SDL_RenderPresent(renderer_);
}

TexturePtr Display::read()
{
    canvas_.flush();
    auto picture = std::make_shared<Texture>(int(size().x), int(size().y));
    if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, picture->bytes().data(),
                             picture->width() * 4) != 0)
        report("can't read the screen: ", SDL_GetError());
    return picture;
}

TexturePtr Display::drawToTexture(int width, int height, const std::function<void()>& drawing)
{
    const std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> target(
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height),
        SDL_DestroyTexture);
    if (!target)
    {
        report("can't draw to a texture of ", width, " x ", height, ": ", SDL_GetError());
        return nullptr;
    }
    SDL_Texture* outer = SDL_GetRenderTarget(renderer_);
    const auto outerClip = canvas_.clip_;
    canvas_.clip({});
    canvas_.flush();
    SDL_SetRenderTarget(renderer_, target.get());
    begin({0, 0, 0, 0});
    drawing();
    canvas_.clip({});
    auto picture = read();
    divideByAlpha(*picture); // colours blended into a transparent texture come out multiplied
    SDL_SetRenderTarget(renderer_, outer);
    canvas_.clip(outerClip);
    return picture;
}

} // namespace engine
