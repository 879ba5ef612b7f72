// To a neighbour's town and home again.
#include "tests/play/visits.h"

#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

using Visits = InTown;

std::multiset<std::array<int, 3>> whatStands()
{
    std::multiset<std::array<int, 3>> stands;
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
        stands.insert({unit->unit_index, unit->pos_x, unit->pos_z});
    return stands;
}

TEST_F(Visits, LeadToANeighbourToTheNextAndHome)
{
    const auto atHome = whatStands();
    visitTown(*player, quilla);
    EXPECT_TRUE(IsFriendTown());
    EXPECT_TRUE(player->sees("Quilla"));
    tap("friendPhotoGobj/friendName");
    EXPECT_TRUE(IsOpen(e_UiPanel_UserInfo));
    closeAll();
    const auto atQuillas = whatStands();
    EXPECT_NE(atQuillas, atHome);
    show("Visit to Quilla");

    visitTown(*player, 115);
    EXPECT_NE(whatStands(), atQuillas);

    comeHome(*player);
    EXPECT_TRUE(IsOwnTown());
    EXPECT_EQ(whatStands(), atHome);
    EXPECT_EQ(StateManager::Instance()->visitfriendData.friendUserId, 0);
    expectAgreement();
    tap("MenuOpen/Build");
    EXPECT_TRUE(IsOpen(e_UiPanel_Building)) << "the town doesn't listen any more";
    show("Home again");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// What the host wanted to say waits for nobody who has gone.
TEST_F(Visits, LeaveTheHostsWordsBehind)
{
    constexpr int elephant = 301;
    VisitTown({.friendUserId = quilla, .shopList = {elephant}});
    player->waitUntil([] { return IsFriendTown() && isTownPlayed(); }, 30, "her town");
    DBSendManager::Instance()->MoveStartScene(); // as after a broken connection
    player->wait(1);
    playOn();
    player->wait(4);
    EXPECT_TRUE(IsOwnTown());
    EXPECT_FALSE(IsOpen(e_UiPanel_Conv));
}

} // namespace
