#include "core/game_time_manager.h"

#include <algorithm>
#include <cmath>

#include "core/analytics.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/machine_time.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_clock_requests.h"

namespace quillhaven
{

namespace
{

constexpr double askTimeEvery = 600, showLifeEvery = 120; // seconds

struct MachineClock
{
    std::optional<Duration> ahead; // of the game's own, at the last look
};

bool IsMachineSetAhead()
{
    constexpr Duration unseen = 1s;
    const auto ahead = machineAhead();
    return ahead && *ahead > std::exchange(My<MachineClock>().ahead, ahead).value_or(*ahead) + unseen;
}

bool mayAsk()
{
    const auto state = StateManager::Instance();
    return !state->activeLoading && !state->activeGameClose && !DBSendManager::Instance()->isNetworkError;
}

} // namespace

void GameTimeManager::StartGameTimer()
{
    SendAllAnalyticsCustomEvent("Server_Time_Check");
    firstTimeLoad = false;
    appTimeState = true;
    g_ServerTime = utcNow();
    DBSend_Get_ServerInfo(true);
}

void GameTimeManager::GetServerTime()
{
    if (mayAsk())
        DBSend_Get_ServerInfo(false);
}

void GameTimeManager::SendLiveTime()
{
    if (mayAsk())
        DBSend_Snd_GameLive();
}

void GameTimeManager::on_update()
{
    if (StateManager::Instance()->Get_Game_scene_num() == INTRO_SCENE)
        return;
    curTotSecond += Time::frame;
    if (IsMachineSetAhead())
        curTotSecond = askTimeEvery - 2; // by then the server has seen it, too
    if (curTotSecond > askTimeEvery)
    {
        curTotSecond = 0;
        GetServerTime();
    }
    curTotSecondLive += Time::frame;
    if (curTotSecondLive > showLifeEvery)
    {
        curTotSecondLive = 0;
        SendLiveTime();
    }
}

// The server's clock never goes back, nor does this one.
void GameTimeManager::AdvanceClock()
{
    const Instant now = utcNow();
    g_ServerTime += std::max(now - checkTime, Duration());
    checkTime = now;
}

Instant GameTimeManager::MakeSystemDateTime(Instant instant, int month, int day, int hour, int minute, int second)
{
    DateTime time = toDateTime(instant);
    for (const auto& [part, value] : {std::pair{&DateTime::month, month},
                                      {&DateTime::day, day},
                                      {&DateTime::hour, hour},
                                      {&DateTime::minute, minute},
                                      {&DateTime::second, second}})
        if (value != -1)
            time.*part = value;
    return toInstant(time).value_or(instant);
}

int64_t GameTimeManager::ReturnTimeOneFormat(Duration length, eTimeOneFormat unit, eOneFormatDecimalProcessing rounding)
{
    constexpr double unitSeconds[] = {86400, 3600, 60, 1, 0.001};
    const double count = length.totalSeconds() / unitSeconds[unit];
    const double whole = rounding == CEIL ? std::ceil(count) : rounding == FLOOR ? std::floor(count) : rounded(count);
    return std::max<int64_t>(int64_t(whole), 0);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameTimeManager>();
