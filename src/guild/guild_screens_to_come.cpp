// Screens that are still to come. Whoever makes one lists it beside its class.
#include "guild/guild_cowork_info.h"
#include "guild/toast_guild_notice.h"
#include "guild/ui_chat.h"
#include "guild/ui_panel_guild_cowork_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome guildScreensToCome{
    {e_UiPanel_GuildMain, "UIPanelGuildMain"},
    {e_UiPanel_GuildSearch, "UIPanelGuildSearch"},
    {e_UiPanel_GuildMake, "UIPanelGuildMake"},
    {e_UiPanel_GuildJoin, "UIPanelGuildJoinPopup"},
    {e_UiPanel_GuildMakeComplete, "UIPanelGuildMakeComplete"},
    {e_UiPanel_GuildMaster, "UIPanelGuildMaster"},
    {e_UiPanel_GuildMemberGrade, "UIPanelGuildMemberGrade"},
    {e_UiPanel_GuildMemberChange, "UIPanelGuildMemberChange"},
    {e_UiPanel_GuildMemberList, "UIPanelGuildMember"},
    {e_UiPanel_GuildTrade, "UIPanelGuildTrade"},
    {e_UiPanel_GuildTradePopup, "UIPanelGuildTradePopup"},
    {e_UiPanel_GuildRank, "UIPanelGuildRank"},
    {e_UiPanel_GuildInven, "UIPanelGuildInven"},
    {e_UiPanel_GuildFloor, "UIPanelGuildFloor"},
    {e_UiPanel_GuildLeaguePopup, "UIPanelGuildLeaguePopup"},
    {e_UiPanel_GuildDonationAccessory, "UIPanelGuildDonationAccessory"},
    {e_UiPanel_GuildFriendPopup, "UIPanelGuildFriendPopup"},
    {e_UiPanel_GuildMissionOpen, "UIPanelGuildMissOpen"},
    {e_UiPanel_GuildMissionRewardInfo, "UIPanelPopupGuildReward"},
    {e_UiPanel_GuildDonationSub, "UIPanelGuildDonationSub"},
    {e_UiPanel_GuildEtc, "UIPanelGuildEtc"},
    {e_UiPanel_GuildTradeMeberHelp, "UIPanelGuildFriendPopup"},
    {e_UiPanel_GuildHistory, "UIPanelGuildHistoryPopup"},
    {e_UiPanel_GuildScore, "UIPanelGuildScore", {.depth = 1400}},
    {e_UiPanel_GuildDonation, "UIPanelGuildDonation"},
    {e_UiPanel_GuildRaid, "UIPanelGuildRaid"},
    {e_UiPanel_GuildRaidLobby, "UIPanelGuildRaidLobby"},
    {e_UiPanel_GuildRaidEnter, "UIPanelGuildRaidEnter"},
    {e_UiPanel_GuildRaidScore, "UIPanelGuildRaidScore"},
    {e_UiPanel_GuildRaidHonor, "UIPanelGuildRaidHistory"},
    {e_UiPanel_GuildRaidRewardInfo, "UIPanelGuildRaidRewardInfo"},
    {e_UiPanel_GuildRaidClearInfo, "UIPanelGuildRaidClearReward"},
    {e_UiPanel_GuildRankItemPopup, "UIPanelRankItempopup"},
    {e_UiPanel_GuildRaidParticipateReward, "UIPanelGuildRaidParticipateReward"},
};

// Others call them already.
const GameScreen<UIPanelGuildCoworkScript> guildCoworkScreen{e_UiPanel_GuildCowork, "UIPanelGuildCowork"};
const LayoutClasses guildClassesToCome{classOf<GuildCoworkInfo>, classOf<UIChat>, classOf<ToastGuildNotice>};

} // namespace quillhaven
