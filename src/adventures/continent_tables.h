// The continent: worlds of stages, each a map of tiles on which things stand in the way.
#pragma once

#include <set>

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

// A stage's button on the map of its world.
struct s_worldStageData
{
    int worldStageIndex = 0;
    std::string worldStageButtonImage;
    vec2 worldStageButtonPos{0};

    static void columns(Columns<s_worldStageData>&);
};

struct s_ContWorldData
{
    int worldIndex = 0;
    int worldState = 0; // its page
    std::string worldName, worldImg;
    int worldStageCount = 0;
    std::vector<s_worldStageData> worldStageDataList; // in the order in which they are played

    static void columns(Columns<s_ContWorldData>&);
};
extern Table<s_ContWorldData> ContWorldDataList;

struct s_ContStageData
{
    int stageIndex = 0;
    std::string stageName, stageTitle, stageDesc, stageBackPrefeb;
    int stageLevel = 0;                 // the player needs it
    int stagePlayCharIndex = 0;         // who walks there
    vec2 stageSize{0}, stageCharPos{0}; // in tiles, from 1
    int stageLocIndex = 0;              // of its map, see GetContLocData
    int stageRewardIndex = 0;
    std::vector<int> stageTheme; // which pictures its tiles use; 0: none
    std::set<int> stageUseItem;  // materials that are of use there

    static void columns(Columns<s_ContStageData>&);
};
extern Table<s_ContStageData> ContStageDataDic;

struct s_ContLocData
{
    int locIndex = 0; // from 0
    vec2 tileLoc{0};
    std::string tileName, chanegeTileName; // the second once nothing stands there any more
    int roadState = 0;                     // 1: can be walked
    int objectIndex = 0, objectReward = 0; // what stands there, and what clearing it brings
    int touchConvIndex = 0, rewardConvIndex = 0;
    std::vector<vec2> deleteFogList; // tiles that come into sight
    int relicIndex = 0;
    std::string acCloud, objectStartEff, objectEndEff, objectAfterEff;
    int zoomIn = 0, shake = 0;
    vec2 focusPos{0};
    int convReadState = 0; // 1: the player has heard what there is to say

    static void columns(Columns<s_ContLocData>&);
};
extern Table<s_ContLocData> ContLocDataList;
void GetContLocData(int stageIndex); // from now on the map is this one

struct s_ContObjectData
{
    int objectIndex = 0;
    std::string objectName, objectPrefeb;
    int objectType = 0;       // 0 can't be touched, 2 is the stage's goal
    int objectChangeType = 0; // what stands there afterwards
    int objectLayer = 0;
    int objectNeedMtrlIndex = 0, objectNeedMtrlAmount = 0; // that clear it
    int objectTouchSound = 0, objectActionSound = 0, objectAfterActionSound = 0;

    static void columns(Columns<s_ContObjectData>&);
};
extern Table<s_ContObjectData> ContObjectDataList;

struct s_ContRewardData
{
    int rewardIndex = 0;
    s_RewardItemData rewardItemData;

    static void columns(Columns<s_ContRewardData>&);
};
extern Table<s_ContRewardData> ContRewardDataList;

} // namespace quillhaven
