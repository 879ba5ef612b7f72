// What the land wears in each season.
#include <filesystem>
#include <regex>

#include <gtest/gtest.h>

#include "core/game_res_manager.h"
#include "engine/camera.h"
#include "engine/field/town_dress.h"
#include "engine/files.h"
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

    static void expectPicture(const std::string& name, const std::string& atlas = "Town")
    {
        EXPECT_TRUE(pictures().find(atlas, name)) << name;
    }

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
            expectPicture(picture, ""); // screens show the land, too
            expectPicture(other, "");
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

TEST_F(SeasonDress, LeavesBattlementsInSight)
{
    const Picture &bare = *pictures().find("Town", "castle_walls"),
                  &white = *pictures().find("Town", "castle_walls" + inSnow);
    const int width = bare.texture->width(), height = bare.texture->height();
    const int battlement = int(20 * float(height) / bare.size.y);
    int buried = 0; // columns; on steep roofs some are
    for (int x = 0; x < width; ++x)
    {
        int top = 0, deep = 0;
        while (top < height && bare.texture->pixel(x, top).a < 1)
            ++top;
        while (top + deep < height && white.texture->pixel(x, top + deep) != bare.texture->pixel(x, top + deep))
            ++deep;
        buried += deep >= battlement;
    }
    EXPECT_LT(buried, width / 20);
}

// Each picture of the open air that a screen shows has its twin in snow.
TEST_F(SeasonDress, IsSeenBehindButtons)
{
    ShowSeasonMood("winter", Occasion::None);
    game.frame(0.1);
    const std::filesystem::path layouts = "content/layouts";
    const std::regex openAir("\"OpenAir\": \\{\"spriteName\": \"(\\w+)\"");
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(layouts))
    {
        const std::string text = Folder(layouts).read(file.path().lexically_relative(layouts).string()).value_or("");
        for (std::sregex_iterator found(text.begin(), text.end(), openAir), end; found != end; ++found, ++count)
            EXPECT_NE(TownDress::pictureOf((*found)[1], false), (*found)[1]);
    }
    EXPECT_GT(count, 10);
}

} // namespace
