// What the boards of the dragon, the whale and the elephants ask for.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A line of an order.
struct s_Order_material_info
{
    int product_index = 0, product_qty = 0;
    bool product_insert_ok = false; // the player has laid it ready, for the dragon
    int product_reward_gold = 0, product_reward_xp = 0;
    int product_reward_state = 0;       // 1: delivered
    int product_reward_animal_food = 0; // the material; 0: none

    // A friend can bring it.
    int product_friend_help_state = 0; // 1: asked for; 2: brought
    int64_t product_friend_userid = 0;
    std::string product_friend_nickname, product_friend_photo, product_friend_help_time;

    // What came of its delivery
    int product_reward_result_value = 0, product_reward_social_point = 0;
    int product_happy_reward_xp = 0; // more experience from a happy town
    int product_coupon_use = 0;      // 1: a coupon was used
    int review_conv_num = 0;         // the conversation that follows
};

// All that is given for a line of the whale's order.
struct s_whaleRewardItemData
{
    std::vector<s_RewardItemData> whale_reward_info;
};

struct FieldSellproductData_DB
{
    int index = 0;       // the server's
    int npc_ani_key = 0; // how the customer moves
    std::vector<s_Order_material_info> order_material_info;
    int reward_gold = 0, reward_xp = 0, happy_reward_xp = 0;
    int orderAnimalFood = 0;                                 // the material; 0: none
    std::vector<s_whaleRewardItemData> reward_material_info; // of the whale

    Instant noticeCompletTime; // until there is another order
    int reOrderAdValue = 0;    // above 0: an advertisement brings it at once

    int whaleDeliveryWaitTime = 0;      // seconds
    int whaleDeliveryAdLv = 0;          // from which an advertisement makes it faster
    int whaleDeliveryAdValue = 0;       // by so many minutes,
    Instant whaleDeliveryAdTimeDate;    // and from then on again,
    std::string whaleDeliveryAdTimeStr; // as the server wants to hear it again
};

struct s_ElephantShop_Data
{
    int elephantKind = 0; // the board, from 0
    std::vector<s_Order_material_info> mtrlInfoList;
    int orderIndex = 0;                           // the server's
    std::vector<s_RewardItemData> rewardMtrlList; // what is in the chests
};

// The row of an elephant who wants to see a video instead of goods.
struct s_ElephantShopAd
{
    int shopNum = 0; // 0: there is none
    int slotIndex = 0;
    int cashReward = 0;
};

} // namespace quillhaven
