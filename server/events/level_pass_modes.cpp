// Rewards for levels: one for everybody, and more for those who have bought the pass.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/shops/purchases.h"

namespace quillhaven
{

namespace
{

enum LevelSide
{
    FreeSide = 1,
    PaidSide,
};

struct LevelPass
{
    static constexpr auto part = "levelPass";
    std::set<int64_t> taken, takenPaid; // levels
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(LevelPass, taken, takenPaid)
};

Reply tellLevelPass(const Request& request)
{
    const auto& pass = request.player.part<LevelPass>();
    std::set<int64_t> levels = pass.taken;
    levels.insert(pass.takenPaid.begin(), pass.takenPaid.end());
    Reply reply;
    for (const int64_t level : levels)
        reply.data.push_back({level, int(pass.taken.contains(level)), int(pass.takenPaid.contains(level))});
    return reply;
}

Reply rewardLevel(const Request& request)
{
    constexpr int levelPasses = 20; // as purchases are counted
    Account& player = request.player;
    const int64_t level = request.data[1].AsInt(), side = request.data[2].AsInt();
    const Json& rows = tableRows(request.tables, "levelpass.json");
    const auto row = std::ranges::find_if(rows, [&](const Json& each) { return each.at(0) == level; });
    if (row == rows.end() || standingOf(player, request.tables).level < level || (side != FreeSide && side != PaidSide))
        return refused();
    if (side == PaidSide && player.part<Purchases>().count(levelPasses, row->at(3)) == 0)
        return refused();
    auto& pass = player.part<LevelPass>();
    if (!(side == PaidSide ? pass.takenPaid : pass.taken).insert(level).second)
        return refused();
    const Json rewards = side == PaidSide ? row->at(2) : Json::array({row->at(1)});
    for (const Json& reward : rewards)
        credit(player, reward);
    return {.data = rewards};
}

} // namespace

const Modes levelPassModes{{"mylevelpass", tellLevelPass}, {"getlevelpass", rewardLevel}};

} // namespace quillhaven
