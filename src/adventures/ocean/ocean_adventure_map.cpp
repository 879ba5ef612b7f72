/*
 * Lets a ship follow one of several routes, and gives developers fields and buttons to try this
 * out. A chunk keeps the shown route and the walker's spline in step: it hides its routes, then
 * shows the chosen one and hands it to the walker. The map puts itself on the layer of the sea,
 * and its test controls pass a choice on to each chunk.
 */
#include "adventures/ocean/ocean_adventure_map.h"

#include "engine/gui.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

constexpr int oceanLayer = 17; // the town's camera sees none of it

} // namespace

void OceanAdventureSplineChunk::ActiveSpline(int route)
{
    // A number outside the list changes nothing, so the ship keeps the route it has.
    if (route < 0 || route >= int(gSplineList.size()))
        return;
    DeactiveSpline();
    gSplineList[size_t(route)]->object().setActive(true);
    gShipWalker->SetSpline(gSplineList[size_t(route)]);
}

void OceanAdventureSplineChunk::QuitSpline()
{
    gShipWalker->SetSpline(nullptr);
    DeactiveSpline();
}

void OceanAdventureSplineChunk::DeactiveSpline()
{
    for (const auto& route : gSplineList)
        route->object().setActive(false);
}

void OceanAdventureMap::on_create()
{
    object().setLayers(oceanLayer);
}

void OceanAdventureMap::on_gui()
{
    if (!gIsTest)
        return;
    constexpr vec2 size(50, 30);
    const auto at = [size](float x, float y) { return Rect{{x, y}, vec2(x, y) + size}; };
    gui().textField(at(100, 100), gTestType, 9);
    gui().textField(at(100, 150), gTestNum, 9);
    // The text may not be a number; then the button is still drawn, but pressing it does nothing.
    const auto mode = parseNumber<int>(gTestType), route = parseNumber<int>(gTestNum);
    const bool changesMode = gui().button(at(200, 100), "Change Type") && mode;
    const bool changesRoute = gui().button(at(200, 150), "Change NUm") && route;
    const bool quits = gui().button(at(200, 200), "Quit");
    for (const auto& chunk : gSplineChunkList)
    {
        // The same number goes to each chunk, and one with fewer routes ignores a route it doesn't
        // have.
        if (changesMode)
            chunk->SetWalkerType(*mode);
        if (changesRoute)
            chunk->ActiveSpline(*route);
        if (quits)
            chunk->QuitSpline();
    }
}

const LayoutClasses oceanMapClasses{classOf<OceanAdventureSplineChunk>, classOf<OceanAdventureMap>};

void OceanAdventureSplineChunk::describe(Class<OceanAdventureSplineChunk> c)
{
    using T = OceanAdventureSplineChunk;
    c.fields<&T::gSplineList, &T::gShipWalker, &T::gShipDefaultTrf>();
}

void OceanAdventureMap::describe(Class<OceanAdventureMap> c)
{
    using T = OceanAdventureMap;
    c.fields<&T::gOceanCamera, &T::gSplineChunkList, &T::gIsTest>();
}

} // namespace quillhaven
