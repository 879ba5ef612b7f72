/*
 * Lists the goods of a category with the largest stack first, sorting no more than is needed.
 * StartWareScroll orders the first 40, and FillCell sorts everything once a later place is asked
 * for.
 */
#include "production/storehouse/ware_items.h"

#include <algorithm>

#include "core/lessons.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

// The negated count puts larger stacks first, and the index settles ties: 9 of good 3 gives (-9,
// 3), ahead of (-5, 7).
std::pair<int, int> RankOf(const s_MaterialInven& stack)
{
    return {-stack.material_Inven_Count, stack.material_Inven_Index};
}

} // namespace

const LayoutClasses wareItemsClass{classOf<WareItems>};

void WareItems::describe(Class<WareItems> c)
{
    c.base<WareList>();
    c.method<&WareItems::WareRefreshScroll>();
}

// What can be seen is put in order at once, the rest when the player scrolls there.
void WareItems::StartWareScroll()
{
    constexpr size_t inSight = 40;
    MaterialStacks goods = MaterialInvenListByCategory(wareCategory, true);
    // Set before ShowGoods, as FillCell relies on it. While the tutorial leads, all goods are
    // sorted at once.
    inOrder = IsLed() ? goods.size() : std::min(inSight, goods.size());
    std::ranges::partial_sort(goods, goods.begin() + ptrdiff_t(inOrder), {}, RankOf);
    ShowGoods(std::move(goods));
}

void WareItems::FillCell(Object& cell, int place)
{
    if (size_t(place) >= inOrder)
    {
        std::ranges::sort(wareMaterialAllInvenData, {}, RankOf);
        inOrder = wareMaterialAllInvenData.size();
    }
    WareList::FillCell(cell, place);
}

void WareItems::WareRefreshScroll()
{
    MaterialStacks goods = MaterialInvenListByCategory(wareCategory, true);
    std::ranges::sort(goods, {}, &s_MaterialInven::material_Inven_Index);
    // Marks the whole list as done, or FillCell would sort it by count again.
    inOrder = goods.size();
    ShowGoods(std::move(goods));
    TutorialManager::Instance()->TutorialNextStep("WarehouseRefresh"_lesson);
}

} // namespace quillhaven
