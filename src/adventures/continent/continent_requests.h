// What the server knows of the player's way across the continent.
#pragma once

#include <map>
#include <set>
#include <string>

#include "adventures/continent_tables.h"
#include "engine/time_values.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct s_CtntTotalData
{
    int worldIndex = 0;
    int stageIndex = 0;                                   // within the world, from 1; 0: there is none left
    std::map<std::pair<int, int>, int> changeObjIndexDic; // what was cleared on this stage, by its tile
    int charPosX = 0, charPosY = 0;
    Instant ctntNextTimeComplete; // when the next stage opens

    Instant ctntItemTimeComplete;                // when the shop offers its packs anew
    std::map<int, std::set<int>> itemBuyInfoDic; // bought since, by material
};
extern s_CtntTotalData ctntTotalData; // as the last answer told it; each opening of the map asks again

inline constexpr int StageGoal = 2;                 // the object with which a stage ends, by its type
s_RewardItemData RewardOf(const s_ContRewardData&); // a hero's amount is their grade

bool IsStageAwaited(); // the one that is told is cleared, and the next one isn't open yet

const s_ContWorldData& ContWorldDataByIndex(int index); // a row of zeros when there is none
const s_ContWorldData& ContWorldDataByPage(int page);
const s_ContStageData& StageOfWorld(const s_ContWorldData&, int stage); // from 1

struct WorldStage
{
    const s_ContWorldData* world;
    int stage;
};
WorldStage StageToPlay(); // while one is awaited, that one; stage 0: the player has cleared all

PendingAnswer DBSend_ContinentInfo();
void DBSend_StartStage(int worldIndex, int stageIndex, int charPosX, int charPosY);
PendingAnswer DBSend_ContinentMtrlBuyInfo();
PendingAnswer DBSend_RemoveObject(const s_ContObjectData&, const s_ContLocData&); // clears a tile
PendingAnswer DBSend_BuyMtrlContinent(int mtrlIndex, int pack);

void StartStage(WorldStage); // from its first tile, here and on the server

} // namespace quillhaven
