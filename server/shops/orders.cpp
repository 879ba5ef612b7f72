#include "server/shops/orders.h"

#include <algorithm>
#include <cmath>

#include "data/reward_item.h"
#include "server/chance.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/neighbours.h"
#include "server/quests/levels.h"
#include "server/town/town.h"

namespace quillhaven
{

namespace
{

constexpr int foodChance = 5; // one order in so many brings some
constexpr double betterThanStall = 1.1;

bool isOrdered(const std::vector<OrderedGoods>& goods, int material)
{
    return std::ranges::count(goods, material, &OrderedGoods::material) > 0;
}

// What takes long is wanted in small numbers.
int mostPieces(const Json& material)
{
    const int seconds = material.value("farmProductTime", 0);
    return seconds <= 900 ? 5 : seconds <= 3600 ? 3 : 2;
}

void shuffle(auto& list)
{
    for (size_t left = list.size(); left > 1; --left)
        std::swap(list[left - 1], list[size_t(chance(int(left)))]);
}

struct Candidate
{
    const Json* material;
    int reluctance; // the more, the later
};

// From which level on the building makes this. Fields know all crops.
int lessonOf(const Folder& tables, int building, const Json& material)
{
    const Json& kind = tableRow(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index", building);
    const Json recipes = kind.value("product_info", Json::array());
    return tableRow(recipes, "product_index", material.at("material_index")).value("product_unlock", 1);
}

std::vector<Candidate> candidates(Account& player, const Folder& tables, const std::vector<OrderedGoods>& others)
{
    constexpr int isElsewhere = 1, cannotBeMade = 2, tool = 5;
    std::map<int, int> levels; // of the buildings that stand, by kind
    for (const auto& [guid, unit] : townOf(player, tables).units)
        if (isDue(unit.built))
            levels[unit.kind] = std::max(levels[unit.kind], unit.level);
    const int64_t level = standingOf(player, tables).level;
    std::vector<Candidate> all;
    for (const Json& material : tableRows(tables, "material.json"))
    {
        const std::string building = material.value("building", "");
        if (building.empty() || material.at("category") == tool || material.at("level") > level)
            continue;
        const bool isOther = isOrdered(others, material.at("material_index"));
        const int maker = std::stoi(building);
        const bool isMade = levels[maker] >= lessonOf(tables, maker, material);
        all.push_back({&material, isOther * isElsewhere + !isMade * cannotBeMade});
    }
    shuffle(all);
    std::ranges::stable_sort(all, {}, &Candidate::reluctance);
    return all;
}

OrderedGoods orderOf(const Json& material, int amount, double difficulty)
{
    return {.material = material.at("material_index"),
            .amount = amount,
            .gold = int(std::lround(amount * material.at("max_cost").get<int>() * difficulty)),
            .exp = std::max(1, amount * material.value("material_xp", 0))};
}

double difficultyOf(const Folder& tables, const char* column, int step)
{
    const Json& steps = tableRows(tables, "gamedata.json", column);
    return steps.at(size_t(std::clamp(step, 0, int(steps.size()) - 1)));
}

int sumOf(const std::vector<OrderedGoods>& goods, int OrderedGoods::*value)
{
    int sum = 0;
    for (const OrderedGoods& row : goods)
        sum += row.*value;
    return sum;
}

// The very first order is for what the player has most of, and can be delivered at once.
std::vector<OrderedGoods> dealFirstGoods(Account& player, const Folder& tables, double difficulty)
{
    const auto stockOf = [&player](const Candidate& each) {
        const auto held = player.materials.find(each.material->at("material_index"));
        return held == player.materials.end() ? 0 : held->second;
    };
    const std::vector<Candidate> all = candidates(player, tables, {});
    const Candidate& most = *std::ranges::max_element(all, {}, stockOf);
    const int amount = int(std::clamp<int64_t>(stockOf(most), 1, mostPieces(*most.material)));
    return {orderOf(*most.material, amount, difficulty)};
}

// Its field stands in every town, and is never busy for long.
std::vector<OrderedGoods> dealCrop(Account& player, const Folder& tables, double difficulty,
                                   const std::vector<OrderedGoods>& others)
{
    constexpr auto field = "39";
    const auto isCrop = [](const Candidate& each) { return each.material->at("building") == field; };
    const std::vector<Candidate> all = candidates(player, tables, others);
    const Json& crop = *std::ranges::find_if(all, isCrop)->material;
    return {orderOf(crop, 1 + chance(mostPieces(crop)), difficulty)};
}

// For one, two and three full lines.
Json whaleRewardsFor(const std::vector<OrderedGoods>& goods, const Folder& tables, int food)
{
    using enum e_RewardType;
    constexpr int heroChance = 10;
    const std::vector<int> heroes = heroesForHire(tables, 1, 2);
    const bool isHero = chance(heroChance) == 0 && !heroes.empty();
    const Json last = isHero ? Json{Character, anyOf(heroes), 1} : Json{Cash, 0, 3};
    Json rewards{Json::array({Json{Gold, 0, std::max(20, sumOf(goods, &OrderedGoods::gold) / 10)}}),
                 Json::array({Json{Exp, 0, std::max(5, sumOf(goods, &OrderedGoods::exp) / 5)}}), Json::array({last})};
    if (food > 0)
        rewards[1].push_back({Mater, food, 1});
    return rewards;
}

} // namespace

std::vector<OrderedGoods> dealGoods(Account& player, const Folder& tables, int rows, double difficulty,
                                    const std::vector<OrderedGoods>& others)
{
    std::vector<OrderedGoods> goods;
    for (const Candidate& candidate : candidates(player, tables, others))
        if (int(goods.size()) < rows)
            goods.push_back(orderOf(*candidate.material, 1 + chance(mostPieces(*candidate.material)), difficulty));
    return goods;
}

int dealFood(Account& player, const Folder& tables)
{
    const int64_t level = standingOf(player, tables).level;
    std::vector<int> foods;
    for (const Json& animal : tableRows(tables, "AnimalTableData.json"))
    {
        const int food = animal.at("animalFeedIndex");
        if (tableRow(tableRows(tables, "material.json"), "material_index", food).value("level", 1) <= level)
            foods.push_back(food);
    }
    return chance(foodChance) == 0 ? anyOf(foods) : 0;
}

void dealChests(Account& player, int board)
{
    using enum e_RewardType;
    constexpr int hammer = 801, landDeed = 810, forProducts = 2;
    Json goods{{Gold, 0, 100 + 20 * player.level},
               {Cash, 0, 5},
               {Mater, hammer, 2},
               {Mater, landDeed, 1},
               {Coupon, forProducts, 1}};
    shuffle(goods);
    Json& chests = player.part<Orders>().chests[board] = Json::array();
    for (const Json& reward : goods)
        chests.push_back({chests.size() + 1, reward});
}

void dealElephantOrder(Account& player, const Folder& tables, int board)
{
    constexpr int rows[] = {3, 4, 6};
    auto& orders = player.part<Orders>();
    BoardOrder& order = orders.elephants[board];
    order = {.number = ++orders.lastNumber,
             .goods = dealGoods(player, tables, rows[board - firstElephantBoard], betterThanStall),
             .stamp = toText(utcNow())};
    order.goods.front().food = dealFood(player, tables);
    if (orders.videoBoard == board)
        orders.videoBoard = 0;
    if (orders.videoBoard == 0 && isDue(orders.elephantVideoDay) && player.level >= videosFrom)
    {
        orders.videoBoard = board;
        orders.videoRow = int(order.goods.size()) - 1;
    }
    if (!orders.chests.contains(board))
        dealChests(player, board);
}

// Of three neighbours, one can't fill a box of their elephant, with something that the player may have.
void letNeighbourAsk(const Request& request, Account& host)
{
    constexpr int boxes = 3, asking = 3;
    if (!findNeighbour(host.guid, request.tables))
        return;
    BoardOrder& order = host.part<Orders>().elephants[firstElephantBoard];
    const std::string today = nextMidnight();
    if (order.stamp == today)
        return;
    order = {.number = 1, .goods = dealGoods(request.player, request.tables, boxes, betterThanStall), .stamp = today};
    order.goods.front().isHelpWanted = (host.guid + (readInstant(today) - Instant()).days()) % asking == 0;
    order.goods.front().helpTime = toText(utcNow());
}

void dealWhaleOrder(Account& player, const Folder& tables)
{
    constexpr int moreFrom = 10; // the player's level
    auto& orders = player.part<Orders>();
    const int number = ++orders.lastNumber, rows = player.level >= moreFrom ? 9 : 6;
    const double difficulty = difficultyOf(tables, "whaleshop_level_difficulty", chance(4));
    const Instant from = isOrderTimeOver(orders.whaleReturn) ? utcNow() : readInstant(orders.whaleReturn);
    orders.whale = {.number = number,
                    .goods = dealGoods(player, tables, rows, difficulty),
                    .stamp = toText(from + std::chrono::hours(24))};
    orders.whaleRewards = whaleRewardsFor(orders.whale.goods, tables, dealFood(player, tables));
}

// There is always one that can be filled soon.
void dealDragonOrder(Account& player, const Folder& tables, int place, int difficulty)
{
    constexpr int most = 3, easiest = 1; // kinds of goods, and a place
    auto& orders = player.part<Orders>();
    std::vector<OrderedGoods> others;
    for (const auto& [otherPlace, order] : orders.dragon)
        others.insert(others.end(), order.goods.begin(), order.goods.end());
    const double pay = difficultyOf(tables, "dragonshop_level_difficulty", difficulty);
    DragonOrder& order = orders.dragon[place];
    const bool isFirst = orders.delivered == 0 && others.empty();
    order = {.goods = isFirst            ? dealFirstGoods(player, tables, pay)
                      : place == easiest ? dealCrop(player, tables, pay, others)
                                         : dealGoods(player, tables, 1 + chance(most), pay, others),
             .look = order.look};
    order.gold = sumOf(order.goods, &OrderedGoods::gold);
    order.exp = sumOf(order.goods, &OrderedGoods::exp);
    order.food = dealFood(player, tables);
}

int64_t happyExtra(const Answer& told, int64_t exp)
{
    return std::clamp<int64_t>(told.AsInt(), 0, (exp + 4) / 5);
}

} // namespace quillhaven
