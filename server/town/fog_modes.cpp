// The fog over a town, and what it costs to open an area of it.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/levels.h"
#include "server/quests/talks.h"

namespace quillhaven
{

namespace
{

const Json& areaRows(const Folder& tables)
{
    return tableRows(tables, "fieldfogdata_110.json", "fieldarea");
}

// Somebody has found something in a cleared area. Whoever left before it was handed over hears of it on coming home.
bool isFindUntold(const Json& area, Account& player, const Folder& tables)
{
    const auto& given = player.part<Talks>().paid;
    for (int64_t number = area.value("conv", 0); number > 0;)
    {
        const Json& line = talkLine(number, tables);
        if (line.empty())
            return false;
        if (line.at(TalkGift) != 0 && !given.contains(number))
            return true;
        number = line.at(NextInTalk);
    }
    return false;
}

// The asker's town or that of a friend. Nobody has opened more of a town that this server doesn't know.
Reply clearAreas(const Request& request)
{
    const Account* host = request.accounts.byGuid(request.data[0].AsInt());
    if (!host)
        return {.data = Account().clearAreas};
    Json untold = Json::array();
    if (host == &request.player)
        for (const Json& area : areaRows(request.tables))
            if (const int number = area.value("area_index", 0);
                host->clearAreas.contains(number) && isFindUntold(area, request.player, request.tables))
                untold.push_back(number);
    return {.data = host->clearAreas, .members = {{"untold", std::move(untold)}}};
}

bool isBesideClearArea(int area, const Account& player, const Folder& tables)
{
    constexpr int blockSize = 5;
    std::map<std::pair<int, int>, int> areaOfBlock;
    for (const Json& block : tableRows(tables, "fog_area_map_110.json", "AreaInfo"))
        areaOfBlock[{block.at("area_x"), block.at("area_z")}] = block.at("areaIndex");
    const auto isClear = [&](int x, int z) {
        const auto block = areaOfBlock.find({x, z});
        return block != areaOfBlock.end() && player.clearAreas.contains(block->second);
    };
    return std::ranges::any_of(areaOfBlock, [&](const auto& entry) {
        const auto [x, z] = entry.first;
        return entry.second == area && (isClear(x - blockSize, z) || isClear(x + blockSize, z) ||
                                        isClear(x, z - blockSize) || isClear(x, z + blockSize));
    });
}

// Takes as much as there is, and tells how much is missing.
int64_t take(int64_t& held, int64_t amount)
{
    const int64_t taken = std::min(held, amount);
    held -= taken;
    return amount - taken;
}

// Tells what was paid in cash, for all that was missing.
int64_t pay(const Json& area, Account& player, const Folder& tables)
{
    const int64_t gold = take(player.gold, area.value("gold", 0));
    int64_t cash = gold > 0 ? cashForGold(gold) : 0;
    const auto prices = materialPrices(tables, "cash");
    for (const std::string name : {"mtrl1", "mtrl2"})
        if (const int material = area.value(name, 0); material > 0)
            cash += prices.at(material) * take(player.materials[material], area.value(name + "_amount", 0));
    player.cash -= cash;
    return cash;
}

Reply openArea(const Request& request)
{
    const int number = Number(request.data[2]);
    const Json& areas = areaRows(request.tables);
    const auto area = std::ranges::find(areas, number, [](const Json& row) { return row.value("area_index", 0); });
    Account& player = request.player;
    if (area == areas.end() || standingOf(player, request.tables).level < area->value("req_level", 0) ||
        player.clearAreas.contains(number) || !isBesideClearArea(number, player, request.tables))
        return refused();
    const int64_t cash = pay(*area, player, request.tables);
    if (player.cash < 0)
        return refused();
    player.clearAreas.insert(number);
    countDeed(player, request.tables, {eMissionKind::FOG_UNLOCK});
    return {.data = {cash}};
}

} // namespace

const Modes fogAreaModes{{"farea", clearAreas}, {"unlockfarea", openArea}};

} // namespace quillhaven
