#include "net/told_cost.h"

#include "net/db_send_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

using ToldCosts = InTown;

// What somebody has paid for the time that was left. Other servers may begin their answers with any number.
TEST_F(ToldCosts, CorrectWhatWasPaidOnlyWhereThereIsOne)
{
    constexpr int paid = 30;
    const auto cash = [] { return UserDataManager::Instance()->GetCash(); };
    const int64_t before = cash();
    const Json silent = {{"retcd", 0}, {"cost", nullptr}, {"data", {"", Json::array(), Json::array(), 28}}};
    Json told = silent;
    told["cost"] = 28;
    for (const auto& [mode, ping] : {std::pair("npcstorerefresh", std::vector<PostValue>{paid}),
                                     {"instantfeedwait", {1, paid}},
                                     {"instantprodtask", {paid}}})
    {
        SCOPED_TRACE(mode);
        expectRefused(mode);
        server.faults.play({.members = silent}, mode, 1);
        Send(mode, {1}, {.ping = ping});
        player->wait(1);
        EXPECT_EQ(cash(), before);
        server.faults.play({.members = told}, mode, 1);
        Send(mode, {1}, {.ping = ping});
        player->wait(1);
        EXPECT_EQ(cash(), before + 2);
        UserDataManager::Instance()->AddCash(-2);
    }
}

} // namespace
