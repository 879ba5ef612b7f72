// Shelves give the storehouse more room for a while.
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct Shelf
{
    int kind = 0;
    std::string since;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Shelf, kind, since)
};

struct Shelves
{
    static constexpr auto part = "shelves";
    std::vector<Shelf> all;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Shelves, all)
};

void putUpShelf(Account& player, int kind, int64_t count)
{
    while (count-- > 0)
        player.part<Shelves>().all.push_back({kind, toText(utcNow())});
}

// [kind, for goods, places, 0, end]
Reply tellShelves(const Request& request)
{
    constexpr int forGoods = 1;
    Json told = Json::array();
    for (const Shelf& shelf : request.player.part<Shelves>().all)
    {
        const Json& kind = tableRow(tableRows(request.tables, "server/shelves.json"), "shelf", shelf.kind);
        const Instant end = readInstant(shelf.since) + kind.value("days", 0) * 24h;
        if (end > utcNow())
            told.push_back({shelf.kind, forGoods, kind.at("places"), 0, toText(end)});
    }
    return {.data = std::move(told)};
}

} // namespace

const Credits shelfCredits{{e_RewardType::WareBuff, putUpShelf}};
const Modes shelfModes{{"buffinfo", tellShelves}};

} // namespace quillhaven
