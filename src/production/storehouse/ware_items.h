// What lies in the storehouse: what there is most of comes first.
#pragma once

#include "production/storehouse/ware_list.h"

namespace quillhaven
{

class WareItems : public WareList
{
public:
    std::function<void()> onMove;

    void StartWareScroll() override;
    void WareRefreshScroll(); // by their numbers, as the tutorial speaks of them

    static void describe(Class<WareItems>);

protected:
    void FillCell(Object& cell, int place) override;
    void ItemOnMove() override { onMove(); }

private:
    size_t inOrder = 0; // so many of the first ones
};

} // namespace quillhaven
