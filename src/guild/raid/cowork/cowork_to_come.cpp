// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/raid/cowork/guild_cowork_info.h"
#include "guild/raid/cowork/member_mission_item.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/cowork/ui_panel_guild_miss_open_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildCoworkScript> guildCoworkScriptScreen{e_UiPanel_GuildCowork, "UIPanelGuildCowork"};
const GameScreen<UIPanelGuildMissOpenScript> guildMissOpenScriptScreen{e_UiPanel_GuildMissionOpen,
                                                                       "UIPanelGuildMissOpen"};
const LayoutClasses coworkClassesToCome{classOf<GuildCoworkInfo>, classOf<MemberMissionItem>};

} // namespace quillhaven
