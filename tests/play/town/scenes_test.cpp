// What happens in the town by itself: its little scenes, its nights and its weather.
#include "tests/play/in_town.h"
#include "town/ground/game_light_manager.h"
#include "town/ground/weather_effect.h"
#include "town/people/char_ani_controller.h"
#include "town/scenes/field_ani_manager.h"
#include "ui/field_hud.h"

namespace
{

using namespace quillhaven;

struct Scenes : InTown
{
    // As the tables know them, without their own rows.
    void play(int character, int step, std::vector<std::string> values, vec3 focus = vec3(0))
    {
        Json row{1, focus.x, focus.y, focus.z, character, 0, step};
        for (size_t i = 0; i < 7; ++i)
            row.push_back(i < values.size() ? values[i] : "0");
        ASSERT_TRUE(fieldAniAllData.loadText(Json::array({row}).dump()));
        FieldAniManager::Instance()->FieldAni_Start(1, 1);
    }

    static Ref<Object> actor(int character)
    {
        for (const auto& one : world().find("FieldAniCharGroup")->getBelow<CharAniController>())
            if (one->CharIndex == character)
                return one->object();
        return {};
    }

    float brightness() const
    {
        const auto picture = player->game.picture();
        float sum = 0;
        for (int y = 200; y < 600; y += 8)
            for (int x = 200; x < 1000; x += 8)
                sum += picture->pixel(x, y).g;
        return sum / 50 / 100;
    }
};

TEST_F(Scenes, ACharacterComesWalksAboutAndGoes)
{
    enum
    {
        Comes = 1,
        Goes = 2,
        Walks = 3,
        Acts = 6,
        Feels = 7,
        Appears = 25
    };
    constexpr int guard = 1;
    const auto look = world().findTagged("LookObject");
    play(guard, Comes, {"14", "39"}, {9, 40, 1});
    player->wait(2);
    EXPECT_LT(glm::distance(look->worldPosition(), vec3(9, 0, -40)), 0.1f);
    ASSERT_TRUE(actor(guard));
    EXPECT_EQ(actor(guard)->worldPosition(), vec3(14, 0, -39));

    play(guard, Comes, {"1", "1"}); // is there already
    play(guard, Walks, {"11", "39"});
    player->wait(1.5);
    EXPECT_NEAR(actor(guard)->worldPosition().x, 12.5f, 0.1f);
    player->wait(2);
    EXPECT_NEAR(actor(guard)->worldPosition().x, 11, 0.1f);

    play(guard, Acts, {"None_Hello"});
    play(guard, Feels, {"1"});
    player->wait(0.5);
    const auto bubbles = GetFieldHudGroup(e_FieldBalloonGroup::EmotionHUD);
    EXPECT_EQ(bubbles->childCount(), 1u);
    play(guard, Appears, {"9", "38"});
    EXPECT_EQ(actor(guard)->worldPosition(), vec3(9, 0, -38));
    play(guard, Goes, {});
    player->wait(0.1);
    EXPECT_FALSE(actor(guard));
    EXPECT_EQ(bubbles->childCount(), 0u);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Scenes, NightFallsOnTheTownAndEnds)
{
    const float day = brightness();
    GameLightManager::Instance()->object().destroy(); // a day is too long to wait for: the next one ends soon
    const auto light = GameLightManager::Instance();
    light->dayTime = 5;
    FieldInputManager::Instance()->SelectUnitObjectScreenShot(); // not while a picture is taken
    player->wait(2 * light->dayTime + light->nightTime / 2);
    EXPECT_GT(brightness(), 0.9f * day);
    tap("Buttons/cancel");
    player->wait(light->nightTime / 2);
    EXPECT_LT(brightness(), 0.8f * day);
    show("night");
    light->dayTime = 1200;
    player->wait(light->nightTime);
    EXPECT_GT(brightness(), 0.9f * day);
}

TEST_F(Scenes, RainAndMistComeAndGo)
{
    const auto light = GameLightManager::Instance();
    const auto sky = world().findTagged("UI_Effect");
    const auto falls = [&] {
        std::string names;
        for (const auto& particles : sky->getBelow<Particles>())
            names += particles->count() > 0 ? particles->object().name + ' ' : "";
        return names;
    };
    EXPECT_EQ(falls(), "");
    light->ShowRain(true);
    player->wait(5);
    EXPECT_EQ(falls(), "Mist Rain ");
    light->ShowFirSmoke(true);
    player->wait(5);
    EXPECT_EQ(falls(), "Mist ");
    light->ShowTornado(true);
    player->wait(5);
    EXPECT_EQ(falls(), "Mist Rain ");
    light->ShowRain(false);
    player->wait(15);
    EXPECT_EQ(falls(), "");
}

} // namespace
