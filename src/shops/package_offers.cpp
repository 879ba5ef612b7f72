#include "shops/package_offers.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "core/time_texts.h"
#include "data/game_data_manager.h"
#include "shops/offer_tables.h"
#include "shops/ui_time_sale.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

auto FindPackage(std::vector<s_PeriodPackageSaleEndTimeData>& packages, int index)
{
    return std::find_if(packages.begin(), packages.end(), [index](const auto& one) { return one.index == index; });
}

Duration TimeTo(Instant end)
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end);
}

int64_t SecondsTo(Instant end)
{
    return TimeTo(end).wholeSeconds();
}

} // namespace

// What is on sale

namespace
{

bool IsBoughtUp(const PackageOffer& offer)
{
    const auto user = UserDataManager::Instance();
    return std::ranges::all_of(offer, [&](const s_ConditionalPeriodData* package) {
        return user->CheckConditionalPeriodBuyGoods(package->package_index, package->package_sub_index);
    });
}

bool IsForLevel(const s_ConditionalPeriodData& package)
{
    const int level = UserDataManager::Instance()->UserLevel();
    return level >= package.package_start_lv && level <= package.package_end_lv;
}

PackageOffer IfOnSale(PackageOffer offer, Instant start, Instant end)
{
    const bool isOnSale =
        !IsBoughtUp(offer) && SecondsTo(start) < 0 && SecondsTo(end) > 0 && IsForLevel(*offer.front());
    return isOnSale ? offer : PackageOffer();
}

PackageOffer PeriodPackageAt(size_t position)
{
    const auto& packages = GameDataManager::Instance()->CurrentPeriodPackageIndexList;
    if (position >= packages.size())
        return {};
    const PackageOffer offer = periodPackageAllData.findAll(packages[position].index);
    return offer.empty() ? offer : IfOnSale(offer, offer.front()->start, packages[position].saleEndTime);
}

Instant ConditionalPackageEnd(const s_ConditionalPeriodData& package)
{
    return GameDataManager::Instance()->ConditionalTypeStartTime + Duration::ofSeconds(package.buy_time);
}

} // namespace

PackageOffer GetPeriodPackageList(bool atStart)
{
    const auto game = GameDataManager::Instance();
    PackageOffer offer = atStart ? PackageOffer() : PeriodPackageAt(size_t(game->CurrentPeriodPackageIndex));
    for (size_t i = 0; offer.empty() && i < game->CurrentPeriodPackageIndexList.size(); ++i)
        offer = PeriodPackageAt(i);
    return offer;
}

PackageOffer GetConditionalPackageList()
{
    const auto game = GameDataManager::Instance();
    const auto rows = conditionalTypeAllData.findAll(game->CurrentConditionalTypeIndex);
    if (rows.empty())
        return {};
    return IfOnSale({rows.begin(), rows.end()}, game->ConditionalTypeStartTime, ConditionalPackageEnd(*rows.front()));
}

PackageOffer GetCurrentPeriodPackageList(bool atStart)
{
    PackageOffer offer = GetPeriodPackageList(atStart);
    return offer.empty() ? GetConditionalPackageList() : offer;
}

// The place on the HUD

namespace
{

void Show(const Ref<Object>& object, bool shown)
{
    if (object)
        object->setActive(shown);
}

void ShowTimeLeft(const UIMain& hud, const Ref<Object>& place, const Ref<Label>& label, Duration left)
{
    if (place)
    {
        const bool isMissionBelow = hud.guildMissionObj && hud.guildMissionObj->active();
        place->setPosition({845, isMissionBelow ? 86 : 180, 0});
        ResolutionManager::Instance()->SetResPos(*place, true, true);
    }
    if (label)
        label->text = GetStringTimeSpan_HM(left, true);
}

void ShowWhoseTurnItIs()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (!hud)
        return;
    const bool isOwnTown = StateManager::Instance()->curRunFieldState == RUN_MY_FIELD;
    const bool isTimeSale = GameDataManager::Instance()->gIsTImeSale;
    Show(hud->gTimeSaleObj, isOwnTown && isTimeSale);
    Show(hud->periodPackageAniObj, isOwnTown && !isTimeSale && !GetCurrentPeriodPackageList(false).empty());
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

bool IsTimeSaleOn()
{
    const s_TimeSaleTimeCheck& sale = GameDataManager::Instance()->timeSaleTimeData;
    return sale._type != 0 && SecondsTo(sale.timesale_endTime) > 0;
}

// The screens of the time sale learn what it helps with, or that it is over.
void TellTimeSaleScreens()
{
    const int type = IsTimeSaleOn() ? GameDataManager::Instance()->timeSaleTimeData._type : 0;
    const auto screens = UiManager::Instance();
    if (const auto banner = ScreenOf<UITimeSale>(screens->GetUiPanelArr(e_UiPanel_TimeSale)))
        banner->gSaleType = UITimeSale::eSaleType(type);
    if (const auto shop = ScreenOf<UIPanelTimeSale>(screens->GetUiPanelArr(e_UiPanel_TimeSalePackage)))
        shop->gSaleType = UITimeSale::eSaleType(type);
}

void ForgetTimeSale()
{
    GameDataManager::Instance()->timeSaleTimeData._type = 0;
    TellTimeSaleScreens();
}

} // namespace

// The time sale

namespace
{

Sequence CoTimeSaleTimeCheck()
{
    const auto game = GameDataManager::Instance();
    co_await seconds(1);
    if (GetCurrentPeriodPackageList(false).empty())
        game->gIsTImeSale = true;
    if (!game->periodSwitchTime.isSet())
        game->periodSwitchTime = GameTimeManager::Instance()->g_ServerTime;
    ShowWhoseTurnItIs();
    for (;;)
    {
        const Duration left = TimeTo(game->timeSaleTimeData.timesale_endTime);
        game->gTimeSale_TimeSpan = left;
        if (left <= Duration())
            break;
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            ShowTimeLeft(*hud, hud->gTimeSaleTrf, hud->gTimeSaleLabel, left);
        if (game->gIsTImeSale && IsTurnOver())
            GiveTurn(GetCurrentPeriodPackageList(false).empty());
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
    if (const auto banner = ScreenOf<UITimeSale>(UiManager::Instance()->GetUiPanelArr(e_UiPanel_TimeSale)))
        banner->gIsNoneType = true;
}

} // namespace

void AddTimeSaleData(const s_TimeSaleTimeCheck& sale)
{
    s_TimeSaleTimeCheck& current = GameDataManager::Instance()->timeSaleTimeData;
    current._index = sale._index;
    current._type = sale._type;
    current._state = sale._state;
    current._isBuy = sale._isBuy;
    current.timesale_endTime = sale.timesale_endTime;
    current.timesale_againTime = sale.timesale_againTime;
    current.timesale_realAgainTime = sale.timesale_realAgainTime;
}

void TimeSaleListClear()
{
    const auto game = GameDataManager::Instance();
    StopTimeSaleCoroutine();
    AddTimeSaleData({});
    game->timeSalePackageList.clear();
    game->gIsTImeSale = false;
}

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

// The next one has its turn; after the last, a time sale.
void ShowNextPackage()
{
    const auto game = GameDataManager::Instance();
    const int count = int(game->CurrentPeriodPackageIndexList.size());
    if (++game->CurrentPeriodPackageIndex >= count)
        game->CurrentPeriodPackageIndex = 0;
    GiveTurn(game->CurrentPeriodPackageIndex == 0 && IsTimeSaleOn());
}

void DropPackageThatIsOver()
{
    const auto game = GameDataManager::Instance();
    auto& packages = game->CurrentPeriodPackageIndexList;
    const size_t current = size_t(game->CurrentPeriodPackageIndex);
    if (current >= packages.size() || SecondsTo(packages[current].saleEndTime) > 0)
        return;
    packages.erase(packages.begin() + current);
    if (current == packages.size())
        game->CurrentPeriodPackageIndex = 0;
    GiveTurn(IsTimeSaleOn());
}

Instant EndOf(const s_ConditionalPeriodData& package)
{
    if (package.period_type == package.byCondition)
        return ConditionalPackageEnd(package);
    for (const auto& sale : GameDataManager::Instance()->CurrentPeriodPackageIndexList)
        if (sale.index == package.package_index)
            return sale.saleEndTime;
    return {};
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
        DropPackageThatIsOver();
        if (!game->gIsTImeSale && IsTurnOver())
            ShowNextPackage();
        const PackageOffer offer = GetCurrentPeriodPackageList(false);
        if (offer.empty())
            break;
        TellTimeSaleScreens();
        if (const auto hud = user->FindMainUILabel())
        {
            hud->SetShotcutPeriodPackage(offer);
            ShowTimeLeft(*hud, hud->periodPackageTr, hud->periodPackageLabel, TimeTo(EndOf(*offer.front())));
        }
        co_await nextFrame();
    }
    if (IsTimeSaleOn())
        GiveTurn(true);
    if (const auto hud = user->FindMainUILabel())
        hud->ShowShotcutPeriodPackage(false);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_PeriodPackage);
}

} // namespace

void InitPeriodPacakgePopup()
{
    const auto game = GameDataManager::Instance();
    game->CurrentPeriodPackageIndexList.clear();
    game->CurrentPeriodPackageIndex = 0;
}

void AddPeriodPackagePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = GameDataManager::Instance()->CurrentPeriodPackageIndexList;
    const bool isOver = SecondsTo(package.saleEndTime) < 1;
    if (!isOver && FindPackage(packages, package.index) == packages.end())
        packages.push_back(package);
}

void UpdatePeriodPacakgePopupData(const s_PeriodPackageSaleEndTimeData& package)
{
    auto& packages = GameDataManager::Instance()->CurrentPeriodPackageIndexList;
    if (const auto known = FindPackage(packages, package.index); known != packages.end())
        *known = package;
}

void StartCheckPeriodPackagePopup()
{
    if (StateManager::Instance()->curRunFieldState == RUN_MY_FIELD)
        StartUpdatePeriodPackageTimeLabel();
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
