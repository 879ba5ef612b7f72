#include "shops/fixed_charge_item.h"

#include "rewards/reward_icons.h"
#include "ui/number_texts.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

std::string CountOf(const s_RewardItemData& reward)
{
    std::string stars;
    if (reward.reward_kind == e_RewardType::GradedCharacter)
        for (int i = 0; i < reward.reward_grade; ++i)
            stars += "★";
    if (!stars.empty() || reward.reward_kind == e_RewardType::NoAds)
        return stars;
    return CountText(reward.reward_amount);
}

} // namespace

const LayoutClasses fixedChargeItemClass{classOf<FixedChargeItem>};

void FixedChargeItem::describe(Class<FixedChargeItem> c)
{
    c.base<UIItemInfoBase>();
    c.field<&FixedChargeItem::nameLabel>();
}

void FixedChargeItem::SetItem(const s_RewardItemData& reward)
{
    SetItemInfo(reward, true);
    if (reward.reward_kind == e_RewardType::Gold)
        SetItemTexture(e_ResourceType::ICON_ITEM, "store_gold_04");
    else if (reward.reward_kind == e_RewardType::Cash)
        SetItemTexture(e_ResourceType::ICON_ITEM, "store_ruby_04");
    SetItemLabelText(CountOf(reward));
    if (nameLabel)
        nameLabel->text = IconNameByRewardDate(reward, false);
}

void ShowContents(const std::vector<Ref<FixedChargeItem>>& slots, const std::vector<s_RewardItemData>& contents,
                  float distance)
{
    std::vector<Ref<Object>> shown;
    for (size_t i = 0; i < slots.size(); ++i)
    {
        slots[i]->object().setActive(i < contents.size());
        if (i < contents.size())
            slots[i]->SetItem(contents[i]);
        shown.push_back(slots[i]->object());
    }
    LineUp(shown, distance);
}

} // namespace quillhaven
