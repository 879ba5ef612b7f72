/*
 * Sends the two requests about the fog and deals with their answers. The first loads the state of
 * all areas into FieldFogData. The second opens one area for a price; its answer books the cash
 * and the quest step, then lets FieldFogData go on if the player is still in the town.
 */
#include "town/ground/fog_requests.h"

#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/reward_item.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "shops/hv_cash_popup_item.h"
#include "town/ground/field_map_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes fogModes{
    {"farea", Script::Farea, DBCallBack_GetFieldFog_User, {.beginsWith = HostId}},
    {"unlockfarea", Script::Farea, DBCallBack_SetFieldFogState},
};

const TownNews fogNews{{.mode = "farea", .ask = DBSend_GetFieldFog_User}};

PendingAnswer DBSend_GetFieldFog_User()
{
    return Send("farea", {ShownMap()});
}

void DBCallBack_GetFieldFog_User(const Answer& answer)
{
    FieldMapManager::Instance()->fieldFogData.LoadFieldFog_User(answer);
}

namespace
{

// What the player saw as the price.
std::vector<PostValue> TakePrice()
{
    std::vector<PostValue> rows;
    // The exchange empties the shared list, so a price is sent once and can't slip into a later
    // request. Gold goes out as a reward type of its own with index 0, materials with their index.
    for (const auto& [index, count] : std::exchange(DBSendManager::Instance()->_mtrl_buff, {}))
        if (index == HVCashPopupItem::gold)
            rows.push_back({e_RewardType::Gold, count, 0});
        else
            rows.push_back({e_RewardType::Mater, count, index});
    return rows;
}

} // namespace

void DBSend_SetFieldFogState(int area, int cash_type)
{
    PostDataMaker data{UserDataManager::Instance()->CurrentMap(), area, cash_type};
    if (const auto price = TakePrice(); !price.empty())
        data.Add(price);
    // The area travels along as ping, and the callback reads it back from pong to know which area
    // was opened.
    SendInTurn("unlockfarea", data, {.ping = {area}, .netLock = false});
}

void DBCallBack_SetFieldFogState(const Answer& answer)
{
    const auto state = StateManager::Instance();
    const int area = Number(answer["pong"][1]);
    // Cash is booked here, by the amount in the answer, and not when the request is sent.
    if (const int64_t cash = answer["data"][0].AsInt(); cash > 0)
        UserDataManager::Instance()->SpendCash(cash);
    QuestManager::Instance()->QuestStateChange(eMissionKind::FOG_UNLOCK, 0, 1);
    // A player who has left the town meanwhile finds the area open on coming home.
    if (IsOwnTown() && state->GetLevel_2_State() == L2_PLAY_FIELD_GAME && !state->activeLoading)
        FieldMapManager::Instance()->fieldFogData.DoFogUnlock_rev(area);
}

} // namespace quillhaven
