#include "engine/ui/sprite.h"

#include <cmath>

#include "engine/json.h"
#include "engine/resources.h"
#include "engine/shown_picture.h"
#include "engine/silhouette.h"

namespace engine
{

namespace
{

// The corners of a unit square and its sides' middles, clockwise from the top; x right, y down.
constexpr vec2 around[] = {{0.5, 0}, {1, 0}, {1, 0.5}, {1, 1}, {0.5, 1}, {0, 1}, {0, 0.5}, {0, 0}, {0.5, 0}};

void drawRadial(Canvas& canvas, const Picture& picture, const Corners& corners, Color color, float amount)
{
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    const auto add = [&](vec2 at) {
        const vec2 top = glm::mix(corners[1], corners[2], at.x), bottom = glm::mix(corners[0], corners[3], at.x);
        vertices.push_back({glm::mix(top, bottom, at.y), color, glm::mix(picture.part.low, picture.part.high, at)});
    };
    add({0.5, 0.5});
    add(around[0]);
    for (int eighth = 0; eighth < 8 && float(eighth) < amount * 8; ++eighth)
    {
        const float share = std::min(1.f, amount * 8 - float(eighth));
        // Equal angles, not equal ways along the side: each eighth spans 45° from a corner or a side's middle.
        const float way =
            eighth % 2 ? 1 - std::tan(glm::radians(45 * (1 - share))) : std::tan(glm::radians(45 * share));
        add(glm::mix(around[eighth], around[eighth + 1], way));
        indices.insert(indices.end(), {0, eighth + 1, eighth + 2});
    }
    canvas.triangles(picture.texture, vertices, indices);
}

// Icons have square places: there each keeps its own shape, at the widget's pivot, so that it can stand on a shelf.
// What fills a screen may be square, too.
Rect placeOf(const Picture& picture, const Rect& widget)
{
    constexpr float largestIcon = 600;
    const auto isSquare = [](vec2 size) { return std::max(size.x, size.y) <= 1.1f * std::min(size.x, size.y); };
    const bool isIcon = isSquare(widget.size()) && widget.size().x <= largestIcon;
    if (!isIcon || isSquare(picture.size) || picture.left > 0)
        return widget;
    const vec2 room = widget.size() / picture.size, share = std::min(room.x, room.y) / room;
    return {widget.low * share, widget.high * share};
}

} // namespace

void PictureWidget::drawFilled(const Brush& brush, const Picture& picture, const glm::mat3x2& toPixels) const
{
    if (width <= 0 || height <= 0)
        return; // an empty bar
    const Rect rect = placeOf(picture, localRect());
    Corners corners = cornersOf(rect, toPixels);
    if (mirrored)
        corners = {corners[3], corners[2], corners[1], corners[0]};
    const float light = std::min(shade, 1.f);
    const Color faded = color * Color{light, light, light, brush.alpha};
    const float amount = std::clamp(fillAmount, 0.f, 1.f);
    if (amount == 1)
    {
        drawPicture(brush.canvas, picture, corners, rect.size(), faded);
        if (shade > 1)
        {
            Picture veil = picture;
            veil.texture = silhouetteOf(picture.texture);
            drawPicture(brush.canvas, veil, corners, rect.size(), faded * Color{0.9f, 0.87f, 0.81f, shade - 1});
        }
        return;
    }
    if (fill == Fill::Radial)
        return drawRadial(brush.canvas, picture, corners, faded, amount);

    // The picture keeps its size and is cut off, so that the borders of a bar stay as they are.
    Rect filled = rect;
    if (fill == Fill::Horizontal)
        filled.high.x = glm::mix(rect.low.x, rect.high.x, amount);
    else
        filled.high.y = glm::mix(rect.low.y, rect.high.y, amount);
    brush.canvas.clip(brush.clip.cutTo(boundsOf(cornersOf(filled, toPixels))));
    drawPicture(brush.canvas, picture, corners, rect.size(), faded);
    brush.canvas.clip(brush.clip);
}

void PictureWidget::makeNaturalSize()
{
    if (const vec2 natural = naturalSize(); natural.x > 0)
        width = int(natural.x), height = int(natural.y);
}

void PictureWidget::describe(Class<PictureWidget> c)
{
    c.base<Widget>();
    c.fields<&PictureWidget::fill, &PictureWidget::fillAmount, &PictureWidget::mirrored>();
}

vec2 Sprite::naturalSize() const
{
    const Picture* picture = pictures().find(atlas, spriteName);
    return picture ? picture->size : vec2(0, 0);
}

void Sprite::draw(Brush& brush)
{
    const glm::mat3x2 matrix = toPixels(brush);
    if (const Picture* picture = findShown(*this, atlas, spriteName, glm::length(matrix[1]) * float(height)))
        drawFilled(brush, *picture, matrix);
}

const LayoutClasses spriteClasses{classOf<Sprite>, classOf<TextureView>};

void Sprite::describe(Class<Sprite> c)
{
    c.base<PictureWidget>();
    c.fields<&Sprite::atlas, &Sprite::spriteName>();
}

vec2 TextureView::naturalSize() const
{
    return texture ? vec2(texture->width(), texture->height()) * part.size() : vec2(0, 0);
}

void TextureView::draw(Brush& brush)
{
    if (texture)
        drawFilled(brush, {.texture = texture, .part = part, .size = naturalSize()}, toPixels(brush));
}

void TextureView::describe(Class<TextureView> c)
{
    c.base<PictureWidget>();
    c.field<&TextureView::texture>();
}

} // namespace engine
