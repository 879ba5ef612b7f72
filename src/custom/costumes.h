// What the player's character can wear.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

enum CostumeType
{
    HeadCostume = 1,
    BodyCostume,
    SkinCostume, // a colour
    SexCostume,  // who has it can be of that sex
};

// With it, the player can be a man (1) or a woman (2).
constexpr int CostumeOfSex(int sex)
{
    return sex == 1 ? 16 : 17;
}

// Characters go by numbers. Others, from 9001 on, stand in lists of guilds and races.
enum DressedCharacter
{
    PlayerCharacter = 1003,      // two more look the same and act beside it in scenes
    OtherPlayerCharacter = 9000, // whose town is visited, or who sells something
};

struct s_CharCustomData
{
    int customIndex = 0;
    int customType = 0;      // see CostumeType
    int sexType = 0;         // 1 male, 2 female, 0 both
    std::string customValue; // what figures.json calls it, or a colour as "255,200,180"
    std::string customName, customImage;
    int customPreset = 0; // 1: offered to a new character
    int costType = 0, costValue = 0;
    int skillTime = 0; // seconds in which it earns its reward; 0: it earns none
    int skillType = 0, skillAmount = 0;
    int customPoint = 0;
    int sale = 0;            // the shop has it
    int customUse = 0;       // 1: worn
    int customServerKey = 0; // of the one that the player has
    int selectItem = 0;
    std::string desc;
    Instant lastRewardTime;

    static void columns(Columns<s_CharCustomData>&);
};

int64_t SellPrice(const s_CharCustomData&); // in gold

struct s_UserCharCustomData
{
    int customCharIndex = 0, customCharSex = 0;
    std::vector<s_CharCustomData> userCustomDataIndexList;

    std::vector<int> GetListIndex() const;
};

} // namespace quillhaven
