/*
 * Asks the server about the event objects of a town and takes in its answers. Each DBSend function
 * posts a list of values under a mode name, and eventObjectModes leads the answer for that name to
 * its DBCallBack function. The callbacks for the map and for a step write to HVEventObjectsManager
 * and then set a flag there, while the one for a treasure hands the rewards to the box that asked.
 * Values and answers go by position, so their order is part of the agreement with the server.
 */
#include "events/event_object_requests.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/reward_item.h"
#include "events/hv_event_object_script.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// The names must be the same as those given to Send() below, or an answer won't find its callback.
const std::vector<ServerMode> eventObjectModes = {{"eventmap", DBCallBack_Get_EventUnit},
                                                  {"updatestep", DBCallBack_Get_UpdateStep},
                                                  {"treasurereward", DBCallBack_GetTreasureReward}};

namespace
{

// The fields stand in the order of the record, as designated initializers demand, so the positions
// jump: the step is at 8, the play at 10. Position 2 is not read.
s_MapEventObj ObjectOf(const Answer& row)
{
    const auto number = [&](size_t position) { return int(row[position].AsInt()); };
    s_MapEventObj object{.object_id = number(0),
                         .event_index = number(1),
                         .event_play = number(10),
                         .event_step = number(8),
                         .event_step_play = number(11),
                         .build_check = number(9),
                         .pos_x = number(3),
                         .pos_y = number(4),
                         .pos_z = number(5),
                         .angle = number(6),
                         .touch_mark = number(12)};
    // The row holds the moment of completion, the record the seconds left until then, counted from
    // when the answer is read. Without a moment the field keeps its default.
    if (const Instant end = readInstant(row[7].AsText()); end.isSet())
        object.event_CompletTime = float(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(end));
    return object;
}

// Seven empty texts where nothing new is made.
PostValue NewObject(const s_MapEventObj& made)
{
    // The id just tells whether there is a new object and is not sent itself. Both lists have
    // seven values, so the shape of the request stays the same.
    if (made.object_id < 1)
        return {"", "", "", "", "", "", ""};
    return {made.event_index,
            "1",
            made.pos_x,
            made.pos_y,
            made.pos_z,
            made.angle,
            UserDataManager::Instance()->CurrentMap()};
}

// Makes one pair for each material: 2 of material 5 and 1 of material 7 become [[5, 2], [7, 1]].
// Where nothing was used, an empty text goes out in place of an empty list.
PostValue Materials(const std::vector<s_MaterialInven>& used)
{
    std::vector<PostValue> rows;
    for (const auto& [material, count] : used)
        rows.push_back({material, count});
    return rows.empty() ? PostValue("") : PostValue(rows);
}

} // namespace

void DBSend_Get_EventUnit(e_ServerPHPType script, bool netLock)
{
    const auto user = UserDataManager::Instance();
    PostDataMaker town{user->UserGuid(), user->CurrentMap()};
    // On a visit the friend's id is sent with map 1, not with the player's current map.
    if (IsFriendTown())
        town = {StateManager::Instance()->visitfriendData.friendUserId, 1};
    Send(script, "eventmap", town, {.ping = {"eventmap"}, .netLock = netLock});
}

void DBCallBack_Get_EventUnit(const Answer& answer)
{
    const auto objects = HVEventObjectsManager::Instance();
    // The answer replaces the whole list, so pointers to its old entries end here.
    objects->eventObjMapData.clear();
    for (const Answer& row : answer["data"])
        objects->eventObjMapData.push_back(ObjectOf(row));
    // Set after the list is filled, so that whoever waits for it finds all the objects.
    objects->load_EventMapData = true;
}

void DBSend_Get_UpdateStep(e_ServerPHPType script, const s_MapEventObj& changed, const s_MapEventObj& made,
                           const std::vector<s_MaterialInven>& used, bool netLock)
{
    // Fractions of a second are cut off: 90.7 is sent as 90, while 0.9 becomes 0 and goes out as
    // an empty text, as no time left does.
    const int left = int(changed.event_CompletTime);
    Send(script, "updatestep",
         {UserDataManager::Instance()->UserGuid(), changed.object_id, changed.event_step, changed.build_check,
          changed.event_play, left < 1 ? PostValue("") : PostValue(left), Materials(used), NewObject(made),
          changed.event_step_play, changed.touch_mark, changed.event_type, PostValue{changed.event_index}},
         {.netLock = netLock});
}

void DBCallBack_Get_UpdateStep(const Answer& answer)
{
    const auto objects = HVEventObjectsManager::Instance();
    const Answer& made = answer["data"];
    // An id of 0 means that the step brought forth nothing. Otherwise the answer gives id, step,
    // index and play in this order, unlike the rows of the map; the fields not named here keep
    // their defaults.
    if (made[0].AsInt() > 0)
        objects->eventObjMapData.push_back({.object_id = int(made[0].AsInt()),
                                            .event_index = int(made[2].AsInt()),
                                            .event_play = int(made[3].AsInt()),
                                            .event_step = int(made[1].AsInt())});
    // Cleared whether or not an object was made, and after it was added, so that whoever waits
    // goes on with the list complete.
    objects->waitDbSendData = false;
    UserDataManager::Instance()->CheckLevelUpContentReward();
}

// The box travels along as return target, and the callback takes it out of the answer again. It
// must carry an HVEventObjectScript, as that is what receives the rewards.
void DBSend_GetTreasureReward(e_ServerPHPType script, int userMapIndex, int eventIndex, int rewardIndex,
                              const Ref<Object>& box)
{
    const auto user = UserDataManager::Instance();
    Send(script, "treasurereward", {user->UserGuid(), userMapIndex, eventIndex, rewardIndex, user->GetData()},
         {.ping = {ReturnTarget(box, "BoxOpenServerCallback")}, .netLock = false});
}

void DBCallBack_GetTreasureReward(const Answer& answer)
{
    std::vector<s_RewardItemData> rewards;
    // A row is type, value and amount in the record's order; a type of 0 stands for no reward and
    // is left out.
    for (const Answer& row : answer["data"])
        if (row[0].AsInt() != 0)
            rewards.push_back({e_RewardType(row[0].AsInt()), int(row[1].AsInt()), int(row[2].AsInt())});
    // The box may be gone by the time the answer comes; then nobody is told.
    if (const auto box = TakeReturnTarget(answer).rt_Object)
        box->get<HVEventObjectScript>()->BoxOpenServerCallback(rewards);
}

} // namespace quillhaven
