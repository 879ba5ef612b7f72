// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/people/ui_panel_guild_history_popup.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "guild/people/ui_panel_guild_make_script.h"
#include "guild/people/ui_panel_guild_master_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/people/ui_panel_guild_search_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Each GameScreen takes its panel class as the template argument and pairs a panel id with a
// layout name. A const object at namespace scope has internal linkage, so other files can't refer
// to these by name, and the same object names may be used elsewhere.
const GameScreen<UIPanelGuildSearchScript> guildSearchScriptScreen{e_UiPanel_GuildSearch, "UIPanelGuildSearch"};
const GameScreen<UIPanelGuildMakeScript> guildMakeScriptScreen{e_UiPanel_GuildMake, "UIPanelGuildMake"};
const GameScreen<UIPanelGuildJoinPopupScript> guildJoinPopupScriptScreen{e_UiPanel_GuildJoin, "UIPanelGuildJoinPopup"};
const GameScreen<UIPanelGuildMasterScript> guildMasterScriptScreen{e_UiPanel_GuildMaster, "UIPanelGuildMaster"};
const GameScreen<UIPanelGuildMemberScript> guildMemberScriptScreen{e_UiPanel_GuildMemberList, "UIPanelGuildMember"};
const GameScreen<UIPanelGuildHistoryPopUp> guildHistoryPopUpScreen{e_UiPanel_GuildHistory, "UIPanelGuildHistoryPopup"};
// These entries hold an id and a name without a panel class, so a line here compiles before its
// class exists.
const ScreensToCome peopleToCome{
    {e_UiPanel_GuildMakeComplete, "UIPanelGuildMakeComplete"},
    {e_UiPanel_GuildMemberGrade, "UIPanelGuildMemberGrade"},
    {e_UiPanel_GuildMemberChange, "UIPanelGuildMemberChange"},
};

} // namespace quillhaven
