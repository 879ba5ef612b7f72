#include "adventures/continent/continent_requests.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/save_activity_requests.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

s_CtntTotalData ctntTotalData;

s_RewardItemData RewardOf(const s_ContRewardData& row)
{
    s_RewardItemData reward = row.rewardItemData;
    if (reward.reward_kind == e_RewardType::GradedCharacter)
        reward.reward_grade = reward.reward_amount;
    return reward;
}

bool IsStageAwaited()
{
    return ctntTotalData.ctntNextTimeComplete.isSet() && !HasCome(ctntTotalData.ctntNextTimeComplete);
}

const s_ContWorldData& ContWorldDataByIndex(int index)
{
    return ContWorldDataList.find(index);
}

const s_ContWorldData& ContWorldDataByPage(int page)
{
    const auto& worlds = ContWorldDataList.rows();
    const auto world = std::ranges::find(worlds, page, &s_ContWorldData::worldState);
    return world == worlds.end() ? ContWorldDataList.none() : *world;
}

const s_ContStageData& StageOfWorld(const s_ContWorldData& world, int stage)
{
    const auto& stages = world.worldStageDataList;
    const bool exists = stage > 0 && size_t(stage) <= stages.size();
    return ContStageDataDic.find(exists ? stages[size_t(stage - 1)].worldStageIndex : 0);
}

namespace
{

WorldStage StageAfter(const s_ContWorldData& world, int stage)
{
    if (stage < world.worldStageCount)
        return {&world, stage + 1};
    const s_ContWorldData& next = ContWorldDataByPage(world.worldState + 1);
    return next.worldIndex > 0 ? WorldStage{&next, 1} : WorldStage{&world, 0};
}

// [list of [material, [pack...]], reset]
void ReadPurchases(const Answer& told)
{
    ctntTotalData.itemBuyInfoDic.clear();
    for (const Answer& row : told[0])
    {
        std::set<int>& packs = ctntTotalData.itemBuyInfoDic[Number(row[0])];
        for (const Answer& pack : row[1])
            packs.insert(Number(pack));
    }
    ctntTotalData.ctntItemTimeComplete = readInstant(told[1].AsText());
}

// [world, stage, [x, y], list of [object, x, y], next stage's instant or "0", purchases]
void ReadProgress(const Answer& told)
{
    ctntTotalData.worldIndex = Number(told[0]);
    ctntTotalData.stageIndex = ContWorldDataList.has(ctntTotalData.worldIndex) ? Number(told[1]) : 0;
    ctntTotalData.charPosX = Number(told[2][0]);
    ctntTotalData.charPosY = Number(told[2][1]);
    for (const Answer& cleared : told[3])
        ctntTotalData.changeObjIndexDic.try_emplace({Number(cleared[1]), Number(cleared[2])}, Number(cleared[0]));
    if (const std::string next = told[4].AsText(); next != "0")
        ctntTotalData.ctntNextTimeComplete = readInstant(next);
    ReadPurchases(told[5]);
}

void DBCallBack_ContinentInfo(const Answer& answer)
{
    ctntTotalData = {};
    if (answer["data"].size() == 0)
        StartStage({&ContWorldDataByPage(1), 1});
    else
        ReadProgress(answer["data"]);
    if (ctntTotalData.ctntNextTimeComplete.isSet() && !IsStageAwaited())
        StartStage(StageToPlay());
}

void DBCallBack_StartStage(const Answer&)
{
    Send("continentmtrlbuyinfo", {}, {.isAwaited = false});
}

void DBCallBack_ContinentMtrlBuyInfo(const Answer& answer)
{
    ReadPurchases(answer["data"]);
}

} // namespace

const ServerModes continentModes{
    {"continentinfo", Script::Continent, DBCallBack_ContinentInfo, {.target = {1}}},
    {"startstage", Script::Continent, DBCallBack_StartStage},
    {"continentmtrlbuyinfo", Script::Continent, DBCallBack_ContinentMtrlBuyInfo, {.target = {1, "StoreMain"}}},
    {"buymtrlcontinent", Script::Continent, nullptr, {.target = {1}}},
};

WorldStage StageToPlay()
{
    const s_ContWorldData& world = ContWorldDataByIndex(ctntTotalData.worldIndex);
    if (!ctntTotalData.ctntNextTimeComplete.isSet())
        return {&world, ctntTotalData.stageIndex};
    return StageAfter(world, ctntTotalData.stageIndex);
}

PendingAnswer DBSend_ContinentInfo()
{
    return Send("continentinfo");
}

void DBSend_StartStage(int worldIndex, int stageIndex, int charPosX, int charPosY)
{
    Send("startstage", {worldIndex, stageIndex, std::vector{charPosX, charPosY}});
}

PendingAnswer DBSend_ContinentMtrlBuyInfo()
{
    return Send("continentmtrlbuyinfo");
}

PendingAnswer DBSend_RemoveObject(const s_ContObjectData& thing, const s_ContLocData& row)
{
    const s_CtntTotalData& now = ctntTotalData;
    const std::vector needed{thing.objectNeedMtrlIndex, thing.objectNeedMtrlAmount};
    return Send("removeobject",
                {now.worldIndex, now.stageIndex, std::vector{now.charPosX, now.charPosY},
                 std::vector{thing.objectIndex, int(row.tileLoc.x), int(row.tileLoc.y)}, PostValue({needed}),
                 row.objectReward, int(thing.objectType == StageGoal), UserDataManager::Instance()->GetData()},
                {.ping = {TimeOfSending()}, .netLock = false});
}

PendingAnswer DBSend_BuyMtrlContinent(int mtrlIndex, int pack)
{
    return Send("buymtrlcontinent", {mtrlIndex, pack});
}

void StartStage(WorldStage place)
{
    ctntTotalData.ctntNextTimeComplete = {};
    ctntTotalData.stageIndex = place.stage;
    if (place.stage == 0)
        return;
    const s_ContStageData& stage = StageOfWorld(*place.world, place.stage);
    ctntTotalData.worldIndex = place.world->worldIndex;
    ctntTotalData.charPosX = int(stage.stageCharPos.x);
    ctntTotalData.charPosY = int(stage.stageCharPos.y);
    ctntTotalData.changeObjIndexDic.clear();
    GetContLocData(stage.stageLocIndex);
    DBSend_StartStage(ctntTotalData.worldIndex, place.stage, ctntTotalData.charPosX, ctntTotalData.charPosY);
}

} // namespace quillhaven
