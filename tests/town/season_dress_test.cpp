// What the land wears in each season.
#include <gtest/gtest.h>

#include "core/game_res_manager.h"
#include "engine/camera.h"
#include "engine/field/town_dress.h"
#include "engine/picture_maker.h"
#include "engine/pictures.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/ground/season_mood.h"

namespace
{

using namespace quillhaven;

struct SeasonDress : testing::Test
{
    SeasonDress() { world().create("Eye").add<Camera>().main = true; }

    static void expectPicture(const std::string& name) { EXPECT_TRUE(pictures().find("Town", name)) << name; }

    Runtime game{{.contentFolder = "content"}};
};

TEST_F(SeasonDress, HasAGroundForEachKindAndAPictureForEachThing)
{
    const auto land = instantiate("FieldObject/Bush/map_nature_1", {})->get<Ground>();
    for (const GroundRim& piece : land->rim)
        expectPicture(piece.picture);
    for (const std::string season : {"blossom", "summer", "autumn", "winter"})
    {
        SCOPED_TRACE(season);
        ShowSeasonMood(season, Occasion::None);
        game.frame(0.1);
        const TownDress* dress = TownDress::worn();
        ASSERT_TRUE(dress);
        ASSERT_EQ(dress->ground.size(), land->kinds.size());
        for (size_t kind = 0; kind < land->kinds.size(); ++kind)
        {
            EXPECT_EQ(dress->ground[kind].height, land->kinds[kind].height) << "things stand on it";
            for (const std::string& plant : dress->ground[kind].plants)
                expectPicture(plant);
        }
        for (const auto& [picture, other] : dress->standIns)
        {
            expectPicture(picture);
            expectPicture(other);
        }
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(SeasonDress, StaysOnAtAFair)
{
    ShowSeasonMood("winter", Occasion::Fair);
    game.frame(0.1);
    EXPECT_TRUE(TownDress::worn()->hasSnow);
    ShowSeasonMood("summer", Occasion::Fair);
    game.frame(0.1);
    EXPECT_FALSE(TownDress::worn()->hasSnow);
    world().first<SeasonMood>()->object().destroy();
    game.frame(0.1);
    EXPECT_FALSE(TownDress::worn());
}

TEST_F(SeasonDress, LaysSnowOnWhatLiesUpwards)
{
    const Picture &bare = *pictures().find("Town", "house"), &white = *pictures().find("Town", "house" + inSnow);
    ASSERT_EQ(white.size, bare.size) << "or it would stand elsewhere";
    const int middle = bare.texture->width() / 2, feet = bare.texture->height() - 4;
    int top = 0;
    while (bare.texture->pixel(middle, top).a < 1)
        ++top;
    const auto whiteness = [&](const Picture& picture, int row) {
        const Color color = picture.texture->pixel(middle, row);
        return std::min({color.r, color.g, color.b});
    };
    EXPECT_LT(whiteness(bare, top + 1), 0.5f);
    EXPECT_GT(whiteness(white, top + 1), 0.8f);
    EXPECT_EQ(white.texture->pixel(middle, feet), bare.texture->pixel(middle, feet));
}

} // namespace
