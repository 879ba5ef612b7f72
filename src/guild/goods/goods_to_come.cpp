// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/goods/member_trade_item.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildTradeScript> guildTradeScriptScreen{e_UiPanel_GuildTrade, "UIPanelGuildTrade"};
const ScreensToCome goodsToCome{
    {e_UiPanel_GuildTradePopup, "UIPanelGuildTradePopup"},
    {e_UiPanel_GuildInven, "UIPanelGuildInven"},
    {e_UiPanel_GuildDonationAccessory, "UIPanelGuildDonationAccessory"},
    {e_UiPanel_GuildFriendPopup, "UIPanelGuildFriendPopup"},
    {e_UiPanel_GuildTradeMeberHelp, "UIPanelGuildFriend"},
    {e_UiPanel_GuildDonationSub, "UIPanelGuildDonationSub"},
};
const LayoutClasses goodsClassesToCome{classOf<MemberTradeItem>};

} // namespace quillhaven
