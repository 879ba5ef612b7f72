#include "shops/store/package_contents.h"

#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "shops/goods_tooltip.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses packageContentsClasses{classOf<PackageMoney>, classOf<PackageItem>};

std::vector<s_RewardItemData> ContentsOf(const s_PackageData& package)
{
    std::vector<s_RewardItemData> contents = package.packageProduct;
    for (s_RewardItemData& line : contents)
        if (line.reward_kind == e_RewardType::Cash)
            line.reward_amount += package.cash_amount_free;
    return contents;
}

bool IsMoney(const s_RewardItemData& line)
{
    return line.reward_kind == e_RewardType::Gold || line.reward_kind == e_RewardType::Cash;
}

void PackageMoney::describe(Class<PackageMoney> c)
{
    using T = PackageMoney;
    c.fields<&T::distance, &T::cash, &T::gold, &T::cashLabel, &T::goldLabel>();
}

bool PackageMoney::ShowMoney(const std::vector<s_RewardItemData>& contents)
{
    cash->setActive(false);
    gold->setActive(false);
    for (const s_RewardItemData& line : contents)
    {
        if (!IsMoney(line))
            continue;
        const bool isGold = line.reward_kind == e_RewardType::Gold;
        (isGold ? gold : cash)->setActive(true);
        (isGold ? goldLabel : cashLabel)->text = toText(line.reward_amount);
        if (const auto tooltip = (isGold ? gold : cash)->get<TooltipOnPress>())
            tooltip->SetTooltipOnPress(IconNameByRewardDate(line, false));
    }
    LineUp({cash, gold}, distance);
    return cash->activeSelf() || gold->activeSelf();
}

void PackageItem::describe(Class<PackageItem> c)
{
    using T = PackageItem;
    c.base<UIItemInfoBase>();
    c.fields<&T::descLabel, &T::starGroup, &T::starSize>();
}

void PackageItem::PackageItemSet(const s_RewardItemData& reward, const std::string& countFormat)
{
    const bool isHero = IsHero(reward.reward_kind);
    const auto tooltip = itemTexture->object().get<TooltipOnPress>();
    SetItemInfo(reward, !tooltip);
    if (tooltip)
        tooltip->SetTooltipOnPress(IconNameByRewardDate(reward, false));
    TextureCollider()->setEnabled(true);
    const int grade =
        reward.reward_kind == e_RewardType::GradedCharacter ? reward.reward_grade : ItemGreadByRewardDate(reward);
    GradeMarkReposition(*starGroup, isHero ? grade : 0, starSize, 0);
    SetItemLabelText(formatText(countFormat, isHero ? 1 : reward.reward_amount));
}

} // namespace quillhaven
