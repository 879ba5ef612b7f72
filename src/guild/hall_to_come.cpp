// Nothing of these can be done yet. Whoever makes one lists it beside its class.
#include "guild/guild_floor_h_prefab_script.h"
#include "guild/guild_floor_h_scroll.h"
#include "guild/toast_guild_notice.h"
#include "guild/ui_panel_guild_main_script.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildMainScript> guildMainScriptScreen{e_UiPanel_GuildMain, "UIPanelGuildMain"};
const ScreensToCome hallToCome{
    {e_UiPanel_GuildFloor, "UIPanelGuildFloor"},
    {e_UiPanel_GuildEtc, "UIPanelGuildEtc"},
};
const LayoutClasses hallClassesToCome{classOf<GuildFloorHPrefabScript>, classOf<GuildFloorHScroll>,
                                      classOf<ToastGuildNotice>};

} // namespace quillhaven
