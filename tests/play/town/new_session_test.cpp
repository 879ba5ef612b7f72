// After a broken line and "OK" everything begins anew: nothing of the former session lives on, and nothing is missing.
#include "adventures/night_action/night_action_manager.h"
#include "net/db_send_manager.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"

namespace
{

using namespace quillhaven;

class NewSession : public InTown
{
protected:
    void begin() // the popup's "OK" leads here
    {
        DBSendManager::Instance()->MoveStartScene();
        player->wait(1);
        playOn(*player);
    }
};

TEST_F(NewSession, LeavesTrollsWhereTheyCame)
{
    constexpr int friendId = 115, trolls = 1;
    visitTown(*player, friendId);
    NightActionManager::Instance()->StartNightFriend(trolls, 0);
    player->waitToSee("Trolls in my carrots!");
    begin();
    player->wait(20);
    const auto monsters = world().find("NightCharGroup");
    EXPECT_TRUE(!monsters || monsters->children().empty());
    EXPECT_FALSE(player->sees("Trolls in my carrots!"));
    EXPECT_TRUE(StateManager::Instance()->IsTownQuiet());
}

TEST_F(Road, ResidentsAreThereAlsoAfterABrokenStart)
{
    const auto player = begin();
    server.faults.play(serverError, "eventmap");
    player->waitToSee("OK", 60);
    server.faults.end();
    player->tap("OK");
    playOn(*player);
    player->wait(2);
    const auto residents = CitizenManager::Instance()->GetVipGroup();
    EXPECT_TRUE(residents->active());
    EXPECT_FALSE(residents->children().empty());
}

} // namespace
