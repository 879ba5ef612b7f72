// The stages of the dungeons, and the scenes in which heroes and monsters stand there.
#pragma once

#include <string>
#include <vector>

#include "data/reward_item.h"

namespace quillhaven
{

template <class Record>
class Columns;

// When something can go wrong on a stage, in seconds.
struct s_StageAccTime
{
    int startTime = 0, endTime = 0;
};

struct s_DungeonStageData
{
    int stageIndex = 0, dungeonIndex = 0;
    std::string stageTitle, stageConditionText;
    int stageTypeIndex = 0;
    int stageConceptType = 0; // 1 to 4; 1: a boss lives there
    int stageTime = 0;        // seconds
    int stagePoint = 1;
    int stageStamina = 0; // that it costs
    std::vector<s_StageAccTime> stageAccTimeList;
    int stageAccRewardKind = 0, stageAccRewardValue = 0, stageAccRewardAmount = 0;
    int stageDelayTime = 0; // seconds before it begins

    void Init() { *this = {}; }

    static void columns(Columns<s_DungeonStageData>&);
};

// Where a model stands and what it does. A scene has six plays: each list has an entry for each.
struct s_ObjPositionData
{
    static constexpr size_t plays = 6;

    int objIndex = 0;
    std::string objModelName;
    std::vector<double> posXList = std::vector<double>(plays), posYList = posXList, posZList = posXList;
    std::vector<int> angleList = std::vector<int>(plays);
    std::vector<std::string> aniPlayName = std::vector<std::string>(plays), startEff = aniPlayName,
                             endEff = aniPlayName;
    std::vector<std::string> objEnable = std::vector<std::string>(plays, "1");

    static void columns(Columns<s_ObjPositionData>&);
};

struct s_DungeonStageTypeData
{
    int stageTypeIndex = 0, stageConceptType = 0;
    std::string stageConceptIcon;
    std::vector<std::string> stageEffect, heroRightWeaponPrefab, heroLeftWeaponPrefab;
    std::string heroAniType, stageMainPrefab;
    std::vector<s_ObjPositionData> stageSubPrefabList, stageCharPositionDataList, stageMonsterPositionDataList,
        stageSubCharPrefabList;

    void Init() { *this = {}; }

    static void columns(Columns<s_DungeonStageTypeData>&);
};

} // namespace quillhaven
