// What the player's character can wear.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

struct s_CharCustomData
{
    int customIndex = 0;
    int customType = 0;      // 1 head, 2 body, 3 colour of the skin, 4 for the other sex
    int sexType = 0;         // 1 male, 2 female
    std::string customValue; // a model, or a colour as "255,200,180"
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

struct s_UserCharCustomData
{
    int customCharIndex = 0, customCharSex = 0;
    std::vector<s_CharCustomData> userCustomDataIndexList;

    std::vector<int> GetListIndex() const;
};

} // namespace quillhaven
