// The gift of the day. The third day in a row brings a whole basket.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"
#include "events/gifts/gift_popup.h"

namespace quillhaven
{

class UIDailyBonus : public GiftPopup
{
public:
    void StartDailyBonus(const std::vector<s_RewardItemData>& days, const std::vector<s_RewardItemData>& bonus,
                         int today, bool isGiven, Instant reset, bool byPlayer);

    static void describe(Class<UIDailyBonus>);

private:
    std::vector<Ref<GiftCard>> bonusCards;
    Ref<Object> basket;
};

} // namespace quillhaven
