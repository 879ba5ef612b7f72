#include "guild/goods/guild_goods.h"

#include "guild/goods/goods_requests.h"

namespace quillhaven
{

void GuildGoods::UpdateMyData(int reason)
{
    DBSend_GuildExchangeMy(reason);
}

void GuildGoods::UpdateTradeOwnerData()
{}

void GuildGoods::ComputeUserGuildTradeDate()
{}

void GuildGoods::OpenHelpedPopUI()
{}

void GuildGoods::SetUiGuildDonation(Ref<Object>)
{}

} // namespace quillhaven
