/*
 * Shows the bank's points between a minimum and a maximum, and sells the package that opens it.
 * StartUI fills the panel from the player's bank data and starts the countdown to the end time.
 * The minimum decides whether the price button can work, and together with the maximum it picks
 * the text and the picture. The button hands the package's billing index to the store, and the
 * panel closes once that reports success. When the countdown ends first, TimeOut closes the panel
 * instead.
 */
#include "shops/ui_panel_piggy_bank.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "shops/buy_history.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "shops/piggy_bank_requests.h"
#include "shops/store_purchases.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int emptyGauge = 36, fullGauge = 330;

const sPiggyBankData& Bank()
{
    return UserDataManager::Instance()->gPiggyBankData;
}

// The package that opens it.
const s_PackageData& BankPackage()
{
    // Two lookups: the bank's idx leads to its local data, whose billingIdx leads to the package.
    return _packageAllData.find(gPiggyBankLocalDataList.find(Bank().idx).billingIdx);
}

} // namespace

const GameScreen<UIPanelPiggyBank> piggyBankScreen{e_UiPanel_PiggyBank, "UIPanelPiggyBank"};

void UIPanelPiggyBank::describe(Class<UIPanelPiggyBank> c)
{
    using T = UIPanelPiggyBank;
    c.fields<&T::gExplainLabel, &T::gPointLabel, &T::gMinimumLabel, &T::gMaximumLabel, &T::gPriceLabel,
             &T::gRemainTimeLabel, &T::gStartTrf, &T::gMaximumTrf, &T::gMinimumTrf, &T::gProgressSprite,
             &T::gPiggyBankTex, &T::gPriceBtn>();
    c.click("gPriceBtn", &T::PriceBtnClick).click("gGuideBtn", &T::GuideBtnClick).click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelPiggyBank::StartUI()
{
    constexpr int full = 1785, fillsSlowly = 1951, canBeOpened = 1952, isFull = 1953;
    const sPiggyBankData& bank = Bank();
    const sPiggyBankLocalData* look = gPiggyBankLocalDataList.search(bank.idx);
    // The maximum divides below, so a bank without a positive one, or without local data, leaves
    // the panel as it was.
    if (!look || bank.maximum <= 0)
        return;
    // The mark sits at this share of the way from start to end: a minimum of 60 with a maximum of
    // 120 gives 0.5, halfway.
    const float share = float(bank.minimum) / float(bank.maximum);
    const vec3 start = gStartTrf->position(), end = gMaximumTrf->position();
    gMinimumTrf->setPosition(start + (end - start) * share);
    gMinimumLabel->text = toText(bank.minimum);
    gMaximumLabel->text = toText(bank.maximum);
    // The empty gauge still has a height of 36. At 60 of 120 points it is 36 + 294 * 60 / 120 =
    // 183, and at 120 it is 330.
    gProgressSprite->height = emptyGauge + (fullGauge - emptyGauge) * bank.currentPoint / bank.maximum;

    // Both bounds count as reached when the points equal them.
    const bool isOpen = bank.currentPoint >= bank.minimum, hasAll = bank.currentPoint >= bank.maximum;
    gPointLabel->text = hasAll ? Text(full) : toText(bank.currentPoint);
    gPriceBtn->setEnabled(isOpen && IsToBeHadNow(BankPackage().billing_index));
    gExplainLabel->text = Text(hasAll ? isFull : isOpen ? canBeOpened : fillsSlowly);
    gPiggyBankTex->texture =
        GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, hasAll   ? look->fullTexName
                                                                              : isOpen ? look->moreTexName
                                                                                       : look->lessTexName);
    gPriceLabel->text = StorePriceText(BankPackage().billing_index);
    gRemainTimeLabel->onEnd = {callOf(this, &UIPanelPiggyBank::TimeOut)};
    gRemainTimeLabel->CountTo(bank.endTime, InTwoUnits);
}

void UIPanelPiggyBank::TimeOut()
{
    constexpr int isGone = 84024;
    // Read before the main screen is told, so that the message goes by the points as they stood
    // when the time ran out.
    const bool wasOpen = Bank().currentPoint >= Bank().minimum;
    UiManager::Instance()->GetUiMainScript()->PiggyBankTimeOut();
    Close();
    if (wasOpen)
        ShowMessage(Text(isGone));
}

void UIPanelPiggyBank::PriceBtnClick()
{
    PlayClick();
    start(CallbackPriceBtnClick(DeliverBoughtOffer(BankPackage().billing_index)));
}

Sequence UIPanelPiggyBank::CallbackPriceBtnClick(Pending<bool> savings)
{
    // The panel stays open when the purchase does not succeed, so the player can try again.
    const bool isOpen = co_await savings;
    if (isOpen)
        Close();
}

void UIPanelPiggyBank::GuideBtnClick()
{
    constexpr int aboutTheBank = 84;
    PlayClick();
    OpenGuide(aboutTheBank);
}

} // namespace quillhaven
