/*
 * Looks at a town through the game's camera and checks where cells appear, what a ray touches and
 * which colours are painted. TownViewTest lets the eye orbit a place at a given zoom, and
 * TownPaintingTest adds units of plain colours. Places are mostly named as cells and turned into
 * pixels by the camera. A change to the scene shows only after another frame, which colorAt runs
 * before it reads a pixel.
 */
#include <gtest/gtest.h>

#include "engine/field/cell_patches.h"
#include "engine/field/field_camera.h"
#include "engine/field/field_sprite.h"
#include "engine/field/ground.h"
#include "engine/field/hit_box.h"
#include "engine/field/road_surface.h"
#include "engine/field/town_light.h"
#include "engine/field/unit_layout.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

class TownViewTest : public testing::Test
{
protected:
    TownViewTest() { lookAt({40.5f, 0, -40.5f}, 1.4f); }

    void lookAt(vec3 place, float zoom)
    {
        // Up to zoom 1 this stays 25. At 1.4 it is 25 + 0.4 * 6.25 = 27.5, so the eye stands 27.5
        // * 1.4 = 38.5 high and 40 * 1.4 = 56 away, which is 39.598 along both x and z from the
        // place.
        const float height = 25 + std::max(0.f, zoom - 1) * 6.25f;
        orbit(eye, place, 315, height * zoom, 40 * zoom);
    }

    Runtime game{{.contentFolder = "content", .width = 1920, .height = 1080}};
    Object& eye = world().create("camera");
    Camera& camera = eye.add<Camera>();
};

TEST_F(TownViewTest, ACellAppearsAsLargeAsTheZoomTells)
{
    const auto near = [](vec3 a, vec3 b) { return glm::length(a - b) < 1e-3f; };
    EXPECT_TRUE(near(eye.worldPosition(), {80.098f, 38.5f, -80.098f}));

    const auto pixel = [&](int column, int row) { return camera.worldToScreen(cellCorner({column, row})); };
    const auto isAt = [](vec2 pixel, vec2 expected) { return glm::length(pixel - expected) < 0.1f; };
    // The eye looks along the diagonal of cell (40, 40), so the cell is a diamond about the middle
    // of the screen, (960, 540). Its far half is slightly lower than its near one, 27.3 against
    // 27.7 pixels, because of the perspective.
    EXPECT_TRUE(isAt(pixel(40, 40), {960, 512.7f}));
    EXPECT_TRUE(isAt(pixel(41, 40), {1008.6f, 540}));
    EXPECT_TRUE(isAt(pixel(41, 41), {960, 567.7f}));
    EXPECT_TRUE(isAt(pixel(40, 41), {911.4f, 540}));

    struct Case
    {
        float zoom;
        vec2 size;
    };
    for (const auto& [zoom, size] : {Case{1.4f, {97.1f, 55.0f}}, {0.5f, {279.9f, 148.4f}}, {1.8f, {73.3f, 44.0f}}})
    {
        lookAt({40.5f, 0, -40.5f}, zoom);
        EXPECT_TRUE(isAt({pixel(41, 40).x - pixel(40, 41).x, pixel(41, 41).y - pixel(40, 40).y}, size)) << zoom;
    }
}

// Builds a unit at the cell's corner, with a holder in the middle of the area and the box below
// that. Turning the holder therefore turns the box about its middle. The box reaches from the
// ground to a height of 2.
Object& placeBox(Cell cell, const std::string& name, int columns = 1, int rows = 1)
{
    Object& unit = world().create("unit of " + name);
    unit.setPosition(cellCorner(cell));
    Object& holder = world().create("Holder", unit);
    holder.setPosition({float(columns) / 2, 0, -float(rows) / 2});
    Object& part = world().create(name, world().create("Model", holder));
    HitBox& box = part.add<HitBox>();
    box.size = {columns, 2, rows};
    box.centre = {0, 1, 0};
    return part;
}

TEST_F(TownViewTest, ARayHitsBoxesFromNearToFar)
{
    const auto names = [&](Cell cell) {
        std::vector<std::string> hit;
        for (const Hit& one : hitsAlong(camera.screenRay(camera.worldToScreen(cellCentre(cell)))))
            hit.push_back(one.object->name);
        return hit;
    };
    using Names = std::vector<std::string>;
    placeBox({40, 40}, "far");
    const Ref<HitBox> near = placeBox({41, 41}, "near").get<HitBox>();
    // The ray falls about 0.69 for each unit of ground. Above the middle of cell (41, 41), 1.41
    // before its end, it is still about 0.97 high, so it meets the near box first.
    EXPECT_EQ(names({40, 40}), (Names{"near", "far"}));
    EXPECT_EQ(names({41, 41}), (Names{"near"}));
    near->setEnabled(false);
    EXPECT_EQ(names({40, 40}), (Names{"far"}));

    Object& barn = placeBox({30, 30}, "barn", 5, 1);
    EXPECT_EQ(names({34, 30}), (Names{"barn"}));
    // The barn covered columns 30 to 34 of row 30. Turned about its middle it covers rows 28 to 32
    // of column 32.
    barn.parent()->parent()->setAngles({0, 90, 0});
    EXPECT_EQ(names({34, 30}), Names{});
    EXPECT_EQ(names({32, 32}), (Names{"barn"}));

    const Ray down{{40.5f, 12, -40.5f}, {0, -1, 0}};
    const auto hits = hitsAlong(down);
    ASSERT_EQ(hits.size(), 1u);
    // From a height of 12 down to the box's top at 2 makes 10, so the limit of 9 below ends the
    // ray before the box.
    EXPECT_FLOAT_EQ(hits[0].distance, 10);
    EXPECT_FLOAT_EQ(hits[0].point.y, 2);
    EXPECT_EQ(hits[0].owner->name, "unit of far");
    EXPECT_TRUE(hitsAlong(down, 9).empty());
}

// The tops of its plants, too, though not through those of the next one.
TEST_F(TownViewTest, AFieldIsTouchedWhereItIsSeen)
{
    const UnitFacts field{.name = "field", .columns = 2, .rows = 2, .height = 1, .states = {"wheat"}, .plants = 2};
    // The nearest field comes first, so those farther away are tested with others already standing
    // in front of them.
    for (const Cell cell : {Cell{42, 42}, {42, 40}, {40, 42}, {40, 40}})
    {
        const auto unit = instantiate(unitLayout(field), "field", {});
        unit->setPosition(cellCorner(cell));
        const auto isTouchedAt = [&](vec2 pixel) {
            const auto hits = hitsAlong(camera.screenRay(pixel));
            return !hits.empty() && hits[0].owner == unit;
        };
        EXPECT_TRUE(isTouchedAt(camera.worldToScreen(cellCorner({cell.column + 1, cell.row + 1}))));
        const vec2 across = camera.worldToScreen(cellCorner({41, 40})) - camera.worldToScreen(cellCorner({40, 40}));
        // A cell's edge lies at 45 degrees to the view and shows 1/√2 of its length across, so √2
        // * across.x is one whole unit in pixels. The minus sign points up the screen.
        const vec2 nearlyToTop{0, -0.85f * std::sqrt(2.f) * across.x};
        for (const vec3 plant : {vec3(0.25f, 0, -0.25f), vec3(0.25f, 0, -1.75f), vec3(1.75f, 0, -0.25f)})
            EXPECT_TRUE(isTouchedAt(camera.worldToScreen(cellCorner(cell) + plant) + nearlyToTop));
    }
}

// Plain squares in place of pictures, as large as a house.
class TownPaintingTest : public TownViewTest
{
protected:
    FieldSprite& place(Cell cell, Color color)
    {
        Object& unit = world().create("unit");
        unit.setPosition(cellCentre(cell));
        unit.add<Footprint>();
        FieldSprite& sprite = unit.add<FieldSprite>();
        sprite.picture = "house";
        const auto plain = std::make_shared<Texture>(2, 2);
        for (int i = 0; i < 4; ++i)
            plain->setPixel(i % 2, i / 2, color);
        sprite.material.textures["_MainTex"] = plain;
        return sprite;
    }

    // Seen a little above the middle of a cell.
    Color colorAt(Cell cell)
    {
        game.frame(0.1);
        const vec2 pixel = camera.worldToScreen(cellCentre(cell) + vec3(0, 0.2f, 0));
        return game.picture()->pixel(int(pixel.x), int(pixel.y));
    }

    static constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};
};

TEST_F(TownPaintingTest, NearUnitsCoverFarOnesAndWhatIsHeldCoversAll)
{
    FieldSprite& near = place({41, 41}, red);
    FieldSprite& far = place({40, 40}, blue);
    // The far unit was made later and is still covered: the order comes from the cells, not from
    // the order of creation.
    EXPECT_EQ(colorAt({40, 40}), red);

    CellPatches& square = world().create("square").add<CellPatches>();
    square.marks = true;
    square.object().setPosition(cellCentre({40, 40}));
    square.material.colors["_TintColor"] = {0, 1, 0, 0.5f};
    // The green mark is half transparent and lies over the red unit, so 0.5 * 1 of green shows. A
    // held unit, below, covers even the mark.
    EXPECT_NEAR(colorAt({40, 40}).g, 0.5f, 0.01f);
    far.object().get<Footprint>()->held = true;
    EXPECT_EQ(colorAt({40, 40}), blue);

    far.object().get<Footprint>()->held = false;
    square.object().destroy();
    // From (39, 39) the red unit stands behind the blue one, so the order has to be worked out
    // again when a unit moves.
    near.object().setPosition(cellCentre({39, 39}));
    EXPECT_EQ(colorAt({40, 40}), blue);
    far.object().setPosition({40.5f, -500, -40.5f});
    EXPECT_EQ(colorAt({40, 40}), (Color{0, 0, 0, 1}));
}

TEST_F(TownPaintingTest, MaterialAndNightColourAUnit)
{
    FieldSprite& house = place({40, 40}, blue);
    house.material.colors["_MainColor"] = red;
    // The number is the share of _MainColor mixed into the picture: half red and half blue here.
    // Without it, the colour left in the material has no effect.
    house.material.numbers["_Selected"] = 0.5f;
    const Color blocked = colorAt({40, 40});
    EXPECT_NEAR(blocked.r, 0.5f, 0.01f);
    EXPECT_NEAR(blocked.b, 0.5f, 0.01f);

    house.material.numbers.clear();
    EXPECT_EQ(colorAt({40, 40}), blue);
    townLight().setNumber("g_DayPower", 1);
    const float night = colorAt({40, 40}).b;
    EXPECT_LT(night, 0.9f);
    townLight().setNumber("g_LightPower", 1);
    EXPECT_NE(colorAt({40, 40}).b, night);
}

TEST_F(TownPaintingTest, BareSoilIsLitWhenItIsSelected)
{
    CellPatches& soil = world().create("soil").add<CellPatches>();
    soil.object().setPosition(cellCentre({40, 40}));
    soil.patches = {{.color = blue}};
    EXPECT_EQ(colorAt({40, 40}), blue);
    soil.material.numbers["_Selected"] = 0.5f;
    // Blue has no red of its own, so this 0.5 comes from the selection alone.
    EXPECT_NEAR(colorAt({40, 40}).r, 0.5f, 0.01f);
}

TEST_F(TownPaintingTest, AWindowShinesAtNightOnWhicheverSideItIs)
{
    FieldSprite& storehouse = place({40, 40}, {0, 0, 0, 1});
    storehouse.picture = "storehouse";
    // Counts pixels on one side of the unit's foot and above it. The square itself is black, so
    // bright ones come from the window's light; x starts at 1 so that neither side counts the
    // middle column.
    const auto brightPixels = [&](int side) { // of the middle
        constexpr int reach = 200;
        game.frame(0.1);
        const auto picture = game.picture();
        const vec2 foot = camera.worldToScreen(cellCentre({40, 40}));
        int count = 0;
        for (int x = 1; x < reach; ++x)
            for (int y = 0; y < reach; ++y)
                count += picture->pixel(int(foot.x) + side * x, int(foot.y) - y).r > 0.5f;
        return count;
    };
    EXPECT_EQ(brightPixels(-1), 0);
    townLight().setNumber("g_LightPower", 1);
    EXPECT_GT(brightPixels(-1), 10);
    EXPECT_EQ(brightPixels(1), 0);
    // A negative scale mirrors the unit, and the light must change sides with it.
    storehouse.object().setScale({-1, 1, 1});
    EXPECT_GT(brightPixels(1), 10);
    EXPECT_EQ(brightPixels(-1), 0);
}

TEST_F(TownPaintingTest, TheGroundShowsItsKindsAndEnds)
{
    Ground& ground = world().create("ground").add<Ground>();
    ground.columns = ground.rows = 41;
    ground.kinds = {{.color = {0, 1, 0}}, {.color = {0, 0, 1}}};
    ground.setKind({40, 40}, 1);
    // With 41 columns the last is 40, so this call lies outside and must change nothing.
    ground.setKind({41, 40}, 1);
    EXPECT_EQ(ground.kindAt({41, 40}), -1);
    EXPECT_GT(colorAt({40, 40}).b, 0.9f);
    EXPECT_GT(colorAt({39, 40}).g, 0.9f);
    const Color sky = colorAt({44, 44});
    // Neither the green nor the blue of the ground has all three channels this high, so the ground
    // really ends there.
    EXPECT_GT(std::min({sky.r, sky.g, sky.b}), 0.3f);
}

TEST_F(TownPaintingTest, ARoadHasAKerbWhereItJoinsNoOther)
{
    const UnitFacts facts{.name = "road", .shape = UnitShape::Road, .ground = {{{"color", "0000ff"}}}};
    const auto road = instantiate(unitLayout(facts), "road", {});
    road->setPosition(cellCorner({40, 40}));
    // The road's ground is blue and its kerb red, so a high red value in a pixel means a kerb.
    road->getBelow<RoadSurface>().front()->kerb = {1, 0, 0};

    // Each point lies 0.04 inside an edge of the cell. Kerbs are collected in this order, so the
    // expected letters have to follow it too.
    const std::pair<char, vec3> sides[] = {
        {'N', {0.5f, 0, -0.96f}}, {'E', {0.96f, 0, -0.5f}}, {'S', {0.5f, 0, -0.04f}}, {'W', {0.04f, 0, -0.5f}}};
    const auto model = road->child("Holder/Model");
    for (const auto& [piece, expected] : {std::pair(1, "NESW"), {3, "NS"}, {6, "SW"}, {11, ""}, {12, "E"}})
    {
        // The children from 1 to 16 are the pieces of road; one at a time is active, so that no
        // other piece's kerb is seen.
        for (int other = 1; other <= 16; ++other)
            model->child(size_t(other))->setActive(other == piece);
        game.frame(0.1);
        std::string kerbs;
        for (const auto& [side, place] : sides)
        {
            const vec2 pixel = camera.worldToScreen(road->worldPosition() + place);
            if (game.picture()->pixel(int(pixel.x), int(pixel.y)).r > 0.5f)
                kerbs += side;
        }
        EXPECT_EQ(kerbs, expected) << piece;
    }
}

} // namespace
