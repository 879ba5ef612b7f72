// What the inn knows of a player.
#pragma once

#include <string>
#include <vector>

#include "engine/json.h"

namespace quillhaven
{

inline constexpr int mostMileage = 100; // then one draw is free

struct FreeDraws
{
    int taken = 0;
    std::string next; // when there is another one
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(FreeDraws, taken, next)
};

struct ForSale
{
    int kind = 0, percentOff = 0;
    bool isSold = false;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(ForSale, kind, percentOff, isSold)
};

struct Inn
{
    static constexpr auto part = "inn";

    std::string day; // when it ends
    FreeDraws gold, cash;
    int videos = 0; // seen today, for other heroes
    std::string nextVideo;

    int fives = 0; // bought for cash
    int mileage = 0;

    std::vector<ForSale> sale;
    std::string saleEnd;

    int eventDraws = 0; // since the best came
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Inn, day, gold, cash, videos, nextVideo, fives, mileage, sale, saleEnd,
                                                eventDraws)
};

} // namespace quillhaven
