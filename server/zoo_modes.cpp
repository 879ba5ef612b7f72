// The animals of the zoo: how fond they are of the player, when they have eaten, and the board on which they are found.
#include <algorithm>

#include "server/ad_gifts.h"
#include "server/animal_board.h"
#include "server/days.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct ZooAnimal
{
    int fondness = 1, points = 0;
    std::string fedUntil;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ZooAnimal, fondness, points, fedUntil)
};

struct Zoo
{
    static constexpr auto part = "zoo";
    std::map<int, ZooAnimal> animals; // by the kinds of their houses; their ranks are the houses' levels
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Zoo, animals)
};

const Json& animalOf(const Folder& tables, int house)
{
    return tableRow(tableRows(tables, "AnimalTableData.json"), "animalFieldUnitIndex", house);
}

TownUnit* houseOf(Account& player, const Folder& tables, int kind)
{
    auto& units = townOf(player, tables).units;
    const auto house = std::ranges::find_if(units, [=](const auto& entry) { return entry.second.kind == kind; });
    return house == units.end() || animalOf(tables, kind).empty() ? nullptr : &house->second;
}

// Of ranks and levels that it doesn't have, the nearest one.
const Json& rowAt(const Json& rows, int number)
{
    return rows.at(size_t(std::clamp(number, 1, int(rows.size())) - 1));
}

Duration waitOf(const ZooAnimal& animal)
{
    return animal.fedUntil.empty() ? Duration() : readInstant(animal.fedUntil) - utcNow();
}

Reply listAnimals(const Request& request)
{
    Account& host = request.host();
    Json animals = Json::array();
    for (const auto& [guid, unit] : townOf(host, request.tables).units)
        if (!animalOf(request.tables, unit.kind).empty())
        {
            const ZooAnimal& animal = host.part<Zoo>().animals[unit.kind];
            const bool isFull = waitOf(animal) > Duration();
            animals.push_back({unit.kind, unit.level, animal.fondness, animal.points, isFull ? animal.fedUntil : "0"});
        }
    return {.data = std::move(animals)};
}

// An animal that knows the player as well as its rank allows stays so fond of them.
void growFond(ZooAnimal& animal, const Json& levels, int points, int highest)
{
    constexpr size_t needed = 1;
    const int most = rowAt(levels, animal.fondness).at(needed);
    animal.points += points;
    if (animal.points < most)
        return;
    const bool grows = animal.fondness < highest;
    animal.points = grows ? animal.points - most : most;
    animal.fondness += grows;
}

Reply feed(const Request& request)
{
    const int kind = Number(request.data[1]);
    const TownUnit* house = houseOf(request.player, request.tables, kind);
    if (!house)
        return refused();
    const Json& row = animalOf(request.tables, kind);
    ZooAnimal& animal = request.player.part<Zoo>().animals[kind];
    if (!isDue(animal.fedUntil) || !take(request.player, row.at("animalFeedIndex"), row.at("animalFeedAmount")))
        return refused();
    const auto [points, gold, exp, highest] = rowAt(row.at("animalFeedReward"), house->level).get<std::array<int, 4>>();
    credit(request.player, e_RewardType::Gold, 0, gold);
    credit(request.player, e_RewardType::Exp, 0, exp);
    const Json& levels = row.at("animalIntimacyLevel");
    growFond(animal, levels, points, highest);
    const int wait = rowAt(levels, animal.fondness).at(2);
    animal.fedUntil = toText(utcNow() + std::chrono::seconds(wait));
    return {.data = {animal.fondness, animal.points}};
}

// Answers what it has cost.
Reply endWait(const Request& request)
{
    ZooAnimal& animal = request.player.part<Zoo>().animals[Number(request.data[1])];
    const int64_t price = waitOf(animal) > Duration() ? cashForTime(waitOf(animal), request.tables) : 0;
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    animal.fedUntil.clear();
    return {.members = {{"cost", price}}};
}

Reply raise(const Request& request)
{
    const int kind = Number(request.data[1]);
    TownUnit* house = houseOf(request.player, request.tables, kind);
    const Json& animal = animalOf(request.tables, kind);
    const std::vector<int> pieces = numbersOf(animal, "animalMaterialAmount"); // by the rank from which it rises
    if (!house || house->level >= int(pieces.size()) ||
        !take(request.player, animal.at("animalMaterialIndex"), pieces[size_t(house->level)]))
        return refused();
    ++house->level;
    return {};
}

// --- The board

void addKeys(Account& player, int /*value*/, int64_t amount)
{
    player.part<AnimalBoard>().keys += int(amount);
}

AnimalBoard& todaysBoard(Account& player)
{
    AnimalBoard& board = player.part<AnimalBoard>();
    if (beginsAnew(board.end, true, wholeTimeForm))
        board = {.end = board.end, .keys = std::max(board.keys, AnimalBoard::freeKeys)};
    return board;
}

struct BoardRow
{
    size_t number;
    const Json& row;
};

// Another one each day.
BoardRow rowOf(const AnimalBoard& board, const Folder& tables)
{
    const Json& boards = tableRows(tables, "server/animal_boards.json");
    const auto day = size_t((readInstant(board.end, wholeTimeForm) - Instant()).days());
    return {day % boards.size(), boards.at(day % boards.size())};
}

Reply showBoard(const Request& request)
{
    const bool isOpened = request.data[1].AsInt() == 1;
    AnimalBoard& board = todaysBoard(request.player);
    const auto [number, row] = rowOf(board, request.tables);
    const bool isFirst = isOpened && !std::exchange(board.isSeen, board.isSeen || isOpened);
    return {.data = {board.end, number, board.keys, board.opened, board.tiles, int(board.hasWatched), row.at("prices"),
                     row.at("tiles"), row.at("legends"), board.legends, int(isFirst)}};
}

// Turns a tile over. An animal leaves one thing for each goal that the player has reached; what lies there is theirs.
Reply openTile(const Request& request)
{
    constexpr int all = -1;
    auto& board = request.player.part<AnimalBoard>(); // as the game has it, also over midnight
    const Json& row = rowOf(board, request.tables).row;
    const int tile = Number(request.data[1]), won = Number(request.data[4]);
    const bool inCash = request.data[2].AsInt() == 1, isLegend = request.data[3].AsInt() == 1;
    const Json &tiles = row.at("tiles"), &legends = row.at("legends"), &prices = row.at("prices");
    const int paid = board.opened - AnimalBoard::freeKeys;
    const bool isThere = tile >= 0 && tile < int(tiles.size()) && !board.tiles.contains(tile) &&
                         (!isLegend || board.legends.size() < legends.size());
    if (!isThere || (inCash ? paid < 0 || paid >= int(prices.size()) : board.keys < 1))
        return refused();
    const int64_t price = inCash ? prices.at(size_t(paid)).get<int64_t>() : 0;
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    board.keys -= !inCash;
    ++board.opened;
    const Json& hidden = isLegend ? legends.at(board.legends.size()) : tiles.at(size_t(tile));
    const int amount = hidden.at(2);
    credit(request.player, e_RewardType(hidden.at(0).get<int>()), hidden.at(1),
           won == all ? amount : std::clamp(won, 0, 3));
    board.tiles.insert(tile);
    if (isLegend)
        board.legends.insert(tile);
    return {.data = {price, board.keys, board.opened}};
}

Reply giveKeyForVideo(const Request& request)
{
    auto& board = request.player.part<AnimalBoard>();
    if (board.hasWatched)
        return refused();
    board.addKeyForVideo();
    return {};
}

} // namespace

const AdGifts boardGifts{{e_AdRewardType::AnimalDungeon, giveKeyForVideo}};
const Credits keyCredits{{e_RewardType::AnimalDungeonKey, addKeys}};
const Modes zooModes{
    {"myanimal", listAnimals}, {"feedanimal", feed},         {"instantfeedwait", endWait},
    {"levelupanimal", raise},  {"animaldungeon", showBoard}, {"animalstage", openTile},
};

} // namespace quillhaven
