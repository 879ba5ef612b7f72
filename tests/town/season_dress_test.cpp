// What the land wears in each season.
#include <gtest/gtest.h>

#include "core/game_res_manager.h"
#include "engine/camera.h"
#include "engine/field/town_dress.h"
#include "engine/joined_files.h"
#include "engine/json.h"
#include "engine/picture_maker.h"
#include "engine/pictures.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/ground/season_mood.h"
#include "town/people/figures.h"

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

    static bool isEmoji(const std::string& name) { return uint8_t(name[0]) > 127; }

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
            if (!isEmoji(picture))
                expectPicture(picture, ""); // screens show the land, too
            if (!other.empty())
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

// A season takes the wheat out of a field, but no step out of the way to a prize.
TEST_F(SeasonDress, LeavesEachWayWhole)
{
    pictureMaker = drawFigure;
    ShowSeasonMood("winter", Occasion::None);
    game.frame(0.1);
    for (const std::string play : {"tower", "road", "blocks", "cards", "chase", "run", "snacks"})
    {
        const Picture* way = pictures().find("UI/UIEvent_Texture/" + play, play + "_detail");
        ASSERT_TRUE(way) << play;
        const Texture& drawn = *way->texture;
        const int middle = drawn.width() / 2, row = drawn.height() * 36 / 100; // of the three circles
        int shown = 0;
        for (int x = middle - 60; x < middle + 60; ++x)
            shown += drawn.pixel(x, row) != drawn.pixel(middle - 80, row);
        EXPECT_GT(shown, 0) << play;
    }
}

// All pictures that say so keep their size, or what stands in them would move, and next to nothing in them stays green.
TEST_F(SeasonDress, IsSeenBehindButtons)
{
    const auto greenness = [](const Texture& texture) {
        int green = 0, all = 0;
        for (int y = 0; y < texture.height(); y += 3)
            for (int x = 0; x < texture.width(); x += 3)
                if (const Color color = texture.pixel(x, y); color.a > 0.5f)
                    ++all, green += color.g > 1.25f * std::max(color.r, color.b);
        return float(green) / float(std::max(all, 1));
    };
    pictureMaker = drawFigure; // people stand there

    constexpr float tree = 130, largest = 1000; // it takes long to draw more
    std::map<std::string, vec2> sizes;
    const OrderedJson files = readJoinedFiles("content/pictures", 2);
    for (const std::string season : {"summer", "winter"})
    {
        ShowSeasonMood(season, Occasion::None);
        game.frame(0.1);
        for (const auto& [atlas, entries] : files.items())
            for (const auto& [name, layers] : entries.items())
            {
                if (!entries.is_object() || !(layers.is_array() ? layers[0] : layers).contains("isOpenAir"))
                    continue;
                SCOPED_TRACE(atlas + '/' + name);
                const Picture* picture = pictures().find(atlas, name);
                ASSERT_TRUE(picture);
                const vec2 size = sizes.emplace(atlas + '/' + name, picture->size).first->second;
                if (season == "summer" || size.x < tree)
                    continue;
                EXPECT_LT(glm::length(picture->size - size), 0.06f * size.y);
                if (size.x <= largest)
                    EXPECT_LT(greenness(*picture->texture), 0.08f);
            }
    }
    EXPECT_GT(sizes.size(), 50u);
}

} // namespace
