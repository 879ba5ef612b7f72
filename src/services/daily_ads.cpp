// The day's gifts for videos: when there is the next video, and when there are new gifts.
#include "core/game_time_manager.h"
#include "services/ad_manager.h"
#include "services/ad_requests.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

s_RewardItemData AdManager::GetCurrentDailyAdRewardItemData() const
{
    return IsExceededLimit() ? s_RewardItemData() : dailyAdRewardList.at(size_t(DailyAdRewardIndex));
}

void AdManager::StartDailyAdTimeCheck()
{
    restart(Co_DailyAdTimeCheck, CoDailyAdTimeCheck());
    restart(Co_DailyAdResetTimeCheck, CoDailyAdResetTimeCheck());
}

// The HUD counts down to the next video.
Sequence AdManager::CoDailyAdTimeCheck()
{
    constexpr double step = 0.25;
    const auto clock = GameTimeManager::Instance();
    for (Duration left{1}; left > Duration();)
    {
        left = clock->RemainTimeSpanFromSystemDateTime(dailyAdDelayTime);
        if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
            hud->DailyAdTimeCheck(left);
        co_await seconds(step);
    }
}

// The player looks at the gifts in peace, and a video still brings one of the day on which it began. A server whose day
// is already over is not asked again and again.
Sequence AdManager::CoDailyAdResetTimeCheck()
{
    constexpr double betweenQuestions = 60;
    static constexpr auto everywhere = 5s; // later, as the server's clock may be behind
    constexpr int renewed = 1;
    const double answered = Time::clock;
    const auto isDue = [this, answered] {
        return HasCome(GetDailyAdResetTime() + everywhere) && Time::clock - answered >= betweenQuestions;
    };
    co_await until(isDue);
    const auto isLeftAlone = [this] { return IsWaitAdState() && (IsDailyAdRewradState || !IsOpen(e_UiPanel_DailyAd)); };
    co_await until(isLeftAlone);
    DBSend_DailyADInfo(renewed);
}

} // namespace quillhaven
