// The three-day tree gives gems three times, with a rest after each. What it has given is kept with the player: another
// tree goes on from there.
#include "buildings/three_day_tree.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct ThreeDayTree
{
    static constexpr auto part = "threeDayTree";
    int given = 0;
    std::string restEnd;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ThreeDayTree, given, restEnd)
};

TownUnit* treeOf(const Request& request)
{
    for (auto& [guid, unit] : townOf(request.player, request.tables).units)
        if (unit.kind == threeDayTree)
            return &unit;
    return nullptr;
}

void grow(TownUnit* tree, int given)
{
    if (tree)
        tree->level = std::max(tree->level, given);
}

Reply tellTree(const Request& request)
{
    const auto& state = request.player.part<ThreeDayTree>();
    grow(treeOf(request), state.given);
    return {.data = {state.restEnd, state.given}};
}

Reply payTree(const Request& request)
{
    constexpr auto rest = 24h;
    const Json& gems = tableRows(request.tables, "gamedata.json", "3day_cash_reward");
    auto& state = request.player.part<ThreeDayTree>();
    TownUnit* tree = treeOf(request);
    if (!tree || !isDue(state.restEnd) || state.given >= int(gems.size()) || request.data[1].AsInt() != state.given + 1)
        return refused();
    const Json& gift = gems.at(size_t(state.given++));
    credit(request.player, e_RewardType::Cash, 0, gift);
    state.restEnd = toText(utcNow() + rest);
    grow(tree, state.given);
    return {.data = {state.restEnd, state.given, gift}};
}

} // namespace

const Modes threeDayTreeModes{{"threeevent", tellTree}, {"threeeventreward", payTree}};

} // namespace quillhaven
