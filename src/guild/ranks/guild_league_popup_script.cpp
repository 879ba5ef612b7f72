/*
 * Fills the popup's laid-out items from the rows of the guild league table, in the table's order,
 * each item writing out the icon, name and two counts it is handed.
 */
#include "guild/ranks/guild_league_popup_script.h"

#include "engine/text.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<GuildLeaguePopupScript> guildLeagueScreen{e_UiPanel_GuildLeaguePopup, "UIPanelGuildLeaguePopup"};
const LayoutClasses guildLeagueItemClass{classOf<GuildLeagueItemScript>};

void GuildLeagueItemScript::describe(Class<GuildLeagueItemScript> c)
{
    using T = GuildLeagueItemScript;
    c.fields<&T::iconSpr, &T::l_name, &T::m_count, &T::key_count>();
}

void GuildLeagueItemScript::SetLeagueItem(const s_GuildLeagueData& league)
{
    iconSpr->spriteName = league.gl_iconName;
    l_name->text = league.gl_Name;
    m_count->text = toText(league.gl_M_Count);
    key_count->text = toText(league.gl_Key_Count);
}

void GuildLeaguePopupScript::describe(Class<GuildLeaguePopupScript> c)
{
    c.fields<&GuildLeaguePopupScript::leagueObjTM>();
    c.click("exitBtn", &GuildLeaguePopupScript::ExitBtnClick);
}

void GuildLeaguePopupScript::StartLeaguePopupPrefab()
{
    const auto& leagues = guildLeagueAllData.rows();
    for (size_t i = 0; i < leagueObjTM.size(); ++i)
    {
        // Items beyond the last league are hidden: with ten items and seven leagues, the last
        // three go. Leagues beyond the last item are left out, so the layout needs an item for
        // each.
        leagueObjTM[i]->object().setActive(i < leagues.size());
        if (i < leagues.size())
            leagueObjTM[i]->SetLeagueItem(leagues[i]);
    }
}

} // namespace quillhaven
