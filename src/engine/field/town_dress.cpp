#include "engine/field/town_dress.h"

#include "engine/picture_layers.h"
#include "engine/picture_maker.h"

namespace engine
{

namespace
{

const TownDress* latest = nullptr;

float strongest(Color color)
{
    return std::max({color.r, color.g, color.b});
}

// 0 of grey, 1 of pure colours.
float strength(Color color)
{
    return strongest(color) > 0 ? 1 - std::min({color.r, color.g, color.b}) / strongest(color) : 0;
}

bool isDaySky(Color color)
{
    return color.a >= 1 && color.b >= strongest(color) && color.g > 0.6f && strength(color) > 0.1f;
}

bool isGreen(Color color)
{
    return color.a > 0 && color.g >= strongest(color) && strength(color) > 0.15f;
}

// What is pale brown from one edge to the other, and ripe fields.
bool isWay(const PictureLayer& layer, float width)
{
    const bool crosses = layer.shape.empty() ? layer.box.size.x <= 0 : boundsOf(layer.shape).size().x >= 0.9f * width;
    const Color color = layer.color;
    return crosses && color.r > 0.75f && color.r > color.g && color.g > color.b && strength(color) > 0.2f &&
           strength(color) < 0.7f;
}

// The paler a green, the farther away it lies. Firs are darker than any meadow, and stand out.
Color meadowOf(const Scenery& scenery, Color green)
{
    constexpr float near = 0.55f, far = 0.3f, sunny = 0.82f, shady = 0.5f;
    const Color lit = mix(scenery.meadow, scenery.hills, std::clamp((near - strength(green)) / (near - far), 0.f, 1.f));
    const float depth = std::max((sunny - green.g) / (sunny - shady), 0.f);
    Color color = mix(lit, scenery.shade, depth < 1 ? depth : std::min(4 * depth - 3, 2.5f));
    color.a = green.a;
    return color;
}

void colorScenery(const Scenery& scenery, PictureLayer& layer, float width)
{
    if (scenery.sky.a > 0 && isDaySky(layer.box.top) && layer.box.size.x > 0)
        layer.box.top = scenery.sky, layer.box.bottom = scenery.horizon;
    if (scenery.meadow.a <= 0 || layer.isPrinted() || !layer.picture.empty())
        return;
    if (scenery.sand.a > 0 && isWay(layer, width))
        layer.color = scenery.sand, layer.below = mix(scenery.sand, scenery.shade, 0.5f);
    for (Color* color : {&layer.box.top, &layer.box.bottom, &layer.box.edge, &layer.color, &layer.below})
        if (isGreen(*color))
            *color = meadowOf(scenery, *color);
}

} // namespace

const TownDress* TownDress::worn()
{
    return latest;
}

void TownDress::on_create()
{
    latest = this;
}

TownDress::~TownDress()
{
    if (latest == this)
        latest = nullptr;
}

const std::string& TownDress::pictureOf(const std::string& picture, bool isInTheOpen)
{
    if (!latest)
        return picture;
    const auto other = latest->standIns.find(picture);
    const std::string& bare = other == latest->standIns.end() ? picture : other->second;
    if (!latest->hasSnow || !isInTheOpen)
        return bare;
    std::string& white = latest->white_[bare];
    if (white.empty())
        white = bare + inSnow;
    return white;
}

std::vector<PictureLayer> TownDress::dressed(const std::string& name, std::vector<PictureLayer> layers) const
{
    if (const auto byHand = standIns.find(name); byHand != standIns.end())
        return {{.picture = '/' + byHand->second}};
    const std::string town = "Town/";
    const float width = std::max(layers.front().box.size.x, 1.f);
    for (PictureLayer& layer : layers)
    {
        if (const auto other = standIns.find(layer.emoji); other != standIns.end())
            layer.emoji.clear(), layer.picture = town + other->second;
        else if (layer.picture.starts_with(town))
            layer.picture = town + pictureOf(layer.picture.substr(town.size()), true);
        colorScenery(scenery, layer, width);
    }
    std::erase_if(layers, [&](const PictureLayer& layer) { return layer.picture == town; });
    return layers;
}

const LayoutClasses townDressClass{classOf<TownDress>};

void Scenery::describe(Class<Scenery> c)
{
    c.fields<&Scenery::sky, &Scenery::horizon, &Scenery::meadow, &Scenery::hills, &Scenery::shade, &Scenery::sand>();
}

void TownDress::describe(Class<TownDress> c)
{
    c.fields<&TownDress::season, &TownDress::ground, &TownDress::standIns, &TownDress::scenery, &TownDress::hasSnow>();
}

} // namespace engine
