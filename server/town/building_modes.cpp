// How constructions end: the player opens the building once its time is over, and may pay for what is left of it.
#include <algorithm>

#include "server/coupons.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"

namespace quillhaven
{

namespace
{

enum End // as the game tells it
{
    Waited,
    AtOnce,
};

// By the step of the tutorial in which the player is; hints that stand beside it teach something else.
bool isTaughtToFinish(const Account& player, const Folder& tables)
{
    enum
    {
        Step = 1,
        Action = 4,
    };
    const bool isLed = player.tutorial[0] == 1;
    return isLed && std::ranges::any_of(tableRows(tables, "tutorial.json"), [&](const Json& row) {
               return row.at(Step) == player.tutorial[1] && row.at(Action) == "PopupOk";
           });
}

// Finishing at once takes what the game has shown for the time that is left, and nothing while the tutorial teaches it.
bool payForTime(Account& player, Duration left, const Folder& tables)
{
    const int64_t price = isTaughtToFinish(player, tables) ? 0 : cashForTime(left, tables);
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
    if (found == player.town.units.end())
        return refused();
    TownUnit& unit = found->second;
    const int64_t before = player.cash;
    const bool atOnce = request.data[3].AsInt() == AtOnce;
    if (!unit.built.empty()) // else the player has opened it already
    {
        const int coupon = Number(request.data[4]);
        const auto isPaid = [&] {
            return coupon > 0 ? player.part<Coupons>().take(coupon, Coupons::ForBuildings)
                              : payForTime(player, readInstant(unit.built) - utcNow(), request.tables);
        };
        if (atOnce ? !isPaid() : !isDue(unit.built))
            return refused();
        unit.built = atOnce ? toText(utcNow()) : "";
        if (!atOnce)
            countDeed(player, request.tables,
                      {eMissionKind::BUILDING_BUILD_COUNT, shopTabOf(request.tables, unit.kind)});
    }
    return {.data = {std::to_string(unit.guid), before - player.cash, int(atOnce)}};
}

} // namespace

const Modes buildingModes{{"verifybuild", finishBuilding}};

} // namespace quillhaven
