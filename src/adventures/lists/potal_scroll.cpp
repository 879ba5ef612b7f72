#include "adventures/lists/potal_scroll.h"

#include <algorithm>

#include "data/game_data_manager.h"
#include "engine/ui/toggle.h"

namespace quillhaven
{

namespace
{

std::vector<s_MapInven>& HeldMaps()
{
    return GameDataManager::Instance()->mapAllInvenData;
}

int GradeOf(const s_MapInven& held)
{
    return MysteryMapDataByItemIndex(held.map_Inven_Index).grade;
}

} // namespace

const LayoutClasses potalClasses{classOf<PotalItem>, classOf<PotalScroll>, classOf<PotalCont>};

void PotalItem::describe(Class<PotalItem> c)
{
    using T = PotalItem;
    c.fields<&T::mapName, &T::mapKind, &T::mapRankBackImg, &T::mapIcon, &T::mapRank>();
}

void PotalItem::itemSet(const s_MysteryMapData& map)
{
    static const std::map<int, std::string> kinds{{1, "icon_gold"}, {2, "icon_cash"}, {3, "category_reinforce"}};
    mapName->text = map.title;
    if (const auto kind = kinds.find(map.mapkind); kind != kinds.end())
        mapKind->spriteName = kind->second;
    mapRankBackImg->spriteName = "item_bg_" + std::to_string(map.grade);
    mapIcon->spriteName = map.iconImg;
    for (const auto& star : mapRank->children())
        star->setActive(int(star->index()) < map.grade);
}

void PotalScroll::describe(Class<PotalScroll> c)
{
    c.base<CellScroll>();
}

void PotalScroll::StartPotalScroll()
{
    ShowCells(int(HeldMaps().size()));
}

void PotalScroll::FillCell(Object& cell, int place)
{
    cell.get<PotalItem>()->itemSet(MysteryMapDataByItemIndex(HeldMaps()[size_t(place)].map_Inven_Index));
}

void PotalScroll::MapSort()
{
    std::ranges::stable_sort(HeldMaps(), std::greater(), GradeOf);
    StartPotalScroll();
}

void PotalScroll::TabPotal(Ref<Object> tab)
{
    if (tab->get<Toggle>()->value())
        StartPotalScroll();
}

void PotalCont::Switch(Object& panel, Object& partner)
{
    const bool wasShown = panel.activeSelf();
    panel.setActive(!wasShown);
    if (!wasShown)
        partner.setActive(false);
}

} // namespace quillhaven
