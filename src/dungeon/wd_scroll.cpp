/*
 * Fills a scroll list with the maps whose mapkind is 0, and gives a row its map's title and icon.
 * StartWdScroll filters a copy, so the full list stays whole.
 */
#include "dungeon/wd_scroll.h"

#include <algorithm>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

const LayoutClasses wdScrollClass{classOf<WdScroll>};

void WdScroll::describe(Class<WdScroll> c)
{
    c.base<VKScroll>();
}

void WdScroll::StartWdScroll()
{
    dungeonMaplist = mysteryMapAllDataList;
    std::erase_if(dungeonMaplist, [](const s_MysteryMapData& map) { return map.mapkind != 0; });
    ShowRows(int(dungeonMaplist.size()));
}

void WdScroll::itemCustom(Object& row, int index)
{
    // The sign of the index is dropped: -2 shows the third map.
    const s_MysteryMapData& map = dungeonMaplist[size_t(std::abs(index))];
    row.child("Label")->get<Label>()->text = map.title;
    row.child("ContSprite")->get<Sprite>()->spriteName = map.iconImg;
}

} // namespace quillhaven
