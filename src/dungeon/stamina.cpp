/*
 * Counts stamina up between the server's messages, by the server's clock. healthPeriodEnd is the
 * mark that it works with: BeginPeriod sets it, Count moves it on when it has passed, and the
 * countdown is the time left until then. The length of a period has to arrive before the sign-in
 * values, which are divided by it. Sign-in stops the count and StartHealthGage starts it; after
 * that HealthGageUpdateCheck keeps it running while the gauge isn't full.
 */
#include "dungeon/stamina.h"

#include "core/game_time_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/hv_gage_script.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

struct PeriodsRun
{
    int whole = 0, rest = 0; // the rest in seconds
};

// Exactly one period leaves its point for the countdown, which then ends at once.
PeriodsRun Divide(int seconds, int period)
{
    if (seconds <= period)
        return {0, seconds};
    // 4000 s with a period of 1800 s give 2 whole ones and a rest of 400 s.
    return {seconds / period, seconds % period};
}

Ref<HVGageScript> GetHealthGage()
{
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    return hud && hud->healthGage ? hud->healthGage->get<HVGageScript>() : nullptr;
}

} // namespace

void StaminaGauge::SetServerHealthResetData(int seconds, int points)
{
    // With a period of 0, sign-in would divide by zero, and the loop in Count would not get past
    // the present.
    healthResetTime = float(std::max(seconds, 1));
    userResetGage = points;
}

void StaminaGauge::SetServerHealthGageDefult(int now, int max, int secondsSincePeriodBegan)
{
    const int period = int(healthResetTime);
    const PeriodsRun run = Divide(std::max(secondsSincePeriodBegan, 0), period);
    userMaxHealthGage = max;
    // Stamina at or above the maximum stays as it came; below it, the gain ends at the maximum.
    userNowHealthGage = now < max ? std::min(now + run.whole, max) : now;
    BeginPeriod(float(run.rest));
    healthCheckTimeUpdate = false; // until the town is there
}

void StaminaGauge::BeginPeriod(float secondsAgo)
{
    healthPeriodEnd = GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(healthResetTime - secondsAgo);
}

float StaminaGauge::GetHealthTime() const
{
    return healthResetTime -
           float(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(healthPeriodEnd).totalSeconds());
}

void StaminaGauge::StartHealthGage()
{
    if (const auto gauge = GetHealthGage())
        gauge->object().setActive(true);
    MainHealthGageUpdate();
    healthCheckTimeUpdate = true; // also when it is full: the first period then ends it
}

// Many periods can end at once: the device may have slept.
void StaminaGauge::Count()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    // The end moves on from the old end, not from now, so the time already run in the next period
    // isn't lost. A gauge that fills up clears healthCheckTimeUpdate and so ends the loop early.
    while (healthCheckTimeUpdate && healthPeriodEnd < now)
    {
        healthPeriodEnd += Duration::ofSeconds(healthResetTime);
        HealthGageUpdate();
    }
    if (healthCheckTimeUpdate)
        MainHealthTimeGageUpdate(float((healthPeriodEnd - now).totalSeconds()));
}

void StaminaGauge::HealthGageUpdate()
{
    if (userNowHealthGage < userMaxHealthGage)
        userNowHealthGage = std::min(userNowHealthGage + userResetGage, userMaxHealthGage);
    HealthGageUpdateCheck();
}

void StaminaGauge::SetServerLevelUpMaxHealthGage(int max)
{
    userMaxHealthGage = max;
    userNowHealthGage = std::max(userNowHealthGage, max);
    HealthGageUpdateCheck();
}

void StaminaGauge::AddUserHealthGage(int points)
{
    // To be asked before the points change. At 50 of 50, spending 10 begins a whole period; at 40
    // of 50 the running one goes on.
    if (userNowHealthGage >= userMaxHealthGage)
        BeginPeriod(0); // it was full: points come back from now on
    userNowHealthGage = std::max(userNowHealthGage + points, 0);
    HealthGageUpdateCheck();
}

void StaminaGauge::MainHealthGageUpdate()
{
    if (const auto gauge = GetHealthGage())
        gauge->GageLabelUpdate(userNowHealthGage, userMaxHealthGage);
    if (HealthGageLabelCallBack)
        HealthGageLabelCallBack(userNowHealthGage, userMaxHealthGage);
}

void StaminaGauge::MainHealthTimeGageUpdate(float seconds)
{
    if (const auto gauge = GetHealthGage())
        gauge->GageTimeUpdate(int(seconds));
    if (HealthTimeLabelCallBack)
        HealthTimeLabelCallBack(int(seconds));
}

void StaminaGauge::HealthGageUpdateCheck()
{
    healthCheckTimeUpdate = userNowHealthGage < userMaxHealthGage;
    MainHealthGageUpdate();
}

void StaminaGauge::SetHealthUpdateTime()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    DateTime reset = toDateTime(now);
    // With a reset at 5, 4:59 leads to 5:00 of the same day, and 5:00 itself to that of the next.
    const bool isOver = reset.hour >= healthUpdateHour;
    reset.hour = healthUpdateHour;
    reset.minute = reset.second = 0;
    healthCoolTime = toInstant(reset).value_or(now) + (isOver ? 24h : 0h);
}

} // namespace quillhaven
