#include "events/places/event_object_requests.h"

#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "town/ground/field_map_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<HVEventObjectsManager> Places()
{
    return HVEventObjectsManager::Instance();
}

s_MapEventObj PlaceOf(const Answer& row)
{
    const auto number = [&row](size_t position) { return Number(row[position]); };
    const Instant end = readInstant(row[7].AsText());
    const int64_t left = end.isSet() ? GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end) : 0;
    return {.object_id = number(0),
            .event_index = number(1),
            .event_play = number(10),
            .event_step = number(8),
            .event_step_play = number(11),
            .touch_mark = number(12),
            .pos_x = number(3),
            .pos_y = number(4),
            .pos_z = number(5),
            .angle = number(6),
            .build_check = number(9),
            .build_time_state = left > 0,
            .event_CompletTime = float(left),
            .end = end};
}

void DBCallBack_Get_EventUnit(const Answer& answer)
{
    Places()->eventObjMapData.clear();
    for (const Answer& row : answer["data"])
        Places()->eventObjMapData.push_back(PlaceOf(row));
    Places()->FindBlueprints();
    if (std::exchange(Places()->load_EventMapData, true))
        Places()->ShowNewPlaces();
}

void DBCallBack_Get_UpdateStep(const Answer& answer)
{
    const Answer& made = answer["data"];
    if (const int id = Number(made[0]); id > 0)
        Places()->eventObjMapData.push_back({.object_id = id,
                                             .event_index = Number(made[2]),
                                             .event_play = Number(made[3]),
                                             .event_step = Number(made[1])});
    Places()->StepIsKept(made[0].AsInt() > 0);
    UserDataManager::Instance()->CheckLevelUpContentReward();
}

std::vector<s_RewardItemData> TreasureIn(const Answer& answer)
{
    std::vector<s_RewardItemData> rewards;
    for (const Answer& row : answer["data"])
        if (const auto kind = e_RewardType(row[0].AsInt()); kind != e_RewardType::None)
            rewards.push_back({.reward_kind = kind, .reward_value = Number(row[1]), .reward_amount = Number(row[2])});
    return rewards;
}

void DBCallBack_GetTreasureReward(const Answer& answer)
{
    for (const s_RewardItemData& reward : TreasureIn(answer))
        AddInvenItem(reward, {.EventObjStep = true});
}

PostValue Materials(const std::vector<s_MaterialInven>& used)
{
    if (used.empty())
        return "";
    std::vector<PostValue> rows;
    for (const s_MaterialInven& stack : used)
        rows.push_back({stack.material_Inven_Index, stack.material_Inven_Count});
    return rows;
}

PostValue NewPlace(const s_MapEventObj& made)
{
    if (made.object_id < 1)
        return {"", "", "", "", "", "", ""};
    return {
        made.event_index, 1, made.pos_x, made.pos_y, made.pos_z, made.angle, UserDataManager::Instance()->CurrentMap()};
}

} // namespace

const ServerModes eventObjectModes{
    {"eventmap", Script::Eobject, DBCallBack_Get_EventUnit, {.beginsWith = HostId}},
    {"updatestep", Script::Eobject, DBCallBack_Get_UpdateStep},
    {"treasurereward", Script::Funit, DBCallBack_GetTreasureReward, {.target = {1}}},
    {"lstate", Script::Funit},
};

namespace
{

PendingAnswer AskForPlaces()
{
    Places()->load_EventMapData = false;
    return DBSend_Get_EventUnit();
}

} // namespace

const TownNews placeNews{{.mode = "eventmap", .ask = AskForPlaces}};

PendingAnswer DBSend_Get_EventUnit(bool netLock)
{
    return Send("eventmap", {ShownMap()}, {.ping = {"eventmap"}, .netLock = netLock});
}

void DBSend_Get_UpdateStep(const s_MapEventObj& place, const s_MapEventObj& made, std::vector<s_MaterialInven> used,
                           bool netLock)
{
    const int left = int(place.event_CompletTime);
    SendInTurn("updatestep",
               {place.object_id, place.event_step, place.build_check, place.event_play,
                left >= 1 ? PostValue(left) : PostValue(""), Materials(used), NewPlace(made), place.event_step_play,
                place.touch_mark, place.event_type, std::vector{place.event_index}},
               {.netLock = netLock});
}

PendingAnswer DBSend_EventStepRewardState(int reward, int rewardType)
{
    return SendInTurn("lstate", {reward, rewardType});
}

Pending<std::vector<s_RewardItemData>> DBSend_GetTreasureReward(int map, int event, int reward)
{
    return {Send("treasurereward", {map, event, reward, UserDataManager::Instance()->GetData()}, {.netLock = false}),
            TreasureIn};
}

} // namespace quillhaven
