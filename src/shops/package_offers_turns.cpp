// The place on the HUD that the time sale and the packages share.
#include <algorithm>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/status_check_requests.h"
#include "shops/package_offers.h"
#include "shops/ui_panel_period_package.h"
#include "shops/ui_time_sale.h"
#include "ui/greetings.h"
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

void ShowTimeLeft(const UIMain& hud, const Ref<Object>& place, const Ref<Label>& label, Duration left)
{
    if (place)
        place->setPosition({845, hud.guildMissionObj && hud.guildMissionObj->active() ? 86 : 180, 0});
    if (label)
        label->text = GetStringTimeSpan_HM(left, true);
}

void ShowWhoseTurnItIs()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud)
        return;
    const bool isOwnTown = IsOwnTown();
    const bool isTimeSale = GameDataManager::Instance()->gIsTImeSale;
    Show(hud->gTimeSaleObj, isOwnTown && isTimeSale);
    Show(hud->periodPackageAniObj, isOwnTown && !isTimeSale && !GetCurrentPeriodPackageList().empty());
    hud->SetLevelPassButton(true);
}

void GiveTurn(bool toTimeSale)
{
    const auto game = GameDataManager::Instance();
    game->gIsTImeSale = toTimeSale;
    game->periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    if (toTimeSale && !game->gCoTimeCheck.lasts())
        StartTimeSaleTimeCheck();
    ShowWhoseTurnItIs();
}

bool IsTurnOver()
{
    return TimeTo(GameDataManager::Instance()->periodSwitchTime) < -Duration(1min);
}

void ForgetTimeSale()
{
    GameDataManager::Instance()->timeSaleTimeData._type = 0;
}

} // namespace

// The time sale

namespace
{

Sequence CoTimeSaleTimeCheck()
{
    const auto game = GameDataManager::Instance();
    co_await seconds(1);
    if (GetCurrentPeriodPackageList().empty())
        game->gIsTImeSale = true;
    if (!game->periodSwitchTime.isSet())
        game->periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    for (;;)
    {
        const Duration left = TimeTo(game->timeSaleTimeData.timesale_endTime);
        game->gTimeSale_TimeSpan = left;
        if (left <= Duration())
            break;
        if (game->gIsTImeSale && IsTurnOver())
            GiveTurn(GetCurrentPeriodPackageList().empty());
        ShowWhoseTurnItIs();
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            ShowTimeLeft(*hud, hud->gTimeSaleTrf, hud->gTimeSaleLabel, left);
        co_await nextFrame();
    }
    game->gIsTImeSale = false;
    ForgetTimeSale();
    ShowWhoseTurnItIs();
    StartTimeSaleAgainCheck();
}

Sequence CoTimeSaleDelayCheck()
{
    const auto game = GameDataManager::Instance();
    for (;;)
    {
        game->gTimeSale_AgainSpan = TimeTo(game->timeSaleTimeData.timesale_realAgainTime);
        if (game->gTimeSale_AgainSpan <= Duration())
            break;
        co_await nextFrame();
    }
    ForgetTimeSale();
}

} // namespace

void StartTimeSaleTimeCheck()
{
    const auto game = GameDataManager::Instance();
    game->restart(game->gCoTimeCheck, CoTimeSaleTimeCheck());
}

void StartTimeSaleAgainCheck()
{
    const auto game = GameDataManager::Instance();
    game->restart(game->gCoAgainCheck, CoTimeSaleDelayCheck());
}

void StopTimeSaleCoroutine()
{
    GameDataManager::Instance()->gCoTimeCheck.stop();
    GameDataManager::Instance()->gCoAgainCheck.stop();
}

// Packages

namespace
{

bool IsPackageTurnOver()
{
    return !GameDataManager::Instance()->gIsTImeSale && IsTurnOver();
}

// The next one has its turn; after the last, a time sale.
void ShowNextPackage()
{
    const auto game = GameDataManager::Instance();
    const int count = int(game->CurrentPeriodPackageIndexList.size());
    if (++game->CurrentPeriodPackageIndex >= count)
        game->CurrentPeriodPackageIndex = 0;
    GiveTurn(game->CurrentPeriodPackageIndex == 0 && IsTimeSaleOn());
}

bool DropPackageThatIsOver()
{
    const auto game = GameDataManager::Instance();
    auto& packages = game->CurrentPeriodPackageIndexList;
    const size_t current = size_t(game->CurrentPeriodPackageIndex);
    if (current >= packages.size() || TimeTo(packages[current].saleEndTime) > Duration())
        return false;
    packages.erase(packages.begin() + current);
    if (current == packages.size())
        game->CurrentPeriodPackageIndex = 0;
    GiveTurn(IsTimeSaleOn());
    return true;
}

Sequence CoUpdatePeriodPackageTimeLabel()
{
    const auto game = GameDataManager::Instance();
    const auto user = UserDataManager::Instance();
    if (const auto hud = user->FindMainUILabel())
        hud->SetShortcutStarterPackage();
    if (!game->periodSwitchTime.isSet())
        game->periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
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
                ShowTimeLeft(*hud, hud->periodPackageTr, IsEndNear(end) ? hud->periodPackageLabel : nullptr,
                             TimeTo(end));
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
    const auto game = GameDataManager::Instance();
    if (package.period_type == package.byCondition)
        return game->ConditionalPopupState;
    return std::ranges::any_of(game->CurrentPeriodPackageIndexList, [&](const auto& offer) {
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
    if (const auto unseen = std::ranges::find_if(offers, IsUnseen); unseen != offers.end() && !hasOpened && MayGreet())
        OpenOffer(*unseen, true);
    StartUpdatePeriodPackageTimeLabel();
}

// The server hears of it.
void SetOfferSeen(const s_ConditionalPeriodData& package)
{
    const auto game = GameDataManager::Instance();
    if (package.period_type == package.byCondition)
    {
        DBSend_UIStatusCheck(StatusKind::ConditionalPackage, false, 0, false);
        game->ConditionalPopupState = false;
        return;
    }
    auto& offers = game->CurrentPeriodPackageIndexList;
    const auto seen = std::ranges::find(offers, package.package_index, &s_PeriodPackageSaleEndTimeData::index);
    if (seen == offers.end())
        return;
    game->CurrentPeriodPackageIndex = int(seen - offers.begin());
    DBSend_UIStatusCheck(StatusKind::PeriodPackage, false, 0, false);
    for (s_PeriodPackageSaleEndTimeData& offer : offers)
        offer.popupState = 0;
}

void StartUpdatePeriodPackageTimeLabel()
{
    const auto game = GameDataManager::Instance();
    game->restart(game->Co_UpdatePeriodPackageTimeLabel, CoUpdatePeriodPackageTimeLabel());
}

void StopUpdatePeriodPackageTimeLabel()
{
    GameDataManager::Instance()->Co_UpdatePeriodPackageTimeLabel.stop();
}

} // namespace quillhaven
