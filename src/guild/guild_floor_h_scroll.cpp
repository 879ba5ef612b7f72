#include "guild/guild_floor_h_scroll.h"

#include "guild/guild_floor_h_prefab_script.h"
#include "guild/hv_guild_manager.h"
#include "guild/ui_panel_guild_main_script.h"

namespace quillhaven
{

const LayoutClasses guildFloorListClass{classOf<GuildFloorHScroll>};

void GuildFloorHScroll::describe(Class<GuildFloorHScroll> c)
{
    c.base<VKScroll>();
}

void GuildFloorHScroll::StartCoworkRaceScroll(UIPanelGuildMainScript& hall)
{
    guildMainScript = Ref<UIPanelGuildMainScript>(hall);
    userGuildFloorDataList = HVGuildManager::Instance()->userGuildData.userFloorData;
    std::erase_if(userGuildFloorDataList, [](const s_UserGuildFloorData& floor) { return floor.floorLevel == 0; });
    ResetScrollPos();
}

void GuildFloorHScroll::ResetScrollPos()
{
    const int floors = int(userGuildFloorDataList.size());
    ShowRows(floors);
    mScroll->setEnabled(float(floors * itemSize) > mPanel->clipSize.x); // a large guild's don't all fit
}

void GuildFloorHScroll::ClickFloor(GuildFloorHPrefabScript& floor)
{
    guildMainScript->GuildFloorClick(floor);
}

void GuildFloorHScroll::itemCustom(Object& row, int realIndex)
{
    const size_t place = size_t(std::abs(realIndex));
    row.setActive(place < userGuildFloorDataList.size());
    if (!row.activeSelf())
        return;
    const auto floor = row.get<GuildFloorHPrefabScript>();
    floor->guildFloorHScroll = Ref<GuildFloorHScroll>(*this);
    floor->StartGuildFloorPrefab(userGuildFloorDataList[place].floorIndex);
}

} // namespace quillhaven
