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
    static constexpr int most = 30;
    static constexpr auto period = std::chrono::seconds(1800);

    int points = most;
    std::string since;          // when this period began; empty while it is full
    std::set<int> offersBought; // today
    std::string day;            // on which these were bought

    void grow(); // by what has come since it was looked at last
    void add(int count);
    void fill();
    bool take(int count); // false: there is less
    std::set<int>& boughtToday();
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Stamina, points, since, offersBought, day)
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
    bool keepsHero = false; // there was no room for whom the party has rescued
    std::set<int> helped;   // accidents
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(StagePlace, stage, requirement, end, delayEnd, outcome, heroes, rewards,
                                                rank, eventHeroes, keepsHero, helped)

    bool isOnTheWay() const;
    bool isOver() const { return outcome != Open && !isOnTheWay(); }
};

std::string today(); // it begins at four in the morning

struct Board
{
    int entries = 0, bossPoints = 0;
    int dailyCount = 0; // expeditions that have succeeded today
    bool isDailyPaid = false;
    std::string day; // to which these and the entries belong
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

    void leaveClosedBoards(const Folder& tables); // a season's: its heroes have come home
    bool isOnExpedition(int64_t hero) const;      // also while what the party has won is still to be taken
};

} // namespace quillhaven
