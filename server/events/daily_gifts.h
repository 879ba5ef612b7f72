// Which gifts a player has had for coming back.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct DailyGifts
{
    static constexpr auto part = "dailyGifts";
    static constexpr int newcomersDays = 4;

    std::string day; // when the day of the last one ends
    int inRow = 0;   // which of the three days it was
    std::string newcomersDay;
    int newcomersGifts = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(DailyGifts, day, inRow, newcomersDay, newcomersGifts)
};

} // namespace quillhaven
