#include "ui/texture_tools.h"

#include <algorithm>

#include "engine/jobs.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

TexturePtr CreateCircularTexture(const Texture& source)
{
    const vec2 centre = vec2(source.width(), source.height()) / 2.f;
    const float radius = std::min(centre.x, centre.y);
    const int left = int(centre.x - radius), top = int(centre.y - radius);

    const auto circle = std::make_shared<Texture>(source.width(), source.height());
    for (int y = top; float(y) < centre.y + radius; ++y)
        for (int x = left; float(x) < centre.x + radius; ++x)
            if (glm::distance(vec2(x, y), centre) <= radius)
                circle->setPixel(x - left, y - top, source.pixel(x, y));
    return circle;
}

TexturePtr CopyTexture(const TexturePtr& source)
{
    return source;
}

TexturePtr ScaleTexture(const Texture& source, int targetWidth, int targetHeight)
{
    const auto scaled = std::make_shared<Texture>(targetWidth, targetHeight);
    for (int y = 0; y < targetHeight; ++y)
        for (int x = 0; x < targetWidth; ++x)
            scaled->setPixel(x, y, source.sample(vec2(x, y) / vec2(targetWidth, targetHeight)));
    return scaled;
}

namespace
{

// Larger steps would leave out pixels.
TexturePtr FittedInto(TexturePtr picture, int longestSide)
{
    while (picture && std::max(picture->width(), picture->height()) > longestSide)
    {
        const float side = float(std::max(picture->width(), picture->height()));
        const float times = std::max(0.5f, float(longestSide) / side);
        const glm::ivec2 size = glm::max(glm::ivec2(vec2(picture->width(), picture->height()) * times + 0.5f), 1);
        picture = ScaleTexture(*picture, size.x, size.y);
    }
    return picture;
}

} // namespace

void LoadPicture(const std::string& file, int longestSide, std::function<void(const TexturePtr&)> loaded)
{
    jobs().run(
        file, [=] { return FittedInto(Texture::fromFile(file), longestSide); }, std::move(loaded));
}

TexturePtr UISpriteToTex2D(const Sprite& source)
{
    const Picture* picture = pictures().find(source.atlas, source.spriteName);
    if (!picture)
        return nullptr;
    const Texture& atlas = *picture->texture;
    const vec2 whole(atlas.width(), atlas.height());
    const glm::ivec2 start = glm::round(picture->part.low * whole), size = glm::round(picture->part.size() * whole);

    const auto cut = std::make_shared<Texture>(size.x, size.y);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            cut->setPixel(x, y, atlas.pixel(start.x + x, start.y + y));
    return cut;
}

TexturePtr AddTexture(const TexturePtr& background, const Texture& forground, int startX, int startY)
{
    for (int y = 0; y < forground.height(); ++y)
        for (int x = 0; x < forground.width(); ++x)
        {
            const Color over = forground.pixel(x, y), under = background->pixel(startX + x, startY + y);
            background->setPixel(startX + x, startY + y, mix(under, over, over.a));
        }
    background->changed();
    return background;
}

} // namespace quillhaven
