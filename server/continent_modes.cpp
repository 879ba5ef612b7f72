// The continent: how far the player has come there, what they have cleared, and what its shop has sold them today.
#include <algorithm>
#include <set>

#include "server/days.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

constexpr auto stageWait = 5min;

// Where the player is and what they did there. An empty next means that the goal of this stage is
// still to be cleared; once it is set, nothing more can be cleared here, and startStage waits for
// that time.
struct Continent
{
    static constexpr auto part = "continent";
    int world = 0, stage = 0; // 0: they have never been there
    std::array<int, 2> place{};
    std::vector<std::array<int, 3>> cleared; // [object, x, y] of this stage
    std::string next;                        // when the stage after this one opens, once it is cleared

    std::string shopDay; // until when the packs count as bought
    std::map<int, std::set<int>> bought;

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Continent, world, stage, place, cleared, next, shopDay, bought)
};

// These tables are rows of cells.
const Json& rowWith(const Json& rows, size_t column, const Json& value)
{
    // Static, so that the reference stays valid after the return. Callers ask is_null() to learn
    // that no row fits.
    static const Json none;
    const auto row = std::ranges::find_if(rows, [&](const Json& row) { return row.at(column) == value; });
    return row == rows.end() ? none : *row;
}

const Json& worldOf(const Folder& tables, int world)
{
    return rowWith(tableRows(tables, "cont_world.json"), 0, world);
}

// The stages of a world count from 1.
const Json& stageOf(const Folder& tables, int world, int stage)
{
    static const Json none;
    const Json& row = worldOf(tables, world);
    if (row.is_null() || stage < 1 || stage > int(row.at(5).size()))
        return none;
    // Cell 5 of a world lists its stages, and the first cell of each is the key into
    // cont_stage.json. Stage 1 therefore stands at index 0.
    return rowWith(tableRows(tables, "cont_stage.json"), 0, row.at(5).at(size_t(stage - 1)).at(0));
}

// The only stage that may be started next. In a world of three stages, 2 leads to 3, and 3 leads
// to stage 1 of the world whose page is one higher. After the last page it is 0, 0, which
// startStage can't accept, as stageOf knows no stage 0.
std::pair<int, int> stageAfter(const Continent& at, const Folder& tables)
{
    constexpr size_t page = 2;
    if (at.world == 0)
        return {rowWith(tableRows(tables, "cont_world.json"), page, 1).at(0), 1};
    const Json& world = worldOf(tables, at.world);
    if (at.stage < int(world.at(5).size()))
        return {at.world, at.stage + 1};
    const Json& next = rowWith(tableRows(tables, "cont_world.json"), page, world.at(page).get<int>() + 1);
    return next.is_null() ? std::pair(0, 0) : std::pair(next.at(0).get<int>(), 1);
}

Continent& todaysContinent(Account& player)
{
    Continent& continent = player.part<Continent>();
    // A new day empties only the packs; the progress on the continent stays.
    if (beginsAnew(continent.shopDay))
        continent.bought.clear();
    return continent;
}

Reply tellPurchases(const Request& request)
{
    const Continent& continent = todaysContinent(request.player);
    Json bought = Json::array();
    // Packs 1 and 3 of material 7 become [7, [1, 3]].
    for (const auto& [material, packs] : continent.bought)
        bought.push_back({material, packs});
    return {.data = {std::move(bought), continent.shopDay}};
}

Reply tellProgress(const Request& request)
{
    const Continent& continent = todaysContinent(request.player);
    if (continent.world == 0)
        return {};
    return {.data = {continent.world, continent.stage, continent.place, continent.cleared,
                     continent.next.empty() ? "0" : continent.next, tellPurchases(request).data}};
}

bool hasOpened(const Continent& continent)
{
    // Newcomers needn't wait. For others the goal must be cleared and the wait be over.
    return continent.world == 0 || (!continent.next.empty() && isDue(continent.next));
}

Reply startStage(const Request& request)
{
    constexpr size_t start = 5;
    Continent& continent = request.player.part<Continent>();
    const std::pair asked(Number(request.data[1]), Number(request.data[2]));
    const Json& stage = stageOf(request.tables, asked.first, asked.second);
    // Asking again for the stage that is still being played succeeds and leaves its cleared tiles
    // alone; going on would refuse it, since it isn't the stage after itself.
    if (asked == std::pair(continent.world, continent.stage) && continent.next.empty())
        return {.data = {0, 0}}; // told already
    if (stage.is_null() || !hasOpened(continent) || asked != stageAfter(continent, request.tables))
        return refused();
    std::tie(continent.world, continent.stage) = asked;
    continent.place = stage.at(start);
    continent.cleared.clear();
    // The new stage has its own goal, and removeObject refuses everything while next is set.
    continent.next.clear();
    return {.data = {0, 0}};
}

// Clears a tile for the materials that its object takes.
Reply removeObject(const Request& request)
{
    constexpr size_t map = 9, object = 4, reward = 5, type = 2, material = 6, amount = 7;
    constexpr int goal = 2;
    Account& player = request.player;
    Continent& continent = player.part<Continent>();
    const Answer& data = request.data;
    const std::array cleared{Number(data[4][0]), Number(data[4][1]), Number(data[4][2])};
    const Json& stage = stageOf(request.tables, continent.world, continent.stage);
    // Both world and stage must be those the player is in, and the same object on the same tile
    // counts only once.
    if (!takeCheckValue(player, data[8].AsText()) || stage.is_null() || !continent.next.empty() ||
        Number(data[1]) != continent.world || Number(data[2]) != continent.stage ||
        std::ranges::count(continent.cleared, cleared))
        return refused();
    const std::string tiles = "cont_loc_" + std::to_string(stage.at(map).get<int>()) + ".json";
    // The first cell of a tile is its position: for [12, 3, 4] this looks for [3, 4], and the next
    // check wants object 12 to stand there.
    const Json& tile = rowWith(tableRows(request.tables, tiles), 0, Json{cleared[1], cleared[2]});
    if (tile.is_null() || tile.at(object) != cleared[0])
        return refused();
    const Json& row = rowWith(tableRows(request.tables, "cont_object.json"), 0, cleared[0]);
    // The materials are taken last, so that an object that can't be cleared costs nothing.
    if (row.is_null() || row.at(type) == 0 || !take(player, row.at(material), row.at(amount)))
        return refused();

    // A tile whose reward has no row is still cleared, and the game gets an empty list.
    Json rewards = Json::array();
    if (const Json& found = rowWith(tableRows(request.tables, "cont_reward.json"), 0, tile.at(reward));
        !found.is_null())
        rewards.push_back({found.at(1), found.at(2), found.at(3)});
    for (const Json& found : rewards)
        credit(player, found);
    continent.place = {Number(data[3][0]), Number(data[3][1])};
    continent.cleared.push_back(cleared);
    // Clearing the goal ends the stage: done at 12:00, it lets the next one open at 12:05.
    if (row.at(type) == goal)
        continent.next = toText(utcNow() + stageWait);
    return {.data = {0, 0, 0, 0, 0, std::move(rewards)}};
}

// Each pack of a material once a day.
Reply buyMaterial(const Request& request)
{
    const int material = Number(request.data[1]), pack = Number(request.data[2]);
    const Json& shop = rowWith(tableRows(request.tables, "gamedata.json", "cont_shop"), 0, material);
    if (shop.is_null() || pack < 1 || pack > int(shop.at(1).size()))
        return refused();
    // An offer is the amount and then its price in cash; packs count from 1, as stages do.
    const Json& offer = shop.at(1).at(size_t(pack - 1));
    // insert tells whether the pack is new today, so a second purchase is refused before pay is
    // called.
    if (!todaysContinent(request.player).bought[material].insert(pack).second ||
        !pay(request.player, e_RewardType::Cash, offer.at(1)))
        return refused();
    request.player.materials[material] += offer.at(0).get<int64_t>();
    return {};
}

const Modes continentModes{
    {"continentinfo", tellProgress},   {"continentmtrlbuyinfo", tellPurchases}, {"startstage", startStage},
    {"buymtrlcontinent", buyMaterial}, {"removeobject", removeObject},
};

} // namespace

} // namespace quillhaven
