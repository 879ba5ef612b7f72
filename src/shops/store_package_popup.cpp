#include "shops/store_package_popup.h"

#include "core/app_services.h"
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_item.h"
#include "shops/package_tables.h"
#include "shops/store_purchases.h"
#include "shops/time_sale_requests.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<StorePackagePopup> levelPassCashPopupScreen{
    e_UiPanel_LevelPassCashPopup, "UIPanelLevelPassCashPopup", {.z = -4500}};

void StorePackagePopup::describe(Class<StorePackagePopup> c)
{
    using T = StorePackagePopup;
    c.fields<&T::gNameLabel, &T::gDescLabel, &T::gPriceLabel, &T::gCashPriceLabel, &T::gBottomLabel, &T::gCashObj,
             &T::gPurchaseBtnSpr, &T::gLevelPassTexture, &T::gPurchaseBtn, &T::gItemList, &T::gDailyItemList,
             &T::gFixedChargeGroup>();
    c.field<&T::gItemRoot>("gItemList").click("DailyRewardBtn", &T::DailyRewardBtnClick);
    c.click("gPurchaseBtn", &T::PurchaseBtnClick).click("gExitBtn", &T::ExitBtnClick);
}

void StorePackagePopup::OpenLevelPass(const s_PackageData& package)
{
    gSaleType = UITimeSale::NONE;
    Show(package, {.isOnce = true});
}

void StorePackagePopup::Open(const s_PackageData& package)
{
    gSaleType = UITimeSale::NONE;
    Show(package, {.inGold = true});
}

void StorePackagePopup::Open(const s_PackageData& package, UITimeSale::eSaleType sale)
{
    gSaleType = sale;
    Show(package, {});
}

void StorePackagePopup::Show(const s_PackageData& package, Kind kind)
{
    constexpr int comesEachDay = 3356, comesByMail = 1144;
    gPackageData = package;
    gNameLabel->text = package.package_name;
    gDescLabel->text = package.package_desc;
    gLevelPassTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, package.package_img);
    const bool isSubscription = ePackageSubType(package.package_type) == ePackageSubType::Subscription;
    gBottomLabel->text = Text(isSubscription ? comesEachDay : comesByMail);
    const bool isBoughtOut =
        kind.isOnce ? UserDataManager::Instance()->TimesBought(package.index) > 0 : IsBoughtOut(package);
    gPurchaseBtn->setEnabled(!isBoughtOut && IsToBeHadNow(package.billing_index));
    ShowPrice(kind.inGold);
    ShowGifts();
}

// Those of each day stand beside those that come at once.
void StorePackagePopup::ShowGifts()
{
    constexpr float between = 190, aside = -240;
    const bool isDaily = !gPackageData.daily_pacakge_product.empty();
    ShowContents(gItemList, gPackageData.packageProduct, between);
    ShowContents(gDailyItemList, gPackageData.daily_pacakge_product, between);
    gItemRoot->setPosition({isDaily ? aside : 0, gItemRoot->position().y, 0});
    gFixedChargeGroup->setActive(isDaily);
}

void StorePackagePopup::DailyRewardBtnClick()
{
    constexpr int pageAboutGifts = 3512;
    PlayClick();
    OpenURL(Text(pageAboutGifts));
}

void StorePackagePopup::ShowPrice(bool mayBeInGold)
{
    const auto currency = e_RewardType(gPackageData.cost_type);
    const bool isInGold = currency == e_RewardType::Gold && mayBeInGold, isInCash = currency == e_RewardType::Cash;
    const bool isFree = mayBeInGold && gPackageData.cost_value == 0;
    gCashObj->setActive((isInGold || isInCash) && !isFree);
    gPriceLabel->object().setActive(!gCashObj->activeSelf());
    gPurchaseBtnSpr->spriteName = isInGold ? "coin" : "gem";
    gCashPriceLabel->text = toText(gPackageData.cost_value);
    gPriceLabel->text =
        (isInGold || isInCash) && isFree ? Text(CostsNothing) : StorePriceText(gPackageData.billing_index);
}

void StorePackagePopup::PurchaseBtnClick()
{
    PlayClick();
    const auto user = UserDataManager::Instance();
    const auto currency = e_RewardType(gPackageData.cost_type);
    const bool lacksCash = currency == e_RewardType::Cash && user->GetCash() < gPackageData.cost_value;
    const bool lacksGold = currency == e_RewardType::Gold && user->GetGold() < gPackageData.cost_value;
    Close();
    if (lacksCash)
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    else if (lacksGold)
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    else if (currency != e_RewardType::Cash || ePackageSubType(gPackageData.package_type) != ePackageSubType::TimeSale)
        DeliverBoughtOffer(gPackageData.billing_index);
    else if (gSaleType != UITimeSale::NONE) // else there is no sale
        DBSend_BuyTimeSalePackage(gPackageData.package_type, gPackageData.index);
}

} // namespace quillhaven
