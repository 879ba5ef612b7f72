#include "guild/ranks/ui_panel_guild_rank_script.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/ranks/rank_requests.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRankScript> guildRankScreen{e_UiPanel_GuildRank, "UIPanelGuildRank"};
const LayoutClasses guildRankClasses{classOf<GuildRankPrefabScript>, classOf<GuildRankScroll>};

// --- A guild, or a member

void GuildRankPrefabScript::describe(Class<GuildRankPrefabScript> c)
{
    using T = GuildRankPrefabScript;
    c.fields<&T::rankLabel, &T::updownLabel, &T::nameLabel, &T::listLabel, &T::pointLabel, &T::updounSprite,
             &T::markSprite, &T::levelSprite>();
}

void GuildRankPrefabScript::StartGuildRankPrefab(const s_GuildListData& ranked, GuildRankTab tab)
{
    const bool isGuild = tab == GuildRankTab::Guilds;
    rankLabel->text = toText(ranked.rank);
    nameLabel->text = ranked.name;
    listLabel->text = isGuild ? toText(ranked.totalMember) : "";
    levelSprite->setActive(isGuild);
    pointLabel->text = toText(ranked.guildPoint);
    markSprite->spriteName = isGuild ? GuildMarkSprite(ranked.guildMarkNum) : RankedGradeMark(ranked.grade);
    ShowChange(ranked.beforeRank != 0 ? ranked.beforeRank - ranked.rank : 0);
}

void GuildRankPrefabScript::ShowChange(int places)
{
    constexpr Color up{0, 0, 1}, down{1, 0, 0};
    updownLabel->text = places != 0 ? toText(places) : "";
    updownLabel->color = places > 0 ? up : down;
    updounSprite->spriteName = places > 0 ? "guild_main_my_arrow_up" : places < 0 ? "guild_main_my_arrow_down" : "";
}

// --- All of them

void GuildRankScroll::ShowRanks(std::vector<s_GuildListData> list, GuildRankTab tab)
{
    ranked = std::move(list);
    nowRankType = tab;
    ShowRows(int(ranked.size()));
}

void GuildRankScroll::itemCustom(Object& row, int realIndex)
{
    row.get<GuildRankPrefabScript>()->StartGuildRankPrefab(ranked.at(size_t(-realIndex)), nowRankType);
}

bool GuildRankScroll::MoveToOwn()
{
    constexpr size_t searched = 11;
    constexpr float strength = 6;
    const int64_t own = nowRankType == GuildRankTab::Guilds ? HVGuildManager::Instance()->userGuildData.guildIndex
                                                            : UserDataManager::Instance()->UserGuid();
    const auto end = ranked.begin() + ptrdiff_t(std::min(searched, ranked.size()));
    const auto found = std::find_if(ranked.begin(), end, [own](const auto& each) { return each.id == own; });
    if (found == end)
        return false;
    const int inWindow = int(mPanel->clipSize.y) / itemSize;
    const int first =
        std::clamp(int(found - ranked.begin()) - inWindow / 2, 0, std::max(0, int(ranked.size()) - inWindow));
    mScroll->resetPosition();
    mScroll->springTo(vec2(mPanel->object().position()) + vec2(0, first * itemSize), strength);
    return true;
}

// --- The screen

void UIPanelGuildRankScript::describe(Class<UIPanelGuildRankScript> c)
{
    using T = UIPanelGuildRankScript;
    c.fields<&T::toggleList, &T::wrapContent, &T::noRankMsg>();
    c.click("exitBtn", &T::ExitBtnClick).click("myRankBtn", &T::MyRankCenter);
}

void UIPanelGuildRankScript::on_create()
{
    toggleList.front()->onChange = {callOf(this, &UIPanelGuildRankScript::SetRankList)};
}

void UIPanelGuildRankScript::StartUIPanelGuildRank()
{
    if (toggleList.front()->value())
        SetRankList();
    else
        toggleList.front()->setValue(true);
}

void UIPanelGuildRankScript::SetRankList()
{
    PlayClick();
    telling.stop();
    noRankMsg->setActive(false);
    wrapContent->ShowRanks({}, Tab());
    restart(loading, LoadRanks(Tab()));
}

Sequence UIPanelGuildRankScript::LoadRanks(GuildRankTab tab)
{
    const auto ranks = tab == GuildRankTab::Guilds ? DBSend_GuildRank() : DBSend_GuildMemberRank(true);
    wrapContent->ShowRanks(co_await ranks, tab);
}

void UIPanelGuildRankScript::MyRankCenter()
{
    PlayClick();
    if (!wrapContent->MoveToOwn() && !noRankMsg->active())
        telling = start(TellUnranked());
}

Sequence UIPanelGuildRankScript::TellUnranked()
{
    noRankMsg->setActive(true);
    co_await seconds(1);
    noRankMsg->setActive(false);
}

} // namespace quillhaven
