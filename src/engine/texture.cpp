/*
 * Holds pictures as rows of RGBA bytes, four to a pixel without gaps, and moves them between
 * memory, picture files and SDL. The loaders meet in fromSurface, which brings what SDL_image
 * decoded into this layout. A texture can also start with just a function that draws it; drawNow
 * then trades that function for its bytes.
 */
#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <utility>

#include "engine/canvas.h"

#include <SDL_image.h>

#include "engine/report.h"

namespace engine
{

namespace
{

using SurfacePtr = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Only to be read.
SurfacePtr surfaceOf(const std::vector<uint8_t>& bytes, int width, int height)
{
    // SDL takes a mutable pointer and copies nothing, so the bytes must outlive the surface and
    // keep their size meanwhile.
    void* pixels = const_cast<uint8_t*>(bytes.data());
    return {SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
            SDL_FreeSurface};
}

} // namespace

// At least 1 by 1, so that pixel() has an edge to clamp to: 0 by 5 becomes 1 by 5, which is 20
// zero bytes.
Texture::Texture(int width, int height)
    : width_(std::max(width, 1)), height_(std::max(height, 1)), bytes_(size_t(width_) * size_t(height_) * 4)
{}

Texture::Texture(int width, int height, std::function<std::shared_ptr<Texture>()> draw)
    : width_(std::max(width, 1)), height_(std::max(height, 1)), draw_(std::move(draw))
{}

void Texture::drawNow() const
{
    // draw_ is emptied before the drawing runs, so the same function is not called twice.
    bytes_ = std::move(std::exchange(draw_, nullptr)()->pixels()); // nobody else has it
    // A drawing of another size is cut or filled up with zeros, which keeps every index within the
    // bytes; its rows are not realigned.
    bytes_.resize(size_t(width_) * size_t(height_) * 4);
}

std::shared_ptr<Texture> Texture::fromFile(const std::string& path)
{
    if (SDL_Surface* surface = IMG_Load(path.c_str()))
        return fromSurface(surface);
    report(path, ": expected a picture: ", IMG_GetError());
    return nullptr;
}

std::shared_ptr<Texture> Texture::fromBytes(std::string_view file, const std::string& name)
{
    if (SDL_Surface* surface = IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), true))
        return fromSurface(surface);
    report(name, ": expected a picture: ", IMG_GetError());
    return nullptr;
}

std::shared_ptr<Texture> Texture::fromSurface(SDL_Surface* surface)
{
    // Takes the surface over: it is freed on both ways out.
    const SurfacePtr given(surface, SDL_FreeSurface);
    const SurfacePtr pixels(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!pixels)
        return nullptr;
    auto texture = std::make_shared<Texture>(pixels->w, pixels->h);
    const auto* rows = static_cast<const uint8_t*>(pixels->pixels);
    // SDL may pad its rows, so pitch can exceed w * 4, and one copy of the whole would skew the
    // picture.
    for (int y = 0; y < pixels->h; ++y)
        std::copy_n(rows + y * pixels->pitch, pixels->w * 4, texture->bytes_.begin() + y * pixels->w * 4);
    return texture;
}

Color Texture::pixel(int x, int y) const
{
    x = std::clamp(x, 0, width_ - 1);
    y = std::clamp(y, 0, height_ - 1);
    const uint8_t* at = &pixels()[(size_t(y) * size_t(width_) + size_t(x)) * 4];
    return {float(at[0]) / 255, float(at[1]) / 255, float(at[2]) / 255, float(at[3]) / 255};
}

void Texture::setPixel(int x, int y, Color color)
{
    if (x < 0 || y < 0 || x >= width_ || y >= height_)
        return;
    uint8_t* at = &pixels()[(size_t(y) * size_t(width_) + size_t(x)) * 4];
    at[0] = toByte(color.r);
    at[1] = toByte(color.g);
    at[2] = toByte(color.b);
    at[3] = toByte(color.a);
}

Color Texture::sample(vec2 uv) const
{
    // Pixel centres lie at halves: with 4 pixels, u = 0.5 gives 1.5, an even mix of pixels 1 and
    // 2. At u = 0 it is -0.5, whose neighbours -1 and 0 both clamp to pixel 0.
    const vec2 at = glm::clamp(uv, 0.f, 1.f) * vec2(width_, height_) - 0.5f;
    const vec2 corner = glm::floor(at), share = at - corner;
    const int x = int(corner.x), y = int(corner.y);
    return mix(mix(pixel(x, y), pixel(x + 1, y), share.x), mix(pixel(x, y + 1), pixel(x + 1, y + 1), share.x), share.y);
}

// SDL calls it good though the disk is full: the file itself knows better.
bool Texture::savePng(const std::string& path) const
{
    const SurfacePtr surface = surfaceOf(pixels(), width_, height_);
    std::FILE* const file = surface ? std::fopen(path.c_str(), "wb") : nullptr;
    // SDL_FALSE leaves the file open, so that ferror and fclose can still tell of a failed write.
    const bool isGood =
        file && IMG_SavePNG_RW(surface.get(), SDL_RWFromFP(file, SDL_FALSE), true) == 0 && !std::ferror(file);
    if (file && std::fclose(file) == 0 && isGood)
        return true;
    report(path, ": can't be written: ", std::strerror(errno));
    return false;
}

std::string Texture::jpeg(int quality) const
{
    const size_t largest = pixels().size() + 4096; // noise takes less
    std::string file(largest, '\0');
    const SurfacePtr surface = surfaceOf(pixels(), width_, height_);
    SDL_RWops* memory = SDL_RWFromMem(file.data(), int(file.size()));
    const bool isWritten = surface && IMG_SaveJPG_RW(surface.get(), memory, false, quality) == 0;
    // The stream's position is the length written, so it is read before closing. A failure gives
    // an empty text.
    file.resize(isWritten ? size_t(SDL_RWtell(memory)) : 0);
    SDL_RWclose(memory);
    if (!isWritten)
        report("a picture can't become a JPEG: ", SDL_GetError());
    return file;
}

} // namespace engine
