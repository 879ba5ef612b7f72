// The expeditions of a player: their boards, who is on the way, and the stamina that it takes.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"
#include "server/account.h"

namespace quillhaven
{

// It grows by a point a period, until it is full.
struct Stamina
{
    static constexpr auto part = "stamina";
    static constexpr auto period = std::chrono::seconds(1800);
    static int most(int64_t level) { return 30 + 2 * int(level / 20); }

    int points = most(1);
    std::string since;                // when this period began; empty while it is full
    std::map<int, std::string> sales; // of each offer, the last day whose one was bought

    // All by the player's level
    void grow(int64_t level); // by what has come since it was looked at last
    void add(int count, int64_t level);
    void fill(int64_t level);
    bool take(int count, int64_t level); // false: there is less

    bool isSold(int offer) const;
    bool buy(int offer); // false: today's is sold
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Stamina, points, since, sales)
};

// A place on a board, and the stage that it holds.
struct StagePlace
{
    enum Outcome
    {
        Open,
        Succeeded,
        Failed,
    };

    int stage = 0, requirement = 0;
    std::string end, delayEnd; // "yyMMddHHmmss"; empty: nobody is on the way, and nobody has to wait
    int outcome = Open;        // it is fixed as the party sets out
    std::vector<int64_t> heroes;
    Json rewards = Json::array(); // [kind, value, amount, 1 once it is taken]
    int rank = 0, eventHeroes = 0;
    bool keepsHero = false; // once chests opened for all but heroes without room: one still waits in it
    std::set<int> helped;   // accidents
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(StagePlace, stage, requirement, end, delayEnd, outcome, heroes, rewards,
                                                rank, eventHeroes, keepsHero, helped)

    bool isOnTheWay() const;
    bool isOver() const { return outcome != Open && !isOnTheWay(); }
};

struct Board
{
    int entries = 0, bossPoints = 0;
    int dailyCount = 0; // expeditions that have succeeded today
    bool isDailyPaid = false;
    std::string day; // to which these and the entries belong. It begins at four in the morning
    int floor = 0;
    int dealt = 0; // stages, so far
    std::vector<StagePlace> places;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Board, entries, bossPoints, dailyCount, isDailyPaid, day, floor, dealt,
                                                places)
};

struct Expeditions
{
    static constexpr auto part = "expeditions";
    std::map<int, Board> boards;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Expeditions, boards)

    bool isOnExpedition(int64_t hero) const; // also while what the party has won is still to be taken
};

const Json& boardRow(const Folder& tables, int board);
bool isOfSeason(const Folder& tables, int board);
bool isOpen(const Folder& tables, int board); // a season's opens and closes with it

inline size_t linesOnTrail(int rank) // of the rewards, that a season's chest holds
{
    return size_t(rank) + 2;
}

inline constexpr int cashOfDay = 2;
bool isDayEarned(const Folder& tables, int board, const Board&); // and its reward not taken yet

// Days and seasons end. What was won by then comes by post, and the heroes come home.
void closeBoards(Account&, const Folder& tables);

} // namespace quillhaven
