#include "dungeon/dungeon_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "events/event_object_tables.h"

namespace quillhaven
{

void s_DungeonBoardData::columns(Columns<s_DungeonBoardData>& c)
{
    using R = s_DungeonBoardData;
    c.needsNames();
    c.field("Dungeon_BoardStageData", &R::stagePosition);
    c.field("dungeonSlotText", &R::dungeonSlotText);
    c.mayEnd();
    c.field("dungeonIndex", &R::dungeonIndex);
    c.field("eventObjectIndex", &R::eventObjectIndex).leadsTo(eventObjAllData, &R::eventObjectIndex);
    c.field("dungeonName", &R::dungeonName);
    c.field("boardMaxStage", &R::boardMaxStage);
    c.field("dungeonLimitValue", &R::dungeonLimitValue);
    c.field("dungeonBoardBackImage", &R::dungeonBoardBackImage);
    c.field("boardIcon", &R::boardIcon);
    c.field("dungeonBossName", &R::dungeonBossName);
    c.field("dungeonBossModel", &R::dungeonBossModel);
    c.field("dungeonBossMent", &R::dungeonBossMent);
    c.field("dungeonRewardText", &R::dungeonRewardText);
    c.field("stageOff", &R::stageOff);
    c.field("dungeonBossPoint", &R::dungeonBossPoint);
    c.field("daily", &R::daily);
    c.field("Type", &R::Type);
}

namespace
{

void putSeasonsFirst(std::vector<s_DungeonBoardData>& boards)
{
    std::ranges::stable_partition(boards, &s_DungeonBoardData::isOfSeason);
}

} // namespace

Table<s_DungeonBoardData> dungeonBoardAllDataTable(
    {"DungeonBoard", &s_DungeonBoardData::dungeonIndex, Repeated::LastWins, {}, putSeasonsFirst});

namespace
{

// A time alone begins and ends at once.
void readAccidents(const Json& cell, std::vector<s_StageAccTime>& accidents)
{
    std::vector<int> times;
    readCell(cell, times);
    for (const int time : times)
        accidents.push_back({time, time});
}

} // namespace

void s_DungeonStageData::columns(Columns<s_DungeonStageData>& c)
{
    using R = s_DungeonStageData;
    c.field("stageIndex", &R::stageIndex);
    c.field("dungeonIndex", &R::dungeonIndex).leadsTo(dungeonBoardAllDataTable, &R::dungeonIndex);
    c.field("stageTypeIndex", &R::stageTypeIndex).leadsTo(dungeonStageTypeAllDataTable, &R::stageTypeIndex);
    c.field("stageTitle", &R::stageTitle);
    c.field("stageTime", &R::stageTime);
    c.field("stagePoint", &R::stagePoint);
    c.field("stageConditionText", &R::stageConditionText);
    c.at(10).field("stageStamina", &R::stageStamina);
    c.field("stageConceptType", &R::stageConceptType);
    c.field("stageAccTimeList", &R::stageAccTimeList, readAccidents);
    c.at(14).field("stageAccRewardKind", &R::stageAccRewardKind);
    c.field("stageAccRewardValue", &R::stageAccRewardValue);
    c.field("stageAccRewardAmount", &R::stageAccRewardAmount);
    c.field("stageDelayTime", &R::stageDelayTime);
}
Table<s_DungeonStageData> dungeonStageAllDataTable({"DungeonStageData", &s_DungeonStageData::stageIndex,
                                                    Repeated::Malformed});

void s_ObjPositionData::columns(Columns<s_ObjPositionData>& c)
{
    using R = s_ObjPositionData;
    c.needsNames();
    c.field("aniPlayName", &R::aniPlayName);
    c.field("objEnable", &R::objEnable);
    c.field("startEff", &R::startEff);
    c.field("endEff", &R::endEff);
    c.field("posX", &R::posXList);
    c.field("posY", &R::posYList);
    c.field("posZ", &R::posZList);
    c.field("angle", &R::angleList);
    c.mayEnd();
    c.field("objIndex", &R::objIndex);
    c.field("objModelName", &R::objModelName);
}

void s_DungeonStageTypeData::columns(Columns<s_DungeonStageTypeData>& c)
{
    using R = s_DungeonStageTypeData;
    c.needsNames();
    c.field("stageEffect", &R::stageEffect);
    c.field("heroRightWeaponPrefab", &R::heroRightWeaponPrefab);
    c.field("heroLeftWeaponPrefab", &R::heroLeftWeaponPrefab);
    c.field("stageSubPrefabList", &R::stageSubPrefabList);
    c.field("stageCharPositionDataList", &R::stageCharPositionDataList);
    c.field("stageMonsterPositionDataList", &R::stageMonsterPositionDataList);
    c.field("stageSubCharPrefabList", &R::stageSubCharPrefabList);
    c.mayEnd();
    c.field("stageTypeIndex", &R::stageTypeIndex);
    c.field("stageConceptType", &R::stageConceptType);
    c.field("stageConceptIcon", &R::stageConceptIcon);
    c.field("heroAniType", &R::heroAniType);
    c.field("stageMainPrefab", &R::stageMainPrefab);
}
Table<s_DungeonStageTypeData> dungeonStageTypeAllDataTable({"DungeonStageTypeData",
                                                            &s_DungeonStageTypeData::stageTypeIndex,
                                                            Repeated::Malformed});

void s_DungeonRequireData::columns(Columns<s_DungeonRequireData>& c)
{
    using R = s_DungeonRequireData;
    c.field("index", &R::index);
    c.field("desc_1", &R::desc_1);
    c.field("desc_2", &R::desc_2);
    c.field("requireKind_1", &R::requireKind_1);
    c.field("requireValue_1", &R::requireValue_1);
    c.field("requireKind_2", &R::requireKind_2);
    c.field("requireValue_2", &R::requireValue_2);
}
Table<s_DungeonRequireData> dungeonRequireAllData({"DungeonRequire", &s_DungeonRequireData::index,
                                                   Repeated::Malformed});

void s_DGRewardInfo::columns(Columns<s_DGRewardInfo>& c)
{
    for (const char* box : {"box1", "box2", "box3"})
        c.field(
            box, [](auto& reward) -> auto& { return reward.rewardBoxAmountList.emplace_back(); });
}

namespace
{

// For each reward a list of ranges, [[from, to], ...]
template <class T>
auto rangesInto(std::vector<T> s_DGRewardInfo::*lowest, std::vector<T> s_DGRewardInfo::*highest)
{
    return [=](const Json& cell, std::vector<s_DGRewardInfo>& rewards) {
        for (size_t i = 0; s_DGRewardInfo & reward : rewards)
            for (const Json& range : listOf(listOf(cell).at(i++)))
            {
                ListItem{0}(range, (reward.*lowest).emplace_back());
                ListItem{1}(range, (reward.*highest).emplace_back());
            }
    };
}

void checkRanges(const Json&, s_DGRewardRateListInfo& level)
{
    for (const s_DGRewardInfo& reward : level.rewardInfoList)
        if (reward.minRewardRateList.size() < reward.minExpRateList.size())
            throw TableFault("are fewer than expRates");
}

} // namespace

void s_DGRewardRateListInfo::columns(Columns<s_DGRewardRateListInfo>& c)
{
    using R = s_DGRewardRateListInfo;
    using Reward = s_DGRewardInfo;
    c.field("level", &R::level);
    c.field("rewards", &R::rewardInfoList);
    c.field("expRates", &R::rewardInfoList, rangesInto(&Reward::minExpRateList, &Reward::maxExpRateList));
    c.field("rewardRates", &R::rewardInfoList, rangesInto(&Reward::minRewardRateList, &Reward::maxRewardRateList));
    c.row("rewardRates", checkRanges);
}
Table<s_DGRewardRateListInfo> dgRewardRateListInfo({"dungeonRewardMultiply", &s_DGRewardRateListInfo::level,
                                                    Repeated::Malformed});

} // namespace quillhaven
