#include "shops/ui_panel_fixed_charge_buy_popup.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "services/ad_manager.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_requests.h"
#include "shops/package_tables.h"
#include "shops/store_purchases.h"
#include "shops/time_left.h"
#include "shops/time_sale_requests.h"
#include "shops/ui_panel_fixed_charge_alert.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelFixedChargeBuyPopup> fixedChargeBuyPopupScreen{e_UiPanel_FixedChargeBuyPopup,
                                                                       "UIPanelCashStoreBuyPopup2"};

void UIPanelFixedChargeBuyPopup::describe(Class<UIPanelFixedChargeBuyPopup> c)
{
    using T = UIPanelFixedChargeBuyPopup;
    c.fields<&T::gTitleLabel, &T::gPriceLabel, &T::gBuyCashpriceLabel, &T::gRemainDaysLabel, &T::gBuyGroupTex,
             &T::gRemainObj, &T::gCashPriceObj, &T::gBuyBtn, &T::gTimeSaleBuyBtn>();
    c.click("gBuyBtn", &T::BuyBtnClick).click("gTimeSaleBuyBtn", &T::BuyTimeSaleClick);
    c.click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelFixedChargeBuyPopup::Show(const std::string& title, const std::string& picture, int billingIndex)
{
    constexpr vec3 beforeTheStore{0, 0, -3000};
    object().setPosition(beforeTheStore);
    gBuyBillingIndex = billingIndex;
    gTitleLabel->text = title;
    gPriceLabel->text = StorePriceText(billingIndex);
    gBuyGroupTex->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, picture);
    gPriceLabel->object().setActive(true);
    gCashPriceObj->setActive(false);
    gRemainObj->setActive(false);
    gBuyBtn->setActive(true);
    gTimeSaleBuyBtn->setActive(false);
}

void UIPanelFixedChargeBuyPopup::ShowRunning(Instant end)
{
    gRemainObj->setActive(true);
    gRemainDaysLabel->text = DaysLeftText(end);
}

void UIPanelFixedChargeBuyPopup::StartUI(int index)
{
    const s_PackageData& package = gAllPackageDataList.find(index);
    Show(package.package_name, package.package_img, package.billing_index);
    const auto& known = My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList;
    if (const auto own = std::ranges::find(known, index, &s_FixedChargeData::packageIdx); own != known.end())
        ShowRunning(own->fixedChargeEndTime);
}

void UIPanelFixedChargeBuyPopup::StartUINoAds(const s_NoAdsPackageData& package)
{
    Show(package.package_name, package.package_img, package.billing_index);
    const Instant end = AdManager::GetEndTimeByNoAdsDataIndex(package.noAdsIndex);
    if (end > GameTimeManager::Instance()->g_ServerTime)
        ShowRunning(end);
}

void UIPanelFixedChargeBuyPopup::StartUITimeSale(const s_PackageData& package)
{
    Show(package.package_name, package.package_img, package.billing_index);
    package_type = package.package_type;
    package_index = package.index;
    const bool isInCash = e_RewardType(package.cost_type) == e_RewardType::Cash;
    gPriceLabel->object().setActive(!isInCash);
    gCashPriceObj->setActive(isInCash);
    gBuyCashpriceLabel->text = toText(package.cost_value);
    gBuyBtn->setActive(false);
    gTimeSaleBuyBtn->setActive(true);
    for (const s_TimeSaleData& sale : gTimeSaleDataList)
        if (sale.package_Index == package.index)
            gBuyGroupTex->texture =
                GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, sale.bg_Image);
}

void UIPanelFixedChargeBuyPopup::BuyBtnClick()
{
    PlayClick();
    DeliverBoughtOffer(gBuyBillingIndex);
}

void UIPanelFixedChargeBuyPopup::BuyTimeSaleClick()
{
    PlayClick();
    DBSend_BuyTimeSalePackage(package_type, package_index);
}

} // namespace quillhaven
