// One thing of a package that a notice offers.
#pragma once

#include "rewards/ui_item_info_base.h"

namespace quillhaven
{

class PopupNoticePackageItem : public UIItemInfoBase
{
public:
    void SetItem(const s_RewardItemData&);

    static void describe(Class<PopupNoticePackageItem>);
};

} // namespace quillhaven
