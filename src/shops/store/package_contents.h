// What is in a package of the store: its gold and diamonds by themselves, and all else side by side.
#pragma once

#include "data/packages.h"
#include "rewards/ui_item_info_base.h"

namespace quillhaven
{

std::vector<s_RewardItemData> ContentsOf(const s_PackageData&); // with the diamonds that come for free
bool IsMoney(const s_RewardItemData&);

class PackageMoney : public Component
{
public:
    bool ShowMoney(const std::vector<s_RewardItemData>&); // false: there is none

    static void describe(Class<PackageMoney>);

private:
    float distance = 0; // between the two
    Ref<Object> cash, gold;
    Ref<Label> cashLabel, goldLabel;
};

// Heroes have the stars of their grade over them.
class PackageItem : public UIItemInfoBase
{
public:
    Ref<Label> descLabel; // may be missing

    void PackageItemSet(const s_RewardItemData&, const std::string& countFormat);

    static void describe(Class<PackageItem>);

private:
    Ref<Object> starGroup;
    int starSize = 20;
};

} // namespace quillhaven
