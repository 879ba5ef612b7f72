// The gifts of a player's first days.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"
#include "events/gifts/gift_popup.h"

namespace quillhaven
{

class UIPanelNewbieDailyBonus : public GiftPopup
{
public:
    void StartNewbieDailyBonus(const std::vector<s_RewardItemData>& days, int today, bool isGiven, Instant reset,
                               bool byPlayer);

    static void describe(Class<UIPanelNewbieDailyBonus>);

private:
    void HandOver(const std::vector<s_RewardItemData>&) override; // newcomers are told where to look
};

} // namespace quillhaven
