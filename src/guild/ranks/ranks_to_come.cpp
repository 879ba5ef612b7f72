// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/ranks/guild_league_popup_script.h"
#include "guild/ranks/guild_main_donation_item.h"
#include "guild/ranks/guild_raid_global_item.h"
#include "guild/ranks/guild_raid_rank.h"
#include "guild/ranks/guild_raid_reward_box.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "guild/ranks/ui_panel_guild_raid_clear_info.h"
#include "guild/ranks/ui_panel_guild_raid_honor.h"
#include "guild/ranks/ui_panel_guild_raid_participate_reward.h"
#include "guild/ranks/ui_panel_guild_raid_reward_info.h"
#include "guild/ranks/ui_panel_guild_raid_score.h"
#include "guild/ranks/ui_panel_guild_rank_script.h"
#include "guild/ranks/ui_panel_guild_reward_script.h"
#include "guild/ranks/ui_panel_guild_score.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<GuildLeaguePopupScript> guildLeaguePopupScriptScreen{e_UiPanel_GuildLeaguePopup,
                                                                      "UIPanelGuildLeaguePopup"};
const GameScreen<UIPanelGuildDonation> guildDonationScreen{e_UiPanel_GuildDonation, "UIPanelGuildDonation"};
const GameScreen<UIPanelGuildRankScript> guildRankScriptScreen{e_UiPanel_GuildRank, "UIPanelGuildRank"};
const GameScreen<UIPanelGuildScore> guildScoreScreen{e_UiPanel_GuildScore, "UIPanelGuildScore", {.depth = 1400}};
const GameScreen<UIPanelGuildRewardScript> guildRewardScriptScreen{e_UiPanel_GuildMissionRewardInfo,
                                                                   "UIPanelPopupGuildReward"};
const GameScreen<UIPanelGuildRaidScore> guildRaidScoreScreen{e_UiPanel_GuildRaidScore, "UIPanelGuildRaidScore"};
const GameScreen<UIPanelGuildRaidHonor> guildRaidHonorScreen{e_UiPanel_GuildRaidHonor, "UIPanelGuildRaidHistory"};
const GameScreen<UIPanelGuildRaidRewardInfo> guildRaidRewardInfoScreen{e_UiPanel_GuildRaidRewardInfo,
                                                                       "UIPanelGuildRaidRewardInfo"};
const GameScreen<UIPanelGuildRaidClearInfo> guildRaidClearInfoScreen{e_UiPanel_GuildRaidClearInfo,
                                                                     "UIPanelGuildRaidClearReward"};
const GameScreen<UIPanelGuildRaidParticipateReward> guildRaidParticipateRewardScreen{
    e_UiPanel_GuildRaidParticipateReward, "UIPanelGuildRaidParticipateReward"};
const ScreensToCome ranksToCome{
    {e_UiPanel_GuildRankItemPopup, "UIPanelRankItempopup"},
};
const LayoutClasses ranksClassesToCome{classOf<GuildMainDonationItem>, classOf<GuildRaidGlobalItem>,
                                       classOf<GuildRaidRank>, classOf<GuildRaidRewardBox>};

} // namespace quillhaven
