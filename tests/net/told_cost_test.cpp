#include "net/told_cost.h"

#include "net/db_send_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

using ToldCosts = InTown;

// What somebody has paid for the time that was left.
TEST_F(ToldCosts, CorrectWhatWasPaidOnlyWhereThereIsOne)
{
    constexpr int paid = 30;
    const auto cash = [] { return UserDataManager::Instance()->GetCash(); };
    const int64_t before = cash();
    const Json none = Json::array();
    for (const auto& [mode, ping, cost] :
         {std::tuple("npcstorerefresh", std::vector<PostValue>{paid}, Json{"", none, none, 28}),
          {"instantfeedwait", {1, paid}, Json{28}},
          {"instantprodtask", {paid}, Json{0, 0, 28}}})
    {
        SCOPED_TRACE(mode);
        expectRefused(mode);
        server.faults.play({.members = {{"retcd", 0}, {"data", none}}}, mode, 1);
        Send(mode, {1}, {.ping = ping});
        player->wait(1);
        EXPECT_EQ(cash(), before);
        server.faults.play({.members = {{"retcd", 0}, {"data", cost}}}, mode, 1);
        Send(mode, {1}, {.ping = ping});
        player->wait(1);
        EXPECT_EQ(cash(), before + 2);
        UserDataManager::Instance()->AddCash(-2);
    }
}

} // namespace
