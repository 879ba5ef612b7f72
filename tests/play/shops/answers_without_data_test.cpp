// A server may say no more than that all went well. The game books what the player has seen, and asks nobody for ever.
#include "data/cash_prices.h"
#include "server/shops/orders.h"
#include "shops/cash_swaps.h"
#include "tests/play/among_neighbours.h"

namespace
{

using namespace quillhaven;

class AnswersWithoutData : public InTown
{
protected:
    AnswersWithoutData()
        : InTown([](Account& account) {
              account.level = 24;
              account.cash = 500;
          })
    {}

    void leaveOut(const std::string& mode) { server.faults.play({.members = {{"data", Json::array()}}}, mode); }

    std::map<std::string, int> allAsked() // since the last time, by mode
    {
        std::map<std::string, int> times;
        for (const auto& request : server.takeReceived())
            if (!request.json.empty()) // else it has asked for a file
                ++times[Json::parse(request.json).at("mode")];
        return times;
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(AnswersWithoutData, AreNotAskedForEver)
{
    constexpr int lotteryHouse = 615, most = 4;
    using Buildings = std::vector<TownUnit>;
    const Buildings boards{{.kind = firstElephantBoard, .x = 13, .z = 45},
                           {.kind = dragonBoard, .x = 20, .z = 45},
                           {.kind = whaleBoard, .x = 21, .z = 40},
                           {.kind = lotteryHouse, .x = 26, .z = 45}},
        shops{{.kind = marketBuilding, .x = 24, .z = 38},
              {.kind = townShop, .x = 13, .z = 45},
              {.kind = tradeHouse, .x = 24, .z = 45}};
    for (const char* mode :
         {"npcstore",    "npcorders",     "npcorderall",        "npcaddorder",       "npcshoprewardlist", "soclist",
          "socmyshop",   "socscinfo",     "tradeblockinfo",     "friends",           "spgiftlist",        "mycarelist",
          "postboxstat", "communitystat", "friendaddeventinfo", "eventinfo",         "eventbwinfo",       "eventmap",
          "mylevelpass", "surveyinfo",    "rouletteinfo",       "dailybonusinfo",    "dailynewinfo",      "mygoodscnt",
          "mpackinfo",   "mybank",        "threeevent",         "seasonshophistory", "tradeinfo"})
        leaveOut(mode);
    for (const Buildings& buildings : {boards, shops})
    {
        changeAccount([&](Account& account) {
            for (int64_t guid = 9000; guid < 9010; ++guid)
                account.town.units.erase(guid);
            for (int64_t guid = 9000; TownUnit building : buildings)
            {
                building.guid = guid;
                account.town.units[guid++] = building;
            }
        });
        enter();
        player->wait(3);
        allAsked();
        for (const TownUnit& building : buildings)
        {
            FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(building.kind));
            player->wait(7);
            for (const auto& [mode, times] : allAsked())
            {
                const int cards = mode == "npcaddorder" ? 10 : 1; // each asks every two seconds
                EXPECT_LE(times, cards * most) << mode << " by " << building.kind;
            }
            show("silent-" + std::to_string(building.kind));
            closeAll();
        }
    }
}

TEST_F(AnswersWithoutData, LeaveThePriceAsThePlayerHasSeenIt)
{
    constexpr int points = 30;
    const int64_t before = cash(), had = UserDataManager::Instance()->GetSocialPoint();
    leaveOut("swapcashforsp");
    DBSend_GetSwapCashForSp(points);
    player->wait(1);
    EXPECT_EQ(cash(), before - TransNeedSocialpointCash(points));
    EXPECT_EQ(UserDataManager::Instance()->GetSocialPoint(), had + points);
    expectAgreement();
}

} // namespace
