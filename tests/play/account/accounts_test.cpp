// Players who change their account or their way of signing in, from the town back into the town.
#include <gtest/gtest.h>

#include <filesystem>

#include "account/auth_manager.h"
#include "core/state_manager.h"
#include "engine/report.h"
#include "game/start_game.h"
#include "net/app_client_manager.h"
#include "server/local_server.h"
#include "tests/account/platforms.h"
#include "tests/play/player.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class ChangingAccounts : public testing::Test
{
protected:
    ChangingAccounts()
    {
        takeReports();
        server.teachNewPlayers(false);
        server.dressNewPlayers(true);
    }
    ~ChangingAccounts() override { std::filesystem::remove_all(folder); }

    void begin(const std::string& device)
    {
        player.reset();
        RuntimeSettings settings = gameSettings();
        settings.playerFolder = folder + "/" + device;
        player = std::make_unique<Player>(settings);
        platforms = &useTestPlatforms();
        startGame();
        AppClientManager::Instance()->servers[100] = {server.address(), server.contentAddress()};
    }

    // Returns whose it is.
    int64_t enterTown()
    {
        const auto entered = [] {
            return StateManager::Instance()->GetLevel_2_State() == L2_PLAY_FIELD_GAME &&
                   StateManager::Instance()->game_Load_Stage == LOAD_DATA_END;
        };
        player->waitUntil(entered, 60, "the town");
        player->wait(2);
        return UserDataManager::Instance()->UserGuid();
    }

    void signIn()
    {
        AuthManager::Instance()->SignIn(e_SocialPlatformType::GooglePlay);
        player->wait(2);
    }

    const std::string folder = std::filesystem::temp_directory_path() / "accounts";
    LocalServer server{"content"};
    std::unique_ptr<Player> player;
    TestPlatforms* platforms = nullptr;
};

TEST_F(ChangingAccounts, FollowsThePlayerToAnotherDevice)
{
    begin("phone");
    const int64_t first = enterTown();
    signIn();
    EXPECT_EQ(AuthManager::Instance()->CurSocialType(), e_SocialPlatformType::None) << "linked";

    begin("tablet");
    device().id = "tablet";
    const int64_t second = enterTown();
    EXPECT_NE(second, first);
    signIn();
    player->tap("other/button");
    player->wait(1);
    EXPECT_EQ(enterTown(), first);

    begin("tablet");
    EXPECT_EQ(enterTown(), first);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(ChangingAccounts, EndsWithTheSameOneWhereThePlayerSignsInAnew)
{
    begin("phone");
    const int64_t first = enterTown();
    signIn();
    AuthManager::Instance()->SignOut(e_SocialPlatformType::GooglePlay, false);
    player->wait(0.5);
    player->tap("okBtn");
    player->waitToSee("Please select a login method.", 20);
    player->wait(1);
    player->tap("gamePlatform/button");
    EXPECT_EQ(enterTown(), first);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(ChangingAccounts, CanBeDecidedBeforeTheTown)
{
    begin("phone");
    const int64_t first = enterTown();
    signIn();
    begin("tablet");
    device().id = "tablet";
    enterTown();
    preferences().set("useGamePlatform", 1);

    begin("tablet");
    player->waitUntil([] { return bool(world().find("UIPanelUserAccount")); }, 20, "the choice");
    player->wait(1);
    player->tap("other/button");
    player->wait(0.6);
    EXPECT_EQ(enterTown(), first);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
