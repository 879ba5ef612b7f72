#include "events/passes/pass_task.h"

#include "core/game_res_manager.h"
#include "production/storehouse/material_tables.h"
#include "quests/mission_kinds.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

bool IsOfMaterial(int kind)
{
    return eMissionKind(kind) == eMissionKind::HARVESTING_SPECIAL_COUNT;
}

} // namespace

TexturePtr PassTask::Picture() const
{
    const auto pictures = GameResManager::Instance();
    if (IsOfMaterial(kind))
        return pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, materialAllData.find(value).icon);
    return pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, DailyBingoOf(kind, value).bingo_image);
}

std::string PassTask::Text() const
{
    constexpr int harvest = 1897;
    return IsOfMaterial(kind) ? quillhaven::Text(harvest, materialAllData.find(value).name)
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
