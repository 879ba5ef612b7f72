// Goods for the elephants and the whale, row by row, and what full boards bring.
#pragma once

#include <string>

#include "core/game.h"
#include "net/pending_answer.h"
#include "town/units/order_rows.h"
#include "user/records/small_records.h"

namespace quillhaven
{

class DeliveryRow;

// From the storehouse, if nothing else is said.
struct s_DeliveryWay
{
    int couponUse = 0;       // 1: nothing leaves the storehouse
    int mtrlBuy = 0;         // 1: gems for what is missing, or the coupon
    std::string fGuid = "0"; // the board, when it gets something in another way
    eCouponItem couponIndex = eCouponItem::NONE;
};

std::string StampOf(int shopNum); // by which the server knows that the game means the same order

// The row hears what came of it, see DeliveryRow::ShopItemRewardOk. Gems and coupon are taken by then.
void DBSend_GetNpcShopRewardOne(DeliveryRow&, const s_DeliveryWay& = {});

// Friends are asked for it: the row's ShopItemFriendHelpOk is called.
void DBSend_GetNpcShopHelp(DeliveryRow&, int orderNum);

// The whale leaves with so many full lines. False: they bring nothing.
Pending<bool> DBSend_GetNpcShopReward(int shopOrderNum, int rewardLineNum);
PendingAnswer DBSend_CallWhaleBack(int shopOrderNum, int price); // now; the price is taken with the answer
void DBSend_WhaleAdReward(int shopNum);                          // a video brings it back earlier

// What is in that chest is credited with the answer.
PendingAnswer DBSend_GetNpcShopRewardElephant(int shopNum, int rewardKey);

// What the guild is told of help.
enum class HelpKind
{
    Whale = 6,
    Elephant = 7,
};
void WithdrawHelp(HelpKind, int64_t user, const s_Order_material_info&, int line); // nobody need come any more

} // namespace quillhaven
