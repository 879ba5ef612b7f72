#include "shops/period_package_item.h"

#include "rewards/reward_icons.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/goods_tooltip.h"
#include "shops/store_purchases.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses periodPackageItemClasses{classOf<PeriodPackageItem>, classOf<PeriodPackageProductItemInfo>};

void PeriodPackageProductItemInfo::describe(Class<PeriodPackageProductItemInfo> c)
{
    c.base<UIItemInfoBase>();
}

void PeriodPackageProductItemInfo::SetProductItemInfo(const s_ConditionalPeriodProductData& product, int freeCash)
{
    const bool isMoney =
        product.reward_data.reward_kind == e_RewardType::Gold || product.reward_data.reward_kind == e_RewardType::Cash;
    SetItemInfo(product.reward_data, false);
    TextureCollider()->setEnabled(!isMoney);
    itemTexture->object().get<TooltipOnPress>()->SetTooltipOnPress(IconNameByRewardDate(product.reward_data, false),
                                                                   product.product_tooltip);
    if (!product.product_image.empty() && product.product_image != "0")
        SetItemTexture(e_ResourceType::ICON_ITEM, product.product_image);
    itemTexture->width = itemTexture->height = product.product_image_size;
    itemTexture->object().setPosition(product.product_image_pos);
    const int more = product.reward_data.reward_kind == e_RewardType::Cash ? freeCash : 0;
    SetItemLabelText(CountText(product.reward_data.reward_amount + more));
    itemLabel->fontSize = product.product_font_size;
    itemLabel->object().setPosition(product.product_amount_pos);
}

void PeriodPackageItem::describe(Class<PeriodPackageItem> c)
{
    using T = PeriodPackageItem;
    c.fields<&T::buyBtn, &T::buyBtnLabel, &T::saleLabel, &T::saleGroup, &T::boxGroup, &T::disableObj,
             &T::itemScriptArr>();
    c.click("buyBtn", &T::BuyBtnClick);
}

void PeriodPackageItem::SetPeriodPackageItem(const s_ConditionalPeriodData& row)
{
    constexpr int isYours = 1083;
    periodData = row;
    const bool isBought = IsBought(row);
    buyBtn->setEnabled(!isBought);
    disableObj->setActive(isBought);
    saleGroup->setActive(!isBought && HasStorePrice(row.billing_index));
    boxGroup->setActive(row.bonusBoxState);
    buyBtnLabel->text = isBought ? Text(isYours) : StorePriceText(row.billing_index);
    saleLabel->text = row.discount_rate;
    for (size_t i = 0; i < itemScriptArr.size(); ++i)
    {
        itemScriptArr[i]->object().setActive(i < row.productList.size());
        if (i < row.productList.size())
            itemScriptArr[i]->SetProductItemInfo(row.productList[i], row.freeCash);
    }
}

void PeriodPackageItem::BuyBtnClick()
{
    PlayClick();
    DeliverBoughtOffer(periodData.billing_index);
}

} // namespace quillhaven
