/*
 * Checks four picture helpers on tiny textures whose pixels can be counted by hand. filled makes a
 * texture of one colour, and drawn turns a result into rows of '#' and '.', so a wrong shape shows
 * as readable text. The last test needs a Runtime, because its sprite lives in a world and names
 * its picture by atlas.
 */
#include <gtest/gtest.h>

#include "ui/texture_tools.h"

#include "engine/runtime.h"
#include "engine/ui/sprite.h"

namespace
{

using namespace quillhaven;

constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1}, nothing{0, 0, 0, 0};

TexturePtr filled(int width, int height, Color color)
{
    const auto texture = std::make_shared<Texture>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            texture->setPixel(x, y, color);
    return texture;
}

std::string drawn(const Texture& texture)
{
    std::string text;
    for (int y = 0; y < texture.height(); ++y, text += '\n')
        for (int x = 0; x < texture.width(); ++x)
            text += texture.pixel(x, y) == nothing ? '.' : '#';
    return text;
}

TEST(TextureTools, CutACircle)
{
    // A 4 by 4 picture keeps what lies within 2 of the point (2, 2): pixel (2, 0) is exactly 2
    // away and stays, (1, 0) is about 2.24 away and goes.
    EXPECT_EQ(drawn(*CreateCircularTexture(*filled(4, 4, red))), "..#.\n.###\n####\n.###\n");
    EXPECT_EQ(drawn(*CreateCircularTexture(*filled(6, 2, red))), ".#....\n##....\n"); // at the left, nothing beside it
}

TEST(TextureTools, LayOneOverAnother)
{
    const auto below = filled(4, 1, red);
    const auto above = filled(3, 1, blue);
    above->setPixel(0, 0, {0, 1, 0, 0});
    // Laid at x 1, the clear first pixel falls on 1 and leaves it red, while the blue ones fall on
    // 2 and 3.
    EXPECT_EQ(AddTexture(below, *above, 1, 0), below);
    EXPECT_EQ(below->pixel(1, 0), red);
    EXPECT_EQ(below->pixel(2, 0), blue);
    // At x 3 just the clear pixel lands inside, so the blue from before must survive.
    AddTexture(below, *above, 3, 0); // what lies outside is left out
    EXPECT_EQ(below->pixel(3, 0), blue);
}

TEST(TextureTools, Scale)
{
    const auto two = filled(2, 1, red);
    two->setPixel(1, 0, blue);
    const auto four = ScaleTexture(*two, 4, 2);
    EXPECT_EQ(four->width(), 4);
    EXPECT_EQ(four->pixel(0, 1), red);
    EXPECT_EQ(four->pixel(3, 1), blue);
}

TEST(TextureTools, TakeASpriteOutOfItsAtlas)
{
    Runtime game({});
    Sprite& sprite = game.world.create("sprite").add<Sprite>();
    sprite.atlas = "Shared";
    sprite.spriteName = "panel";
    const auto texture = UISpriteToTex2D(sprite);
    ASSERT_TRUE(texture);
    EXPECT_EQ(vec2(texture->width(), texture->height()), sprite.naturalSize());
    sprite.spriteName = "unknown";
    EXPECT_FALSE(UISpriteToTex2D(sprite));
}

} // namespace
