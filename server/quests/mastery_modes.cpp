/*
 * Teaches all buildings of one kind their next step, paid with gold and materials, or in the
 * tutorial with whatever the player has. The request names one building, whose mastery tells which
 * step comes next. Payment is taken line by line, so a refusal can come after some of it is gone;
 * the caller of the mode then undoes the account.
 */
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/quests/mastery.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

// [kind, tab, rewards, grades of steps of [material, amount], order, level from which it is open]
const Json& masteryOf(const Folder& tables, int kind)
{
    // Null stands for a kind that has no mastery; learn tests for it before it reads a column.
    static const Json none;
    const Json& rows = tableRows(tables, "mastery.json");
    const auto row = std::ranges::find_if(rows, [=](const Json& row) { return row.at(0) == kind; });
    return row != rows.end() ? *row : none;
}

// The materials of the next step; null at the end.
const Json* nextStep(const Json& mastery, int learnt)
{
    // Steps are counted through all grades. With two grades of five steps, 7 learnt skips the
    // first grade, leaves 2, and gives the third step of the second.
    for (const Json& grade : mastery.at(3))
    {
        if (size_t(learnt) < grade.size())
            return &grade[size_t(learnt)];
        learnt -= int(grade.size());
    }
    return nullptr;
}

int64_t priceOfSteps(const Json& prices, int steps)
{
    // Past the end of the table, the last price holds.
    return prices.empty() ? 0 : prices[std::min(size_t(steps), prices.size() - 1)].at(1).get<int64_t>();
}

bool pay(Account& player, int64_t price, const Json& materials)
{
    // Gold may drop below zero on the way, since the price and gold lines among the materials both
    // take from it. Only the sum is judged, at the end.
    player.gold -= price;
    for (const Json& line : materials)
        if (line.at(0) == goldLine)
            player.gold -= line.at(1).get<int64_t>();
        else if (!take(player, line.at(0), line.at(1)))
            return false;
    return player.gold >= 0;
}

// The tutorial teaches it for what the player has.
void payTaught(Account& player, const Json& materials)
{
    for (const Json& line : materials)
    {
        int64_t& held = player.materials[line.at(0)];
        // Takes no more than there is: 3 held and 5 asked leaves 0.
        held -= std::min(held, line.at(1).get<int64_t>());
    }
}

Reply learn(const Request& request)
{
    Account& player = request.player;
    const auto unit = player.town.units.find(request.data[1].AsInt());
    const int kind = Number(request.data[2]);
    const Json& mastery = masteryOf(request.tables, kind);
    // The order matters: the unit must exist before its kind is read, and the mastery before its
    // level. Levels that are full but not yet told to the player count as reached.
    if (unit == player.town.units.end() || unit->second.kind != kind || mastery.is_null() ||
        standingOf(player, request.tables).level < mastery.at(5))
        return refused();

    const Json* materials = nextStep(mastery, unit->second.mastery);
    const Json& prices = tableRows(request.tables, "masteryGold.json");
    int& steps = player.part<Mastery>().steps;
    // The account must be at this point of the tutorial as well; the request's word alone does not
    // spare the price.
    const bool isTaught = player.tutorial[0] == 1 && request.data[5].AsInt() == 1;
    if (!materials || (!isTaught && !pay(player, priceOfSteps(prices, steps), *materials)))
        return refused();
    if (isTaught)
        payTaught(player, *materials);

    // Stops at the size of the table, where the price no longer changes.
    steps = std::min(steps + 1, int(prices.size()));
    // Raises each unit of the kind, the named one included, so that they stay level and any of
    // them can name the next step.
    for (auto& [guid, other] : player.town.units)
        other.mastery += other.kind == kind;
    return {};
}

} // namespace

const Modes masteryModes{{"funitgradeupdate", learn}};

} // namespace quillhaven
