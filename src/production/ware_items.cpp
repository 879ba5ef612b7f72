/*
 * Lists the materials of one category in one of two orders and hands them to ShowGoods.
 */
#include "production/ware_items.h"

#include <algorithm>

#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

void WareItems::describe(Class<WareItems> c)
{
    c.base<WareList>();
}

void WareItems::StartWareScroll()
{
    MaterialStacks goods = MaterialInvenListByCategory(wareCategory, true);
    std::ranges::sort(goods, {}, [](const s_MaterialInven& stack) {
        // The count is negated to put the largest first; equal counts go by index, so 5 of number
        // 7 come before 5 of number 9.
        return std::pair(-stack.material_Inven_Count, stack.material_Inven_Index);
    });
    ShowGoods(std::move(goods));
}

void WareItems::WareRefreshScroll()
{
    MaterialStacks goods = MaterialInvenListByCategory(wareCategory, true);
    std::ranges::sort(goods, {}, &s_MaterialInven::material_Inven_Index);
    ShowGoods(std::move(goods));
    TutorialManager::Instance()->TutorialNextStep("WarehouseRefresh");
}

} // namespace quillhaven
