#include "events/event_tables.h"

#include "events/event_gacha.h"
#include "events/event_object_tables.h"
#include "events/level_pass.h"
#include "events/popup_notice.h"
#include "events/season_event_tables.h"

namespace quillhaven
{

TableList eventTables()
{
    return {
        // clang-format off
        &eventObjAllData, &eventObjStepData, &EventStep_RewardData,
        &seasonEventData, &eventUIData, &seasonEventUnitData, &miniGameEventUnitData, &eventScheduleList,
        &SeasonEventGlobalRankRewardTable, &MiniGameGlobalRankRewardTable,
        &EventGachaDataTable, &gPopupNoticeDataList, &gLevelPassDatas, &gLevelPassRewardDatas,
        // clang-format on
    };
}

} // namespace quillhaven
