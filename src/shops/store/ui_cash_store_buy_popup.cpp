#include "shops/store/ui_cash_store_buy_popup.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "shops/store/cash_store_item.h"
#include "shops/store/goods.h"
#include "shops/store_purchases.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UICashStoreBuyPopup> cashStoreBuyPopupScreen{
    e_UiPanel_CashStoreBuyPopup, "UIPanelCashStoreBuyPopup", {.z = -5000}};

void UICashStoreBuyPopup::describe(Class<UICashStoreBuyPopup> c)
{
    using T = UICashStoreBuyPopup;
    c.fields<&T::itemTexture, &T::storeItemTitle, &T::currency>();
    c.field<&T::price>("okBtn");
    c.click("okBtn", &T::CashStoreItemBuyOk).click("exitBtn", &T::ExitBtnClick).click("Cover", &T::ExitBtnClick);
}

void UICashStoreBuyPopup::UICashStoreBuyPopupStart(const s_CashStore& good)
{
    constexpr float besideIt = 40;
    const int64_t bonus = GetBonusAmount(good);
    gIsClosing = false;
    cashStoreData = good;
    storeItemTitle->text = formatText("[94441F]{0}[-]", GetAmount(good));
    if (bonus > 0)
        storeItemTitle->text += formatText("[00A0D4]+{0}[-]", bonus);
    currency->spriteName = IsForCash(good) ? "category_gold" : "category_cash";
    currency->object().setPosition({-storeItemTitle->printedSize().x / 2 - besideIt, 0, 0});
    itemTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, good.image);
    price->SetPriceText(good);
}

void UICashStoreBuyPopup::CashStoreItemBuyOk()
{
    if (gIsClosing)
        return;
    if (!IsForCash(cashStoreData))
        DeliverBoughtOffer(cashStoreData.billing_index);
    else if (UserDataManager::Instance()->GetCash() >= GetSalePrice(cashStoreData))
        DBSend_BuyGoods(cashStoreData.index);
    else
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    ExitBtnClick();
}

void UICashStoreBuyPopup::ExitBtnClick()
{
    if (!std::exchange(gIsClosing, true))
        HVUIPanelInterface::ExitBtnClick();
}

} // namespace quillhaven
