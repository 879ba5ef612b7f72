#include "quests/time_attack/mission_looks.h"

#include "core/game_res_manager.h"
#include "dungeon/dungeon_tables.h"
#include "production/storehouse/material_tables.h"
#include "quests/mission_kinds.h"
#include "quests/pass_tables.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

std::string MissionText(const s_TimeAttackMissionInfo& mission)
{
    switch (eMissionKind(mission._kind))
    {
    case eMissionKind::HARVESTING_SPECIAL_COUNT:
        return Text(1897, materialAllData.find(mission._value).name);
    case eMissionKind::DRAGON_TRADE:
        return Text(1889);
    case eMissionKind::HERO_REINFORCE:
        return Text(1893);
    case eMissionKind::STAGE_CLEAR:
        return Text(1896, dungeonBoardAllDataTable.find(mission._value).dungeonName);
    case eMissionKind::LAB_RESEARCH_COUNT:
        return Text(1894);
    case eMissionKind::MARKET_MAP_BUY:
        return Text(1892);
    case eMissionKind::NPC_SHOP:
        return Text(1895);
    case eMissionKind::WHALE_ITEM_CARRY_COUNT:
        return Text(1891);
    case eMissionKind::ELEPHANT_ITEM_CARRY_COUNT:
        return Text(1890);
    default:
        return "";
    }
}

// As the board of the day shows it.
TexturePtr MissionPicture(const s_TimeAttackMissionInfo& mission)
{
    const auto kind = eMissionKind(mission._kind);
    const bool isMaterial = kind == eMissionKind::HARVESTING_SPECIAL_COUNT;
    const std::string& name = isMaterial ? materialAllData.find(mission._value).icon
                                         : DailyBingoOf(mission._kind, mission._value).bingo_image;
    const bool isItem = isMaterial || kind == eMissionKind::AD;
    return GameResManager::Instance()->LoadTextureResAssetBundle(
        isItem ? e_ResourceType::ICON_ITEM : e_ResourceType::ICON_BUILD, name);
}

} // namespace quillhaven
