#include "heroes/inn/hv_gacha_manager.h"

#include <algorithm>
#include <tuple>

#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "core/session.h"
#include "events/gifts/event_gacha.h"
#include "heroes/inn/inn_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const SessionEnds innEnds{{[] { InnManager()->Forget(); }}};

void HVGachaManager::Init()
{
    isFirstSet = false;
}

void HVGachaManager::Forget()
{
    resetTimer.stop();
    userGachaData = {};
    InnSellHeroList.clear();
    innHeroResetTime = InnHeroResetAdCoolTime = {};
    InnHeroResetAdLevel = InnHeroResetAdCount = InnHeroResetAdMaxCount = 0;
    isResetList = isFreeShown = false;
    InnBallonType = None;
    EventGachaInit();
}

// --- Free draws

void HVGachaManager::SetUserGachaData(const s_UserGachaData& data)
{
    userGachaData = data;
    FreeGachaCheck();
}

void HVGachaManager::CountCashFive()
{
    ++userGachaData.cashBuyCount;
}

bool HVGachaManager::FreeGoldGacha() const
{
    return userGachaData.goldFreeUseCount < userGachaData.goldFreeMaxCount && HasCome(userGachaData.goldCuponWaitTime);
}

bool HVGachaManager::FreeCashGacha() const
{
    return userGachaData.cashFreeUseCount < userGachaData.cashFreeMaxCount && HasCome(userGachaData.cashCuponWaitTime);
}

void HVGachaManager::FreeGachaCheck()
{
    isFreeShown = HasFreeDraw();
    if (const auto inn = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_INN)))
        inn->ShowNewHeroVisit();
}

// Each day brings new free draws at once.
void HVGachaManager::BeginNextDay()
{
    while (HasCome(userGachaData.resetWaitTime))
        userGachaData.resetWaitTime += 24h;
    userGachaData.goldFreeUseCount = userGachaData.cashFreeUseCount = 0;
    userGachaData.goldCuponWaitTime = userGachaData.cashCuponWaitTime = {};
}

void HVGachaManager::on_update()
{
    if (userGachaData.resetWaitTime.isSet() && HasCome(userGachaData.resetWaitTime))
        BeginNextDay();
    if (HasFreeDraw() != isFreeShown)
        FreeGachaCheck();
}

// --- Heroes for sale

void HVGachaManager::SetIsResetList(bool isNew)
{
    if (isNew && !isFirstSet)
        isFirstSet = true; // they came with the town
    else
        isResetList = isNew;
    FreeGachaCheck();
}

void HVGachaManager::SetInnHeroResetTime(Instant time)
{
    innHeroResetTime = time;
    AddLocalPushDataForPushType(HEROHOTEL_RESETHERO, time, "");
}

Duration HVGachaManager::RemainInnHeroResetTime() const
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(innHeroResetTime);
}

void HVGachaManager::StartResetInnHeroTimer()
{
    restart(resetTimer, WaitForNewHeroes());
}

void HVGachaManager::StopResetInnHeroTimer()
{
    resetTimer.stop();
}

Sequence HVGachaManager::WaitForNewHeroes()
{
    if (isFirstSet && !innHeroResetTime.isSet()) // the server announces none
        co_return;
    while (RemainInnHeroResetTime() > Duration() || (isFirstSet && !otherHeroes.MayLeave(innHeroResetTime)))
        co_await seconds(1);
    DBSend_ResetInnHeroBuyList(INN_RESET_TIME);
}

bool HVGachaManager::IsVideoReady() const
{
    return UserDataManager::Instance()->UserLevel() >= InnHeroResetAdLevel &&
           InnHeroResetAdCount < InnHeroResetAdMaxCount && HasCome(InnHeroResetAdCoolTime);
}

// --- Draws of events

void HVGachaManager::SetEventGachaServerData(const s_EventGachaData& told)
{
    s_EventGachaData* event = EventGachaDataTable.change(told.index);
    if (!event)
        return;
    if (std::ranges::count(ActiveEventGachaIndex, told.index) == 0)
        ActiveEventGachaIndex.push_back(told.index);
    event->type = told.type;
    event->startTime = told.startTime;
    event->endTime = told.endTime;
    event->onceDrawCash = told.onceDrawCash;
    event->fiveDrawCash = told.fiveDrawCash;
    event->remainingCount = told.remainingCount;
}

void HVGachaManager::UpdateEventGachaRemainigCount(int index, int remaining)
{
    if (s_EventGachaData* event = EventGachaDataTable.change(index))
        event->remainingCount = remaining;
}

// One that has just ended stays for an hour, and says so.
std::vector<s_EventGachaData> HVGachaManager::GetActiveEventGachaList() const
{
    std::vector<s_EventGachaData> running;
    for (const int index : ActiveEventGachaIndex)
        if (const s_EventGachaData* event = EventGachaDataTable.search(index);
            event && GameTimeManager::Instance()->RemainHourFromSystemDateTime(event->endTime) >= 0)
            running.push_back(*event);
    const auto order = [](const s_EventGachaData& event) {
        return std::tuple(event.startTime, event.endTime, event.index);
    };
    std::ranges::sort(running, {}, order);
    return running;
}

} // namespace quillhaven
