// The dragon, the whale and the elephants on their way. They set out with StartDragonShipping and its like, see
// social/trade_house/block_trade.h.
#pragma once

#include <array>

#include "core/session.h"

namespace quillhaven
{

struct Deliveries // all times in seconds
{
    bool isShipping_DragonStore = false, isShipping_WhaleStore = false;
    float shippong_CheckTime = 0, shippong_EndTime = 0, shipping_rate = 1;
    float shippong_WhaleCheckTime = 0, shippong_WhaleEndTime = 0, shipping_WhaleRate = 1;
    std::array<bool, 3> isShipping_ElephantStore{};
    std::array<float, 3> shippong_ElephantCheckTime{}, shippong_ElephantEndTime{};
};

} // namespace quillhaven
