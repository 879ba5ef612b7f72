/*
 * Draws quads and triangles into displays and reads the pixels back, so that tinting, clipping,
 * turning and the upkeep of textures are judged by the picture itself. CanvasTest begins a frame
 * of 100 by 60 before each test; the drawing calls follow, and display.read returns what they
 * made. Corners go bottom left, top left, top right, bottom right, with y growing downward.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/canvas.h"

#include "engine/report.h"

namespace
{

using namespace engine;

// A default Color is opaque white, which as a tint leaves a texture's colours as they are.
const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, white{};

std::array<vec2, 4> box(float x, float y, float width, float height)
{
    return {vec2{x, y + height}, {x, y}, {x + width, y}, {x + width, y + height}};
}

// The upper corners move 4 to the right, so the shape is no upright rectangle. At half the height
// of a 20 by 20 shape the sides stand at 2 and 22, so the points tested in the middle remain
// inside.
std::array<vec2, 4> sheared(float x, float y, float width, float height)
{
    return {vec2{x, y + height}, {x + 4, y}, {x + width + 4, y}, {x + width, y + height}};
}

TexturePtr redThenGreen()
{
    auto texture = std::make_shared<Texture>(10, 10);
    for (int y = 0; y < 10; ++y)
        for (int x = 0; x < 10; ++x)
            texture->setPixel(x, y, x < 5 ? red : green);
    return texture;
}

TexturePtr plain(Color color, int size = 8)
{
    auto texture = std::make_shared<Texture>(size, size);
    for (int i = 0; i < size * size; ++i)
        texture->setPixel(i % size, i / size, color);
    return texture;
}

void expectColor(const Texture& picture, int x, int y, Color expected)
{
    const Color found = picture.pixel(x, y);
    // The tolerance covers two steps of an eight-bit channel, each 1/255 or about 0.004.
    const auto near = [](float a, float b) { return std::abs(a - b) < 0.01f; };
    EXPECT_TRUE(near(found.r, expected.r) && near(found.g, expected.g) && near(found.b, expected.b) &&
                near(found.a, expected.a))
        << "at " << x << ", " << y << ": " << found.r << " " << found.g << " " << found.b << " " << found.a;
}

struct CanvasTest : testing::Test
{
    Display display{100, 60};
    Canvas& canvas = display.canvas();

    void SetUp() override { display.begin(); }
};

TEST_F(CanvasTest, TintsAndBlendsEachQuadByItself)
{
    for (const auto& texture : {plain(white), plain(white, 4), TexturePtr()}) // those of four pixels are filled
        for (const auto shape : {box, sheared})
        {
            display.begin({0, 0, 1, 1});
            canvas.quad(texture, shape(0, 0, 20, 20), red);
            canvas.quad(texture, shape(30, 0, 20, 20), white);
            canvas.quad(texture, shape(60, 0, 20, 20), {1, 1, 1, 0.5f});
            const auto picture = display.read();
            expectColor(*picture, 10, 10, red);
            expectColor(*picture, 40, 10, white);
            // Half of white over the blue background: red and green are 0.5 * 1 + 0.5 * 0 = 0.5,
            // and blue is 0.5 + 0.5 = 1.
            expectColor(*picture, 70, 10, {0.5f, 0.5f, 1, 1});
            expectColor(*picture, 90, 10, {0, 0, 1, 1});
        }
}

TEST_F(CanvasTest, MirrorsByItsCorners)
{
    const auto [bottomLeft, topLeft, topRight, bottomRight] = box(0, 0, 20, 20);
    // The texture's left side goes to the first two corners given. These are now the right ones,
    // so red moves to the right.
    canvas.quad(redThenGreen(), {bottomRight, topRight, topLeft, bottomLeft}, white);
    const auto picture = display.read();
    expectColor(*picture, 2, 10, green);
    expectColor(*picture, 17, 10, red);
}

TEST_F(CanvasTest, LaysAPictureOnItsSide)
{
    auto corners = box(20, 10, 20, 20);
    std::rotate(corners.begin(), corners.begin() + 1, corners.end()); // its left side is above
    canvas.quad(redThenGreen(), corners, white);
    const auto picture = display.read();
    // Points near both ends of the upper and lower side show that the picture has made a full
    // quarter turn.
    for (const int x : {22, 38})
    {
        expectColor(*picture, x, 14, red);
        expectColor(*picture, x, 26, green);
    }
}

TEST_F(CanvasTest, ClipsWhatIsDrawnWhileTheClipStands)
{
    canvas.quad(nullptr, box(0, 0, 100, 10), red);
    canvas.clip(Rect{{10, 0}, {20, 60}});
    canvas.quad(nullptr, box(0, 10, 100, 10), red);
    // Rect takes two opposite corners, so this one reaches from x 10 to x 10 and is empty. Nothing
    // may be drawn then, at x 15 either; only the {} below lifts the clip.
    canvas.clip(Rect{{10, 0}, {10, 60}});
    canvas.quad(nullptr, box(0, 20, 100, 10), red);
    canvas.clip({});
    canvas.quad(nullptr, box(0, 30, 100, 10), red);
    const auto picture = display.read();
    const Color black{0, 0, 0, 1};
    for (const auto& [y, left, inside] :
         {std::tuple{5, red, red}, {15, black, red}, {25, black, black}, {35, red, red}})
    {
        expectColor(*picture, 5, y, left);
        expectColor(*picture, 15, y, inside);
    }
}

TEST(Display, StretchesASmallPictureOverAWholeScreen)
{
    Display large(1920, 1080);
    large.begin();
    const auto tall = std::make_shared<Texture>(8, 256);
    for (int i = 0; i < 8 * 256; ++i)
        tall->setPixel(i % 8, i / 8, i / 8 < 128 ? red : green);
    large.canvas().clip(Rect{{0, 0}, large.size()});
    // The quad starts at y -560 and is 2200 high, so the texture's middle row, where red turns to
    // green, falls on -560 + 1100 = 540, half way down the screen.
    large.canvas().quad(tall, box(-540, -560, 3000, 2200), white);
    const auto picture = large.read();
    for (int x = 0; x < 1920; x += 90)
    {
        expectColor(*picture, x, 100, red);
        expectColor(*picture, x, 1000, green);
    }
}

TEST_F(CanvasTest, LeavesNoGapBetweenNeighboursOnBrokenPixels)
{
    // Each quad ends where the next begins, at 5.8, 11.1 and so on, within a pixel. If both were
    // faded at that edge, the background would show through. Pixel 0 is only half covered and is
    // not checked.
    for (float x = 0.5f; x < 90; x += 5.3f)
        canvas.quad(nullptr, box(x, 0, 5.3f, 20), red);
    const auto picture = display.read();
    for (int x = 1; x < 90; ++x)
        expectColor(*picture, x, 10, red);
}

TEST_F(CanvasTest, AChangedTextureShowsFromThenOn)
{
    const auto texture = plain(red);
    canvas.quad(texture, box(0, 0, 20, 20), white);
    // Writing through bytes() has to be followed by changed(). The quad drawn before must stay
    // red, although the picture is read only after the change.
    std::ranges::copy(plain(green)->bytes(), texture->bytes().begin());
    texture->changed();
    canvas.quad(texture, box(30, 0, 20, 20), white);
    const auto picture = display.read();
    expectColor(*picture, 10, 10, red);
    expectColor(*picture, 40, 10, green);
}

TEST(Display, TexturesMoveBetweenDisplaysAndOutliveThem)
{
    const auto texture = plain(red);
    auto first = std::make_unique<Display>(20, 20);
    Display second(20, 20);
    // The second round returns to the first display after the other has used the texture, so
    // neither may spoil it for the other.
    for (int round = 0; round < 2; ++round)
        for (Display* display : {first.get(), &second})
        {
            display->begin();
            display->canvas().quad(texture, box(0, 0, 20, 20), white);
        }
    expectColor(*first->read(), 10, 10, red);
    expectColor(*second.read(), 10, 10, red);
    // The texture was last drawn by both displays; the end of one must not take it away from the
    // other.
    first.reset();
    second.begin();
    second.canvas().quad(texture, box(0, 0, 20, 20), white);
    expectColor(*second.read(), 10, 10, red);
}

TEST_F(CanvasTest, DrawsFarBeyondTheScreen)
{
    const auto texture = std::make_shared<Texture>(1024, 1);
    for (int x = 0; x < 1024; ++x)
        texture->setPixel(x, 0, x < 512 ? red : green);
    for (const float reach : {3000.f, 20000.f, 1e7f})
    {
        // Along x the texture coordinate is 0.5 + (x - 50) / (2 * reach), so the seam of red and
        // green stays at x 50 for each reach, and x 5 and x 95 lie on different sides of it.
        const Vertex corners[] = {{{50 - reach, reach}, white, {0, 0}},
                                  {{50 + reach, reach}, white, {1, 0}},
                                  {{50, -reach}, white, {0.5f, 0}}};
        canvas.triangles(texture, corners, std::array{0, 1, 2});
        expectColor(*display.read(), 5, 30, red);
        expectColor(*display.read(), 95, 30, green);
        // This triangle covers what lies right of x 50, so the green at x 95 turns red.
        canvas.triangles(nullptr,
                         std::array{Vertex{{50, -reach}, red}, Vertex{{50, reach}, red}, Vertex{{reach, 30}, red}},
                         std::array{0, 1, 2});
        expectColor(*display.read(), 95, 30, red);
        display.begin();
        // The slant moves the seam to about x 52 at y 30, still between the two points.
        canvas.quad(texture, sheared(50 - reach, -reach, 2 * reach, 2 * reach), white);
        expectColor(*display.read(), 5, 30, red);
        expectColor(*display.read(), 95, 30, green);
    }
}

TEST_F(CanvasTest, DrawsIntoATextureWithItsOwnTransparency)
{
    // This clip belongs to the screen: drawing into the texture must ignore it, as the pixel at
    // (7, 10) shows, and it must stand again afterwards, so that (7, 7) stays black.
    canvas.clip(Rect{{0, 0}, {5, 5}});
    const auto drawn = display.drawToTexture(20, 20, [&] {
        canvas.quad(plain({1, 0.5f, 0, 1}), box(0, 0, 10, 20), {1, 1, 1, 0.5f});
    });
    // The colour is kept whole beside an alpha of 0.5 and is not multiplied by it.
    expectColor(*drawn, 7, 10, {1, 0.5f, 0, 0.5f});
    expectColor(*drawn, 15, 10, {0, 0, 0, 0});
    canvas.quad(nullptr, box(0, 0, 20, 20), red);
    expectColor(*display.read(), 4, 4, red);
    expectColor(*display.read(), 7, 7, {0, 0, 0, 1});
}

TEST(Texture, IsNotSavedWhereTheDiskIsFull)
{
    takeReports();
    // On Linux this device can be opened, but writing to it fails for lack of space, so success
    // may not be concluded from the opening.
    EXPECT_FALSE(Texture(2, 2).savePng("/dev/full"));
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_NE(reports[0].find("No space left"), std::string::npos) << reports[0];
}

TEST(Texture, AFileThatIsNoPictureIsReported)
{
    takeReports();
    // The path is relative, so the test has to run in a folder that holds this file.
    EXPECT_FALSE(Texture::fromFile("CMakeLists.txt"));
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].rfind("CMakeLists.txt: expected a picture", 0), 0u);
}

} // namespace
