#include "guild/ranks/ui_panel_guild_raid_honor.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidHonor> guildRaidHonorScreen{
    e_UiPanel_GuildRaidHonor, "UIPanelGuildRaidHistory", {.z = -3000}};
const LayoutClasses guildRaidHonorClasses{classOf<GuildRaidHonorItem>, classOf<GuildRaidHonorScroll>};

void GuildRaidHonorItem::describe(Class<GuildRaidHonorItem> c)
{
    using T = GuildRaidHonorItem;
    c.fields<&T::gRoundLabel, &T::gGuildNameLabelList, &T::gGuildScoreLabelList>();
}

void GuildRaidHonorItem::SetItem(const sGuildRaidHonorData& raid)
{
    gRoundLabel->text = raid.date;
    for (size_t i = 0; i < gGuildNameLabelList.size(); ++i)
    {
        const bool isHeld = i < raid.guilds.size();
        gGuildNameLabelList[i]->text = isHeld ? raid.guilds[i].guildName : "";
        gGuildScoreLabelList[i]->text = isHeld ? toText(raid.guilds[i].point) : "";
    }
}

void GuildRaidHonorScroll::ShowRaids(std::vector<sGuildRaidHonorData> past)
{
    raids = std::move(past);
    ShowRows(int(raids.size()));
}

void GuildRaidHonorScroll::itemCustom(Object& row, int realIndex)
{
    row.get<GuildRaidHonorItem>()->SetItem(raids.at(size_t(-realIndex)));
}

void UIPanelGuildRaidHonor::describe(Class<UIPanelGuildRaidHonor> c)
{
    using T = UIPanelGuildRaidHonor;
    c.fields<&T::gWrapContent, &T::emptyText>();
    c.click("gExitBtn", &T::ExitBtnClick).click("gGuideBtn", &T::GuideBtnClick);
}

void UIPanelGuildRaidHonor::StartUI()
{
    gWrapContent->ShowRaids({});
    emptyText->setActive(false);
    if (HVGuildManager::Instance()->IsGuildRaidCalculating(true))
        Close();
    else
        start(CallBackStartUI());
}

Sequence UIPanelGuildRaidHonor::CallBackStartUI()
{
    const Answer past = co_await DBSend_GuildRaidHonor();
    std::vector<sGuildRaidHonorData> raids;
    for (const Answer& row : past["data"])
        raids.push_back({Number(row[0]), row[1].AsText(), RaidPlacesIn(row[2])});
    emptyText->setActive(raids.empty());
    gWrapContent->ShowRaids(std::move(raids));
}

void UIPanelGuildRaidHonor::GuideBtnClick()
{
    PlayClick();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(0, 0);
}

} // namespace quillhaven
