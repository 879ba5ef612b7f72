/*
 * Draws upright pictures on the sea, and the bright water around islands. A SeaSprite finds its
 * foot on the screen, derives one pose from sway, flap and heading, and uses it for the
 * reflection, the picture and its lights, so these move together. What lies on the water is drawn
 * before the picture that stands in it. Shallows builds its own mesh of rings instead, whose edge
 * moves with the surf.
 */
#include "adventures/ocean/sea_sprite.h"

#include <cmath>
#include <numbers>

#include "adventures/ocean/sea_pictures.h"
#include "engine/field/hours.h"
#include "engine/field/town_light.h"
#include "engine/pictures.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

constexpr Hours shallowWater{{0.5f, 0.93f, 0.86f, 0.85f}, {0.86f, 0.72f, 0.66f, 0.5f}, {0.2f, 0.36f, 0.56f, 0.5f}};

// In the water below its foot, which ripples.
void DrawMirrored(Brush& brush, const Picture& picture, const SeaPose& pose, vec2 foot)
{
    constexpr float shortened = 0.55f;
    const float ripple = 0.04f * std::sin(float(Time::game) * 2.3f), tall = pose.size.y * shortened;
    // The negative height turns the picture over, and its middle lies half of that below the foot:
    // 100 pixels become 55, centred 27.5 lower. The lean changes its sign so that the reflection
    // tips to the same side as the picture.
    DrawOnSea(brush, picture, {foot + vec2(0, tall / 2), {pose.size.x, -tall}, ripple - pose.lean, pose.isMirrored},
              townLight().onUnits() * Color{0.7f, 0.85f, 0.9f, 0.26f});
}

} // namespace

bool SeaSprite::IsSailing() const
{
    const auto walker = object().get<LCWalker>();
    // At either end of the route the ship rests, so it leaves no wake there.
    return walker && walker->gSpline && walker->gProgress > 0 && walker->gProgress < 1;
}

// Two lines of foam that part behind it.
void SeaSprite::DrawWake(Brush& brush, const FieldView& view) const
{
    const Picture* crest = pictures().find("Ocean", "crest");
    constexpr int length = 9;
    for (int i = length; crest && i > 0; --i)
        for (const float side : {-1.f, 1.f})
        {
            // Pairs of foam from the far end to the near one, in shares of the height: the last is
            // 1.9 behind and 0.53 to the side with alpha 0.07, the first 0.3 behind and 0.13 to
            // the side with 0.63.
            const vec3 place = vec3(side * (0.08f + 0.05f * float(i)), 0, -0.1f - 0.2f * float(i)) * height;
            const auto spot = view.find(object().toWorld(place));
            if (!spot)
                continue;
            const float wide = height * spot->unit * (0.2f + 0.02f * float(i));
            const Color foam = townLight().onGround() * Color{1, 1, 1, 0.7f * (1 - float(i) / (length + 1))};
            DrawOnSea(brush, *crest, {spot->at, {wide, wide * 0.2f}}, foam);
        }
}

void SeaSprite::draw(Brush& brush)
{
    const FieldView view(brush);
    const auto spot = view.find(object().worldPosition());
    const float tall = spot ? height * spot->unit : 0;
    // Without a spot tall is 0, so this test must come before the one that reads the spot. The
    // margin of twice the height leaves room for the reflection and the sway.
    if (tall < 1 || !view.shows({spot->at - 2 * tall, spot->at + 2 * tall}))
        return;
    const Picture* shown = pictures().find("Ocean", picture, tall);
    if (!shown)
        return;

    const float time = float(Time::game) + object().position().z; // not all in step
    const float lean = glm::radians(sway) * std::sin(time * 1.3f);
    // 1 when it heads to the viewer's right, -1 to the left, about 0 towards or away from the
    // viewer. The picture narrows with it, but to no less than half, and is mirrored below 0: -0.3
    // gives half the width, mirrored.
    const float heading = turns ? glm::dot(glm::normalize(vec3(object().worldMatrix()[2])), view.right) : 1;
    const float beat = flap > 0 ? 0.7f + 0.3f * std::sin(time * flap * 2 * std::numbers::pi_v<float>) : 1;
    const vec2 size{tall * shown->size.x / shown->size.y * std::max(0.5f, std::abs(heading)), tall * beat};
    const vec2 foot = spot->at + vec2(0, sway > 0 ? 0.03f * tall * std::sin(time * 1.7f) : 0);
    // The middle is set half a height from the foot along the lean, so the picture swings around
    // its foot, not its centre.
    const SeaPose pose{foot + vec2(std::sin(lean), -std::cos(lean)) * size.y / 2.f, size, lean, heading < 0};
    if (floats)
        DrawMirrored(brush, *shown, pose, foot);
    if (IsSailing() && floats)
        DrawWake(brush, view);
    DrawOnSea(brush, *shown, pose, townLight().onUnits());
    // The lights keep their own size in proportion to the picture and share its middle, so both
    // pictures must be centred alike to match.
    if (const float power = townLight().number("g_LightPower"); power > 0)
        if (const Picture* lights = pictures().find("Ocean", picture + "_lights"))
            DrawOnSea(brush, *lights, {pose.middle, size * lights->size / shown->size, lean, pose.isMirrored},
                      {1, 1, 1, power});
}

void Shallows::draw(Brush& brush)
{
    const FieldView view(brush);
    const auto middle = view.find(object().worldPosition());
    if (!middle)
        return;
    constexpr int corners = 40;
    // The mesh goes straight to the canvas, so the brush's alpha has to be applied here.
    const Color water = shallowWater.at(townLight().number("g_DayPower")) * Color{1, 1, 1, brush.alpha};
    const Color foam = townLight().onGround() * Color{1, 1, 1, 0.7f * brush.alpha};
    const float surf = 0.03f * std::sin(float(Time::game) * 1.1f + object().position().x);

    // From the middle outwards: bright water, the foam's two edges, and where it has become deep.
    struct Ring
    {
        float share;
        Color color;
    };
    const Color deep = water * Color{1, 1, 1, 0};
    // Two rings at the same share but of different colours make a sharp edge; between different
    // shares the colours blend, as from 0.76 out to 1.25, where the water fades away.
    const Ring rings[] = {{0.72f + surf, water},
                          {0.72f + surf, foam},
                          {0.76f + surf * 1.6f, foam},
                          {0.76f + surf * 1.6f, water},
                          {1.25f, deep}};
    std::vector<Vertex> vertices{{middle->at, water}};
    std::vector<int> triangles;
    for (int i = 0; i < corners; ++i)
    {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / corners;
        // Two waves around the circle make the coast uneven by up to 13 percent; the radius shifts
        // one of them, so islands of different sizes differ in shape.
        const float coast = radius * (1 + 0.08f * std::sin(3 * angle + radius) + 0.05f * std::sin(5 * angle));
        for (const Ring& ring : rings)
        {
            const vec3 place = vec3(std::sin(angle), 0, std::cos(angle)) * coast * ring.share;
            const auto spot = view.find(object().toWorld(place));
            // The indices below count on five vertices for each corner, so one that can't be
            // placed gives up the whole drawing.
            if (!spot)
                return;
            vertices.push_back({spot->at, ring.color});
        }
        constexpr int count = std::size(rings);
        // Vertex 0 is the middle. The remainder closes the circle: corner 39 starts at 196, and
        // its next is corner 0 at 1.
        const int here = 1 + i * count, next = 1 + (i + 1) % corners * count;
        triangles.insert(triangles.end(), {0, here, next});
        for (int ring = 0; ring + 1 < count; ++ring)
            triangles.insert(triangles.end(), {here + ring, here + ring + 1, next + ring, next + ring, here + ring + 1,
                                               next + ring + 1});
    }
    brush.canvas.triangles(nullptr, vertices, triangles);
}

const LayoutClasses seaSpriteClasses{classOf<SeaSprite>, classOf<Shallows>};

void SeaSprite::describe(Class<SeaSprite> c)
{
    using T = SeaSprite;
    c.fields<&T::picture, &T::height, &T::sway, &T::flap, &T::floats, &T::turns>();
}

void Shallows::describe(Class<Shallows> c)
{
    c.fields<&Shallows::radius>();
}

} // namespace quillhaven
