#include "dungeon/dg_stage_time_script.h"

#include <algorithm>

#include "dungeon/dungeon_manager.h"

namespace quillhaven
{

void DGStageTimeScript::DGStagePlayTimeUpdate()
{
    const auto dungeons = DungeonManager::Instance();
    const auto& stage = dungeons->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, slotIndex);
    const e_StagePlay play = PlayOf(stage);
    if (play == e_StagePlay::Playing)
        AccidentPlayCheck(dungeonStageAllDataTable.find(stage.stageIndex), stage.stageEndTime());
    else if (play != e_StagePlay::Delay)
        dungeons->PlayDungeonEndCallBack(boardIndex, slotIndex);
}

// Accidents count from the time that the stage takes as a rule: a party that is quicker gets round some of them.
void DGStageTimeScript::AccidentPlayCheck(const s_DungeonStageData& stage, int secondsLeft)
{
    const auto& accidents = stage.stageAccTimeList;
    const auto begins = [&](const s_StageAccTime& accident) { return stage.stageTime - accident.startTime; };
    if (accidentIndex < 0)
    {
        const auto next = std::ranges::find_if(accidents, [&](const auto& each) { return begins(each) < secondsLeft; });
        if (next == accidents.end())
            return;
        accidentIndex = int(next - accidents.begin());
    }
    const s_StageAccTime& accident = accidents[size_t(accidentIndex)];
    const auto dungeons = DungeonManager::Instance();
    if (!accidentPlay && secondsLeft < begins(accident))
    {
        accidentPlay = true;
        dungeons->AccidentPlayStartCallBack(boardIndex, slotIndex, accidentIndex);
    }
    else if (accidentPlay && secondsLeft < begins(accident) - accident.endTime)
    {
        AccidentActionEnd();
        dungeons->AccidentTimeOverCallBack(boardIndex, slotIndex);
    }
}

void DGStageTimeScript::AccidentActionEnd()
{
    accidentPlay = false;
    accidentIndex = -1;
    DungeonManager::Instance()->ShortcutCheck();
}

} // namespace quillhaven
