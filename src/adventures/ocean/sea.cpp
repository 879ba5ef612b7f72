/*
 * Paints the sea and its sky afresh in each draw, from the back to the front: sky, stars, clouds,
 * sun or moon, then water and its waves. An Outlook gathers what these steps share, such as the
 * darkness, the horizon and the place of the light, which draw must set before the water's glitter
 * uses it. Nothing is stored for a wave, star or cloud: its place and phase come from its number
 * through ChanceAt, and its movement from the game's time.
 */
#include "adventures/ocean/sea.h"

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

constexpr Hours skyAbove{{0.36f, 0.68f, 0.93f}, {0.44f, 0.42f, 0.72f}, {0.06f, 0.09f, 0.26f}};
constexpr Hours skyBelow{{0.86f, 0.95f, 0.96f}, {1, 0.74f, 0.5f}, {0.2f, 0.28f, 0.5f}};
constexpr Hours farWater{{0.5f, 0.82f, 0.88f}, {0.93f, 0.62f, 0.52f}, {0.14f, 0.22f, 0.42f}};
constexpr Hours nearWater{{0.07f, 0.5f, 0.68f}, {0.22f, 0.3f, 0.52f}, {0.04f, 0.09f, 0.24f}};
constexpr Hours cloudlight{{1, 1, 1, 0.9f}, {1, 0.8f, 0.74f, 0.9f}, {0.3f, 0.36f, 0.58f, 0.6f}};
constexpr Hours lightInTheSky{{}, {1, 0.7f, 0.42f}, {}};
constexpr Hours glitter{{1, 1, 0.92f}, {1, 0.86f, 0.56f}, {0.8f, 0.88f, 1}};

// Always the same for one place of the sea, from 0 to 1.
float ChanceAt(int x, int z, int what)
{
    // Unsigned numbers wrap around when they overflow, so negative places work too. The lowest 16
    // bits of the mix, divided by 65535, give the result; another value of what gives an
    // independent-looking number for the same place.
    uint32_t mixed = uint32_t(x) * 374761393u + uint32_t(z) * 668265263u + uint32_t(what) * 2246822519u;
    mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
    return float((mixed ^ (mixed >> 16)) & 0xffff) / 0xffff;
}

// In plain stripes, which are quick to draw also without a graphics card.
void DrawGradient(Brush& brush, float top, float bottom, Color upper, Color lower, float bend = 1)
{
    constexpr int stripes = 56;
    const float wide = screenSize().x;
    for (int i = 0; i < stripes; ++i)
    {
        // Neighbouring stripes share a rounded edge, so no gap or overlap shows between them. A
        // bend above 1 crowds the stripes towards the top: with 1.8, stripe 28 of 56 begins at
        // 0.29 of the height, not at half.
        const auto edge = [&](int stripe) {
            return std::round(glm::mix(top, bottom, std::pow(float(stripe) / stripes, bend)));
        };
        const float high = edge(i), low = edge(i + 1);
        brush.canvas.quad(nullptr, {vec2(0, low), vec2(0, high), vec2(wide, high), vec2(wide, low)},
                          mix(upper, lower, float(i) / stripes));
    }
}

} // namespace

struct Sea::Outlook
{
    Brush& brush;
    FieldView view;
    vec2 screen;
    vec3 eye;
    float darkness, horizon = 0; // in pixels from above
    vec2 light{0};               // the sun, or the moon

    explicit Outlook(Brush& brush)
        : brush(brush), view(brush), screen(screenSize()), eye(brush.camera.object().worldPosition()),
          darkness(townLight().number("g_DayPower"))
    {
        // Straight ahead at elevation 0; the light and the height of the water's upper edge are
        // measured from the same projection.
        horizon = Towards(0, 0).y;
    }

    vec2 Towards(float azimuth, float elevation) const // in degrees
    {
        const float a = glm::radians(azimuth), e = glm::radians(elevation);
        const vec3 way(std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e));
        // With 0 as its fourth part the way is a direction, not a place, so moving the camera
        // doesn't shift the sky. Azimuth 0 is the world's z axis.
        const glm::vec4 seen = brush.worldToPixels * glm::vec4(way, 0);
        return vec2(seen) / seen.w;
    }
};

// Waves of one size, between two distances from the camera.
struct Sea::Swell
{
    float spacing, from, to;
};

void Sea::draw(Brush& brush)
{
    Outlook outlook(brush);
    constexpr float risen = 6, sunken = -4, sunset = 0.65f;
    const float darkness = outlook.darkness;
    const bool isSunUp = darkness < sunset;
    // The sun sinks from 6 degrees at darkness 0 to -4 at 0.65, where the moon takes over and
    // climbs back to 6 at darkness 1. Halfway, at 0.325, the sun stands at 1 degree. The change
    // happens below the horizon, where the water drawn later covers it.
    const float elevation = isSunUp ? glm::mix(risen, sunken, darkness / sunset)
                                    : glm::mix(sunken, risen, (darkness - sunset) / (1 - sunset));
    outlook.light = outlook.Towards(sunAzimuth, elevation);
    DrawSky(outlook);
    if (const Picture* shining = pictures().find("Ocean", isSunUp ? "sun" : "moon"))
        DrawOnSea(brush, *shining, {outlook.light, vec2(outlook.screen.y * 0.3f)}, lightInTheSky.at(darkness));
    DrawWater(outlook);
}

void Sea::DrawSky(const Outlook& outlook) const
{
    Brush& brush = outlook.brush;
    DrawGradient(brush, 0, outlook.horizon, skyAbove.at(outlook.darkness), skyBelow.at(outlook.darkness));
    const Picture *star = pictures().find("Town", "far_star_lights"), *cloud = pictures().find("Shared", "cloud");
    // Stars fade in from darkness 0.5, where their alpha is 0; at 0.75 it is half the twinkle,
    // which itself swings between 0.4 and 1.
    for (int i = 0; star && outlook.darkness > 0.5f && i < 40; ++i)
    {
        const float twinkle = 0.7f + 0.3f * std::sin(float(Time::game) * 2 + float(i));
        const vec2 at = outlook.Towards(ChanceAt(i, 0, 0) * 110 - 55, 1 + ChanceAt(i, 0, 1) * 14);
        DrawOnSea(brush, *star, {at, vec2(outlook.screen.y * (0.006f + 0.01f * ChanceAt(i, 0, 2)))},
                  {1, 1, 1, (outlook.darkness * 2 - 1) * twinkle});
    }
    for (int i = 0; cloud && i < 9; ++i)
    {
        constexpr float reach = 130; // they come back on the other side
        const float drift = float(Time::game) * (0.2f + 0.2f * ChanceAt(i, 1, 0));
        // The clouds start about 14 degrees apart and drift at 0.2 to 0.4 degrees a second. The
        // remainder brings them back: one that has come to 129 stands at 64, and at 131 it stands
        // at -64.
        const float azimuth = std::fmod(reach * float(i) / 9 + drift, reach) - reach / 2;
        const float tall = outlook.screen.y * (0.03f + 0.05f * ChanceAt(i, 1, 1));
        const vec2 size(tall * cloud->size.x / cloud->size.y * 1.3f, tall);
        DrawOnSea(brush, *cloud, {outlook.Towards(azimuth, 1.5f + 8 * ChanceAt(i, 1, 2)), size},
                  cloudlight.at(outlook.darkness));
    }
}

void Sea::DrawWater(const Outlook& outlook) const
{
    DrawGradient(outlook.brush, outlook.horizon, outlook.screen.y, farWater.at(outlook.darkness),
                 nearWater.at(outlook.darkness), 1.8f);
    // The largest and farthest waves come first, so that nearer ones lie over them. The bands meet
    // at 50 and 18, which leaves no bare strip between sizes.
    for (const Swell& swell : {Swell{12, 50, 150}, Swell{4, 18, 50}, Swell{1.5f, 0, 18}})
        DrawSwell(outlook, swell);
}

void Sea::DrawSwell(const Outlook& outlook, const Swell& swell) const
{
    const float nearest = outlook.eye.z + swell.from;
    const int column = int(std::round(outlook.eye.x / swell.spacing));
    // Rows lie at multiples of the spacing in the world, so waves stay in place while the camera
    // moves. With the eye at z 3 and the swell of spacing 4, they run from row 14 at 56 down to
    // row 6 at 24, as row 5 is nearer than 21.
    for (int row = int(std::ceil((outlook.eye.z + swell.to) / swell.spacing)); float(row) * swell.spacing > nearest;
         --row)
    {
        const auto middle = outlook.view.find({outlook.eye.x, object().worldPosition().y, float(row) * swell.spacing});
        // Later rows are nearer and lower on the screen, so the first one well below its edge ends
        // the swell.
        if (!middle || middle->at.y > outlook.screen.y * 1.1f)
            return;
        // Columns to either side that fill half the screen, and two more for the rounding and the
        // shift of each wave. A screen 1920 wide, with 40 pixels to a unit and spacing 4, gives 6
        // + 2.
        const int reach = int(outlook.screen.x / 2 / middle->unit / swell.spacing) + 2;
        for (int x = column - reach; x <= column + reach; ++x)
            DrawWave(outlook, x, row, swell.spacing);
    }
}

// It rises, drifts a little and is gone; towards the light it glitters.
void Sea::DrawWave(const Outlook& outlook, int x, int row, float spacing) const
{
    const Picture *crest = pictures().find("Ocean", "crest"), *glint = pictures().find("Ocean", "glint");
    const float time = float(Time::game);
    // One life lasts between about 4.5 and 8.3 seconds, and waves start at different points of it.
    // When it wraps to 0 the wave jumps back by half a column, unseen, because its alpha is 0 at
    // both ends.
    const float life = std::fmod(time * (0.12f + 0.1f * ChanceAt(x, row, 0)) + ChanceAt(x, row, 1), 1.f);
    const vec2 place = vec2(x, row) + vec2(ChanceAt(x, row, 2) + life * 0.5f, ChanceAt(x, row, 3)) - 0.5f;
    const auto spot = outlook.view.find({place.x * spacing, object().worldPosition().y, place.y * spacing});
    if (!spot || !crest || !glint)
        return;
    const float wide = spacing * spot->unit * (0.3f + 0.4f * ChanceAt(x, row, 4));
    const float risen = std::sin(life * std::numbers::pi_v<float>);
    DrawOnSea(outlook.brush, *crest, {spot->at, {wide, wide * 0.16f}},
              townLight().onGround() * Color{1, 1, 1, 0.5f * risen});

    const float nearness = (spot->at.y - outlook.horizon) / (outlook.screen.y - outlook.horizon);
    // The path of light widens towards the viewer, from 0.06 of the screen's height at the horizon
    // to 0.26 at the bottom. An off of 1 leaves 0.37 of the flash; at 2 only 0.02 is left, which
    // is below the threshold, so nothing is drawn.
    const float off = (spot->at.x - outlook.light.x) / (outlook.screen.y * (0.06f + 0.2f * nearness));
    const float flash = std::pow(std::max(0.f, std::sin(time * 2 + ChanceAt(x, row, 5) * 40)), 3.f);
    if (const float strength = flash * std::exp(-off * off); strength > 0.05f)
        DrawOnSea(outlook.brush, *glint,
                  {spot->at + vec2(wide / 2, -wide / 8), vec2(2, 1) * outlook.screen.y * (0.006f + 0.012f * nearness)},
                  glitter.at(outlook.darkness) * Color{1, 1, 1, strength});
}

const LayoutClasses seaClass{classOf<Sea>};

void Sea::describe(Class<Sea> c)
{
    c.fields<&Sea::sunAzimuth>();
}

} // namespace quillhaven
