// Currencies and points. The amounts are the server's: it has agreed before anything here changes, so only gold and
// cash are checked against what the player has.
#include "user/user_data_manager.h"

#include <cmath>

#include "core/singletons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

void Change(int64_t& amount, int64_t value, bool replaces)
{
    amount = replaces ? value : amount + value;
}

bool RefuseForLackOf(void (UIPopupLackGoldCash::*what)())
{
    if (const auto popup = OpenScreen<UIPopupLackGoldCash>())
        (popup.get()->*what)();
    return false;
}

// A label waits for the icon that flies to it. Where none comes, it shows by itself what was booked.
class HeldBack : public NamedManager<HeldBack>
{
public:
    static constexpr const char* objectName = "HeldBack";

    void ShowLater() { restart(shows, Show()); }

private:
    Sequence Show()
    {
        constexpr double longestFlight = 5;
        const auto areIconsOnTheirWay = [] { // they leave as these close
            return !IsOpen(e_UiPanel_DGReward) && !IsOpen(e_UiPanel_PopupReward) && !IsOpen(e_UiPanel_Roulette);
        };
        co_await until(areIconsOnTheirWay);
        co_await seconds(longestFlight);
        const auto user = UserDataManager::Instance();
        if (const auto hud = user->FindMainUILabel())
            hud->goldLateUpdate = hud->cashLateUpdate = false;
        user->UiUpdate(false);
    }

    Running shows;
};

void Show(bool UIMain::*isLate, bool now)
{
    const auto user = UserDataManager::Instance();
    if (const auto hud = user->FindMainUILabel())
        (*hud).*isLate = !now;
    if (now)
        user->UiUpdate(false);
    else
        HeldBack::Instance()->ShowLater();
}

} // namespace

bool UserDataManager::AddGold(int64_t value, bool update, bool change, GoldFrom source)
{
    if (value >= 0 && source != GoldFrom::Refunds)
        ReportGoldGain(value, source);
    else if (GetGold() + value < 0)
        return RefuseForLackOf(&UIPopupLackGoldCash::UIPopupLackGold);
    Change(cur_UserData.gold, value, change);
    Show(&UIMain::goldLateUpdate, update);
    GameDataManager::Instance()->FieldUnitUpgradeBalloonSetAll();
    return true;
}

bool UserDataManager::AddCash(int64_t value, bool update, bool change)
{
    if (value < 0 && GetCash() + value < 0)
        return RefuseForLackOf(&UIPopupLackGoldCash::UIPopupLackCash);
    Change(cur_UserData.cash, value, change);
    Show(&UIMain::cashLateUpdate, update);
    return true;
}

void UserDataManager::SetGold(int64_t value, bool update)
{
    cur_UserData.gold = value;
    if (update)
        UiUpdate(false);
}

void UserDataManager::AddCube(int64_t value, bool update)
{
    cur_UserData.cube += value;
    const auto hud = FindMainUILabel();
    if (update && hud)
        hud->SetCube();
}

void UserDataManager::AddSocialPoint(int64_t value, bool update, bool change)
{
    Change(cur_UserData.socialPoint, value, change);
    if (update)
        UiUpdate(false);
}

void UserDataManager::AddHappyPoint(int64_t value, bool update, bool change)
{
    if (!IsOwnTown())
        return;
    Change(cur_UserData.happyPoint, value, change);
    if (update)
        UiUpdate(false);
}

void UserDataManager::ResetHappyPoint()
{
    cur_UserData.happyPoint = 100;
    cur_UserData.happyPercent = 0;
}

void UserDataManager::ComputeHappyPercent()
{
    cur_UserData.happyPercent = GameDataManager::Instance()->MakeHappyPercent(int(GetHappyPoint()));
}

int UserDataManager::GetHappyExp(int exp) const
{
    return GetHappyPercent() < 1 ? 0 : int(std::ceil(float(exp * GetHappyPercent()) / 100));
}

void UserDataManager::AddCustomMileage(int64_t value, bool update, bool addValue)
{
    Change(cur_UserData.customMileage, value, !addValue);
    if (update)
        UiUpdate(false);
}

void UserDataManager::AddGachaMileage(int64_t value, bool update, bool addValue)
{
    Change(cur_UserData.gachaMileage, value, !addValue);
    cur_UserData.gachaMileage = std::min(GetGachaMileage(), maxGachaMileage);
    if (update)
        UiUpdate(false);
}

void UserDataManager::AddMiniGameChip(int64_t value, bool update, bool addValue)
{
    Change(cur_UserData.miniGameChip, value, !addValue);
    if (update)
        UiUpdate(false);
}

void UserDataManager::AddCoupon(eCouponItem kind, int amount, bool change)
{
    const auto coupon = couponItemDic.find(kind);
    if (coupon != couponItemDic.end())
        coupon->second.couponAmount = change ? amount : coupon->second.couponAmount + amount;
}

s_couponData UserDataManager::GetAvailableCoupon(eCouponItem kind) const
{
    const auto coupon = couponItemDic.find(kind);
    return coupon != couponItemDic.end() && coupon->second.couponAmount > 0 ? coupon->second : s_couponData();
}

s_couponData UserDataManager::GetTimeCoupon(eCouponItem work) const
{
    const s_couponData coupon = GetAvailableCoupon(work);
    return coupon.couponAmount > 0 ? coupon : GetAvailableCoupon(eCouponItem::TIME);
}

void UserDataManager::AddPiggyBankPoint(int points)
{
    gPiggyBankData.currentPoint = std::min(gPiggyBankData.currentPoint + points, gPiggyBankData.maximum);
}

} // namespace quillhaven
