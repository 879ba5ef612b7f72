#include "core/new_day.h"

#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"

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
    const Instant midnight = MidnightBefore(now);
    return now < midnight + night ? midnight + night : midnight + day;
}

bool IsAtHome()
{
    const auto state = StateManager::Instance();
    return IsOwnTown() && state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
}

Sequence WatchDays()
{
    constexpr auto everywhere = 5s; // later, as the server's clock may be behind
    for (;;)
    {
        const Instant change = NextChange(GameTimeManager::Instance()->g_ServerTime - everywhere) + everywhere;
        const auto hasCome = [change] { return GameTimeManager::Instance()->g_ServerTime >= change && IsAtHome(); };
        co_await until(hasCome);
        for (const NewDay& each : NewDays::all())
            each.ask();
    }
}

} // namespace

Instant MidnightBefore(Instant time)
{
    constexpr Duration day = 24h;
    return Instant{time.ticks / day.ticks * day.ticks};
}

void WatchForNewDay()
{
    if (!My<Days>().watch.lasts())
        My<Days>().watch = WithSession().start(WatchDays());
}

} // namespace quillhaven
