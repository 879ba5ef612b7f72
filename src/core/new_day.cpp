#include "core/new_day.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "ui/greetings.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

struct Days
{
    Running watch;
};

// Days begin at midnight; seasons, passes and fairs do at four.
Instant NextChange(Instant now)
{
    constexpr Duration day = 24h, night = 4h;
    const Instant midnight{now.ticks / day.ticks * day.ticks};
    return now < midnight + night ? midnight + night : midnight + day;
}

bool IsAtHome()
{
    const auto state = StateManager::Instance();
    return IsOwnTown() && state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
}

void Greet()
{
    GreetAnew();
    GameDataManager::Instance()->gIsShowPopupNotice = false;
    UiManager::Instance()->SetStartPopupQueue();
}

Sequence WatchDays()
{
    constexpr auto everywhere = 5s; // later, as the server's clock may be behind
    constexpr auto patience = 30s;  // what has ended meanwhile is never answered
    for (;;)
    {
        const Instant change = NextChange(GameTimeManager::Instance()->g_ServerTime - everywhere) + everywhere;
        const auto hasCome = [change] { return GameTimeManager::Instance()->g_ServerTime >= change && IsAtHome(); };
        co_await until(hasCome);
        std::vector<PendingAnswer> answers;
        for (const NewDay& each : NewDays::all())
            answers.push_back(each.ask());
        const Instant latest = GameTimeManager::Instance()->g_ServerTime + patience;
        const auto isTold = [&answers, latest] {
            return std::ranges::all_of(answers, &PendingAnswer::IsHere) ||
                   GameTimeManager::Instance()->g_ServerTime >= latest;
        };
        co_await until(isTold);
        Greet();
    }
}

} // namespace

void WatchForNewDay()
{
    if (!My<Days>().watch.lasts())
        My<Days>().watch = WithSession().start(WatchDays());
}

} // namespace quillhaven
