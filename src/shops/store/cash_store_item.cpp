#include "shops/store/cash_store_item.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/store/goods.h"
#include "shops/store/ui_cash_store_buy_popup.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses cashStoreItemClasses{classOf<GoodsPrice>, classOf<CashStoreItem>};

void GoodsPrice::describe(Class<GoodsPrice> c)
{
    using T = GoodsPrice;
    c.fields<&T::itemPrice, &T::cashPrice, &T::itemOriginPrice, &T::cashGroup, &T::salePriceObj>();
}

void GoodsPrice::SetPriceText(const s_CashStore& good)
{
    const bool isForCash = IsForCash(good);
    const int price = GetSalePrice(good), usual = int(good.cost_and_value);
    itemPrice->text = isForCash ? "" : StorePriceText(good.billing_index);
    object().get<Sprite>()->spriteName = IsToBeHadNow(good.billing_index) ? "button_green" : "button_grey";
    cashGroup->setActive(isForCash);
    cashPrice->text = toText(price);
    salePriceObj->setActive(isForCash && price != usual);
    itemOriginPrice->text = toText(usual);
}

void CashStoreItem::describe(Class<CashStoreItem> c)
{
    using T = CashStoreItem;
    c.fields<&T::itemTexture, &T::storeItemTitle, &T::itemAmount, &T::saleAmount, &T::bonusAmount, &T::currency,
             &T::saleImage, &T::bounsImage, &T::firstObj, &T::goldSparks, &T::cashSparks, &T::price>();
    c.click("card", &T::ItemClick);
}

void CashStoreItem::CashStoreItemSet(const s_CashStore& good)
{
    const GoodsEvent event = EventOf(good);
    const int64_t bonus = GetBonusAmount(good);
    const bool isGold = IsForCash(good);
    storeData = good;
    storeItemTitle->text = good.name;
    itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, good.image);
    itemAmount->text = toText(GetAmount(good));
    currency->spriteName = isGold ? "category_gold" : "category_cash";
    goldSparks->setActive(isGold);
    cashSparks->setActive(!isGold);
    saleImage->setActive(isGold && event.sale > 0);
    saleAmount->text = formatText("{0}%", event.sale);
    bounsImage->setActive(bonus > 0 && (isGold || !event.isFirst)); // there the first purchase has a mark of its own
    bonusAmount->object().setActive(bonus > 0);
    bonusAmount->text = "+" + toText(bonus);
    firstObj->setActive(event.isFirst && !isGold && IsToBeHad(good.billing_index));
    price->SetPriceText(good);
}

void CashStoreItem::ItemClick()
{
    if (!IsToBeHadNow(storeData.billing_index))
        return;
    PlayClick();
    OpenScreen<UICashStoreBuyPopup>()->UICashStoreBuyPopupStart(storeData);
}

} // namespace quillhaven
