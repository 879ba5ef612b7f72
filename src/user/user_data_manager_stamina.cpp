// Stamina is spent in dungeons and comes back point by point. The server owns the numbers; the game counts along, so
// that the player sees the next point come.
#include "user/user_data_manager.h"

#include "core/game_time_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/hv_gage_script.h"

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
    return {seconds / period, seconds % period};
}

} // namespace

void UserDataManager::SetServerHealthResetData(int seconds, int points)
{
    healthResetTime = float(std::max(seconds, 1));
    userResetGage = points;
}

void UserDataManager::SetServerHealthGageDefult(int now, int max, int secondsSincePeriodBegan)
{
    const int period = int(healthResetTime);
    const PeriodsRun run = Divide(std::max(secondsSincePeriodBegan, 0), period);
    userMaxHealthGage = max;
    userNowHealthGage = now < max ? std::min(now + run.whole, max) : now;
    BeginHealthPeriod(float(run.rest));
    healthCheckTimeUpdate = false; // until the town is there
}

void UserDataManager::BeginHealthPeriod(float secondsAgo)
{
    healthPeriodEnd = GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(healthResetTime - secondsAgo);
}

float UserDataManager::GetHealthTime() const
{
    return healthResetTime -
           float(GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(healthPeriodEnd).totalSeconds());
}

void UserDataManager::StartHealthGage()
{
    if (const auto gauge = GetHealthGage())
        gauge->object().setActive(true);
    MainHealthGageUpdate();
    healthCheckTimeUpdate = true; // also when it is full: the first period then ends it
}

// Many periods can end at once: the device may have slept.
void UserDataManager::CountStamina()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    while (healthCheckTimeUpdate && healthPeriodEnd < now)
    {
        healthPeriodEnd += Duration::ofSeconds(healthResetTime);
        HealthGageUpdate();
    }
    if (healthCheckTimeUpdate)
        MainHealthTimeGageUpdate(float((healthPeriodEnd - now).totalSeconds()));
}

void UserDataManager::HealthGageUpdate()
{
    if (userNowHealthGage < userMaxHealthGage)
        userNowHealthGage = std::min(userNowHealthGage + userResetGage, userMaxHealthGage);
    HealthGageUpdateCheck();
}

void UserDataManager::SetServerLevelUpMaxHealthGage(int max)
{
    userMaxHealthGage = max;
    userNowHealthGage = std::max(userNowHealthGage, max);
    HealthGageUpdateCheck();
}

void UserDataManager::AddUserHealthGage(int points)
{
    if (userNowHealthGage >= userMaxHealthGage)
        BeginHealthPeriod(0); // it was full: points come back from now on
    userNowHealthGage = std::max(userNowHealthGage + points, 0);
    HealthGageUpdateCheck();
}

Ref<HVGageScript> UserDataManager::GetHealthGage()
{
    const auto hud = FindMainUILabel();
    return hud && hud->healthGage ? hud->healthGage->get<HVGageScript>() : nullptr;
}

void UserDataManager::MainHealthGageUpdate()
{
    if (const auto gauge = GetHealthGage())
        gauge->GageLabelUpdate(userNowHealthGage, userMaxHealthGage);
    if (HealthGageLabelCallBack)
        HealthGageLabelCallBack(userNowHealthGage, userMaxHealthGage);
}

void UserDataManager::MainHealthTimeGageUpdate(float seconds)
{
    if (const auto gauge = GetHealthGage())
        gauge->GageTimeUpdate(int(seconds));
    if (HealthTimeLabelCallBack)
        HealthTimeLabelCallBack(int(seconds));
}

void UserDataManager::HealthGageUpdateCheck()
{
    healthCheckTimeUpdate = userNowHealthGage < userMaxHealthGage;
    MainHealthGageUpdate();
}

void UserDataManager::SetHealthUpdateTime()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    DateTime reset = toDateTime(now);
    const bool isOver = reset.hour >= healthUpdateHour;
    reset.hour = healthUpdateHour;
    reset.minute = reset.second = 0;
    healthCoolTime = toInstant(reset).value_or(now) + (isOver ? 24h : 0h);
}

} // namespace quillhaven
