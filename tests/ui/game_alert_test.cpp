/*
 * Shows alerts of several types and checks where they are while they come, rest and leave. They
 * hang below the GameAlertManager's object, one at a time, and a new alert or a touch cuts the
 * current one short.
 */
#include "tests/ui/screens.h"
#include "ui/game_alert_manager.h"

namespace
{

using namespace quillhaven;

class GameAlerts : public Screens
{
protected:
    void show(GameAlertType type, const std::string& text) { alerts->StartGameAlert(type, text, 1, 40, 9500); }
    // The first child is the current alert, because a new one takes the place of the old.
    Ref<Object> alert() { return alerts->object().child(0); }

    Ref<GameAlertManager> alerts = GameAlertManager::Instance();
};

TEST_F(GameAlerts, ComeStayAndLeave)
{
    const struct
    {
        GameAlertType type;
        vec2 rest, end;
    } cases[] = {
        {TOAST_TOP, {0, 437}, {0, 660}},
        {TOAST_BOTTOM, {0, -437}, {0, -660}},
        {SLIDE_LEFT, {0, 0}, {2920, 0}},
        {SLIDE_RIGHT, {0, 0}, {-2920, 0}},
    };
    for (const auto& [type, rest, end] : cases)
    {
        show(type, "The raid begins.");
        // An alert starts away from its resting place. After 1.2 seconds it is there, and after
        // 1.9 it has reached its end.
        EXPECT_NE(vec2(alert()->position()), rest);
        player.wait(1.2);
        EXPECT_LT(glm::distance(vec2(alert()->position()), rest), 0.1f) << type;
        player.wait(0.7);
        EXPECT_LT(glm::distance(vec2(alert()->position()), end), 0.1f) << type;
    }
    show(TOAST_CENTER, "Welcome, guest!");
    player.wait(1);
    EXPECT_TRUE(player.sees("Welcome, guest!"));
    player.wait(1);
    EXPECT_FALSE(player.sees("Welcome, guest!"));
}

TEST_F(GameAlerts, TheNextOneTakesItsPlace)
{
    show(TOAST_CENTER, "One");
    player.wait(0.9);
    show(SLIDE_RIGHT, "Two");
    player.wait(0.9);
    EXPECT_FALSE(player.sees("One"));
    EXPECT_TRUE(player.sees("Two"));
    EXPECT_EQ(alerts->object().childCount(), 1);
    // That makes 1.2 seconds since the second alert began, when it should still rest in the
    // middle; the time of the first doesn't count against it.
    player.wait(0.3); // its own time
    EXPECT_LT(glm::length(alert()->position()), 0.1f);
}

TEST_F(GameAlerts, CanBeTouched)
{
    int touched = 0;
    addArea("below", {0, 0});
    show(TOAST_CENTER, "Look!");
    alert()->get<GameAlertPrefab>()->SetTouchCallback([&] { ++touched; });
    player.wait(0.4);
    player.tap("Look!");
    // The first touch has already sent the alert away, so this one must not count again.
    tap({0, 0}); // it is on its way
    EXPECT_EQ(touched, 1);
    // Untouched, a centred alert can still be seen after a whole second, so being gone after 0.8
    // is owed to the touch.
    player.wait(0.4);
    EXPECT_FALSE(player.sees("Look!"));
}

} // namespace
