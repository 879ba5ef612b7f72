// A draw that an event offers.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"
#include "engine/time_values.h"
#include "engine/vectors.h"

namespace quillhaven
{

enum class e_EventGachaType
{
    NONE,
    CHARACTER,
    BUILDING,
    CHARACTER_DISABLE_SKILL_INFO,
};

struct s_EventGachaData
{
    int index = 0;
    e_EventGachaType type = e_EventGachaType::NONE;
    std::string eventName;
    Instant startTime, endTime;
    int onceDrawCash = 0, fiveDrawCash = 0;
    std::vector<s_RewardItemData> gachaProduct;
    std::vector<std::string> gachaDesc;
    std::string backImg;
    bool specialMentType = false;
    std::string specialFrontMent, specialBackMent;
    int remainingCount = 0; // draws until the great prize
    vec3 remainingCountPos{0};
    int remainingCountFontSize = 0;
    std::vector<std::string> probability;

    void Init() { *this = {}; }

    static void columns(Columns<s_EventGachaData>&);
};
extern Table<s_EventGachaData> EventGachaDataTable;

} // namespace quillhaven
