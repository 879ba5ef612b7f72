#include "town/units/unit_requests.h"

#include <algorithm>

#include "core/session.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes unitModes{
    {"map", Script::Funit, DBCallBack_Get_Funit, {.beginsWith = HostId}},
    {"inven", Script::Funit, DBCallBack_GetUserInventory},
    {"funitunlock", Script::Funit, nullptr, {.judgesItself = true}},
    {"qhstate", Script::Funit},
    {"removeobject", Script::Continent, DBCallBack_RemoveObject, {.target = {2}}},
};

const TownNews unitNews{{.mode = "map", .ask = [] { return DBSend_Get_Funit(); }},
                        {.mode = "inven", .ask = DBSend_GetUserInventory}};

PendingAnswer DBSend_Get_Funit(bool netLock)
{
    return Send("map", {ShownMap()}, {.ping = {"fieldmap"}, .netLock = netLock});
}

void DBCallBack_Get_Funit(const Answer& answer)
{
    FieldUnitManager::Instance()->LoadUnitListFromMsgPack(answer);
}

PendingAnswer DBSend_GetUserInventory()
{
    return Send("inven", {UserDataManager::Instance()->CurrentMap()});
}

void AskForBuildings(const std::vector<s_RewardItemData>& rewards)
{
    if (std::ranges::count(rewards, e_RewardType::Building, &s_RewardItemData::reward_kind) > 0)
        DBSend_GetUserInventory();
}

void DBSend_Set_FUnitUnlock(int unitIndex)
{
    Send("funitunlock", {unitIndex});
}

void DBSend_GetQhState(const std::string& unitGuid, int unitIndex)
{
    Send("qhstate", {unitGuid, unitIndex});
}

void DBCallBack_RemoveObject(const Answer& answer)
{
    constexpr size_t rewards = 5;
    const auto isBuilding = [](const Answer& row) { return e_RewardType(row[0].AsInt()) == e_RewardType::Building; };
    if (std::ranges::any_of(answer["data"][rewards], isBuilding))
        DBSend_GetUserInventory();
}

void DBCallBack_GetUserInventory(const Answer& answer)
{
    My<StorageRules>().keepsRoads = answer["keepsRoads"].AsInt() != 0;
    GameDataManager::Instance()->buildingInvenAllData.clear();
    for (const Answer& stored : answer["data"])
        BuildingInvenAddData(Number(stored[1]), stored[0].AsText());
    FieldUnitManager::Instance()->BuildShopDecoAddCountSet();
}

} // namespace quillhaven
