/*
 * Keeps the player's own request for goods, the help received and the contents of the storehouse.
 * UpdateTradeOwnerData derives the state of the request from its counts, get_state and the time,
 * while the updates after an agreement or a collection write the values handed in. The time left
 * is measured against the server's clock and goes stale at once, so it is worked out anew before
 * each comparison here. Storehouse lines are merged by kind and value, and a line goes once its
 * amount is used up.
 */
#include "guild/goods/guild_goods.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/guild_friend_popup_script.h"
#include "guild/hv_guild_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_tables.h"
#include "ui/open_screen.h"

namespace quillhaven
{

namespace
{

// Two lines are the same thing if kind and value agree; the amount plays no part. Gives the end of
// the list if there is none.
auto FindLine(std::vector<s_RewardItemData>& lines, const s_RewardItemData& item)
{
    return std::ranges::find_if(lines, [&](const s_RewardItemData& line) {
        return line.reward_kind == item.reward_kind && line.reward_value == item.reward_value;
    });
}

Sequence ShowHelpers()
{
    co_await seconds(0.1);
    OpenScreen<GuildFriendPopupScript>()->ShowFriendPopup();
}

} // namespace

Sequence HearOffers()
{
    co_await DBSend_GuildExchangeMy(0);
    co_await DBSend_GuildExchange();
}

// What the player asks for

PendingAnswer GuildGoods::UpdateMyData(int reason)
{
    return DBSend_GuildExchangeMy(reason);
}

void GuildGoods::UpdateUserGuildTradeDate()
{
    myOrderTimeSpan = myOrderCompletTime - GameTimeManager::Instance()->g_ServerTime;
}

void GuildGoods::UpdateTradeOwnerData()
{
    using enum TradeState;
    s_TradeMemberData& own = userTradeOwnerData;
    const auto before = TradeState(own.order_state);
    // None is not left by this route; a new request brings its state in through
    // UpdateMyGuildTradeState.
    if (before == None)
        return;
    myOrderCompletTime = readInstant(own.next_askTime);
    UpdateUserGuildTradeDate();
    // 3 of 10 is Open; 10 of 10 is Full while get_state is 0, and Collected otherwise. After
    // UpdateCollectTradeOwnerData it is 0 of 0 with get_state 1, which comes out as Collected.
    TradeState now = own.get_mtrlCount < own.mtrlCount ? Open : own.get_state == 0 ? Full : Collected;
    // From Unknown, only a missing good ends the request, even if the time is up. From the other
    // states it ends when it is collected and the wait has run out.
    const bool isOver = before == Unknown ? own.mtrlIndex < 1 : now == Collected && myOrderTimeSpan <= Duration();
    if (isOver)
    {
        now = None;
        // Otherwise the next request would read as Collected, not Full, as soon as it was filled.
        own.get_state = 0;
    }
    own.order_state = int(now);
}

// Copies field by field, so get_state, username and useMyOrder keep what they had.
void GuildGoods::UpdateMyGuildTradeState(const s_TradeMemberData& agreed)
{
    s_TradeMemberData& own = userTradeOwnerData;
    own.mtrlIndex = agreed.mtrlIndex;
    own.mtrlCount = agreed.mtrlCount;
    own.get_mtrlCount = agreed.get_mtrlCount;
    own.next_askTime = agreed.next_askTime;
    own.order_state = agreed.order_state;
    myOrderCompletTime = readInstant(own.next_askTime);
    UpdateUserGuildTradeDate();
}

void GuildGoods::UpdateCollectTradeOwnerData(const std::string& next_askTime)
{
    s_TradeMemberData& own = userTradeOwnerData;
    own.mtrlIndex = own.mtrlCount = own.get_mtrlCount = 0;
    own.get_state = 1;
    own.next_askTime = next_askTime;
}

void GuildGoods::ComputeUserGuildTradeDate()
{
    s_TradeMemberData& own = userTradeOwnerData;
    if (own.order_state != int(TradeState::Collected))
        return;
    UpdateUserGuildTradeDate();
    // Clears the good and its counts only; order_state stays Collected until UpdateTradeOwnerData
    // turns it into None.
    if (myOrderTimeSpan <= Duration())
        own.mtrlIndex = own.mtrlCount = own.get_mtrlCount = 0;
}

void GuildGoods::OpenHelpedPopUI()
{
    if (!guildMemberHelpedList.empty())
        UiManager::Instance()->start(ShowHelpers());
}

// The storehouse

void GuildGoods::AddGuildInvenItem(const s_RewardItemData& item)
{
    const auto line = FindLine(guildInvenMaterialAllData, item);
    if (line != guildInvenMaterialAllData.end())
        line->reward_amount += item.reward_amount;
    else
        guildInvenMaterialAllData.push_back(item);
}

void GuildGoods::DeleteGuildInvenItem(const s_RewardItemData& item)
{
    const auto line = FindLine(guildInvenMaterialAllData, item);
    // The subtraction happens inside the condition, so a line that stays already has its smaller
    // amount. Taking 5 from a line of 5 removes it.
    if (line != guildInvenMaterialAllData.end() && (line->reward_amount -= item.reward_amount) <= 0)
        guildInvenMaterialAllData.erase(line);
}

void GuildGoods::GuildInvenGetItem(const s_RewardItemData& item)
{
    AddInvenItem(item, {.IsNetLock = true});
    DeleteGuildInvenItem(item);
}

std::vector<s_RewardItemData> GuildGoods::GetInvenDataByToggleIndex(int tab) const
{
    // Categories 1 and 2 are on tab 0, 3 on tab 1, 4 and 6 on tab 2, 5 on tab 3. The -1 keeps
    // category 0 off every tab from 0 up.
    constexpr int tabs[] = {-1, 0, 0, 1, 2, 3, 2}; // of materials, by category
    constexpr int accessories = 4;
    std::vector<s_RewardItemData> lines;
    std::ranges::copy_if(guildInvenMaterialAllData, std::back_inserter(lines), [&](const s_RewardItemData& line) {
        if (line.reward_kind == e_RewardType::Accessory)
            return tab == accessories;
        // The cast turns a negative category into a huge number, so the one comparison below keeps
        // it out of the table, as it does 7 and above.
        const auto category = size_t(materialAllData.find(line.reward_value).category);
        return category < std::size(tabs) && tabs[category] == tab;
    });
    return lines;
}

// Gold for a floor

void GuildGoods::SetUiGuildDonation(Ref<Object> popup)
{
    // The older popup has to go before the new one takes its place in uiDonation, the reference by
    // which it is found here.
    if (uiDonation)
        uiDonation->destroy();
    uiDonation = popup;
}

} // namespace quillhaven
