#include "social/profiles/photo_cut.h"

#include <gtest/gtest.h>

namespace
{

using namespace quillhaven;

PhotoCut begun(vec2 image)
{
    PhotoCut cut;
    cut.Begin(image, vec2(600), {958, 538});
    return cut;
}

TEST(PhotoCut, ThePictureBeginsAsLargeAsItCanBeCut)
{
    struct Case
    {
        vec2 image, size;
    };
    for (const auto& [image, size] :
         {Case{{3000, 2000}, {1500, 1000}}, Case{{900, 1800}, {1000, 2000}}, Case{{64, 64}, {1000, 1000}}})
        EXPECT_EQ(begun(image).size, size) << image.x;
}

TEST(PhotoCut, TheFrameStaysOnThePictureAndSlidesAlongItsEdge)
{
    PhotoCut cut = begun({1000, 1000});
    cut.MoveFrame({150, 100});
    cut.MoveFrame({100, 50}); // beyond the right edge
    EXPECT_EQ(cut.frame, vec2(150, 150));
    cut.MovePicture({-100, -20}); // would uncover the frame's right side
    EXPECT_EQ(cut.picture, vec2(0, -20));
    cut.MovePicture({30, 0});
    EXPECT_EQ(cut.picture, vec2(30, -20));
}

TEST(PhotoCut, ResizesBetweenItsLimits)
{
    PhotoCut cut = begun({3000, 2000});
    for (int i = 0; i < 100; ++i)
        cut.Resize(3);
    EXPECT_LT(cut.size.x, 2250);
    EXPECT_GT(cut.size.x, 2150);
    for (int i = 0; i < 200; ++i)
        cut.Resize(-3);
    EXPECT_GT(cut.size.y, 750);
    EXPECT_LT(cut.size.y, 800);
}

TEST(PhotoCut, AfterATurnTheFrameLiesOnThePictureAgain)
{
    PhotoCut cut = begun({3000, 2000});
    cut.MoveFrame({400, 0});
    cut.Turn();
    EXPECT_EQ(cut.frame, vec2(200, 0));
    cut.MoveFrame({0, 200}); // now there is room above
    EXPECT_EQ(cut.frame, vec2(200, 200));
    for (int i = 0; i < 3; ++i)
        cut.Turn();
    EXPECT_EQ(cut.quarterTurns % 4, 0);
    EXPECT_EQ(cut.frame, vec2(200, 200));
}

} // namespace
