/*
 * Starts the game up to the company logo on different devices. The first test gives the phone's
 * system and permissions and looks at what is asked and how long the logo takes to come. The
 * second replaces the logo with one in notch test mode, types into it and checks that the start
 * waits for the last tap.
 */
#include <gtest/gtest.h>

#include "game/main_logo.h"

#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "game/start_game.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;

// Gives one fixed answer for all permissions and writes down each request, without ever granting
// anything.
struct AskingPhone : Permissions
{
    bool allowed = false;
    std::vector<std::string> asked;

    bool granted(std::string_view) const override { return allowed; }
    void request(std::string_view permission) override { asked.emplace_back(permission); }
};

bool logoStands()
{
    return StateManager::Instance()->GetLevel_2_State() == L2_PLAY_Logo_Company;
}

TEST(MainLogo, AsksNewerPhonesOnceWhetherItMayNotify)
{
    const struct
    {
        const char* system;
        bool granted, asks;
    } cases[] = {
        {"Android OS 12 / API-32", false, false},
        {"Android OS 13 / API-33", true, false},
        {"Android OS 13 / API-33", false, true},
    };
    for (const auto& [system, granted, asks] : cases)
    {
        SCOPED_TRACE(system);
        Player player(gameSettings());
        player.game.device.system = system;
        auto phone = std::make_unique<AskingPhone>();
        phone->allowed = granted;
        // Taken before the phone is moved away. The move passes on only the pointer, so the list
        // stays where it is and this reference stays good.
        const auto& asked = phone->asked;
        player.game.services.permissions = std::move(phone);
        startGame();
        player.waitUntil(logoStands);
        // The flag serves as the count: false makes an empty list and true a list with one entry,
        // so asking twice would fail too.
        EXPECT_EQ(asked, std::vector<std::string>(asks, "android.permission.POST_NOTIFICATIONS"));
        EXPECT_NEAR(Time::clock, asks ? 0.3 : 0.2, 0.06);
    }
}

TEST(MainLogo, TheNotchTestHoldsEverythingBackUntilItStarts)
{
    Player player(gameSettings());
    player.game.device.model = "Phone X2";
    world().loadScene(INTRO_SCENE);
    // Lets the scene begin, so that its own logo exists. That logo is then removed and the work
    // state reset, or its start would mix with that of the new one.
    player.wait(0.01);
    world().first<CMainLogo>()->object().destroy();
    StateManager::Instance()->curWorkState.init();
    instantiate(Layout::parse(R"({"CMainLogo": {"gIsNotchTest": true}})"), "notch test", {});

    const auto tap = [&](vec2 at) {
        player.game.input.press(leftButton, at);
        player.game.input.release(leftButton, at);
        player.wait(0.05);
    };
    tap({200, 50});
    player.type("X2");
    tap({200, 130});
    player.type("60");
    player.wait(1);
    EXPECT_EQ(StateManager::Instance()->GetLevel_1_State(), L1_NO_WORK);

    // Counted from the right edge, so the tap meets its target at any screen width.
    tap({screenSize().x - 175, 125});
    player.waitUntil(logoStands);
    EXPECT_TRUE(ResolutionManager::Instance()->IsNotch());
    EXPECT_EQ(ResolutionManager::Instance()->NotchOffset(), 60);
}

} // namespace
