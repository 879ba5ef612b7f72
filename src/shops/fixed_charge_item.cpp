#include "shops/fixed_charge_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_icons.h"

namespace quillhaven
{

const LayoutClasses fixedChargeItemClass{classOf<FixedChargeItem>};

void FixedChargeItem::describe(Class<FixedChargeItem> c)
{
    c.fields<&FixedChargeItem::gItemTex, &FixedChargeItem::gItemLabel>();
}

void FixedChargeItem::SetItem(const s_RewardItemData& gift)
{
    gRewardData = gift;
    const bool isMoney = gift.reward_kind == e_RewardType::Gold || gift.reward_kind == e_RewardType::Cash;
    const std::string amount = "x" + toText(gift.reward_amount);
    IconTextureSetByRewardDate(gItemTex, gift);
    gItemLabel->text = isMoney                                   ? amount
                       : gift.reward_kind == e_RewardType::NoAds ? IconNameByRewardDate(gift, false)
                                                                 : IconNameByRewardDate(gift, false) + "\n" + amount;
}

void FixedChargeItem::on_press(bool held)
{
    UiItemInfoTooltip(gItemTex->object(), gRewardData.reward_value, held,
                      held ? TooltipOfReward(gRewardData.reward_kind) : e_UITooltipType::USAGE);
}

} // namespace quillhaven
