/*
 * Paints a picture as a quad standing on the screen at each of its places. draw turns places on
 * the map into screen spots, and drawAt sizes the quad there and paints the picture, then its
 * night lights, then the cover of a selected one, each over the last. A shadow leaves drawAt early
 * with a quad of its own. All of it works in pixels with y growing downwards, so up is negative.
 */
#include "engine/field/field_sprite.h"

#include "engine/field/town_dress.h"
#include "engine/field/town_light.h"
#include "engine/json.h"
#include "engine/pictures.h"
#include "engine/shown_picture.h"
#include "engine/silhouette.h"

namespace engine
{

void FieldSprite::draw(Brush& brush)
{
    const FieldView view(brush);
    // The object's up axis keeps its scale here, so front grows with the object: at scale 2, a
    // front of 0.5 moves the foot by 1.
    const vec3 towardsViewer = glm::cross(vec3(object().worldMatrix()[1]), view.right); // along its ground
    const auto find = [&](vec3 place) { return view.find(place + towardsViewer * front); };
    if (pieces.empty())
    {
        if (const auto spot = find(object().worldPosition()))
            drawAt(brush, view, *spot);
        return;
    }
    std::vector<FieldView::Spot> spots;
    for (const vec3 piece : pieces)
        if (const auto spot = find(object().toWorld(piece)))
            spots.push_back(*spot);
    // A smaller y is higher on the screen and so farther away; nearer pieces must come later to
    // cover it.
    std::sort(spots.begin(), spots.end(), [](const auto& a, const auto& b) { return a.at.y < b.at.y; });
    for (const auto& spot : spots)
        drawAt(brush, view, spot);
}

Color FieldSprite::light(const Brush& brush) const
{
    Color light = valueOr(material.colors, "_TintColor", {}) * (isInTown() ? townLight().onUnits() : Color());
    light.a *= brush.alpha;
    return light;
}

void FieldSprite::drawAt(Brush& brush, const FieldView& view, FieldView::Spot spot) const
{
    const glm::mat3 pose(object().worldMatrix());
    const vec2 scale(glm::length(pose[0]), glm::length(pose[1]));
    const float tall = height * spot.unit * scale.y;
    // Twice its height to both sides holds any picture; most of the town is off the screen and ends here.
    if (tall < 1 || !view.shows({spot.at - 2 * tall, spot.at + 2 * tall}))
        return;
    const std::string& dressed = isInTown() ? TownDress::pictureOf(picture, isInTheOpen) : picture;
    const Picture* shown = findShown(*this, atlas, dressed, isShadow ? 0 : tall);
    if (!shown)
        return;

    // The width follows the picture's proportions: 100 by 200 pixels at a tall of 100 give 50,
    // before an uneven scale widens or narrows it. A zero scale.y made tall zero and has returned
    // above, so the divisions by it hold.
    const float wide = tall * shown->size.x / shown->size.y * scale.x / scale.y;
    const vec2 side{wide / 2, 0};
    if (isShadow)
    {
        const Picture& shadow = *pictures().findShadow(atlas, dressed);
        // The shadow is scaled as the picture is, not fitted to its width. Both start at the same
        // left edge, and a wider shadow reaches out to the right.
        const vec2 size = shadow.size * (tall / shown->size.y), left = spot.at - side, right = left + vec2(size.x, 0);
        const vec2 up{0, -size.y};
        return brush.canvas.quad(shadow.texture, {left, left + up, right + up, right}, light(brush));
    }

    constexpr float shortest = 0.6f; // share of its height that is seen of what points at the viewer
    const vec3 up = pose[1] / scale.y;
    // Unless held, the head stays a full height above the foot and a lean only shifts it sideways,
    // which slants the quad. A held one really turns, so its vertical share counts too.
    vec2 way{glm::dot(up, view.right), isHeld ? -glm::dot(up, fromGround()) : -1};
    vec2 across = side;
    if (isHeld)
    {
        const float seen = glm::length(way);
        // Pointing almost straight at the viewer it has no direction to divide by, so it counts as
        // upright.
        way = seen > 0.01f ? way / seen : vec2(0, -1);
        across = wide / 2 * vec2(-way.y, way.x);
        // With 0.3 of its length seen it is still drawn at 0.6 of its height, so it never shrinks
        // to a line.
        way *= std::max(seen, shortest);
    }
    const vec2 head = spot.at + tall * way;
    const std::array corners{spot.at - across, head - across, head + across, spot.at + across};
    // A mirrored object and isMirrored cancel each other out.
    const float mirrored = (glm::determinant(pose) < 0) != isMirrored ? -1 : 1;
    Rect part = shown->part;
    if (mirrored < 0)
        std::swap(part.low.x, part.high.x);

    const TexturePtr texture = valueOr(material.textures, "_MainTex", shown->texture);
    brush.canvas.quad(texture, corners, light(brush), part);
    if (isInTown())
        drawLights(brush, (corners[0] + corners[2]) / 2.f, tall / shown->size.y * vec2(mirrored, 1));
    if (const float share = valueOr(material.numbers, "_Selected", 0); share > 0)
    {
        Color cover = valueOr(material.colors, "_MainColor", {});
        cover.a *= share * brush.alpha;
        brush.canvas.quad(silhouetteOf(texture), corners, cover, part);
    }
}

void FieldSprite::drawLights(Brush& brush, vec2 middle, vec2 scale) const
{
    const float power = townLight().number("g_LightPower");
    const Picture* lights = power > 0 ? pictures().find(atlas, picture + "_lights") : nullptr;
    if (!lights)
        return;
    // A mirrored picture brings a negative scale.x, which swaps the left and right corners and so
    // mirrors the lights with it.
    const vec2 half = lights->size * scale / 2.f;
    brush.canvas.quad(lights->texture,
                      {middle + half * vec2(-1, 1), middle - half, middle + half * vec2(1, -1), middle + half},
                      {1, 1, 1, power * brush.alpha}, lights->part);
}

const LayoutClasses fieldSpriteClass{classOf<FieldSprite>};

void FieldSprite::describe(Class<FieldSprite> c)
{
    using T = FieldSprite;
    c.fields<&T::atlas, &T::picture, &T::height, &T::front, &T::isShadow, &T::isInTheOpen, &T::isHeld, &T::pieces>();
}

} // namespace engine
