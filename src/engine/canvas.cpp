#include "engine/canvas.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>

#include "engine/report.h"

namespace engine
{

namespace
{

constexpr float widestCut = 1e9f; // pixels; wider triangles come from faulty numbers, and cutting them would not end

bool isSoftware(SDL_Renderer* renderer)
{
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
}

vec2 wholePixel(vec2 at)
{
    return glm::floor(at + 0.5f);
}

bool isUpright(const std::array<vec2, 4>& corners)
{
    const vec2 bottomLeft = wholePixel(corners[0]), topLeft = wholePixel(corners[1]);
    const vec2 topRight = wholePixel(corners[2]), bottomRight = wholePixel(corners[3]);
    return bottomLeft.x == topLeft.x && topLeft.y == topRight.y && topRight.x == bottomRight.x &&
           bottomRight.y == bottomLeft.y;
}

bool isOnItsSide(const std::array<vec2, 4>& corners)
{
    return isUpright({corners[1], corners[2], corners[3], corners[0]});
}

Rect boundsOf(std::span<const Vertex> vertices)
{
    Rect bounds{vertices[0].at, vertices[0].at};
    for (const Vertex& vertex : vertices)
        bounds = {glm::min(bounds.low, vertex.at), glm::max(bounds.high, vertex.at)};
    return bounds;
}

Vertex middle(const Vertex& a, const Vertex& b)
{
    return {(a.at + b.at) / 2.f, mix(a.color, b.color, 0.5f), (a.uv + b.uv) / 2.f};
}

// Pictures of one colour are small textures of it, to be stretched.
std::optional<Color> plainColor(const Texture& texture)
{
    constexpr int largest = 4;
    if (std::max(texture.width(), texture.height()) > largest)
        return {};
    const Color first = texture.pixel(0, 0);
    for (int y = 0; y < texture.height(); ++y)
        for (int x = 0; x < texture.width(); ++x)
            if (texture.pixel(x, y) != first)
                return {};
    return first;
}

// SDL's software renderer fills a slanted quad several times as fast by its rows as by its triangles. Neighbours have
// the same whole pixels for corners, so that neither a gap nor an overlap comes between them.
void fillRows(SDL_Renderer* renderer, std::array<vec2, 4> corners, Color color, const Rect& shown)
{
    std::ranges::transform(corners, corners.begin(), wholePixel);
    const auto byHeight = [](vec2 a, vec2 b) { return a.y < b.y; };
    const auto [low, high] = std::ranges::minmax(corners, byHeight);
    std::vector<SDL_Rect> rows;
    for (float y = std::max(low.y, shown.low.y); y < std::min(high.y, shown.high.y); ++y)
    {
        float left = shown.high.x, right = shown.low.x;
        for (size_t i = 0; i < corners.size(); ++i)
        {
            const auto [from, to] = std::minmax(corners[i], corners[(i + 1) % corners.size()], byHeight);
            if (from.y > y || to.y <= y)
                continue;
            const float x = std::round(glm::mix(from.x, to.x, (y + 0.5f - from.y) / (to.y - from.y)));
            left = std::min(left, x), right = std::max(right, x);
        }
        left = std::max(left, shown.low.x), right = std::min(right, shown.high.x);
        if (left < right)
            rows.push_back({int(left), int(y), int(right - left), 1});
    }
    const auto& [r, g, b, a] = color;
    SDL_SetRenderDrawBlendMode(renderer, a < 1 ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer, toByte(r), toByte(g), toByte(b), toByte(a));
    SDL_RenderFillRects(renderer, rows.data(), int(rows.size()));
}

} // namespace

// SDL's software renderer cuts off fractions of pixels, which would leave gaps between neighbours.
Canvas::Canvas(SDL_Renderer* renderer) : renderer_(renderer, SDL_DestroyRenderer), wholePixels_(isSoftware(renderer))
{
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
}

Canvas::~Canvas() = default;

void Canvas::triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices)
{
    if (indices.empty())
        return;
    if (!overflows(texture.get(), vertices))
        return add(texture, vertices, indices);
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        addInParts(texture,
                   {vertices[size_t(indices[i])], vertices[size_t(indices[i + 1])], vertices[size_t(indices[i + 2])]});
}

// Cut at the middles of its sides until no part overflows.
void Canvas::addInParts(const TexturePtr& texture, const std::array<Vertex, 3>& corners)
{
    const Rect bounds = boundsOf(corners);
    const vec2 whole = bounds.size(), seen = bounds.cutTo(target()).size();
    const bool cuttable = whole.x < widestCut && whole.y < widestCut; // not so without a number
    if (!cuttable || seen.x <= 0 || seen.y <= 0)
        return;
    if (!overflows(texture.get(), corners))
        return add(texture, corners, std::array{0, 1, 2});
    const auto& [a, b, c] = corners;
    const Vertex ab = middle(a, b), bc = middle(b, c), ca = middle(c, a);
    for (const auto& part : {std::array{a, ab, ca}, {ab, b, bc}, {ca, bc, c}, {ab, bc, ca}})
        addInParts(texture, part);
}

Rect Canvas::target() const
{
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
    return clip_.value_or(Rect{{0, 0}, {width, height}});
}

void Canvas::add(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices)
{
    if (hidden_)
        return;
    const auto uploaded = texture ? upload(*texture) : nullptr;
    if (texture && !uploaded)
        return;
    if (uploaded != texture_)
    {
        flush();
        texture_ = uploaded;
    }
    const int first = int(vertices_.size());
    for (const Vertex& vertex : vertices)
    {
        const vec2 at = wholePixels_ ? wholePixel(vertex.at) : vertex.at;
        const auto& [r, g, b, a] = vertex.color;
        vertices_.push_back({{at.x, at.y}, {toByte(r), toByte(g), toByte(b), toByte(a)}, {vertex.uv.x, vertex.uv.y}});
    }
    for (const int index : indices)
        indices_.push_back(first + index);
}

void Canvas::quad(const TexturePtr& texture, const std::array<vec2, 4>& corners, Color color, const Rect& part)
{
    // SDL's software renderer needs many times as long to stretch a texture over the screen as to fill it.
    if (const auto plain = texture && wholePixels_ ? plainColor(*texture) : std::nullopt)
        return quad(nullptr, corners, color * *plain);
    const auto& [low, high] = part;
    const Vertex vertices[] = {{corners[0], color, {low.x, high.y}},
                               {corners[1], color, low},
                               {corners[2], color, {high.x, low.y}},
                               {corners[3], color, high}};
    // Cut from top-left to bottom-right: only so does SDL's software renderer see an upright rectangle, which it draws
    // seven times as fast as two triangles.
    constexpr int upright[] = {1, 2, 3, 1, 3, 0}, triangular[] = {0, 1, 2, 0, 2, 3};
    if (!texture && wholePixels_ && !isUpright(corners))
    {
        flush();
        if (!hidden_)
            fillRows(renderer_.get(), corners, color, target());
    }
    else if (!texture || (isUpright(corners) && !losesPixels(*texture, boundsOf(corners), part)))
        add(texture, vertices, upright);
    else // a picture on its side mustn't be taken for an upright one
        triangles(texture, vertices, isOnItsSide(corners) ? upright : triangular);
}

// SDL's software renderer multiplies a triangle's area with places in the texture in 32 bits, of which fractions of
// pixels take some.
bool Canvas::overflows(const Texture* texture, std::span<const Vertex> corners) const
{
    if (!wholePixels_)
        return false;
    const vec2 size = boundsOf(corners).size();
    const int places = texture ? std::max(texture->width(), texture->height()) : 1;
    return double(size.x) * size.y * places > 1 << 28;
}

// At a clip, SDL's software renderer cuts off whole pixels of the texture: too much where they are drawn large.
bool Canvas::losesPixels(const Texture& texture, const Rect& bounds, const Rect& part) const
{
    const vec2 size = bounds.size(), drawn = part.size() * vec2(texture.width(), texture.height());
    return clip_ && (size.x > drawn.x * 2 || size.y > drawn.y * 2) && bounds.cutTo(*clip_) != bounds;
}

void Canvas::clip(std::optional<Rect> pixels)
{
    if (pixels)
        pixels = Rect{glm::round(pixels->low), glm::round(pixels->high)};
    if (pixels == clip_)
        return;
    flush();
    clip_ = pixels;
    hidden_ = clip_ && (clip_->size().x <= 0 || clip_->size().y <= 0);
    if (!clip_ || hidden_)
    {
        SDL_RenderSetClipRect(renderer_.get(), nullptr);
        return;
    }
    const vec2 size = clip_->size();
    const SDL_Rect rect{int(clip_->low.x), int(clip_->low.y), int(size.x), int(size.y)};
    SDL_RenderSetClipRect(renderer_.get(), &rect);
}

void Canvas::flush()
{
    if (indices_.empty())
        return;
    // In memory, plain colours are drawn twice as fast when they needn't be mixed with what lies below.
    const bool covers = std::ranges::all_of(vertices_, [](const SDL_Vertex& vertex) { return vertex.color.a == 255; });
    SDL_SetRenderDrawBlendMode(renderer_.get(), covers ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(renderer_.get(), texture_.get(), vertices_.data(), int(vertices_.size()), indices_.data(),
                       int(indices_.size()));
    vertices_.clear();
    indices_.clear();
}

// A texture belongs to one renderer and dies with it; another display that draws it makes its own. Triangles that are
// not sent yet hold on to the old one. SDL's software renderer mixes colours fastest in the order of ARGB.
std::shared_ptr<SDL_Texture> Canvas::upload(Texture& texture)
{
    if (texture.renderer_.lock() != renderer_)
    {
        const auto destroy = [home = std::weak_ptr(renderer_)](SDL_Texture* uploaded) {
            if (!home.expired())
                SDL_DestroyTexture(uploaded);
        };
        texture.renderer_ = renderer_;
        texture.uploaded_ = {SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                               texture.width_, texture.height_),
                             destroy};
        texture.stale_ = true;
        if (!texture.uploaded_)
            report("can't draw a picture of ", texture.width_, " x ", texture.height_, ": ", SDL_GetError());
        SDL_SetTextureBlendMode(texture.uploaded_.get(), SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(texture.uploaded_.get(), SDL_ScaleModeLinear);
    }
    if (texture.stale_)
    {
        flush(); // what was drawn before the change keeps its look
        const int width = texture.width_, height = texture.height_, row = width * 4;
        const std::vector<uint8_t>& drawn = texture.pixels();
        std::vector<uint8_t> pixels(drawn.size());
        SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_RGBA32, drawn.data(), row, SDL_PIXELFORMAT_ARGB8888,
                          pixels.data(), row);
        SDL_UpdateTexture(texture.uploaded_.get(), nullptr, pixels.data(), row);
        texture.stale_ = false;
    }
    return texture.uploaded_;
}

} // namespace engine
