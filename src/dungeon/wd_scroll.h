// A list of the maps that the player can use at once.
#pragma once

#include "dungeon/mystery_maps.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class WdScroll : public VKScroll
{
public:
    std::vector<s_MysteryMapData> dungeonMaplist;

    void StartWdScroll();

    static void describe(Class<WdScroll>);

protected:
    void itemCustom(Object& row, int index) override;
};

} // namespace quillhaven
