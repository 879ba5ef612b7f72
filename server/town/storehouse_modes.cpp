// What players do with the goods that they hold.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

const Json& rowOf(const Request& request, int64_t material)
{
    return tableRow(tableRows(request.tables, "material.json"), "material_index", material);
}

Reply sell(const Request& request)
{
    const int material = Number(request.data[1]);
    const int64_t count = request.data[2].AsInt();
    const Json& good = rowOf(request, material);
    if (!take(request.player, material, count))
        return refused();
    const int64_t gold = count * good.value("min_cost", 0);
    request.player.gold += gold;
    countDeed(request.player, request.tables, {eMissionKind::WARE_MAT_SELL, material});
    countDeed(request.player, request.tables, {eMissionKind::WARE_MAT_SELL_GOLD, material, gold});
    return {.data = {0, gold}};
}

// What the workbench turns into another material, each time.
struct Work
{
    int source = 0;
    int64_t needed = 0, pieces = 0;
};

Reply work(const Request& request, const Json& made, const Work& each, int64_t times)
{
    constexpr int64_t mostAtOnce = 1'000'000;
    Account& player = request.player;
    const bool isTaught = player.tutorial[0] == 1 && request.data[3].AsInt() == 1;
    const int64_t price = made.value("craft_gold", 0);
    if (each.source == 0 || each.pieces <= 0 || price <= 0 || times > mostAtOnce ||
        (!isTaught && player.gold < times * price) || !take(player, each.source, times * each.needed))
        return refused();
    player.gold -= isTaught ? 0 : times * price;
    player.materials[Number(request.data[1])] += times * each.pieces;
    return {};
}

Reply craft(const Request& request)
{
    const Json& made = rowOf(request, request.data[1].AsInt());
    const int64_t times = request.data[2].AsInt();
    const Reply reply =
        work(request, made, {made.value("craft_material1", 0), made.value("craft_material1_amount", 0), 1}, times);
    if (reply.retcd == Reply::Good)
        countDeed(request.player, request.tables,
                  {eMissionKind::CRAFTING_COUNT, made.value("material_index", 0), times});
    return reply;
}

Reply decompose(const Request& request)
{
    const Json& made = rowOf(request, request.data[1].AsInt());
    return work(request, made, {made.value("decompositionMat", 0), 1, made.value("decompositionDesAmt", 0)},
                request.data[2].AsInt());
}

} // namespace

const Modes storehouseModes{
    {"mtrlsell", sell},
    {"craft", craft},
    {"decompose", decompose},
};

} // namespace quillhaven
