/*
 * Turns the stage's stored instants into whole seconds left, counted by GameTimeManager.
 */
#include "user/records/dungeon_stage.h"

#include "core/game_time_manager.h"

namespace quillhaven
{

namespace
{

int SecondsUntil(Instant end)
{
    // An instant that is unset or already past gives 0, so callers never see a negative time.
    return end.isSet() ? std::max(0, int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end))) : 0;
}

} // namespace

int s_UserDungeonStageData::stageEndTime() const
{
    return SecondsUntil(stageEndTime_DateTime);
}

int s_UserDungeonStageData::stageDelayTime() const
{
    return SecondsUntil(stageDelayTime_DateTime);
}

} // namespace quillhaven
