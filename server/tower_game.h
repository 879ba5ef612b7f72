// The player's tower of bricks. Each day brings a few games; whoever has built a level to its top begins the next one
// on the next day. Every twentieth floor pays a reward, once.
#pragma once

#include "minigames/towerstack/tower_floors.h"
#include "server/modes.h"

namespace quillhaven
{

struct BrickTower
{
    static constexpr auto part = "brickTower";
    static constexpr int levels = 3, freePlays = 3;

    std::string day;                // of the counts: when it ends
    int plays = 0;                  // free ones left; others take it below 0
    int replays = 0, continues = 0; // bought
    bool hasWatched = false;        // a video, for another game

    int level = 1;
    int top = 1;        // the highest floor of a day, over all levels
    std::string topDay; // when that ends
    int inTown = 1;     // floors, as the town shows it
    int paid = 0;       // rewards

    int lowest() const { return (level - 1) * floorsOfLevel + 1; }
    int highest() const { return level * floorsOfLevel; }
    int earned() const { return top / floorsOfReward; } // rewards

    void turnPage();
    bool reach(int floor); // false: no such floor on this level

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(BrickTower, day, plays, replays, continues, hasWatched, level, top,
                                                topDay, inTown, paid)
};

} // namespace quillhaven
