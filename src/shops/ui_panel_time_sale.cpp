/*
 * Shows one package that is on sale for a limited time and leads on to buying it.
 * OpenTimeSalePopup opens the panel, fills it with the running sale and then decides about the
 * arrows. The panel keeps a copy of the package, which the price button passes to the buying popup
 * unless the player lacks the cash. The arrows close this panel and open the period packages, at
 * the last offer or the first. The countdown closes the panel when the sale ends.
 */
#include "shops/ui_panel_time_sale.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "shops/catalogue.h"
#include "shops/fixed_charge_item.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "shops/ui_panel_fixed_charge_buy_popup.h"
#include "shops/ui_panel_period_package.h"
#include "shops/ui_time_sale.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelTimeSale> timeSalePackageScreen{e_UiPanel_TimeSalePackage, "UIPanelTimeSale", {.z = -5500}};

void UIPanelTimeSale::describe(Class<UIPanelTimeSale> c)
{
    using T = UIPanelTimeSale;
    c.fields<&T::gPackageNameLabel, &T::gPriceLabel, &T::gSalePerLabel, &T::gBGTexture, &T::gRemainTimeLabel,
             &T::gCashIcon, &T::gArrowBtn, &T::upperItems, &T::lowerItems>();
    // Each name is bound twice: above to the items of the row, here to the object that holds them,
    // which ProductMtrlSet moves.
    c.field<&T::upperRow>("upperItems").field<&T::lowerRow>("lowerItems");
    c.click("gPriceBtn", &T::PriceBtnClick).click("gExitBtn", &T::ExitBtnClick);
    c.click("leftArrowBtn", &T::LeftArrowBtnClick).click("rightArrowBtn", &T::RightArrowBtnClick);
}

void UIPanelTimeSale::StartTimeSalePopUp(const s_PackageData& package)
{
    gTimeSaleData = package;
    const bool isInCash = e_RewardType(package.cost_type) == e_RewardType::Cash;
    gPackageNameLabel->text = package.package_name;
    gSalePerLabel->text = formatText("{0}%", package.discount_rate);
    gCashIcon->setActive(isInCash);
    // A price in cash is shown as a plain number; any other price comes from the store under the
    // billing index.
    gPriceLabel->text = isInCash ? toText(package.cost_value) : StorePriceText(package.billing_index);
    for (const s_TimeSaleData& sale : gTimeSaleDataList)
        if (sale.package_Index == package.index)
            gBGTexture->texture =
                GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, sale.bg_Image);
    // Hidden until CheckPackageList has looked for other offers, so that one must be called after
    // this method.
    gArrowBtn->setActive(false);
    gRemainTimeLabel->onEnd = {callOf(this, &UIPanelTimeSale::ExitUI)};
    gRemainTimeLabel->CountTo(My<PackageOffers>().timeSaleTimeData.timesale_endTime, InTwoUnits);
    ProductMtrlSet();
}

// From five things on there are two rows.
void UIPanelTimeSale::ProductMtrlSet()
{
    constexpr size_t inRow = 4;
    constexpr float between = 190, height = 90;
    const auto& things = gTimeSaleData.packageProduct;
    // The upper row takes the odd one: five things give 3 and 2, seven give 4 and 3. Up to four
    // all stay above and the lower row gets an empty list.
    const size_t above = things.size() > inRow ? (things.size() + 1) / 2 : things.size();
    ShowContents(upperItems, {things.begin(), things.begin() + above}, between);
    ShowContents(lowerItems, {things.begin() + above, things.end()}, between);
    // Measured from the lower row: 180 above it when both rows are filled, 90 when there is only
    // one, which so sits lower.
    upperRow->setPosition(
        {upperRow->position().x, lowerRow->position().y + (above < things.size() ? 2 : 1) * height, 0});
}

void UIPanelTimeSale::CheckPackageList()
{
    gArrowBtn->setActive(!GetOffersOnSale().empty());
}

void UIPanelTimeSale::PriceBtnClick()
{
    PlayClick();
    // For lack of cash the other popup is already open by now, and this panel gives way to it.
    if (RefuseForLackOfCash(gTimeSaleData))
        return Close();
    OpenScreen<UIPanelFixedChargeBuyPopup>()->StartUITimeSale(gTimeSaleData);
}

void UIPanelTimeSale::LeftArrowBtnClick()
{
    PlayClick();
    Close();
    // The offers are asked for again, because they may have run out since the arrows were shown.
    // Then the panel just closes.
    if (const auto offers = GetOffersOnSale(); !offers.empty())
        OpenScreen<UIPanelPeriodPackage>()->StartPeriodPackage(offers.back(), false);
}

void UIPanelTimeSale::RightArrowBtnClick()
{
    PlayClick();
    Close();
    // To the right the pages begin with the first offer, to the left with the last, so the time
    // sale stands between the two ends.
    if (const auto offers = GetOffersOnSale(); !offers.empty())
        OpenScreen<UIPanelPeriodPackage>()->StartPeriodPackage(offers.front(), false);
}

void UIPanelTimeSale::SystemCloseCall()
{
    // The banner may not be open, and this panel has to close either way.
    if (const auto banner = FindOpenScreen<UITimeSale>())
        banner->SystemCloseCall();
    Close();
}

void OpenTimeSalePopup()
{
    const auto popup = OpenScreen<UIPanelTimeSale>();
    popup->StartTimeSalePopUp(RunningTimeSale());
    popup->CheckPackageList();
}

bool RefuseForLackOfCash(const s_PackageData& package)
{
    const bool isInCash = e_RewardType(package.cost_type) == e_RewardType::Cash;
    // Only prices in cash can be refused here. Having exactly the price is enough, and while
    // IsLed() holds nobody is refused.
    if (!isInCash || IsLed() || UserDataManager::Instance()->GetCash() >= package.cost_value)
        return false;
    OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    return true;
}

} // namespace quillhaven
