// Missions against the clock: the player takes one, has a while for it, and after a rest takes the next. Beside them
// stand the tabs of the season's shop.
#include "quests/quest_manager.h"

#include <algorithm>
#include <utility>

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/season/season_event_manager.h"
#include "quests/mission_requests.h"
#include "quests/pass_tables.h"
#include "quests/time_attack/mission_looks.h"
#include "quests/time_attack/time_attack_requests.h"
#include "quests/time_attack/ui_panel_popup_time_attack_season_start.h"
#include "shops/season_shop_tables.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool IsAhead(Instant end)
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end) > Duration();
}

double SecondsUntil(Instant end)
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end).totalSeconds();
}

} // namespace

bool QuestManager::IsActiveTimeAttack() const
{
    return IsAhead(_timeAttackSeasonData._endTime);
}

bool QuestManager::IsTimeAttackWindowOpen() const
{
    return IsActiveTimeAttack() && IsAhead(_timeAttackSeasonData._personalTime);
}

const s_TimeAttackData& QuestManager::CurrentTimeAttackData() const
{
    return _timeAttackDataList.find(_timeAttackSeasonData._index);
}

void QuestManager::UpdateMyMissionUI(int mission_Kind, int mission_Value, int plus_Amount)
{
    const auto& mission = _timeAttackMissionData._missionInfo;
    if (!IsTimeAttackWindowOpen() || mission_Kind != mission._kind || mission_Value != mission._value)
        return;
    _timeAttackMissionServerData._amount = plus_Amount;
    DBSend_TimeAttackMissionTask();
}

// On the HUD

namespace
{

void ShowOnly(const UIMain& hud, const Ref<Object>& part)
{
    for (const auto& each : {hud.gTimeAttackStartObj, hud.gTimeAttackObj, hud.gTimeAttackEndObj})
        each->setActive(each == part);
}

} // namespace

void QuestManager::StartTimeAttackTimeCheck()
{
    TimeAttackFingerFollowed();
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        restart(gCoTimeAttackCheck, ShowTimeAttack(hud));
}

namespace
{

Sequence ShowUntil(Ref<UIMain> hud, Ref<Object> part, std::function<bool()> isOver)
{
    if (isOver())
        co_return;
    ShowOnly(*hud, part);
    co_await until(isOver);
}

} // namespace

Sequence QuestManager::ShowTimeAttack(Ref<UIMain> hud)
{
    constexpr double soon = 10, longAgo = 60;
    const bool isFollowed = SecondsUntil(_timeAttackSeasonData._endTime) > -longAgo; // by the next season
    const auto isSeasonOver = [this, hud] { return !hud || !IsActiveTimeAttack(); };
    const auto isWindowOver = [this, hud] { return !hud || !IsTimeAttackWindowOpen(); };
    const auto isRestOver = [this, isSeasonOver] {
        return isSeasonOver() || !IsAhead(_timeAttackSeasonData._delayTime);
    };
    const Ref<Object> toStart = hud->gTimeAttackStartObj, toEnd = hud->gTimeAttackEndObj, nothing;
    const s_TimeAttackMissionData& mission = _timeAttackMissionData;

    hud->gTimeAttackGroupObj->setActive(true);
    if (mission._missionInfo._kind != 0 && mission._successMission == 0)
        co_await ShowTimeAttackMission(hud);
    if (mission._missionInfo._kind != 0) // its reward waits
    {
        co_await ShowUntil(hud, toEnd, isWindowOver);
        co_await ShowUntil(hud, nothing, isSeasonOver);
    }
    else
    {
        co_await ShowUntil(hud, toStart, isWindowOver);
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_TimeAttack);
        co_await ShowUntil(hud, nothing, isRestOver);
        co_await ShowUntil(hud, toStart, isSeasonOver);
    }
    if (!hud)
        co_return;
    hud->gTimeAttackGroupObj->setActive(false);
    if (!isFollowed)
        co_return;
    co_await seconds(soon); // the game's clock runs a little ahead of the server's
    DBSend_TimeAttackInfo();
}

// Until its time is over.
Sequence QuestManager::ShowTimeAttackMission(Ref<UIMain> hud)
{
    constexpr float nearlyOver = 0.1f;
    const s_TimeAttackSeasonData& season = _timeAttackSeasonData;
    const auto& mission = _timeAttackMissionData;
    ShowOnly(*hud, hud->gTimeAttackObj);
    hud->gTimeAttackTexture->texture = MissionPicture(mission._missionInfo);
    hud->gTimeAttackMtrlCountLabel->text = "/" + std::to_string(mission._missionInfo._amount);
    while (hud && IsTimeAttackWindowOpen())
    {
        const double left = SecondsUntil(season._personalTime);
        hud->gTimeAttackYellow->fillAmount = mission._missionTime > 0 ? float(left / mission._missionTime) : 0;
        hud->gTimeAttackEndMessageObj->setActive(hud->gTimeAttackYellow->fillAmount < nearlyOver);
        hud->gTimeAttackMtrlSaveCountLabel->text = std::to_string(season._currentMissionCount);
        co_await nextFrame();
    }
    _timeAttackMissionData.init();
    _timeAttackSeasonData._currentMissionCount = 0;
    if (!hud)
        co_return;
    hud->gTimeAttackEndMessageObj->setActive(false);
    hud->TimeAttackMissionHide();
}

void QuestManager::TimeAttackFingerActive()
{
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        timeAttackFinger = PointAtButton(hud->gTimeAttackStartObj);
}

void QuestManager::TimeAttackFingerFollowed()
{
    if (timeAttackFinger)
        timeAttackFinger->destroy();
}

// How a season begins

void QuestManager::StartTimeAttackFirstTimeCheck()
{
    restart(gCoTimeAttackFirstCheck, GreetTimeAttackSeason());
}

Sequence QuestManager::GreetTimeAttackSeason()
{
    const double wait = SecondsUntil(_timeAttackSeasonData._startTime);
    if (wait > 0)
    {
        const auto isTime = [] { return StateManager::Instance()->IsTownQuiet() && !IsLed(); };
        co_await seconds(wait);
        co_await until(isTime);
    }
    if (std::exchange(_timeAttackSeasonData._firstOpen, 0) > 0)
        OpenScreen<UIPanelPopupTimeAttackSeasonStart>()->SetPopupTimeAttackSeasonStart();
}

void QuestManager::StopTimeAttackCoroutine()
{
    gCoTimeAttackCheck.stop();
    gCoTimeAttackFirstCheck.stop();
}

const SessionEnds timeAttackEnds{{[] { QuestManager::Instance()->TimeAttackListClear(); }},
                                 {[] { QuestManager::Instance()->SeasonShopListClear(); }}};

void QuestManager::TimeAttackListClear()
{
    StopTimeAttackCoroutine();
    _timeAttackSeasonData.Init();
    _timeAttackMissionData.init();
    _timeAttackMissionServerData.init();
    _timeAttackMissionDataList.clear();
}

// The tabs of the season's shop

namespace
{

bool IsOfEvent(const s_SeasonShopTapData& tab)
{
    return tab._index == e_SeasonShopType::D;
}

void SortTabs(std::vector<s_SeasonShopTapData>& tabs)
{
    std::ranges::stable_sort(tabs, {}, &s_SeasonShopTapData::_sort_ori);
    for (int place = 0; s_SeasonShopTapData & tab : tabs)
        tab._sort = ++place;
}

} // namespace

std::vector<s_SeasonShopTapData>& QuestManager::SeasonShopTabs()
{
    if (seasonShopTabs.empty())
        seasonShopTabs = _SeasonShopTapDataList.rows();
    return seasonShopTabs;
}

void QuestManager::AddSeasonShopTab()
{
    const s_SeasonShopTapData& event = SeasonEventManager::Instance()->OperEventTapData;
    auto& tabs = SeasonShopTabs();
    const auto isOther = [&](const auto& tab) { return IsOfEvent(tab) && tab._mtrl != event._mtrl; };
    if (const auto other = std::ranges::find_if(tabs, isOther); other != tabs.end())
        *other = event;
    else if (std::ranges::none_of(tabs, IsOfEvent))
    {
        tabs.push_back(event);
        SortTabs(tabs);
    }
}

void QuestManager::SubSeasonShopTab()
{
    auto& tabs = SeasonShopTabs();
    if (std::erase_if(tabs, IsOfEvent) > 0)
        SortTabs(tabs);
}

void QuestManager::SeasonShopListClear()
{
    seasonShopTabs.clear();
    _SeasonShopServerList.clear();
}

} // namespace quillhaven
