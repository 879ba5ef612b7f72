#include "events/gifts/popup_notice_package_item.h"

#include <algorithm>

#include "heroes/hero_tables.h"
#include "rewards/hv_item_info_script.h"

namespace quillhaven
{

const LayoutClasses popupNoticePackageItemClass{classOf<PopupNoticePackageItem>};

void PopupNoticePackageItem::describe(Class<PopupNoticePackageItem> c)
{
    c.base<UIItemInfoBase>();
}

void PopupNoticePackageItem::SetItem(const s_RewardItemData& reward)
{
    SetItemInfo(reward, true);
    SetItemLabelText(reward.reward_amount);
    if (reward.reward_kind == e_RewardType::GradedCharacter) // its amount is its grade
        TextureTooltipScript()->SetItemInfo(GetCharAllDataByCharIndex(reward.reward_value),
                                            std::max(reward.reward_amount, 1));
}

} // namespace quillhaven
