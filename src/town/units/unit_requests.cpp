#include "town/units/unit_requests.h"

#include <algorithm>

#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const std::vector<ServerMode> unitModes = {
    {"map", DBCallBack_Get_Funit},
    {"inven", DBCallBack_GetUserInventory},
    {"qhstate"},
    {"removeobject", DBCallBack_RemoveObject},
};

void DBSend_Get_Funit(e_ServerPHPType script, bool netLock)
{
    const auto user = UserDataManager::Instance();
    PostDataMaker town{user->UserGuid(), user->CurrentMap()};
    if (IsFriendTown())
        town = {StateManager::Instance()->visitfriendData.friendUserId, 1};
    Send(script, "map", town, {.ping = {"fieldmap"}, .netLock = netLock});
}

void DBCallBack_Get_Funit(const Answer& answer)
{
    FieldUnitManager::Instance()->LoadUnitListFromMsgPack(answer);
}

void DBSend_GetUserInventory(e_ServerPHPType script)
{
    const auto user = UserDataManager::Instance();
    Send(script, "inven", {user->UserGuid(), user->CurrentMap()});
}

void DBSend_Set_FUnitUnlock(e_ServerPHPType script, int unitIndex)
{
    Send(script, "funitunlock", {UserDataManager::Instance()->UserGuid(), unitIndex});
}

void DBSend_GetQhState(e_ServerPHPType script, const std::string& unitGuid, int unitIndex)
{
    Send(script, "qhstate", {UserDataManager::Instance()->UserGuid(), unitGuid, unitIndex});
}

void DBCallBack_RemoveObject(const Answer& answer)
{
    constexpr size_t rewards = 5, asker = 2;
    const auto isBuilding = [](const Answer& row) { return e_RewardType(row[0].AsInt()) == e_RewardType::Building; };
    if (std::ranges::any_of(answer["data"][rewards], isBuilding))
        DBSend_GetUserInventory(e_ServerPHPType::Funit);
    if (answer["pong"].size() > asker)
        TellReturnTarget(answer, {}, asker);
}

void DBCallBack_GetUserInventory(const Answer& answer)
{
    GameDataManager::Instance()->buildingInvenAllData.clear();
    for (const Answer& stored : answer["data"])
        BuildingInvenAddData(int(stored[1].AsInt()), stored[0].AsText());
    FieldUnitManager::Instance()->BuildShopDecoAddCountSet();
}

} // namespace quillhaven
