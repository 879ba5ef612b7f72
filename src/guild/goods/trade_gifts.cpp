#include "guild/goods/trade_gifts.h"

#include <algorithm>

#include "core/analytics.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/goods/goods_requests.h"
#include "guild/hv_guild_manager.h"
#include "production/product_effects.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_tables.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "town/units/field_unit_manager.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

void TellOfGift(const s_TradeMemberData& offer)
{
    if (offer.get_mtrlCount >= offer.mtrlCount)
        return EndCallForHelp(offer.userid, eChatType::TRADE, offer.mtrlIndex, offer.mtrlCount);
    SocketIOManager::Instance()->ChatSendDataSet(
        eChatType::TRADE_HELP_DELETE,
        formatText("{0},{1},{2},{3}", offer.mtrlIndex, offer.mtrlCount, int(eChatType::TRADE), offer.username));
}

void DropGood(int material, const Object& place)
{
    constexpr float scale = 0.8f;
    constexpr int depth = 1390;
    const auto fall = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallPrefab);
    fall->setWorldPosition(place.worldPosition());
    fall->get<ProductFall>()->StartProductFall(materialAllData.find(material).icon, 0, scale, depth);
}

s_RewardItemData ExpFor(const s_TradeAcceptData& gift)
{
    return {.reward_kind = e_RewardType::Exp, .reward_amount = gift.take_xp};
}

s_RewardItemData GoldFor(const s_TradeAcceptData& gift)
{
    return {.reward_kind = e_RewardType::Gold, .reward_amount = gift.take_gold};
}

void FlyGold(const s_RewardItemData& gold, const Ref<Object>& from)
{
    const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD);
    const auto flight = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, ResourcePaths::fieldDropItemPrefab)
                            ->get<FieldDropItemPrefab>();
    flight->StartDropItemPrefabWaitTime(from, gold, 1, true, house ? house->cur_Prefab : nullptr);
    flight->ItemBezierCurveSingleEndCallBack = DropCurveSingleEnd;
}

} // namespace

std::string WhyGiftIsRefused(int code)
{
    constexpr int notWanted = 1218, allGiven = 399, helpedEnough = 1106;
    switch (code)
    {
    case 77:
        return Text(notWanted);
    case 78:
        return Text(allGiven);
    case 2505:
        return Text(helpedEnough);
    default:
        return formatText("Guild Trade Return Code : {0}", code);
    }
}

void BookTradeGift(s_TradeMemberData offer, const s_TradeAcceptData& gift)
{
    const auto guild = HVGuildManager::Instance();
    auto values = UserValues();
    values["Material_Index"] = gift.gt_mtrlIndex;
    SendAllAnalyticsCustomEvent("GUILD_DEAL_RESPOND", values);

    ++offer.get_mtrlCount;
    const auto listed = std::ranges::find(guild->guildTradeMemberList, offer.userid, &s_TradeMemberData::userid);
    if (listed != guild->guildTradeMemberList.end() && listed->mtrlIndex == offer.mtrlIndex)
        listed->get_mtrlCount = offer.get_mtrlCount;
    TellOfGift(offer);

    DeleteMaterialInven(gift.gt_mtrlIndex, gift.gt_mtrlCount);
    guild->UpdateMyHelpCount(gift.help_cnt);
    AddInvenItem(ExpFor(gift));
    AddInvenItem(GoldFor(gift));
}

void ShowTradeGift(const s_TradeAcceptData& gift, const Ref<Object>& from)
{
    DropGood(gift.gt_mtrlIndex, *from);
    FlyReward(from, ExpFor(gift), true);
    FlyGold(GoldFor(gift), from);
}

} // namespace quillhaven
