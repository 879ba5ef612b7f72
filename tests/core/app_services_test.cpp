#include <gtest/gtest.h>

#include "core/app_services.h"

#include "core/game_util_manager.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

struct CountingPhone : Notifications
{
    int cleared = 0;
    void cancelAll() override { ++cleared; }
};

TEST(AppServices, NotificationsAreForThoseWhoAreAway)
{
    Runtime game({});
    auto phone = std::make_unique<CountingPhone>();
    const int& cleared = phone->cleared;
    game.services.notifications = std::move(phone);
    GameUtilManager::Instance();

    game.world.tellFocus(false);
    EXPECT_EQ(cleared, 0);
    game.world.tellPause(true); // registered anew
    EXPECT_EQ(cleared, 1);
    game.world.tellPause(false);
    game.world.tellFocus(true);
    EXPECT_EQ(cleared, 2);
}

TEST(AppServices, TheGameClosesWithItsNotificationsOrWithout)
{
    Runtime game({});
    int quits = 0;
    game.services.quit = [&] { ++quits; };
    auto phone = std::make_unique<CountingPhone>();
    const int& cleared = phone->cleared;
    game.services.notifications = std::move(phone);

    CloseApp(false);
    EXPECT_EQ(cleared, 0);
    CloseApp(true);
    EXPECT_EQ(cleared, 1);
    EXPECT_EQ(quits, 2);
}

} // namespace
