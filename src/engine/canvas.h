// Everything that the game draws goes through here as textured, coloured triangles in pixels, y down. Neighbours with
// the same texture leave in one call, so draw in order and don't sort.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/vectors.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;
struct SDL_Vertex;

namespace engine
{

class Display;
class Window;

struct Vertex
{
    vec2 at;
    Color color;
    vec2 uv{0, 0};
};

// Pixels in memory (4 bytes a pixel, red first, not premultiplied, top row first), uploaded when first drawn and again
// after `changed`.
class Texture
{
public:
    Texture(int width, int height);
    // Its pixels come from `draw` once somebody looks at them: many a picture is only measured.
    Texture(int width, int height, std::function<std::shared_ptr<Texture>()> draw);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    static std::shared_ptr<Texture> fromFile(const std::string& path); // none, and a report, when it can't be read
    static std::shared_ptr<Texture> fromBytes(std::string_view file, const std::string& name); // the same
    static std::shared_ptr<Texture> fromSurface(SDL_Surface*);                                 // takes the surface

    int width() const { return width_; }
    int height() const { return height_; }
    Color pixel(int x, int y) const;
    void setPixel(int x, int y, Color);
    Color sample(vec2 uv) const; // bilinear
    std::span<uint8_t> bytes() { return pixels(); }
    void changed() { stale_ = true; }
    bool savePng(const std::string& path) const;
    std::string jpeg(int quality) const; // a file's bytes; nothing, and a report, when that fails

private:
    friend class Canvas;

    std::vector<uint8_t>& pixels() const
    {
        if (draw_) [[unlikely]]
            drawNow();
        return bytes_;
    }
    void drawNow() const;

    int width_, height_;
    mutable std::vector<uint8_t> bytes_;
    mutable std::function<std::shared_ptr<Texture>()> draw_; // none: the pixels are there
    std::weak_ptr<SDL_Renderer> renderer_;                   // that drew it last
    std::shared_ptr<SDL_Texture> uploaded_;
    bool stale_ = true;
};

using TexturePtr = std::shared_ptr<Texture>;

class Canvas
{
public:
    explicit Canvas(SDL_Renderer*); // takes the renderer
    ~Canvas();

    void triangles(const TexturePtr&, std::span<const Vertex>, std::span<const int> indices);
    // Corners in the order bottom-left, top-left, top-right, bottom-right, as seen on the screen; uv likewise from
    // `part` (0…1, y down).
    void quad(const TexturePtr&, const std::array<vec2, 4>& corners, Color, const Rect& part = {{0, 0}, {1, 1}});
    void clip(std::optional<Rect> pixels); // none: the whole target
    void flush();

private:
    friend class Display;

    std::shared_ptr<SDL_Texture> upload(Texture&);
    void add(const TexturePtr&, std::span<const Vertex>, std::span<const int> indices);
    void addInParts(const TexturePtr&, const std::array<Vertex, 3>& corners);
    Rect target() const;
    bool overflows(const Texture*, std::span<const Vertex> corners) const;
    bool losesPixels(const Texture&, const Rect& bounds, const Rect& part) const;

    std::shared_ptr<SDL_Renderer> renderer_;
    bool wholePixels_;

    // Not sent yet:
    std::shared_ptr<SDL_Texture> texture_;
    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;

    std::optional<Rect> clip_;
    bool hidden_ = false; // nothing is left inside the clip
};

// The window, or a picture in memory of the same size where there is no display.
class Display
{
public:
    explicit Display(const Window&);
    Display(int width, int height);

    vec2 size() const; // in pixels
    Canvas& canvas();
    void begin(Color background = {0, 0, 0, 1});
    void present();
    TexturePtr read(); // what has been drawn since `begin`
    // Draws into a texture in place of the screen while `drawing` runs.
    TexturePtr drawToTexture(int width, int height, const std::function<void()>& drawing);

private:
    std::shared_ptr<SDL_Surface> memory_; // in place of a window
    SDL_Renderer* renderer_;
    Canvas canvas_;
};

} // namespace engine
