#include "heroes/training/hero_item_requests.h"

#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_GetMyHeroItem(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->userAccessoryInvenList.clear();
    for (const Answer& weapon : answer["data"])
        AddAccessoryInvenList(int(weapon[0].AsInt()), int(weapon[1].AsInt()));
    user->isLoadedWeaponItem = true;
}

void DBCallBack_GetMyStrStone(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    user->userPowerItemInvenList.clear();
    for (const Answer& item : answer["data"])
        AddPowerItemInvenList(int(item[0].AsInt()), int(item[1].AsInt()));
    user->Have_PowerItemSlot() = int(answer["slots"].AsInt());
}

void TellWeaponHall(const Answer& answer)
{
    TellReturnTarget(answer);
}

} // namespace

const std::vector<ServerMode> heroItemModes = {
    {"myhitem", DBCallBack_GetMyHeroItem}, {"mystrstone", DBCallBack_GetMyStrStone}, {"sethitem", TellWeaponHall},
    {"sellhitem", TellWeaponHall},         {"usestrstone", TellWeaponHall},
};

void DBSend_GetMyHeroItem(e_ServerPHPType script)
{
    Send(script, "myhitem", {UserGuid()}, {.netLock = false});
}

void DBSend_GetMyStrStone(e_ServerPHPType script)
{
    Send(script, "mystrstone", {UserGuid()}, {.netLock = false});
}

void DBSend_SetHeroItem(e_ServerPHPType script, Ref<Object> rt_object, std::string method, int hero, int box,
                        int weapon)
{
    Send(script, "sethitem", {UserGuid(), hero, box, weapon}, {.ping = {ReturnTarget(rt_object, std::move(method))}});
}

void DBSend_SellHeroItem(e_ServerPHPType script, Ref<Object> rt_object, std::string method, int weapon)
{
    Send(script, "sellhitem", {UserGuid(), weapon}, {.ping = {ReturnTarget(rt_object, std::move(method))}});
}

void DBSend_UseStrStone(e_ServerPHPType script, Ref<Object> rt_object, std::string method, int hero, int item)
{
    Send(script, "usestrstone", {UserGuid(), hero, item}, {.ping = {ReturnTarget(rt_object, std::move(method))}});
}

} // namespace quillhaven
