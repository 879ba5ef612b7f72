#include "events/passes/pass_task.h"

#include "production/storehouse/material_tables.h"
#include "quests/mission_kinds.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/mission_looks.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

TexturePtr PassTask::Picture() const
{
    return MissionPicture({._kind = kind, ._value = value});
}

std::string PassTask::Text() const
{
    constexpr int harvest = 1897;
    const bool isOfMaterial = eMissionKind(kind) == eMissionKind::HARVESTING_SPECIAL_COUNT;
    return isOfMaterial ? quillhaven::Text(harvest, materialAllData.find(value).name)
                        : DailyBingoOf(kind, value).bingo_desc;
}

bool PassTask::HasWay() const
{
    return DailyBingoOf(kind, value).bingo_link > 0;
}

void PassTask::Follow() const
{
    QuestManager::Instance()->MissionLink(DailyBingoOf(kind, value).bingo_link, kind, value);
}

} // namespace quillhaven
