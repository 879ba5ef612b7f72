// Events begin and end, whatever the player is doing.
#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/event_news.h"
#include "events/season/event_requests.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "heroes/hero_requests.h"
#include "minigames/mini_game_base.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/mini_game_requests.h"
#include "net/number_answers.h"
#include "production/storehouse/inventory.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/season_mood.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/units/event_units.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum Told // parts of "eventinfo"
{
    ToldEvent,
    ToldProgress,
    ToldRefund,
    ToldDebts,
    ToldCalendar,
    ToldSeason, // of the year
};

constexpr int eventPlace = 100'000'000; // greater than any number of the server's

int LevelOf(EventType type, int index)
{
    return type == EventType::Season ? seasonEventData.find(index).level : miniGameEventData.find(index).level;
}

bool IsTownPlayed()
{
    const auto state = StateManager::Instance();
    return state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading;
}

Instant NextChangeIn(const Answer& eventInfo)
{
    const Answer &event = eventInfo[ToldEvent], &next = eventInfo[ToldCalendar][0];
    return readInstant(event.empty() ? next[2].AsText() : event[3].AsText());
}

void LeavePlace() // where heroes went for the event: others may build there
{
    auto& places = HVEventObjectsManager::Instance()->eventObjMapData;
    const auto left = std::ranges::find(places, eventPlace, &s_MapEventObj::object_id);
    if (left == places.end())
        return;
    const s_EventObjData& kind = eventObjAllData.find(left->event_index);
    const CellArea area{left->pos_x, left->pos_z, kind.build_size_x, kind.build_size_z};
    FieldAreaData::Set_Field_Base_Size_1(area, true);
    FieldAreaData::Set_Field_Build_Size_1(area, true);
    places.erase(left);
}

// The server has taken what was left already. The player is told when there is time for it.
void BookRefund(const s_MiniGameRefundData& refund)
{
    const auto user = UserDataManager::Instance();
    DeleteMaterialInven(refund.ticketIndex, refund.ticketAmount);
    user->AddGold(refund.refundGold, false); // the HUD learns it as the gold lands
    user->SetMiniGameChip(0, true);
}

bool IsFree() // neither led nor in the middle of something that would be lost
{
    const auto state = StateManager::Instance();
    return IsTownPlayed() && IsOwnTown() && !TutorialManager::Instance()->TutorialState() &&
           !state->activeFieldEditState && !state->activeCastleEditState && !state->activeLevelUpUI() &&
           !FieldInputManager::Instance()->obj_move_flag;
}

} // namespace

const SessionEnds seasonEnds{{[] { SeasonEventManager::Instance()->Init(); }}};

void SeasonEventManager::Init()
{
    StopSeasonCoroutine();
    told = {};
    shown = over = {};
    owed = {};
    CurrentEventIndex = CurrentMiniGameIndex = CurrentEventStep = 0;
    acquiredRewardList.clear();
    RefundMiniGameData.Init();
    MiniGameRefundState = MiniGameAcquireRewardCallbackState = isDayGreeted = gIsTestMiniGame = isLastPrizeWon = false;
    gUpdateMiniGameResultEnd = nullptr;
    gCurrentMiniGame = nullptr; // it was left without its own exit
}

void SeasonEventManager::StopSeasonCoroutine()
{
    for (Running* each : {&schedule, &change, &due, &guestComes, &result, &ticketsReady})
        each->stop();
}

// --- What the server tells

void SeasonEventManager::Learn(const Answer& eventInfo, bool loading)
{
    told = eventInfo;
    LearnCalendar(told[ToldCalendar]);
    if (const Answer& refund = told[ToldRefund]; !refund.empty())
    {
        RefundMiniGameData = {Number(refund[0]), Number(refund[1]), Number(refund[2]), Number(refund[3]), {},
                              Number(refund[5])};
        for (const Answer& item : refund[4])
            RefundMiniGameData.itemList.push_back({.reward_kind = e_RewardType::MiniGameItem,
                                                   .reward_value = Number(item[0]),
                                                   .reward_amount = Number(item[1])});
        MiniGameRefundState = false;
        BookRefund(RefundMiniGameData);
    }
    const Answer& debts = told[ToldDebts];
    owed = {EventType(debts[0].AsInt()), Number(debts[1]), NumbersIn(debts[2]), Number(debts[3]), Number(debts[4])};
    schedule.stop();
    if (constexpr Duration longAgo = 1min; NextChangeIn(told) > GameTimeManager::Instance()->g_ServerTime - longAgo)
        StartCheckEventSchedule(); // else nobody knows what follows
    if (loading || WhatIsOn() == shown)
        Present();
    else
        restart(change, ChangeEvent());
}

void SeasonEventManager::LearnCalendar(const Answer& calendar)
{
    EventScheduleList.clear();
    for (const Answer& entry : calendar)
        for (const s_EventScheduleData& look : eventScheduleList)
            if (int(look.event_type) == entry[0].AsInt() && look.event_index == entry[1].AsInt())
            {
                s_EventScheduleData& event = EventScheduleList.emplace_back(look);
                event.start = readInstant(entry[2].AsText());
                event.end = readInstant(entry[3].AsText());
            }
    for (const s_EventScheduleData& look : eventScheduleList)
        if (look.event_type == EventType::Always)
            EventScheduleList.push_back(look);
}

SeasonEventManager::Occurrence SeasonEventManager::WhatIsOn() const
{
    const Answer& event = told[ToldEvent];
    const Occurrence on{EventType(event[0].AsInt()), Number(event[1]), readInstant(event[2].AsText()),
                        readInstant(event[3].AsText())};
    const bool isOpen = on.index != 0 && UserDataManager::Instance()->UserLevel() >= LevelOf(on.type, on.index) &&
                        GameTimeManager::Instance()->g_ServerTime < on.end;
    return isOpen ? on : Occurrence();
}

// --- Waiting for the next one

void SeasonEventManager::StartCheckEventSchedule()
{
    restart(schedule, AskAtNextChange());
}

// The game's clock may be a little ahead of the server's, which then has nothing new to tell yet.
Sequence SeasonEventManager::AskAtNextChange()
{
    const Instant change = NextChangeIn(told);
    if (!change.isSet())
        co_return;
    const Instant time = std::max(change, GameTimeManager::Instance()->g_ServerTime + 5s);
    const auto hasCome = [time] { return GameTimeManager::Instance()->g_ServerTime >= time && IsTownPlayed(); };
    co_await until(hasCome);
    DBSend_EventInfo(false, false);
}

void SeasonEventManager::FocusCheckEventSchedule(bool focus)
{
    if (focus && IsTownPlayed() && IsOwnTown())
        StartCheckEventSchedule();
}

void SeasonEventManager::CheckActiveEventScheduleByLevelup(int)
{
    if (WhatIsOn() != shown)
        restart(change, ChangeEvent());
}

// --- One leaves, another comes

Sequence SeasonEventManager::ChangeEvent()
{
    const auto mayBegin = [] { return IsFree() && StateManager::Instance()->IsTownQuiet(); };
    const auto mayEnd = [this] {
        return IsFree() && !gCurrentMiniGame && !IsOpen(e_UiPanel_EventManagement) &&
               !IsOpen(e_UiPanel_EventMiniGameTicket);
    };
    if (shown.index != 0)
    {
        co_await until(mayEnd);
        UiManager::Instance()->AllPanelClose();
    }
    co_await until(mayBegin);
    if (WhatIsOn() == shown)
        co_return; // the town was loaded meanwhile
    SeeGuestOff();
    Present();
    ShowInTown();
    if (over.index == 0) // the server knows whether a level has opened it
        co_await DBSend_EventInfo(false, false);
    if (over.index != 0 || IsNew()) // what has just begun greets the player when the town loads
        CheckBeforeEventReward();
}

void SeasonEventManager::Present()
{
    const Occurrence on = WhatIsOn();
    if (on != shown)
    {
        if (shown.index != 0)
        {
            over = shown;
            over.step = CurrentEventStep;
        }
        shown = on;
        CurrentEventStep = on.type == EventType::Season;
        My<EventNews>() = EventNews::None;
        isDayGreeted = IsShowMiniGameTicket = false;
        MiniGameBuyListIndex = 0;
    }
    if (const auto fresh = EventNews(told[ToldEvent][6].AsInt()); on.index != 0 && fresh != EventNews::None)
        My<EventNews>() = fresh;
    CurrentEventIndex = on.IndexOf(EventType::Season);
    CurrentMiniGameIndex = on.IndexOf(EventType::MiniGame);
    CurrentEventEnd = on.end;
    CurrentSeasonEventData = seasonEventData.find(CurrentEventIndex);
    CurrentSeasonEventType = CurrentSeasonEventData.type;
    CurrentMiniGameData = miniGameEventData.find(CurrentMiniGameIndex);
    CurrentSeasonEventData.start = CurrentMiniGameData.start = on.start;
    CurrentSeasonEventData.end = CurrentMiniGameData.end = on.end;
    EventDungeonStageTime = Number(told[ToldEvent][4]);
    IsShowMiniGameGlobalRank = told[ToldEvent][5].AsInt() == 1;
    LearnProgress(told[ToldProgress]);
}

void SeasonEventManager::LearnProgress(const Answer& progress)
{
    acquiredRewardList.clear();
    if (CurrentEventIndex != 0)
    {
        acquiredRewardList = NumbersIn(progress[0]);
        CurrentSeasonRankPoint = Number(progress[1]);
    }
    if (CurrentMiniGameIndex == 0)
        return;
    CurrentMiniGameRankPoint = Number(progress[0]);
    MiniGameHighestRecode = Number(progress[1]);
    CurrentMiniGameStep = Number(progress[2]);
    miniGameTicketMakeList.clear();
    for (const Answer& slot : progress[3])
        miniGameTicketMakeList[Number(slot[0])] = TicketSlotIn(slot);
    for (const s_MiniGameItem& item : gMiniGameItemDic)
        AddMiniGameItem(item.itemEnum, 0, true); // those of an earlier event are gold by now
    for (const Answer& item : progress[4])
        AddMiniGameItem(eMiniItem(item[0].AsInt()), Number(item[1]), true);
    UserDataManager::Instance()->SetMiniGameChip(progress[5].AsInt(), true);
    acquiredRewardList = NumbersIn(progress[6]);
    if (IsOwnTown())
        DBSend_GetMiniGameTicketBuyList();
}

// --- In the town

void SeasonEventManager::SeeGuestOff()
{
    const int kind = CurrentSeasonEventData.fieldCharacter;
    const s_VipData& guest = CitizenManager::Instance()->GetVipDataByIndex(kind);
    if (CurrentEventIndex != 0 && kind != 0 && guest.vip_guid != 0)
        CitizenManager::Instance()->UpdatePeopleCallBack(guest.vip_guid, Resting, true);
    if (DungeonManager::Instance()->ForgetSeasonsBoards())
        DBSend_GetMyHero(); // some may have been on its trail
}

void SeasonEventManager::ShowInTown()
{
    const auto places = HVEventObjectsManager::Instance();
    LeavePlace();
    MakeCurrentEventObjData();
    places->InstanceEventObjects();
    FieldUnitManager::Instance()->CreateSeasonEventUint();
    ShowMood();
    CheckMiniGameTicketIconBallon();
    if (CurrentEventIndex != 0)
        DBSend_MyPeople(); // with the guest
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
}

// Also in friends' towns; the mini-games share that of a fair.
void SeasonEventManager::ShowMood() const
{
    if (const s_SeasonEvent_UIInfo* festival = GetCurrentSeasonEventUIInfo())
        return ShowSeasonMood(festival->folder, Occasion::Festival);
    const std::string& season = eventUIData.find(Number(told[ToldSeason])).folder;
    ShowSeasonMood(season, IsActiveMiniGame() ? Occasion::Fair : Occasion::None);
}

void SeasonEventManager::MakeCurrentEventObjData()
{
    const s_SeasonEvent_UnitInfo* event = GetCurrentSeasonEventUnitInfo();
    if (!event || event->event_unit_index == 0)
        return;
    HVEventObjectsManager::Instance()->HoldGround();
    const s_EventObjData& kind = eventObjAllData.find(event->event_unit_index);
    const Cell planned{int(event->event_unit_position.x), int(std::abs(event->event_unit_position.z))};
    const vec3 middle = cellCorner(planned) + vec3(kind.build_size_x, 0, -kind.build_size_z) * 0.5f;
    const Cell cell = FreeGroundNear(middle, kind.build_size_x, kind.build_size_z, 0, 1).value_or(planned);
    HVEventObjectsManager::Instance()->eventObjMapData.push_back({.object_id = eventPlace,
                                                                  .event_index = event->event_unit_index,
                                                                  .event_type = kind.event_type,
                                                                  .pos_x = cell.column,
                                                                  .pos_z = cell.row});
}

void SeasonEventManager::DestroyCurrentSeasonEventUnit()
{
    if (WhatIsOn() != shown)
        restart(change, ChangeEvent());
}

void SeasonEventManager::ReachStep(int step)
{
    const int won = step - 1;
    const bool isNew = step > CurrentEventStep;
    CurrentEventStep = step;
    if (!isNew)
        return;
    if (CurrentSeasonEventData.rewardData.contains(won) && std::ranges::count(acquiredRewardList, won) == 0)
        acquiredRewardList.push_back(won);
    FieldUnitManager::Instance()->CreateSeasonEventUint();
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->UIPanelSeasonEventShortcutUpdate();
}

} // namespace quillhaven
