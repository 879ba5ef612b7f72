#include "tests/play/player.h"

#include "engine/ui/button.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

class PlayerTest : public TouchScreen
{
protected:
    Ref<Object> addPopup(const std::string& name, int depth, const std::string& text)
    {
        const auto popup = add(R"({"name": ")" + name + R"(", "Panel": {"depth": )" + std::to_string(depth) + R"(},
            "TouchArea": {"size": [1920, 1080]}, "children": [
                {"name": "Text", "position": [0, 200, 0], "Label": {"text": ")" +
                               text + R"("}},
                {"name": "OK", "TouchArea": {}, "Sprite": {"depth": 1}, "Button": {}, "children": [
                    {"name": "Label", "Label": {"text": "[ffcc00]OK[-]", "depth": 2}}]}]})");
        popup->child("OK")->get<Button>()->onClick = {[popup] { popup->setActive(false); }};
        return popup;
    }

    // What the error says, or nothing.
    template <class F>
    std::string errorOf(const F& act)
    {
        try
        {
            act();
        }
        catch (const std::runtime_error& error)
        {
            return error.what();
        }
        return {};
    }
};

TEST_F(PlayerTest, TouchesWhatIsOnTop)
{
    const auto above = addPopup("Above", 2, "Sure?"), below = addPopup("Below", 1, "Sell it?");
    player.tap("OK");
    EXPECT_TRUE(below->active() && !above->active());
    EXPECT_EQ(player.texts(), (std::vector<std::string>{"Sell it?", "OK"}));
    player.tap("Below/OK");
    EXPECT_FALSE(player.sees("Sell"));
}

TEST_F(PlayerTest, TellsWhatStoodOnTheScreenInstead)
{
    addPopup("Below", 1, "Sell it?");
    addPopup("Above", 2, "Sure?");
    const std::string stood = "; on the screen stood:\n  Sell it?\n  OK\n  Sure?\n  OK";
    EXPECT_EQ(errorOf([&] { player.tap("Buy"); }), "there is no \"Buy\" to touch" + stood);
    EXPECT_EQ(errorOf([&] { player.tap("Below/OK"); }), "a touch does not reach \"Below/OK\" below \"OK\"" + stood);
    EXPECT_EQ(errorOf([&] { player.waitToSee("Sold", 2); }), "waited 2 s in vain for \"Sold\"" + stood);
    EXPECT_NEAR(Time::clock, 2, 0.1);
}

TEST_F(PlayerTest, TheClockWaitsForWorkers)
{
    bool done = false;
    const auto work = [] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        return 1;
    };
    player.game.jobs.run("slow", work, [&](int) { done = true; });
    player.waitUntil([&] { return done; }, 0.1);
}

} // namespace
