// One of the things in a package: its picture, how many of it, its name, and more about it while it is held.
#pragma once

#include "rewards/ui_item_info_base.h"

namespace quillhaven
{

class FixedChargeItem : public UIItemInfoBase
{
public:
    void SetItem(const s_RewardItemData&);

    static void describe(Class<FixedChargeItem>);

private:
    Ref<Label> nameLabel; // may be missing
};

// As many as there is room for, side by side; the other slots are hidden.
void ShowContents(const std::vector<Ref<FixedChargeItem>>& slots, const std::vector<s_RewardItemData>&, float distance);

} // namespace quillhaven
