// The season's pass as the server keeps it: missions bring points, and points bring rewards.
#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/json.h"

namespace quillhaven
{

struct PassMission
{
    int slot = 0, row = 0;            // in the table
    int64_t progress = 0, booked = 0; // as the game tells it, and as the server has counted
    bool isNew = true, isCleared = false;
    std::string next; // when a cleared one makes room for another

    int64_t reached() const { return std::max(progress, booked); }
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(PassMission, slot, row, progress, booked, isNew, isCleared, next)
};

struct BattlePass
{
    static constexpr auto part = "battlePass";

    std::string end;                               // of its season
    std::string greeted;                           // the end of the one whose beginning the player has seen
    std::string change;                            // then others take the place of the normal missions
    std::array<std::vector<PassMission>, 2> lists; // the normal ones, and the season's
    int dealt = 0;                                 // normal missions so far
    int64_t points = 0, beyond = 0;                // up to the last step, and after it
    int extras = 0;                                // rewards for points after the last step
    bool isBought = false;
    std::array<std::set<int64_t>, 2> taken; // steps: the free side and the paid one
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(BattlePass, end, greeted, change, lists, dealt, points, beyond, extras,
                                                isBought, taken)
};

} // namespace quillhaven
