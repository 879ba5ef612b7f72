#include "minigames/play_display.h"

#include "tests/ui/screens.h"

namespace
{

using namespace quillhaven;

class PlayDisplay : public Screens
{
protected:
    template <class Shown>
    Ref<Shown> lay(const std::string& name, vec2 place)
    {
        const Ref<Object> shown =
            add(R"({"name": ")" + name + R"(", "template": "Prefabs/Q_UI_Prefabs/UI_MiniGame/)" + name + "\"}");
        shown->setPosition(vec3(place, 0));
        return shown->get<Shown>();
    }

    void keep(const std::string& name) // a picture, for whoever wants to see it
    {
        if (const char* folder = std::getenv("PICTURES"))
            player.game.picture()->savePng(folder + ("/" + name + ".png"));
    }
};

// Its owner waits for what it shows.
struct Announcer : Component
{
    bool isOver = false;

    Sequence Announce(Ref<PlayBanner> banner, Ref<PlayCountdown> countdown)
    {
        co_await banner->Pass();
        co_await countdown->Count(2);
        isOver = true;
    }
};

TEST_F(PlayDisplay, AnnouncesAndCounts)
{
    const auto banner = lay<PlayBanner>("PlayBanner", {0, 100});
    banner->entrance = {-1600, 0, 0};
    banner->exit = {1600, 0, 0};
    banner->Write("15 seconds more!", "item_hourglass");
    auto& announcer = banner->object().parent()->add<Announcer>();
    announcer.start(announcer.Announce(banner, lay<PlayCountdown>("PlayCountdown", {0, 0})));
    player.wait(1);
    EXPECT_EQ(banner->object().position(), vec3(0, 100, 0));
    keep("banner");
    player.waitToSee("2", 3);
    EXPECT_FALSE(player.sees("seconds"));
    player.waitToSee("1", 2);
    keep("countdown");
    player.waitToSee("GO!", 2);
    player.wait(1);
    EXPECT_TRUE(announcer.isOver);
    EXPECT_FALSE(player.sees("GO!"));
}

TEST_F(PlayDisplay, ShowsHowThePlayGoes)
{
    const auto clock = lay<PlayClock>("PlayClock", {-300, 300});
    const auto score = lay<PlayScore>("PlayScore", {100, 300});
    const auto clovers = lay<PlayClovers>("PlayClovers", {400, 300});
    clock->Begin(60);
    score->Begin(12);
    clovers->Begin();

    score->Show(12);
    EXPECT_TRUE(player.sees("12"));
    score->Show(13);
    clovers->Win({0, 0, 0}, 2);
    clock->Show(9.47f);
    player.wait(0.2);
    keep("play");
    EXPECT_EQ(clovers->Won(), 2);
    EXPECT_TRUE(player.sees("0")); // it is still on its way
    player.wait(0.5);
    EXPECT_EQ(player.texts(), (std::vector<std::string>{"9", "4", "13", "Best score", "13", "2"}));
    clovers->Win({0, 0, 0});
    clovers->Begin();
    player.wait(1);
    EXPECT_TRUE(player.sees("0")) << "a new play has won nothing";
}

} // namespace
