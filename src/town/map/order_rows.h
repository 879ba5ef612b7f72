// What the creatures of the boards ask for, and what they give for it.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_Order_material_info
{
    int product_index = 0, product_qty = 0;
    int product_reward_state = 0; // 1: delivered
};

struct FieldSellproductData_DB
{
    int index = 0;
    std::vector<s_Order_material_info> order_material_info;
    int reward_gold = 0, reward_xp = 0, happy_reward_xp = 0;
    int orderAnimalFood = 0; // the material; 0: none
    int npc_ani_key = 0;     // how the visitor behaves

    Instant noticeCompletTime; // until there is another order
    int reOrderAdValue = 0;    // a video shortens that

    // The whale's barrels: each has rewards of its own
    std::vector<std::vector<s_RewardItemData>> reward_material_info;
    int whaleRefreshTime = 0, whaleDeliveryWaitTime = 0; // seconds
    int whaleDeliveryAdLv = 0, whaleDeliveryAdValue = 0;
    Instant whaleDeliveryAdTimeDate;
};

} // namespace quillhaven
