/*
 * Shows the gold, silver and copper medals of one guild, a row for each place in the layout's
 * list. StartUI names the leagues and blanks the rows, then Load waits for the server and fills
 * the rows from the list that HVGuildManager holds.
 */
#include "guild/people/ui_panel_guild_history_popup.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildHistoryPopUp> guildHistoryScreen{
    e_UiPanel_GuildHistory, "UIPanelGuildHistoryPopup", {.z = -3000}};
const LayoutClasses guildHistoryRow{classOf<GuildHistoryPopUpItem>};

void GuildHistoryPopUpItem::describe(Class<GuildHistoryPopUpItem> c)
{
    using T = GuildHistoryPopUpItem;
    c.fields<&T::gGoldLabel, &T::gSilverLabel, &T::gCopperLabel>();
}

void GuildHistoryPopUpItem::SetItem(const s_GuildHistoryData& medals)
{
    gGoldLabel->text = toText(medals.goldCount);
    gSilverLabel->text = toText(medals.silverCount);
    gCopperLabel->text = toText(medals.copperCount);
}

void UIPanelGuildHistoryPopUp::describe(Class<UIPanelGuildHistoryPopUp> c)
{
    using T = UIPanelGuildHistoryPopUp;
    c.fields<&T::gLeagueLabelList, &T::gHistoryPopUpItemList>();
    c.click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelGuildHistoryPopUp::StartUI(int guild)
{
    const auto& leagues = guildLeagueAllData.rows();
    // Labels beyond the last league are emptied: with five labels and four leagues, the fifth
    // shows nothing.
    for (size_t i = 0; i < gLeagueLabelList.size(); ++i)
        gLeagueLabelList[i]->text = i < leagues.size() ? leagues[i].gl_Name : "";
    // Blanked before the request, so the medals of the guild shown before don't stand there while
    // the answer is awaited.
    for (const auto& row : gHistoryPopUpItemList)
        row->SetItem();
    if (HVGuildManager::Instance()->IsGuildMissionCalculating(true))
        Close();
    else
        restart(loading, Load(guild));
}

Sequence UIPanelGuildHistoryPopUp::Load(int guild)
{
    co_await DBSend_GuildHistory(guild);
    auto& medals = HVGuildManager::Instance()->gHistoryDataList;
    // Sorts the manager's own list in place, by rising league, since medals is a reference and no
    // copy.
    std::ranges::sort(medals, {}, &s_GuildHistoryData::league);
    // The shorter of the two lists sets the end: six records and four rows fill four rows, and two
    // records leave the last two blank.
    for (size_t i = 0; i < std::min(medals.size(), gHistoryPopUpItemList.size()); ++i)
        gHistoryPopUpItemList[i]->SetItem(medals[i]);
}

} // namespace quillhaven
