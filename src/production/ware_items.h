// What lies in the storehouse: what there is most of comes first.
#pragma once

#include "production/ware_list.h"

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
    void ItemOnMove() override { onMove(); }
};

} // namespace quillhaven
