#include "production/ware_items.h"

#include <algorithm>

#include "engine/ui/toggle.h"
#include "production/ui_ware.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

std::optional<WARE_CATEGORY> CategoryOfTab(std::string_view button)
{
    constexpr std::string_view tabs[] = {"ProductAll", "ProductRes", "ProductCom", "ProductDg", "ProductTool"};
    const auto found = std::ranges::find(tabs, button);
    return found == std::end(tabs) ? std::nullopt : std::optional(WARE_CATEGORY(found - tabs));
}

void WareItems::describe(Class<WareItems> c)
{
    c.base<CellScroll>();
}

void WareItems::StartWareScroll()
{
    wareMaterialAllInvenData = MaterialInvenListByCategory(wareCategory, true);
    std::ranges::sort(wareMaterialAllInvenData, {}, [](const s_MaterialInven& stack) {
        return std::pair(-stack.material_Inven_Count, stack.material_Inven_Index);
    });
    ShowCells(int(wareMaterialAllInvenData.size()));
}

void WareItems::WareRefreshScroll()
{
    wareMaterialAllInvenData = MaterialInvenListByCategory(wareCategory, true);
    std::ranges::sort(wareMaterialAllInvenData, {}, &s_MaterialInven::material_Inven_Index);
    ShowCells(int(wareMaterialAllInvenData.size()));
    TutorialManager::Instance()->TutorialNextStep("WarehouseRefresh");
}

void WareItems::ClickItem(const Toggle& tab)
{
    if (const auto category = tab.value() ? CategoryOfTab(tab.object().name) : std::nullopt)
    {
        wareCategory = *category;
        StartWareScroll();
    }
}

void WareItems::WareAutoScroll(int material)
{
    const auto found = std::ranges::find(wareMaterialAllInvenData, material, &s_MaterialInven::material_Inven_Index);
    if (found != wareMaterialAllInvenData.end())
        ShowCell(int(found - wareMaterialAllInvenData.begin()), PointAt);
}

void WareItems::FillCell(Object& cell, int place)
{
    const auto item = cell.get<WareItem>();
    item->itemSet(wareMaterialAllInvenData[size_t(place)], e_PopWareType::None);
    item->onChosen = [this](WareItem& chosen) { mUiWare->SellMtrlItem(chosen); };
}

void WareItems::ItemOnMove()
{
    mUiWare->HideTooTip();
}

} // namespace quillhaven
