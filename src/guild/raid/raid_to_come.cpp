// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/raid/ui_panel_guild_raid.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaid> guildRaidScreen{e_UiPanel_GuildRaid, "UIPanelGuildRaid"};
const ScreensToCome raidToCome{
    {e_UiPanel_GuildRaidLobby, "UIPanelGuildRaidLobby"},
    {e_UiPanel_GuildRaidEnter, "UIPanelGuildRaidEnter"},
};

} // namespace quillhaven
