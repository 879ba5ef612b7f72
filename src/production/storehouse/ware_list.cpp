/*
 * Turns a touched tab into a category of goods and feeds those goods to a scrolling list.
 * ClickItem sets the category and calls StartWareScroll of the derived class; ShowGoods keeps the
 * stacks, which FillCell and WareAutoScroll then look up by place.
 */
#include "production/storehouse/ware_list.h"

#include <algorithm>

#include "engine/ui/toggle.h"
#include "tutorial/hv_finger_manager.h"

namespace quillhaven
{

void WareList::describe(Class<WareList> c)
{
    c.base<CellScroll>();
    c.method<&WareList::WareAutoScroll>();
}

void WareList::ClickItem(const Toggle& tab)
{
    constexpr std::string_view names[] = {"ProductAll", "ProductRes", "ProductCom", "ProductDg", "ProductTool"};
    // The place in names becomes the category's number, so its order must match WARE_CATEGORY:
    // "ProductCom" at place 2 gives WARE_CATEGORY(2).
    const auto found = std::ranges::find(names, tab.object().name);
    if (!tab.value() || found == std::end(names))
        return;
    wareCategory = WARE_CATEGORY(found - names);
    StartWareScroll();
}

void WareList::ShowGoods(MaterialStacks goods)
{
    // Stored before ShowCells, because FillCell indexes into this vector.
    wareMaterialAllInvenData = std::move(goods);
    ShowCells(int(wareMaterialAllInvenData.size()));
}

void WareList::FillCell(Object& cell, int place)
{
    const auto item = cell.get<WareItem>();
    item->itemSet(wareMaterialAllInvenData[size_t(place)], cur_PopWareType);
    item->onChosen = onChosen;
}

void WareList::WareAutoScroll(int material)
{
    const auto found = std::ranges::find(wareMaterialAllInvenData, material, &s_MaterialInven::material_Inven_Index);
    if (found != wareMaterialAllInvenData.end())
        ShowCell(int(found - wareMaterialAllInvenData.begin()), PointAt);
}

} // namespace quillhaven
