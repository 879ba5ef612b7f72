// Goods in a long list, a tab at a time.
#pragma once

#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_item.h"
#include "ui/widgets/cell_scroll.h"

namespace engine
{
class Toggle;
}

namespace quillhaven
{

class WareList : public CellScroll
{
public:
    WARE_CATEGORY wareCategory = WARE_CATEGORY_ALL;
    MaterialStacks wareMaterialAllInvenData; // that are listed
    std::function<void(WareItem&)> onChosen;

    virtual void StartWareScroll() = 0; // lists the goods of the category
    void ClickItem(const Toggle& tab);  // goes over to the category of that name
    void WareAutoScroll(int material);  // the tutorial points at it

    static void describe(Class<WareList>);

protected:
    void ShowGoods(MaterialStacks);
    void FillCell(Object& cell, int place) override;

    e_PopWareType cur_PopWareType = e_PopWareType::None;
};

} // namespace quillhaven
