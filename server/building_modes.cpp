// How constructions end: the player opens the building once its time is over, and may pay for what is left of it.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

constexpr auto tolerance = 5s; // the game's clock runs a little ahead, and a request takes its time

enum End // as the game tells it
{
    Waited,
    AtOnce,
};

Duration leftUntil(const std::string& end)
{
    return readInstant(end) - utcNow() - tolerance;
}

// Finishing at once takes what the game has shown for the time that is left, and nothing while the tutorial teaches it.
bool payForTime(Account& player, Duration left, const Folder& tables)
{
    const bool isTaught = player.tutorial[0] == 1;
    const int64_t price = isTaught ? 0 : cashForTime(std::max<int64_t>(left.wholeSeconds(), 0), tables);
    if (player.cash < price)
        return false;
    player.cash -= price;
    return true;
}

// The building stays a site until the player has opened it: whoever has paid needn't pay again.
Reply finishBuilding(const Request& request)
{
    Account& player = request.player;
    const auto found = player.town.units.find(request.data[1].AsInt());
    const bool usesCoupon = request.data[4].AsInt() > 0; // nobody hands them out yet
    if (found == player.town.units.end() || usesCoupon)
        return {.retcd = Reply::Refused};
    TownUnit& unit = found->second;
    const bool isOver = unit.built.empty() || leftUntil(unit.built) <= Duration();
    const int64_t before = player.cash;
    const bool atOnce = request.data[3].AsInt() == AtOnce;
    if (atOnce ? !unit.built.empty() && !payForTime(player, leftUntil(unit.built), request.tables) : !isOver)
        return {.retcd = Reply::Refused};
    if (!unit.built.empty())
        unit.built = atOnce ? toText(utcNow()) : "";
    return {.data = {std::to_string(unit.guid), before - player.cash, int(atOnce)}};
}

Reply endRest(const Request& request)
{
    Account& player = request.player;
    const auto lab = player.town.units.find(request.data[1].AsInt());
    const int64_t before = player.cash;
    if (lab == player.town.units.end() || lab->second.labDone.empty() ||
        !payForTime(player, leftUntil(lab->second.labDone), request.tables))
        return {.retcd = Reply::Refused};
    lab->second.labDone.clear();
    return {.data = {std::to_string(lab->first), before - player.cash}};
}

} // namespace

const Modes buildingModes{{"verifybuild", finishBuilding}, {"instantdonelabrest", endRest}};

} // namespace quillhaven
