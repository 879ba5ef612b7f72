/*
 * Sets up an SDL renderer for a window or for a surface in memory, and frames what the canvas
 * draws on it. A frame runs from begin() through drawing on canvas() to present() or read(). The
 * canvas may still hold drawing back, so it is flushed before each step that clears, shows, reads
 * or redirects the output.
 */
#include "engine/canvas.h"

#include <SDL.h>

#include "engine/picture_drawing.h"
#include "engine/report.h"
#include "engine/window.h"

namespace engine
{

namespace
{

// In the order of colours that SDL's software renderer mixes fastest.
std::shared_ptr<SDL_Surface> takeMemory(int width, int height)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    require(surface, "a picture in memory");
    return {surface, SDL_FreeSurface};
}

// Lets a constructor check the renderer within its initializer list, before the canvas is given
// it.
SDL_Renderer* required(SDL_Renderer* renderer)
{
    require(renderer, "a renderer");
    return renderer;
}

} // namespace

Display::Display(const Window& window)
    : renderer_(required(SDL_CreateRenderer(window.get(), -1, 0))), canvas_(renderer_)
{}

// The renderer draws into the surface's own memory, so `memory_` has to outlive it.
Display::Display(int width, int height)
    : memory_(takeMemory(width, height)), renderer_(required(SDL_CreateSoftwareRenderer(memory_.get()))),
      canvas_(renderer_)
{}

// In pixels, which may be more than the window's units on a dense screen. While a texture is the
// target, it is the texture's size, on which read() relies.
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
    // Flushed before the clearing, or what was drawn earlier would land on the new background.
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

// Reads the current target: the screen, or the texture within drawToTexture(). After a failure the
// picture is still returned, with the bytes it was made with.
TexturePtr Display::read()
{
    canvas_.flush();
    auto picture = std::make_shared<Texture>(int(size().x), int(size().y));
    // RGBA32 means the bytes lie as red, green, blue, alpha on any machine; a row takes four per
    // pixel, without gaps.
    if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, picture->bytes().data(),
                             picture->width() * 4) != 0)
        report("can't read the screen: ", SDL_GetError());
    return picture;
}

// Returns a copy in memory; the SDL texture itself is destroyed on return. Null when SDL can't
// make one of this size.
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
    // The outer target and clip are put back at the end, so that calls can be nested and a frame
    // already begun goes on as before.
    SDL_Texture* outer = SDL_GetRenderTarget(renderer_);
    const auto outerClip = canvas_.clip_;
    canvas_.clip({});
    // What is still held back belongs to the outer target and must reach it before the switch.
    canvas_.flush();
    SDL_SetRenderTarget(renderer_, target.get());
    begin({0, 0, 0, 0});
    drawing();
    canvas_.clip({});
    auto picture = read();
    // White at half alpha on the clear ground, for instance, is read as 0.5 in each colour;
    // divided by its alpha of 0.5 it is white again.
    divideByAlpha(*picture); // colours blended into a transparent texture come out multiplied
    SDL_SetRenderTarget(renderer_, outer);
    canvas_.clip(outerClip);
    return picture;
}

} // namespace engine
