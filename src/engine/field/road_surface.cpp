/*
 * Draws a road cell's patches, then a kerb along each side where the road doesn't go on. Which
 * sides join is read from the active part of the parent object.
 */
#include "engine/field/road_surface.h"
#include "engine/json.h"

namespace engine
{

namespace
{

// N the next row, E the next column.
constexpr std::string_view joints[] = {"",   "E",   "WE",   "W",   "N", "NE", "NWE", "NW",
                                       "NS", "NSE", "NWSE", "NWS", "S", "SE", "WSE", "WS"};

struct Side
{
    char name;
    vec2 low, high;
};
constexpr Side sides[] = {
    {'N', {0, 0.92f}, {1, 1}}, {'E', {0.92f, 0}, {1, 1}}, {'S', {0, 0}, {1, 0.08f}}, {'W', {0, 0}, {0.08f, 1}}};

std::string_view shownJoints(const Object& base)
{
    const auto model = base.parent();
    // Child 0 is no joint part, and the first active one after it decides: child 3 means "WE", so
    // kerbs lie at N and S. With none active all sides join and no kerb is drawn.
    for (size_t part = 1; model && part < model->childCount() && part <= std::size(joints); ++part)
        if (model->child(part)->active())
            return joints[part - 1];
    return "NWSE";
}

} // namespace

void RoadSurface::drawCell(Canvas& canvas, const CellCorners& cell, Color light) const
{
    CellPatches::drawCell(canvas, cell, light);
    const std::string_view joined = shownJoints(object());
    for (const auto& [name, low, high] : sides)
        if (joined.find(name) == joined.npos)
            GroundPatch{low, high, kerb}.draw(canvas, cell, light);
}

const LayoutClasses roadSurfaceClass{classOf<RoadSurface>};

void RoadSurface::describe(Class<RoadSurface> c)
{
    c.base<CellPatches>().field<&RoadSurface::kerb>();
}

} // namespace engine
