#include "engine/picture_layers.h"

#include <cmath>
#include <filesystem>
#include <optional>

namespace engine
{

namespace
{

bool isBox(const BoxStyle& box)
{
    const auto [least, most] = std::minmax({box.radius, box.border, box.shadow});
    return box.size.x >= 1 && box.size.y >= 1 && std::max(box.size.x, box.size.y) <= largestPicture && least >= 0 &&
           most <= largestPicture / 4;
}

ShapeStyle styleOf(const PictureLayer& layer)
{
    return {layer.shape, layer.curved, layer.radius, layer.color, layer.below.a > 0 ? layer.below : layer.color};
}

bool isShape(const PictureLayer& layer)
{
    if (layer.shape.size() < 2 || layer.radius < 0 || layer.radius > largestPicture / 4 || layer.color.a <= 0)
        return false;
    const vec2 size = styleOf(layer).area().size();
    return std::min(size.x, size.y) >= 1 && std::max(size.x, size.y) <= largestPicture;
}

} // namespace

bool PictureLayer::isUsable() const
{
    const int shown = isPrinted() + !picture.empty() + isBox(box) + isShape(*this);
    const bool hasHeight = height == 0 || (height >= 1 && height <= largestPicture);
    return hasHeight && (shown == 1 || (shown == 0 && shape.empty() && color.a > 0));
}

bool PictureLayer::isPrinted() const
{
    return !(emoji + text + file).empty();
}

void PictureLayer::describe(Class<PictureLayer> c)
{
    using T = PictureLayer;
    c.fields<&T::emoji, &T::text, &T::file, &T::picture, &T::box, &T::shape, &T::curved, &T::radius, &T::color,
             &T::below, &T::leaves, &T::hasSnow, &T::hasShade, &T::height, &T::at, &T::again, &T::isOpenAir>();
}

Rect PicturePart::area() const
{
    if (!layer.shape.empty())
    {
        const auto [low, high] = styleOf(layer).area();
        return {layer.at + low, layer.at + high};
    }
    vec2 size = layer.box.size.x > 0 ? layer.box.size : vec2(4);
    if (printed)
        size = vec2(printed->width(), printed->height());
    else if (!parts.empty())
        size = areaOf(parts).size();
    if (layer.height > 0)
        size = glm::max(glm::round(size * layer.height / size.y), 1.f);
    return {layer.at - size * 0.5f, layer.at + size * 0.5f};
}

// Plain shapes make up a thing together: snow lies on the whole of it.
TexturePtr PicturePart::draw(float scale) const
{
    constexpr float deepest = 12; // or it would bury battlements
    const float deep = layer.hasSnow ? std::min(1.1f * std::sqrt(area().size().y), deepest) : snow;
    const TexturePtr bare = drawBare(scale, deep);
    if (deep <= 0 || (!printed && parts.empty()))
        return bare;
    auto white = std::make_shared<Texture>(bare->width(), bare->height());
    std::ranges::copy(bare->bytes(), white->bytes().begin());
    coverWithSnow(*white, deep * scale);
    return white;
}

TexturePtr PicturePart::drawBare(float scale, float deep) const
{
    const vec2 size = glm::max(glm::round(area().size() * scale), 1.f);
    if (printed)
        return size == vec2(printed->width(), printed->height()) ? printed : resize(*printed, int(size.x), int(size.y));
    if (!layer.shape.empty())
        return drawShape(styleOf(layer).scaled(scale));
    TexturePtr drawn;
    if (!parts.empty())
    {
        const float natural = areaOf(parts).size().y;
        std::vector<PicturePart> others = parts;
        for (PicturePart& other : others)
            other.snow = deep * natural / area().size().y;
        drawn = compose(others, size.y / natural);
    }
    else if (layer.box.size.x > 0)
        drawn = drawBox(layer.box.scaled(scale));
    else
        drawn = drawBox({.size = {4, 4}, .radius = 0, .border = 0, .shadow = 0});
    if (layer.leaves.a > 0)
        colorLeaves(*drawn, layer.leaves);
    if (layer.color.a > 0)
        tint(*drawn, layer.color);
    return drawn;
}

PicturePart shadeOf(const PicturePart& thing)
{
    constexpr float breadth = 0.4f, depth = 0.07f; // of how broad the thing is, from the middle of its feet
    const Rect area = thing.area();
    const vec2 size = area.size().x * vec2(breadth, depth);
    PictureLayer shade{.curved = true, .color = {0.13f, 0.06f, 0.19f, 0.23f}, .again = thing.layer.again};
    for (const vec2 corner : {vec2(-1, 0), {-0.7f, -1}, {0.7f, -1}, {1, 0}, {0.7f, 1}, {-0.7f, 1}})
        shade.shape.push_back(corner * size);
    shade.at = {area.centre().x, area.high.y - size.y / 5};
    for (vec2& at : shade.again)
        at += shade.at - thing.layer.at;
    return {shade};
}

TexturePtr print(const PictureLayer& layer, const std::string& folder, const FontFiles& fonts, TTF_Font* emoji)
{
    constexpr int textHeight = 128;
    TexturePtr printed;
    if (!layer.file.empty())
        printed = Texture::fromFile(std::filesystem::path(folder) / layer.file);
    else if (!layer.emoji.empty())
        printed = emoji ? printEmoji(*emoji, layer.emoji) : nullptr;
    else if (const FontPtr font = layer.text.empty() ? nullptr : fonts.open("", textHeight))
        printed = printText(*font, layer.text);
    if (printed && layer.file.empty())
        printed = cutToInk(*printed); // so that feet stand on the ground
    if (printed && layer.leaves.a > 0)
        colorLeaves(*printed, layer.leaves);
    if (printed && layer.color.a > 0)
        tint(*printed, layer.color);
    return printed;
}

Rect areaOf(const std::vector<PicturePart>& parts)
{
    if (parts.empty())
        return {};
    Rect whole = parts.front().area();
    for (const PicturePart& part : parts)
    {
        const Rect area = part.area();
        const auto add = [&](vec2 way) {
            whole = {glm::min(whole.low, area.low + way), glm::max(whole.high, area.high + way)};
        };
        add({0, 0});
        for (const vec2 at : part.layer.again)
            add(at - part.layer.at);
    }
    return whole;
}

namespace
{

bool isSingle(const std::vector<PicturePart>& parts)
{
    return parts.size() == 1 && parts[0].layer.again.empty();
}

vec2 sizeOf(const std::vector<PicturePart>& parts, float scale)
{
    return glm::max(glm::round(areaOf(parts).size() * scale), 1.f);
}

// What `compose` will make; none for a single box or shape, whose size follows from drawing it.
std::optional<vec2> measure(const std::vector<PicturePart>& parts, float scale)
{
    if (!isSingle(parts) || parts[0].printed)
        return sizeOf(parts, scale);
    const std::vector<PicturePart>& others = parts[0].parts;
    return others.empty() ? std::nullopt : measure(others, sizeOf(parts, scale).y / areaOf(others).size().y);
}

} // namespace

TexturePtr composeWhenSeen(std::vector<PicturePart> parts, float scale)
{
    const auto size = measure(parts, scale);
    const auto draw = [parts = std::move(parts), scale] {
        const TexturePtr whole = compose(parts, scale);
        spreadColors(*whole);
        return whole;
    };
    return size ? std::make_shared<Texture>(int(size->x), int(size->y), draw) : draw();
}

TexturePtr compose(const std::vector<PicturePart>& parts, float scale)
{
    if (isSingle(parts))
        return parts[0].draw(scale);
    const Rect area = areaOf(parts);
    const vec2 size = sizeOf(parts, scale);
    auto whole = std::make_shared<Texture>(int(size.x), int(size.y));
    for (const PicturePart& part : parts)
    {
        const TexturePtr drawn = part.draw(scale);
        const auto put = [&](vec2 way) {
            const vec2 corner = glm::round((part.area().low + way - area.low) * scale);
            drawOver(*whole, *drawn, int(corner.x), int(corner.y));
        };
        put({0, 0});
        for (const vec2 at : part.layer.again)
            put(at - part.layer.at);
    }
    return whole;
}

} // namespace engine
