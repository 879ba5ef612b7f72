// The place on the HUD that the time sale and the packages share.
#include <algorithm>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/status_check_requests.h"
#include "shops/package_offers.h"
#include "shops/ui_panel_period_package.h"
#include "shops/ui_time_sale.h"
#include "ui/open_screen.h"
#include "ui/time_texts.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Duration TimeTo(Instant end)
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end);
}

void ShowWhoseTurnItIs()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud)
        return;
    const bool isOwnTown = IsOwnTown();
    const bool isTimeSale = My<PackageOffers>().gIsTImeSale;
    Show(hud->gTimeSaleObj, isOwnTown && isTimeSale);
    Show(hud->periodPackageAniObj, isOwnTown && !isTimeSale && !GetCurrentPeriodPackageList().empty());
    hud->SetLevelPassButton(true);
}

void GiveTurn(bool toTimeSale)
{
    PackageOffers& state = My<PackageOffers>();
    state.gIsTImeSale = toTimeSale;
    state.periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    if (toTimeSale && !state.gCoTimeCheck.lasts())
        StartTimeSaleTimeCheck();
    ShowWhoseTurnItIs();
}

bool IsTurnOver()
{
    return TimeTo(My<PackageOffers>().periodSwitchTime) < -Duration(1min);
}

void ForgetTimeSale()
{
    My<PackageOffers>().timeSaleTimeData._type = 0;
}

} // namespace

// The time sale

namespace
{

Sequence CoTimeSaleTimeCheck()
{
    PackageOffers& state = My<PackageOffers>();
    co_await seconds(1);
    if (GetCurrentPeriodPackageList().empty())
        state.gIsTImeSale = true;
    if (!state.periodSwitchTime.isSet())
        state.periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    for (;;)
    {
        const Duration left = TimeTo(state.timeSaleTimeData.timesale_endTime);
        state.gTimeSale_TimeSpan = left;
        if (left <= Duration())
            break;
        if (state.gIsTImeSale && IsTurnOver())
            GiveTurn(GetCurrentPeriodPackageList().empty());
        ShowWhoseTurnItIs();
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            hud->gTimeSaleLabel->text = GetStringTimeSpan_HM(left, true);
        co_await nextFrame();
    }
    state.gIsTImeSale = false;
    ForgetTimeSale();
    ShowWhoseTurnItIs();
    StartTimeSaleAgainCheck();
}

Sequence CoTimeSaleDelayCheck()
{
    PackageOffers& state = My<PackageOffers>();
    for (;;)
    {
        state.gTimeSale_AgainSpan = TimeTo(state.timeSaleTimeData.timesale_realAgainTime);
        if (state.gTimeSale_AgainSpan <= Duration())
            break;
        co_await nextFrame();
    }
    ForgetTimeSale();
}

} // namespace

void StartTimeSaleTimeCheck()
{
    WithSession().restart(My<PackageOffers>().gCoTimeCheck, CoTimeSaleTimeCheck());
}

void StartTimeSaleAgainCheck()
{
    WithSession().restart(My<PackageOffers>().gCoAgainCheck, CoTimeSaleDelayCheck());
}

void StopTimeSaleCoroutine()
{
    My<PackageOffers>().gCoTimeCheck.stop();
    My<PackageOffers>().gCoAgainCheck.stop();
}

// Packages

namespace
{

bool IsPackageTurnOver()
{
    return !My<PackageOffers>().gIsTImeSale && IsTurnOver();
}

// The next one has its turn; after the last, a time sale.
void ShowNextPackage()
{
    PackageOffers& state = My<PackageOffers>();
    const int count = int(state.CurrentPeriodPackageIndexList.size());
    if (++state.CurrentPeriodPackageIndex >= count)
        state.CurrentPeriodPackageIndex = 0;
    GiveTurn(state.CurrentPeriodPackageIndex == 0 && IsTimeSaleOn());
}

bool DropPackageThatIsOver()
{
    PackageOffers& state = My<PackageOffers>();
    auto& packages = state.CurrentPeriodPackageIndexList;
    const size_t current = size_t(state.CurrentPeriodPackageIndex);
    if (current >= packages.size() || TimeTo(packages[current].saleEndTime) > Duration())
        return false;
    packages.erase(packages.begin() + current);
    if (current == packages.size())
        state.CurrentPeriodPackageIndex = 0;
    GiveTurn(IsTimeSaleOn());
    return true;
}

Sequence CoUpdatePeriodPackageTimeLabel()
{
    PackageOffers& state = My<PackageOffers>();
    const auto user = UserDataManager::Instance();
    if (const auto hud = user->FindMainUILabel())
        hud->SetShortcutStarterPackage();
    if (!state.periodSwitchTime.isSet())
        state.periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    for (;;)
    {
        if (DropPackageThatIsOver())
            continue;
        const PackageOffer offer = GetCurrentPeriodPackageList();
        if (offer.empty())
            break;
        if (const auto hud = user->FindMainUILabel())
            hud->SetShotcutPeriodPackage(offer);
        ShowWhoseTurnItIs();
        const Instant end = GetPackageOfferEnd(offer);
        while (GetCurrentPeriodPackageList() == offer && !IsPackageTurnOver())
        {
            if (const auto hud = user->FindMainUILabel())
                hud->periodPackageLabel->text = GetStringTimeSpan_HM(TimeTo(end), true);
            co_await nextFrame();
        }
        if (IsPackageTurnOver())
            ShowNextPackage();
    }
    if (IsTimeSaleOn())
        GiveTurn(true);
    if (const auto hud = user->FindMainUILabel())
        hud->ShowShotcutPeriodPackage(false);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_PeriodPackage);
}

} // namespace

namespace
{

bool IsUnseen(const PackageOffer& shown)
{
    const s_ConditionalPeriodData& package = *shown.front();
    PackageOffers& state = My<PackageOffers>();
    if (package.period_type == package.byCondition)
        return state.ConditionalPopupState;
    return std::ranges::any_of(state.CurrentPeriodPackageIndexList, [&](const auto& offer) {
        return offer.index == package.package_index && offer.popupState == 1;
    });
}

void OpenOffer(const PackageOffer& offer, bool atStart)
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetShortcutStarterPackage();
    if (IsOwnTown() && !offer.empty())
        OpenScreen<UIPanelPeriodPackage>()->StartPeriodPackage(offer, atStart);
}

} // namespace

void StartPeriodPackagePopup()
{
    OpenOffer(GetCurrentPeriodPackageList(), false);
}

void StartCheckPeriodPackagePopup()
{
    if (!IsOwnTown())
        return;
    const bool hasOpened = UiManager::Instance()->CheckStartPopupFlag(e_StartPopupType_PERIOD_PACKAGE);
    const auto offers = GetOffersOnSale();
    if (const auto unseen = std::ranges::find_if(offers, IsUnseen); unseen != offers.end() && !hasOpened)
        OpenOffer(*unseen, true);
    StartUpdatePeriodPackageTimeLabel();
}

// The server hears of it.
void SetOfferSeen(const s_ConditionalPeriodData& package)
{
    PackageOffers& state = My<PackageOffers>();
    if (package.period_type == package.byCondition)
    {
        DBSend_UIStatusCheck(StatusKind::ConditionalPackage, false, 0, false);
        state.ConditionalPopupState = false;
        return;
    }
    auto& offers = state.CurrentPeriodPackageIndexList;
    const auto seen = std::ranges::find(offers, package.package_index, &s_PeriodPackageSaleEndTimeData::index);
    if (seen == offers.end())
        return;
    state.CurrentPeriodPackageIndex = int(seen - offers.begin());
    DBSend_UIStatusCheck(StatusKind::PeriodPackage, false, 0, false);
    for (s_PeriodPackageSaleEndTimeData& offer : offers)
        offer.popupState = 0;
}

void StartUpdatePeriodPackageTimeLabel()
{
    WithSession().restart(My<PackageOffers>().Co_UpdatePeriodPackageTimeLabel, CoUpdatePeriodPackageTimeLabel());
}

} // namespace quillhaven
