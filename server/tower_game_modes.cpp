#include "server/tower_game.h"

#include <algorithm>

#include "server/ad_gifts.h"
#include "server/neighbours.h"
#include "server/rewards.h"
#include "server/social/friends.h"

namespace quillhaven
{

void BrickTower::turnPage()
{
    const std::string today = nextMidnight();
    if (std::exchange(day, today) != today)
    {
        plays = freePlays;
        replays = continues = 0;
        hasWatched = false;
    }
    if (topDay == today || earned() > paid) // floors that nobody was paid for wait for the player
        return;
    topDay = today;
    if (top >= highest() && level < levels)
    {
        ++level;
        inTown = lowest();
    }
    top = lowest();
}

bool BrickTower::reach(int floor)
{
    if (floor < lowest() || floor > highest())
        return false;
    if (floor > top)
    {
        top = floor;
        topDay = nextMidnight();
    }
    return true;
}

namespace
{

const std::vector<int> replayPrices{5, 10, 20}, continuePrices{3, 6, 12}; // the first one, the second …

// From the twentieth floor to the three hundredth
const Json& floorRewards()
{
    using enum e_RewardType;
    static const Json all{{Gold, 0, 200},  {Cash, 0, 1}, {Gold, 0, 500},  {Cash, 0, 2}, {Cash, 0, 5},
                          {Gold, 0, 400},  {Cash, 0, 2}, {Gold, 0, 1000}, {Cash, 0, 3}, {Cash, 0, 8},
                          {Gold, 0, 1000}, {Cash, 0, 3}, {Gold, 0, 2000}, {Cash, 0, 5}, {Cash, 0, 15}};
    return all;
}

Reply showTower(const Request& request)
{
    constexpr int blockSpeed = 4, blinkTime = 80, keptFloors = 10;
    auto& tower = request.player.part<BrickTower>();
    tower.turnPage();
    // A tower of yesterday waits for its rewards. Its day is over: once they are taken, the game asks for today's.
    const bool isOfToday = tower.topDay.empty() || tower.topDay == tower.day;
    return {.data = {tower.plays, 0, tower.level, tower.paid, tower.replays, tower.continues, replayPrices,
                     continuePrices, blockSpeed, blinkTime, keptFloors, tower.top, tower.inTown, floorRewards(),
                     tower.hasWatched ? 0 : 1, isOfToday ? tower.day : tower.topDay}};
}

// Told at the first landing and again at the end, with as many games left.
Reply saveFloor(const Request& request)
{
    auto& tower = request.player.part<BrickTower>();
    if (!tower.reach(Number(request.data[2])))
        return refused();
    tower.plays = std::min(tower.plays, Number(request.data[3]) - 1);
    return {};
}

Reply raiseTower(const Request& request)
{
    auto& tower = request.player.part<BrickTower>();
    const int floor = Number(request.data[1]);
    if (!tower.reach(floor))
        return refused();
    tower.inTown = std::max(tower.inTown, floor);
    return {};
}

// The last floor comes first.
Reply payFloors(const Request& request)
{
    auto& tower = request.player.part<BrickTower>();
    Reply reply;
    int above = tower.earned() + 1;
    for (const Answer& asked : request.data[1])
    {
        const int slot = Number(asked);
        if (slot >= above || slot <= tower.paid)
            return refused();
        above = slot;
        const Json& reward = floorRewards().at(size_t(slot - 1));
        credit(request.player, reward);
        reply.data.push_back(reward);
    }
    tower.paid = std::max(tower.paid, tower.earned());
    return reply;
}

Reply sellGame(const Request& request)
{
    constexpr int replay = 2;
    auto& tower = request.player.part<BrickTower>();
    const bool isReplay = Number(request.data[1]) == replay;
    const auto& prices = isReplay ? replayPrices : continuePrices;
    int& bought = isReplay ? tower.replays : tower.continues;
    if (Number(request.data[2]) != bought || size_t(bought) >= prices.size() ||
        !pay(request.player, e_RewardType::Cash, prices[size_t(bought)]))
        return refused();
    ++bought;
    return {};
}

Reply giveGameForVideo(const Request& request)
{
    return std::exchange(request.player.part<BrickTower>().hasWatched, true) ? refused() : Reply();
}

// --- Who has built the highest today

int floorToday(const Request& request, Account& who)
{
    const std::string today = nextMidnight();
    if (findNeighbour(who.guid, request.tables))
    {
        const uint64_t luck = chanceOf(who.guid, readInstant(today));
        return 2 + int(luck % 7 * (luck / 7 % 9)); // most towers are low
    }
    const auto& tower = who.part<BrickTower>();
    return tower.topDay == today && tower.top > tower.lowest() ? tower.top : 0;
}

Json rankTowers(const Request& request, const std::vector<Account*>& people)
{
    constexpr size_t longest = 100;
    std::vector<std::pair<int, Account*>> builders;
    for (Account* who : people)
        if (const int floor = who->isWithdrawn ? 0 : floorToday(request, *who))
            builders.emplace_back(floor, who);
    std::ranges::stable_sort(builders, std::greater(), &std::pair<int, Account*>::first);

    const auto rowOf = [&](int rank, int floor, const Account& who) -> Json {
        return {rank, nameFor(request.player, who, request.tables), floor, who.guid};
    };
    Json rows = Json::array(), own = rowOf(0, request.player.part<BrickTower>().top, request.player);
    for (int rank = 1; const auto& [floor, who] : builders)
    {
        const Json row = rowOf(rank, floor, *who);
        if (who == &request.player)
            own = row;
        if (rows.size() < longest)
            rows.push_back(row);
        ++rank;
    }
    return {std::move(rows), std::move(own)};
}

Reply rankFriends(const Request& request)
{
    std::vector<Account*> people{&request.player};
    for (const int64_t guid : friendsOf(request.player))
        if (Account* who = request.accounts.byGuid(guid); who && who != &request.player)
            people.push_back(who);
    return {.data = rankTowers(request, people)};
}

Reply rankEverybody(const Request& request)
{
    std::vector<Account*> people;
    request.accounts.forEach([&](Account& who) { people.push_back(&who); });
    return {.data = rankTowers(request, people)};
}

} // namespace

const Modes towerGameModes{
    {"minigameinfo", showTower},        {"minigamesave", saveFloor}, {"minigamecfloor", raiseTower},
    {"minigamereward", payFloors},      {"minigamecash", sellGame},  {"minigamesrank", rankFriends},
    {"minigameallrank", rankEverybody},
};
const AdGifts towerGameGifts{{e_AdRewardType::TowerGame, giveGameForVideo}};

} // namespace quillhaven
