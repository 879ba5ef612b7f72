#include "engine/picture_drawing.h"

#include <cmath>

namespace engine
{

namespace
{

constexpr float shadowLean = 0.42f, shadowLength = 0.26f; // of the height of what casts it
constexpr Color shadowColor{0.08f, 0.16f, 0.12f, 0.3f};

// `above` over `below`, neither multiplied by its alpha.
Color over(Color above, Color below)
{
    const float alpha = above.a + below.a * (1 - above.a);
    if (alpha <= 0)
        return {above.r, above.g, above.b, 0};
    Color mixed = mix(below, above, above.a / alpha);
    mixed.a = alpha;
    return mixed;
}

// To the edge of a rounded box around the origin; negative inside.
float distanceToBox(vec2 from, vec2 half, float radius)
{
    const vec2 d = glm::abs(from) - half + radius;
    return glm::length(glm::max(d, 0.f)) + std::min(std::max(d.x, d.y), 0.f) - radius;
}

// The same to a shape between corners.
float distanceToShape(vec2 from, std::span<const vec2> corners)
{
    float nearest = std::numeric_limits<float>::max(); // squared
    bool isInside = false;
    vec2 last = corners.back();
    for (const vec2 corner : corners)
    {
        const vec2 side = corner - last, way = from - last;
        const float along = glm::dot(way, side) / std::max(glm::dot(side, side), 1e-6f);
        const vec2 apart = way - side * std::clamp(along, 0.f, 1.f);
        nearest = std::min(nearest, glm::dot(apart, apart));
        const bool crosses = (way.y < 0) != (way.y < side.y);
        if (crosses && way.x < way.y / side.y * side.x)
            isInside = !isInside;
        last = corner;
    }
    return isInside ? -std::sqrt(nearest) : std::sqrt(nearest);
}

// Each corner is cut off again and again until a curve is left.
std::vector<vec2> bend(std::vector<vec2> corners)
{
    for (int cut = 0; cut < 4; ++cut)
    {
        std::vector<vec2> more;
        for (size_t i = 0; i < corners.size(); ++i)
            for (const float share : {0.25f, 0.75f})
                more.push_back(glm::mix(corners[i], corners[(i + 1) % corners.size()], share));
        corners = std::move(more);
    }
    return corners;
}

float share(float value)
{
    return std::clamp(value, 0.f, 1.f);
}

} // namespace

float BoxStyle::corner() const
{
    return std::ceil(shadow + std::max(radius, border));
}

BoxStyle BoxStyle::scaled(float times) const
{
    BoxStyle larger = *this;
    larger.size *= times;
    for (float* length : {&larger.radius, &larger.border, &larger.shadow})
        *length *= times;
    return larger;
}

void BoxStyle::describe(Class<BoxStyle> c)
{
    using T = BoxStyle;
    c.fields<&T::size, &T::radius, &T::border, &T::shadow, &T::shadowStrength, &T::shadowColor, &T::shine, &T::top,
             &T::bottom, &T::edge>();
}

TexturePtr drawBox(const BoxStyle& style)
{
    const vec2 size = glm::max(glm::round(style.size), 2 * style.corner() + 2);
    auto texture = std::make_shared<Texture>(int(size.x), int(size.y));
    const vec2 half = size * 0.5f - style.shadow;
    const float radius = std::min({style.radius, half.x, half.y});
    const float drop = style.shadow * 0.3f;
    for (int y = 0; y < texture->height(); ++y)
        for (int x = 0; x < texture->width(); ++x)
        {
            const vec2 at = vec2(x, y) + 0.5f - size * 0.5f;
            const float distance = distanceToBox(at, half, radius);
            const float down = share((at.y / half.y + 1) / 2);

            Color body = mix(style.top, style.bottom, down);
            if (down < 0.5f)
                body = mix(body, {1, 1, 1, body.a}, style.shine);
            if (style.border > 0)
                body = mix(body, style.edge, share(distance + style.border + 0.5f));
            body.a *= share(0.5f - distance);

            const float shade = share(1 - (distanceToBox(at - vec2(0, drop), half, radius) + drop) / style.shadow);
            Color shadow = style.shadowColor;
            shadow.a = style.shadow > 0 ? shade * shade * style.shadowStrength : 0;
            texture->setPixel(x, y, over(body, shadow));
        }
    return texture;
}

Rect ShapeStyle::area() const
{
    const auto [low, high] = boundsOf(corners);
    return {glm::floor(low - radius), glm::ceil(high + radius)};
}

ShapeStyle ShapeStyle::scaled(float times) const
{
    ShapeStyle larger = *this;
    larger.radius *= times;
    for (vec2& corner : larger.corners)
        corner *= times;
    return larger;
}

TexturePtr drawShape(const ShapeStyle& style)
{
    std::vector<vec2> corners = style.corners;
    if (corners.size() == 2)
        corners = {corners[0], {corners[1].x, corners[0].y}, corners[1], {corners[0].x, corners[1].y}};
    if (style.curved)
        corners = bend(corners);
    const Rect area = style.area();
    auto texture = std::make_shared<Texture>(int(area.size().x), int(area.size().y));
    for (int y = 0; y < texture->height(); ++y)
    {
        const Color color = mix(style.top, style.bottom, (float(y) + 0.5f) / area.size().y);
        for (int x = 0; x < texture->width();)
        {
            const float distance = distanceToShape(area.low + vec2(x, y) + 0.5f, corners) - style.radius;
            const Color ink = color * Color{1, 1, 1, share(0.5f - distance)};
            // The edge is at least so many pixels away: until there, nothing changes.
            const int alike = std::max(1, int(std::abs(distance) + 0.5f));
            const int end = std::min(x + alike, texture->width());
            for (; ink.a > 0 && x < end; ++x)
                texture->setPixel(x, y, ink);
            x = end;
        }
    }
    return texture;
}

TexturePtr cutToInk(const Texture& from)
{
    constexpr float ink = 0.08f;
    int left = from.width(), top = from.height(), right = 0, bottom = 0;
    for (int y = 0; y < from.height(); ++y)
        for (int x = 0; x < from.width(); ++x)
            if (from.pixel(x, y).a > ink)
            {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    if (left >= right)
        return nullptr;
    auto cut = std::make_shared<Texture>(right - left, bottom - top);
    drawOver(*cut, from, -left, -top);
    return cut;
}

// Each new pixel is the mean of the area that it covers.
TexturePtr resize(const Texture& from, int width, int height)
{
    if (width > from.width() || height > from.height())
        return enlarge(from, width, height);
    auto to = std::make_shared<Texture>(width, height);
    const vec2 scale = vec2(from.width(), from.height()) / vec2(to->width(), to->height());
    for (int y = 0; y < to->height(); ++y)
        for (int x = 0; x < to->width(); ++x)
        {
            const vec2 low = vec2(x, y) * scale, high = low + scale;
            Color sum{0, 0, 0, 0};
            for (int v = int(low.y); float(v) < high.y; ++v)
                for (int u = int(low.x); float(u) < high.x; ++u)
                {
                    const vec2 covered = glm::min(high, vec2(u, v) + 1.f) - glm::max(low, vec2(u, v));
                    const Color pixel = from.pixel(u, v);
                    const float weight = covered.x * covered.y * pixel.a;
                    sum = {sum.r + pixel.r * weight, sum.g + pixel.g * weight, sum.b + pixel.b * weight,
                           sum.a + weight};
                }
            if (sum.a > 0)
                to->setPixel(x, y, {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / (scale.x * scale.y)});
        }
    return to;
}

// The lower the sun, the longer.
TexturePtr castShadow(const Texture& from)
{
    const int width = from.width(), height = from.height();
    auto shadow = std::make_shared<Texture>(width + int(float(height) * shadowLean), int(float(height) * shadowLength));
    const float rows = float(height) / float(shadow->height());
    for (int y = 0; y < shadow->height(); ++y)
        for (int x = 0; x < shadow->width(); ++x)
        {
            float covered = 0;
            constexpr int samples = 4;
            for (int i = 0; i < samples; ++i)
            {
                const float row = (float(y) + (float(i) + 0.5f) / samples) * rows;
                const float column = float(x) - (float(height) - row) * shadowLean;
                if (column >= 0 && column < float(width))
                    covered += from.pixel(int(column), int(row)).a / samples;
            }
            Color color = shadowColor;
            color.a *= covered;
            shadow->setPixel(x, y, color);
        }
    return shadow;
}

void divideByAlpha(Texture& texture)
{
    const auto bytes = texture.bytes();
    for (size_t i = 0; i < bytes.size(); i += 4)
        if (const int alpha = bytes[i + 3])
            for (size_t channel = i; channel < i + 3; ++channel)
                bytes[channel] = uint8_t(std::min(255, (bytes[channel] * 255 + alpha / 2) / alpha));
}

void tint(Texture& texture, Color color)
{
    for (int y = 0; y < texture.height(); ++y)
        for (int x = 0; x < texture.width(); ++x)
            texture.setPixel(x, y, texture.pixel(x, y) * color);
}

void colorLeaves(Texture& texture, Color color)
{
    constexpr float leafGreen = 0.64f; // of a leaf in the sun
    for (int y = 0; y < texture.height(); ++y)
        for (int x = 0; x < texture.width(); ++x)
        {
            const Color pixel = texture.pixel(x, y);
            const float greenness = share(8 * (pixel.g - std::max(pixel.r, pixel.b)));
            if (pixel.a <= 0 || greenness <= 0)
                continue;
            const float light = pixel.g / leafGreen;
            Color turned{share(color.r * light), share(color.g * light), share(color.b * light), pixel.a};
            texture.setPixel(x, y, mix(pixel, turned, greenness));
        }
}

void coverWithSnow(Texture& texture, float depth)
{
    constexpr Color snow{0.98f, 0.99f, 1}, shade{0.8f, 0.87f, 0.97f};
    constexpr float most = 0.4f;     // of what it lies on
    const int slit = int(depth / 3); // no snow falls through it
    const int height = texture.height();
    const auto isSolid = [&](int x, int y) { return y < height && texture.pixel(x, y).a > 0.5f; };
    for (int x = 0; x < texture.width(); ++x)
    {
        const float wave = std::sin(float(x) / depth * 1.3f) + std::sin(float(x) / depth * 0.57f);
        for (int top = 0, end = 0; top < height; top = end + 1)
        {
            for (end = top; isSolid(x, end) || (end > top && isSolid(x, end + slit));)
                ++end;
            const float thickness = std::min(depth * (1 + 0.2f * wave), most * float(end - top));
            for (int y = std::max(0, top - 1); y < end && float(y - top) < thickness; ++y)
            {
                const Color pixel = texture.pixel(x, y);
                Color white = mix(snow, shade, share(float(y - top) / thickness));
                white.a = pixel.a;
                texture.setPixel(x, y, mix(pixel, white, share(thickness - float(y - top))));
            }
        }
    }
}

void spreadColors(Texture& texture)
{
    const int width = texture.width(), height = texture.height();
    const auto bytes = texture.bytes();
    const auto at = [=](int x, int y) { return &bytes[(size_t(y) * size_t(width) + size_t(x)) * 4]; };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            uint8_t* clear = at(x, y);
            if (clear[3] > 0)
                continue;
            int red = 0, green = 0, blue = 0, count = 0;
            for (int v = std::max(y - 1, 0); v <= std::min(y + 1, height - 1); ++v)
                for (int u = std::max(x - 1, 0); u <= std::min(x + 1, width - 1); ++u)
                    if (const uint8_t* near = at(u, v); near[3] > 0)
                        red += near[0], green += near[1], blue += near[2], ++count;
            if (count > 0)
                clear[0] = uint8_t(red / count), clear[1] = uint8_t(green / count), clear[2] = uint8_t(blue / count);
        }
}

void drawOver(Texture& below, const Texture& above, int left, int top)
{
    for (int y = std::max(0, -top); y < above.height() && y + top < below.height(); ++y)
        for (int x = std::max(0, -left); x < above.width() && x + left < below.width(); ++x)
            if (const Color color = above.pixel(x, y); color.a >= 1)
                below.setPixel(x + left, y + top, color);
            else if (color.a > 0)
                below.setPixel(x + left, y + top, over(color, below.pixel(x + left, y + top)));
}

} // namespace engine
