/*
 * Keeps a map of ground kinds, one byte for each cell, and paints the part of it that the camera
 * sees. Everything drawn asks find for the kind of a cell, which lets the worn dress replace it.
 * draw paints the cells from far to near, then the plants, then the rim. All variety comes from
 * the cell's own column and row, so nothing flickers from frame to frame.
 */
#include "engine/field/ground.h"

#include "engine/field/sky.h"
#include "engine/field/town_dress.h"
#include "engine/field/town_light.h"
#include "engine/json.h"
#include "engine/pictures.h"

namespace engine
{

namespace
{

// Counts as the depth of a missing neighbour: ground at height 0.1 shows a side of 0.65 there.
constexpr float cliff = 0.55f; // where the map ends
constexpr Color earth{0.66f, 0.46f, 0.3f};
constexpr float shoreWidth = 0.1f;

Color shade(Color color, float brightness)
{
    return color * Color{brightness, brightness, brightness};
}

// Neighbouring cells differ a little, always in the same way.
int variantOf(Cell cell)
{
    return (cell.column * 7 + cell.row * 13) & 0xff;
}

// Scrambles a cell into 24 bits that look random but stay the same for it. Unsigned numbers let
// the products wrap around. Callers take separate groups of bits for separate choices.
unsigned chanceOf(Cell cell)
{
    const unsigned mixed = unsigned(cell.column) * 0x9E3779B1u ^ unsigned(cell.row) * 0x85EBCA77u;
    return (mixed ^ mixed >> 15) * 0x2C1B3C6Du >> 8;
}

GroundPatch turned(GroundPatch patch, int variant)
{
    const auto flip = [&](float vec2::*axis) {
        // Flipping swaps the roles of the two ends, so low stays below high: 0.1 to 0.3 becomes
        // 0.7 to 0.9. The new low is worked out first because high is overwritten next.
        const float low = 1 - patch.high.*axis;
        patch.high.*axis = 1 - patch.low.*axis;
        patch.low.*axis = low;
    };
    if (variant & 1)
        flip(&vec2::x);
    if (variant & 2)
        flip(&vec2::y);
    return patch;
}

// Turf above, earth below, from the upper edge down.
void drawSide(Canvas& canvas, vec2 from, vec2 to, vec2 down, Color turf, Color light)
{
    const vec2 roots = down * 0.3f;
    const Color above = earth * light, below = shade(above, 0.65f);
    canvas.triangles(
        nullptr,
        std::array<Vertex, 4>{{{from + roots, above}, {to + roots, above}, {to + down, below}, {from + down, below}}},
        std::array{0, 1, 2, 0, 2, 3});
    canvas.quad(nullptr, {from, to, to + roots, from + roots}, shade(turf, 0.85f) * light);
}

void drawStanding(Canvas& canvas, const FieldView& view, vec3 place, const std::string& picture, float height)
{
    // The place is the middle of the picture's lower edge. Without a spot on the screen nothing is
    // drawn.
    const auto foot = view.find(place);
    const float tall = foot ? height * foot->unit : 0;
    if (!foot || !view.shows({foot->at - 2 * tall, foot->at + tall}))
        return;
    const Picture* shown = pictures().find("Town", picture, tall);
    if (!shown)
        return;
    const vec2 side{tall * shown->size.x / shown->size.y / 2, 0}, up{0, -tall};
    canvas.quad(shown->texture, {foot->at - side, foot->at - side + up, foot->at + side + up, foot->at + side},
                townLight().onGround());
}

} // namespace

void Ground::on_create()
{
    object().add<Sky>().ground = *this;
    // A letter's position is its kind: with letters "ab", a b sets kind 1. Unknown letters leave
    // the cell at 0, and setKind drops what lies beyond columns and rows.
    for (int row = 0; row < int(map.size()); ++row)
        for (int column = 0; column < int(map[size_t(row)].size()); ++column)
            if (const size_t kind = letters.find(map[size_t(row)][size_t(column)]); kind != letters.npos)
                setKind({column, row}, int(kind));
}

int Ground::kindAt(Cell cell) const
{
    if (cell.column < 0 || cell.row < 0 || cell.column >= columns || cell.row >= rows)
        return -1;
    // Cells lie row by row: with 10 columns, column 3 of row 2 is at 23. Changing columns once
    // cells are set would therefore move them to other places.
    const size_t at = size_t(cell.row) * size_t(columns) + size_t(cell.column);
    return at < cells_.size() ? cells_[at] : 0;
}

void Ground::setKind(Cell cell, int kind)
{
    if (kindAt(cell) < 0)
        return;
    // Makes room at the first call, with 0 in the cells not yet set; at an unchanged size it does
    // nothing.
    cells_.resize(size_t(columns) * size_t(rows));
    cells_[size_t(cell.row) * size_t(columns) + size_t(cell.column)] = uint8_t(kind);
}

// Null beyond the map and for a kind that isn't listed. A dress replaces kinds by their number;
// where its list is shorter, the ground's own kind stays.
const GroundKind* Ground::find(Cell cell) const
{
    const TownDress* dress = TownDress::worn();
    const int kind = kindAt(cell);
    if (kind < 0 || size_t(kind) >= kinds.size())
        return nullptr;
    return dress && size_t(kind) < dress->ground.size() ? &dress->ground[size_t(kind)] : &kinds[size_t(kind)];
}

// What lies between the ground hits of the screen's corners.
CellArea Ground::visibleArea(const Camera& camera) const
{
    const vec2 size = screenSize();
    Cell low{columns, rows}, high{0, 0};
    for (const vec2 corner : {vec2(0, 0), vec2(size.x, 0), size, vec2(0, size.y)})
    {
        const auto hit = groundHit(camera.screenRay(corner));
        // A corner that doesn't meet the ground sets no bound, so the whole map counts as visible.
        if (!hit)
            return {0, 0, columns, rows};
        const Cell cell = cellUnder(*hit);
        low = {std::min(low.column, cell.column), std::min(low.row, cell.row)};
        high = {std::max(high.column, cell.column), std::max(high.row, cell.row)};
    }
    constexpr int margin = 2; // cells above or below the plane
    low = {std::max(0, low.column - margin), std::max(0, low.row - margin)};
    // high is now one past the last cell: hits in columns 5 and 9 give 3 up to 11, which is 8
    // columns if the map is wide enough.
    high = {std::min(columns, high.column + margin), std::min(rows, high.row + margin)};
    return {low.column, low.row, high.column - low.column, high.row - low.row};
}

void Ground::draw(Brush& brush)
{
    const FieldView view(brush);
    const CellArea area = visibleArea(brush.camera);
    for (int row = area.row; row <= area.lastRow(); ++row)
        for (int column = area.column; column <= area.lastColumn(); ++column)
            drawCell(brush.canvas, view, {column, row});
    // A plant reaches over neighbouring cells, which would paint over it if they came later.
    for (int row = area.row; row <= area.lastRow(); ++row)
        for (int column = area.column; column <= area.lastColumn(); ++column)
            drawPlant(brush.canvas, view, {column, row});
    drawRim(brush.canvas, view, area);
}

void Ground::drawPlant(Canvas& canvas, const FieldView& view, Cell cell) const
{
    constexpr unsigned oneIn = 5;
    constexpr float height = 0.24f;
    const GroundKind* kind = find(cell);
    const unsigned chance = chanceOf(cell);
    if (!kind || kind->plants.empty() || chance % oneIn != 0)
        return;
    const auto share = [chance](int bits) { return float(chance >> bits & 0xf) / 16; };
    // The remainder by oneIn is 0 for each cell that gets here, so the quotient picks the plant: a
    // chance of 35 gives 7, and of three plants the second.
    drawStanding(canvas, view, cellCorner(cell) + vec3(share(4), kind->height, -share(8)),
                 kind->plants[chance / oneIn % kind->plants.size()], height);
}

// From far to near; each stands a little beside its place, and no two neighbours are as tall.
void Ground::drawRim(Canvas& canvas, const FieldView& view, const CellArea& seen) const
{
    if (rim.empty())
        return;
    const auto drawAt = [&](Cell cell, vec3 along) {
        const GroundKind* ground = find(cell);
        if (!ground || ground->height < 0) // water falls over the edge
            return;
        const unsigned chance = chanceOf(cell);
        const auto share = [chance](int bits) { return float(chance >> bits & 0xf) / 16; };
        const GroundRim& piece = rim[chance % rim.size()];
        // It is shifted along the edge by up to 15/16 of a cell and a little inwards; its height
        // varies from 0.75 to about 1.22 times the given one.
        drawStanding(canvas, view, cellCorner(cell) + along * share(8) + vec3(0.3f, 0, -0.3f) * share(12),
                     TownDress::pictureOf(piece.picture, true), piece.height * (0.75f + 0.5f * share(4)));
    };
    // Column 0 and row 0 are the far edges; each is passed over unless it is in view.
    for (int row = seen.row; seen.column == 0 && row <= seen.lastRow(); ++row)
        drawAt({0, row}, {0, 0, -1});
    for (int column = seen.column; seen.row == 0 && column <= seen.lastColumn(); ++column)
        drawAt({column, 0}, {1, 0, 0});
}

void Ground::drawCell(Canvas& canvas, const FieldView& view, Cell cell) const
{
    const GroundKind* kind = find(cell);
    if (!kind)
        return;
    const vec3 corner = cellCorner(cell) + vec3(0, kind->height, 0);
    const auto corners = view.findCell(corner);
    if (!corners)
        return;
    const int variant = variantOf(cell);
    // A faint chequerboard, 1 or 0.97, plus up to 0.024 by chance. Even ground has neither.
    const float brightness =
        kind->even ? 1 : ((cell.column + cell.row) % 2 ? 1 : 0.97f) + 0.006f * float(chanceOf(cell) % 5);
    const Color light = shade(townLight().onGround(), brightness);
    canvas.quad(nullptr, *corners, kind->color * light);
    // Cell {1, 2} has variant 33: divisible by 3, so it gets patches, and only its lowest bit is
    // set, so they flip along x alone.
    if (variant % 3 == 0) // enough to look alive
        for (const GroundPatch& patch : kind->patches)
            turned(patch, variant).draw(canvas, *corners, light);

    // find returns the same pointer for cells of one kind, so comparing pointers is enough. The
    // edge of the map has no neighbour and gets no shore.
    const auto isOther = [&](Cell neighbour) { return find(neighbour) && find(neighbour) != kind; };
    if (kind->shore.a > 0 && isOther({cell.column - 1, cell.row}))
        GroundPatch{{0, 0}, {shoreWidth, 1}, kind->shore}.draw(canvas, *corners, light);
    if (kind->shore.a > 0 && isOther({cell.column, cell.row - 1}))
        GroundPatch{{0, 0}, {1, shoreWidth}, kind->shore}.draw(canvas, *corners, light);

    // Positive only where the neighbour is lower: from 0.3 down to -0.2 it is 0.5.
    const auto dropTo = [&](Cell neighbour) {
        const GroundKind* next = find(neighbour);
        return kind->height - (next ? next->height : -cliff);
    };
    // The corners go around the cell, so right to near is the edge to the next column and left to
    // near the edge to the next row. Only these two sides face the viewer.
    const auto& [far, right, near, left] = *corners;
    if (const float drop = dropTo({cell.column + 1, cell.row}); drop > 0)
        drawSide(canvas, right, near, view.down(corner, drop), kind->color, shade(light, 0.72f));
    if (const float drop = dropTo({cell.column, cell.row + 1}); drop > 0)
        drawSide(canvas, left, near, view.down(corner, drop), kind->color, shade(light, 0.9f));
}

void GroundKind::describe(Class<GroundKind> c)
{
    c.fields<&GroundKind::color, &GroundKind::shore, &GroundKind::height, &GroundKind::even, &GroundKind::patches,
             &GroundKind::plants>();
}

void GroundRim::describe(Class<GroundRim> c)
{
    c.fields<&GroundRim::picture, &GroundRim::height>();
}

const LayoutClasses groundClass{classOf<Ground>};

void Ground::describe(Class<Ground> c)
{
    c.fields<&Ground::kinds, &Ground::columns, &Ground::rows, &Ground::letters, &Ground::map, &Ground::rim>();
}

} // namespace engine
