#include "shops/season_shop_item.h"

#include "core/game_time_manager.h"
#include "custom/custom_tables.h"
#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "shops/season_shop_requests.h"
#include "shops/ui_panel_hv_material_cash_popup.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const LayoutClasses seasonShopItemClasses{classOf<SeasonShopItem>, classOf<SeasonShopToolTip>,
                                          classOf<SeasonShopScroll>};

// --- An item

void SeasonShopItem::describe(Class<SeasonShopItem> c)
{
    using T = SeasonShopItem;
    c.fields<&T::gTradeTexture, &T::gTitleLabel, &T::gTradeAmountLabel, &T::gBuyCount, &T::gTypeLabel, &T::gTypeTexture,
             &T::gBuyCountObj, &T::gTimeObj, &T::gItemMaskObj, &T::gShopToolTipObj>();
    c.fields<&T::gTimeLabel, &T::gShopToolTipNameLabel, &T::gShopToolTipExplainLabel, &T::gGenderSprite>();
    c.click("gItemBtn", &T::ItemClick);
}

void SeasonShopItem::ItemSet(const s_SeasonShopData& item)
{
    constexpr int freeOfCharge = 1745, male = 1;
    gShopData = item;
    itemBuyCount = TimesBoughtInSeasonShop(item._index);
    gBuyCountObj->setActive(item._count != 0);
    gBuyCount->text = formatText("{0}/{1}", itemBuyCount, item._count);
    ShowTime();

    const s_RewardItemData &product = item._product, &price = item._price;
    const bool isCostume = product.reward_kind == e_RewardType::CastellanCostume;
    gGenderSprite->setEnabled(isCostume);
    if (isCostume)
        gGenderSprite->spriteName =
            customAllData.find(product.reward_value).sexType == male ? "make_male" : "make_female";
    gTitleLabel->text = IconNameByRewardDate(product, false);
    IconTextureSetByRewardDate(gTradeTexture, product);
    gTradeAmountLabel->text = CountText(product.reward_amount);
    IconTextureSetByRewardDate(gTypeTexture, price);
    gTypeLabel->text = price.reward_amount > 0 ? toText(price.reward_amount) : Text(freeOfCharge);
    ShopToolTipPress(false);
}

void SeasonShopItem::ShowTime()
{
    const bool isTimed = gShopData._type != 0;
    const bool isOver = isTimed ? gShopData._endTime <= GameTimeManager::Instance()->g_ServerTime
                                : gShopData._count != 0 && itemBuyCount >= gShopData._count;
    gItemMaskObj->setActive(isOver);
    gTimeObj->setActive(isTimed && !isOver);
    if (!gTimeObj->activeSelf())
        return;
    gTimeLabel->CountTo(gShopData._endTime, InTwoUnits);
    gTimeLabel->onEnd = {callOf(this, &SeasonShopItem::TimeIsOver)};
}

void SeasonShopItem::TimeIsOver()
{
    gItemMaskObj->setActive(true);
    gTimeObj->setActive(false);
    object().getAbove<SeasonShopScroll>()->ItemHasEnded();
}

void SeasonShopItem::StartFreeze()
{
    constexpr double gFreezeTime = 0.7;
    frozenUntil = Time::game + gFreezeTime;
}

void SeasonShopItem::ItemClick()
{
    if (Time::game < frozenUntil || gItemMaskObj->activeSelf())
        return;
    PlayClick();
    OpenScreen<UIPanelHVMaterialCashPopup>()->StartSeasonShopPopup(gShopData, *this);
}

void SeasonShopItem::ShopToolTipPress(bool held)
{
    gShopToolTipObj->setActive(held);
    gShopToolTipNameLabel->text = gTitleLabel->text;
    gShopToolTipExplainLabel->text = gShopData._desc;
}

void SeasonShopToolTip::on_press(bool pressed)
{
    object().getAbove<SeasonShopItem>()->ShopToolTipPress(pressed);
}

// --- The shelf

void SeasonShopScroll::describe(Class<SeasonShopScroll> c)
{
    c.base<VKScroll>();
}

void SeasonShopScroll::SeasonShopScrollSet(std::vector<s_SeasonShopData> items)
{
    constexpr int inView = 5;
    if (calmUntil < 0)
        calmUntil = Time::game + 1;
    gCurrentShopDataList = std::move(items);
    _scrollCount = int(gCurrentShopDataList.size());
    ShowRows(_scrollCount);
    if (mScroll)
        mScroll->setEnabled(_scrollCount > inView);
}

void SeasonShopScroll::itemCustom(Object& row, int index)
{
    const auto item = row.get<SeasonShopItem>();
    item->ItemSet(gCurrentShopDataList.at(size_t(index)));
    if (Time::game > calmUntil)
        item->StartFreeze();
}

void SeasonShopScroll::ItemHasEnded()
{
    if (--_scrollCount <= 0)
        DBSend_SeasonShopHistory(false); // and the shop is arranged anew
}

} // namespace quillhaven
