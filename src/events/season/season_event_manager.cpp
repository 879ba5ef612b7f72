#include "events/season/season_event_manager.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "events/season/season_event_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "production/storehouse/material_tables.h"
#include "ui/localization_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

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

bool SeasonEventManager::IsCurrentSeasonEventBuffChar(int heroKind) const
{
    return IsActiveSeasonEvent() && std::ranges::count(CurrentSeasonEventData.buffHeroList, heroKind) > 0;
}

const s_SeasonEvent_UnitInfo* SeasonEventManager::GetCurrentSeasonEventUnitInfo() const
{
    return IsActiveSeasonEvent() ? seasonEventUnitData.search(CurrentEventIndex) : nullptr;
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

void SeasonEventManager::AddMiniGameItem(eMiniItem item, int amount, bool change)
{
    if (s_MiniGameItem* owned = gMiniGameItemDic.change(item))
        owned->itemHaveCount = change ? amount : owned->itemHaveCount + amount;
}

void SeasonEventManager::CheckBeforeEventReward()
{
    UiManager::Instance()->DequeueStartPopup(); // there was no season: whatever else greets the player may come
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::SeasonEventManager>();
