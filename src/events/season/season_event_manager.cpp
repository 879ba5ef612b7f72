#include "events/season/season_event_manager.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "events/season/season_event_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "production/storehouse/material_tables.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

bool IsStillOn(Instant end)
{
    return GameTimeManager::Instance()->g_ServerTime < end;
}

} // namespace

void SeasonEventManager::SetOperEvent(Instant start, Instant end, int material)
{
    const auto clock = GameTimeManager::Instance();
    OperEvnetData = {start, end, clock->RemainTimeSpanFromSystemDateTime(start),
                     clock->RemainTimeSpanFromSystemDateTime(end), material};
    if (material > 0)
        OperEventTapData = {e_SeasonShopType::D, Text(478), 1, material, 1};
    CheckOperEvent();
}

void SeasonEventManager::CheckOperEvent()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    OperEventIsOpen = OperEvnetData._startTime < now && now < OperEvnetData._endTime;
}

bool SeasonEventManager::IsActiveSeasonEvent() const
{
    return CurrentEventIndex != 0 && IsStillOn(CurrentSeasonEventData.end);
}

bool SeasonEventManager::IsActiveMiniGame() const
{
    return CurrentMiniGameIndex != 0 && IsStillOn(CurrentMiniGameData.end);
}

bool SeasonEventManager::UIShortCutState() const
{
    return IsOwnTown() && (IsActiveSeasonEvent() || IsActiveMiniGame()) &&
           !FieldUnitManager::Instance()->GetUnitOfType(FIELD_EVENT_INFO);
}

bool SeasonEventManager::IsCurrentSeasonEventBuffChar(int heroKind) const
{
    return IsActiveSeasonEvent() && std::ranges::count(CurrentSeasonEventData.buffHeroList, heroKind) > 0;
}

const s_SeasonEvent_UnitInfo* SeasonEventManager::GetCurrentSeasonEventUnitInfo() const
{
    constexpr int betweenEvents = 0;
    if (IsOwnTown() && IsActiveSeasonEvent())
        return seasonEventUnitData.search(CurrentEventIndex);
    if (IsOwnTown() && IsActiveMiniGame())
        return miniGameEventUnitData.search(CurrentMiniGameIndex);
    return seasonEventUnitData.search(betweenEvents);
}

const s_SeasonEvent_UIInfo* SeasonEventManager::GetCurrentSeasonEventUIInfo() const
{
    return IsActiveSeasonEvent() ? eventUIData.search(CurrentEventIndex) : nullptr;
}

const s_Material& SeasonEventManager::GetCurrentDungeonRewardInfo() const
{
    const auto& rewards = CurrentSeasonEventData.dungeonMtrlData;
    const auto reward = rewards.find(CurrentEventStep);
    return materialAllData.find(reward == rewards.end() ? 0 : reward->second);
}

s_RewardItemData SeasonEventManager::GetSeasonEventRewardInfo(int step) const
{
    const auto& rewards = CurrentSeasonEventData.rewardData;
    const auto reward = rewards.find(step);
    if (!IsActiveSeasonEvent() || reward == rewards.end())
        return {};
    const auto& [kind, value, amount] = reward->second;
    return {.reward_kind = kind, .reward_value = value, .reward_amount = amount};
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::SeasonEventManager>();
