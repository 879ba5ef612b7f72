// The goods of the storehouse, a tab at a time: what there is most of comes first.
#pragma once

#include "production/material_stock.h"
#include "production/ware_item.h"
#include "ui/widgets/cell_scroll.h"

namespace engine
{
class Toggle;
}

namespace quillhaven
{

class UIWare;

class WareItems : public CellScroll
{
public:
    WARE_CATEGORY wareCategory = WARE_CATEGORY_ALL;
    MaterialStacks wareMaterialAllInvenData; // that are listed
    Ref<UIWare> mUiWare;

    void StartWareScroll();
    void WareRefreshScroll(); // by their numbers, as the tutorial speaks of them
    void ClickItem(const Toggle& tab);
    void WareAutoScroll(int material); // the tutorial points at it

    static void describe(Class<WareItems>);

protected:
    void FillCell(Object& cell, int place) override;
    void ItemOnMove() override;
};

// The tab that such a button opens; none for other names.
std::optional<WARE_CATEGORY> CategoryOfTab(std::string_view button);

} // namespace quillhaven
