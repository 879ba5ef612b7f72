/*
 * Draws sprites and textures on a small screen and compares single pixels, with black meaning that
 * nothing was drawn there. Changes to a widget's fields show in the next colorAt call, as each
 * call takes a new picture.
 */
#include "engine/ui/sprite.h"

#include <set>

#include "tests/engine/ui/screen.h"

namespace
{

using namespace engine;

class SpriteTest : public Screen
{
};

TEST_F(SpriteTest, AnUnknownNameIsToldAndDrawsNothingButStays)
{
    const auto sprite = add(R"({"name": "Icon", "Sprite": {"spriteName": "unicorn"}})")->get<Sprite>();
    EXPECT_EQ(colorAt(0, 0), "000000");
    sprite->makeNaturalSize();
    // With no picture there is no natural size to take, and the width remains at 100.
    EXPECT_EQ(sprite->width, 100);
    EXPECT_EQ(sprite->spriteName, "unicorn");
    sprite->spriteName = "panel";
    EXPECT_NE(colorAt(0, 0), "000000");
    sprite->makeNaturalSize();
    EXPECT_EQ(vec2(sprite->width, sprite->height), sprite->naturalSize());
    sprite->atlas = "Icons"; // where there is no such panel
    EXPECT_EQ(colorAt(0, 0), "000000");
    const std::vector<std::string> reports = takeReports();
    // A set drops order and repeats, so it doesn't matter how often a missing picture is told
    // while drawing.
    EXPECT_EQ(std::set(reports.begin(), reports.end()),
              (std::set<std::string>{R"(UI Root/Icon: there is no picture "unicorn")",
                                     R"(UI Root/Icon: there is no picture "panel" in Icons)"}));
}

TEST_F(SpriteTest, IsFilledFromOneSide)
{
    // The bar spans -400 to 400, so a quarter of Horizontal ends at -200: -300 is filled and -100
    // is not. Radial runs clockwise from the top. 0.7 of a turn is 252 degrees; (-200, -150) lies
    // at about 233 and is filled, (-200, 200) lies at 315 and is not.
    const struct
    {
        const char* fill;
        float amount;
        vec2 full, empty;
    } cases[] = {
        {"Horizontal", 0.25, {-300, 0}, {-100, 0}}, {"Vertical", 0.25, {0, -300}, {0, -100}},
        {"Radial", 0.25, {100, 300}, {100, -100}},  {"Radial", 0.25, {300, 100}, {-100, 300}},
        {"Radial", 0.7, {-200, -150}, {-200, 200}},
    };
    const auto sprite =
        add(R"({"name": "Bar", "Sprite": {"spriteName": "white", "width": 800, "height": 800}})")->get<Sprite>();
    for (const auto& [fill, amount, full, empty] : cases)
    {
        read(fill, sprite->fill, {});
        sprite->fillAmount = amount;
        EXPECT_EQ(colorAt(full.x, full.y), "ffffff") << fill << amount;
        EXPECT_EQ(colorAt(empty.x, empty.y), "000000") << fill << amount;
    }
}

TEST_F(SpriteTest, ATextureIsShownAtTheWidgetsSizeAndMirrored)
{
    const auto view = add(R"({"name": "Photo", "TextureView": {"width": 800, "height": 400}})")->get<TextureView>();
    EXPECT_EQ(colorAt(0, 0), "000000");
    view->texture = std::make_shared<Texture>(8, 1);
    for (int x = 0; x < 8; ++x)
        view->texture->setPixel(x, 0, x < 4 ? Color{1, 0, 0} : Color{0, 0, 1});
    // The texture is eight times as wide as high, yet it fills the whole height of this oblong
    // widget.
    EXPECT_EQ(colorAt(-300, 150), "ff0000");
    EXPECT_EQ(colorAt(300, -150), "0000ff");
    view->mirrored = true;
    EXPECT_EQ(colorAt(-300, 150), "0000ff");
}

TEST_F(SpriteTest, ATextureIsNotSquashedIntoASquare)
{
    const auto view =
        add(R"({"name": "Icon", "TextureView": {"width": 400, "height": 400, "pivot": "Left"}})")->get<TextureView>();
    view->texture = std::make_shared<Texture>(8, 4);
    for (int x = 0; x < 8; ++x)
        for (int y = 0; y < 4; ++y)
            view->texture->setPixel(x, y, {1, 0, 0});
    // A texture of 2 to 1 in a square of 400 is drawn 400 by 200, so it ends at y = 100 and -100.
    EXPECT_EQ(colorAt(10, 90), "ff0000");
    EXPECT_EQ(colorAt(390, -90), "ff0000");
    EXPECT_EQ(colorAt(200, 110), "000000");
    EXPECT_EQ(colorAt(200, -110), "000000");
    // Now the picture is 432 by 216 and reaches up to 108, which takes in y = 104.
    view->width = 432;
    EXPECT_EQ(colorAt(200, 104), "ff0000") << "nor by a place that is nearly square";

    // The rectangle still spans -200 to 200, but the picture stands on its lower edge and ends at
    // -200 + 216 = 16.
    view->setPivot(Pivot::Bottom); // as on a shelf
    EXPECT_EQ(colorAt(200, -190), "ff0000");
    EXPECT_EQ(colorAt(200, 30), "000000");
}

TEST_F(SpriteTest, AnotherPivotKeepsTheRectangle)
{
    // Turned and unevenly scaled, so the shift that makes up for the new pivot has to pass through
    // both.
    const auto sprite = add(R"({"name": "Turned", "position": [30, 40, 0], "angles": [0, 0, 90], "scale": [2, 3, 1],
                                "Sprite": {"width": 80, "height": 20, "pivot": "TopLeft"}})")
                            ->get<Sprite>();
    const auto corners = sprite->worldCorners();
    sprite->setPivot(Pivot::Right);
    EXPECT_EQ(sprite->localRect().low, vec2(-80, -10));
    for (size_t i = 0; i < 4; ++i)
        EXPECT_LT(glm::distance(sprite->worldCorners()[i], corners[i]), 1e-5f);
}

} // namespace
