#include "dungeon/dungeon_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "events/places/event_object_tables.h"

namespace quillhaven
{

void s_DungeonBoardData::columns(Columns<s_DungeonBoardData>& c)
{
    using R = s_DungeonBoardData;
    c.needsNames();
    c.field("Dungeon_BoardStageData", &R::stagePosition);
    c.field<&R::dungeonSlotText>();
    c.mayEnd();
    c.field<&R::dungeonIndex>();
    c.keys<&R::eventObjectIndex>(eventObjAllData);
    c.fields<&R::dungeonName, &R::boardMaxStage, &R::dungeonLimitValue, &R::dungeonBoardBackImage, &R::boardIcon,
             &R::dungeonBossName, &R::dungeonBossModel, &R::dungeonBossMent, &R::dungeonRewardText, &R::stageOff,
             &R::dungeonBossPoint, &R::daily, &R::Type>();
    c.pictures<&R::dungeonBoardBackImage, &R::boardIcon>();
}

namespace
{

void putSeasonsFirst(std::vector<s_DungeonBoardData>& boards)
{
    std::ranges::stable_sort(boards, std::greater(), &s_DungeonBoardData::isOfSeason);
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
    c.field<&R::stageIndex>();
    c.keys<&R::dungeonIndex>(dungeonBoardAllDataTable);
    c.keys<&R::stageTypeIndex>(dungeonStageTypeAllDataTable);
    c.fields<&R::stageTitle, &R::stageTime, &R::stagePoint, &R::stageConditionText>();
    c.at(10).fields<&R::stageStamina, &R::stageConceptType>();
    c.field<&R::stageAccTimeList>(readAccidents);
    c.at(14).fields<&R::stageAccRewardKind, &R::stageAccRewardValue, &R::stageAccRewardAmount, &R::stageDelayTime>();
}
Table<s_DungeonStageData> dungeonStageAllDataTable({"DungeonStageData", &s_DungeonStageData::stageIndex,
                                                    Repeated::Malformed});

void s_ObjPositionData::columns(Columns<s_ObjPositionData>& c)
{
    using R = s_ObjPositionData;
    c.needsNames();
    c.fields<&R::aniPlayName, &R::objEnable, &R::startEff, &R::endEff>();
    c.field("posX", &R::posXList);
    c.field("posY", &R::posYList);
    c.field("posZ", &R::posZList);
    c.field("angle", &R::angleList);
    c.mayEnd();
    c.fields<&R::objIndex, &R::objModelName>();
}

void s_DungeonStageTypeData::columns(Columns<s_DungeonStageTypeData>& c)
{
    using R = s_DungeonStageTypeData;
    c.needsNames();
    c.fields<&R::stageEffect, &R::heroRightWeaponPrefab, &R::heroLeftWeaponPrefab, &R::stageSubPrefabList,
             &R::stageCharPositionDataList, &R::stageMonsterPositionDataList, &R::stageSubCharPrefabList>();
    c.mayEnd();
    c.fields<&R::stageTypeIndex, &R::stageConceptType, &R::stageConceptIcon, &R::heroAniType, &R::stageMainPrefab>();
    c.pictures<&R::stageConceptIcon>();
}
Table<s_DungeonStageTypeData> dungeonStageTypeAllDataTable({"DungeonStageTypeData",
                                                            &s_DungeonStageTypeData::stageTypeIndex,
                                                            Repeated::Malformed});

void s_DungeonRequireData::columns(Columns<s_DungeonRequireData>& c)
{
    using R = s_DungeonRequireData;
    c.fields<&R::index, &R::desc_1, &R::desc_2, &R::requireKind_1, &R::requireValue_1, &R::requireKind_2,
             &R::requireValue_2>();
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
    c.field<&R::level>();
    c.field("rewards", &R::rewardInfoList);
    c.field("expRates", &R::rewardInfoList, rangesInto(&Reward::minExpRateList, &Reward::maxExpRateList));
    c.field("rewardRates", &R::rewardInfoList, rangesInto(&Reward::minRewardRateList, &Reward::maxRewardRateList));
    c.row("rewardRates", checkRanges);
}
Table<s_DGRewardRateListInfo> dgRewardRateListInfo({"dungeonRewardMultiply", &s_DGRewardRateListInfo::level,
                                                    Repeated::Malformed});

} // namespace quillhaven
