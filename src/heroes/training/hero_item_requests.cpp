#include "heroes/training/hero_item_requests.h"

#include "core/town_news.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_GetMyHeroItem(const Answer& answer)
{
    My<HeroItems>().userAccessoryInvenList.clear();
    for (const Answer& weapon : answer["data"])
        AddAccessoryInvenList(int(weapon[0].AsInt()), int(weapon[1].AsInt()));
}

void DBCallBack_GetMyStrStone(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    My<HeroItems>().userPowerItemInvenList.clear();
    for (const Answer& item : answer["data"])
        AddPowerItemInvenList(int(item[0].AsInt()), int(item[1].AsInt()));
    user->Have_PowerItemSlot() = int(answer["slots"].AsInt());
}

void TellWeaponHall(const Answer& answer)
{
    TellReturnTarget(answer);
}

} // namespace

const ServerModes heroItemModes{
    {"myhitem", Script::Hero, DBCallBack_GetMyHeroItem}, {"mystrstone", Script::Hero, DBCallBack_GetMyStrStone},
    {"sethitem", Script::Hero, TellWeaponHall},          {"sellhitem", Script::Hero, TellWeaponHall},
    {"usestrstone", Script::Hero, TellWeaponHall},
};

const TownNews heroItemNews{{.mode = "myhitem", .ask = DBSend_GetMyHeroItem},
                            {.mode = "mystrstone", .ask = DBSend_GetMyStrStone}};

PendingAnswer DBSend_GetMyHeroItem()
{
    return Send("myhitem", {}, {.netLock = false});
}

PendingAnswer DBSend_GetMyStrStone()
{
    return Send("mystrstone", {}, {.netLock = false});
}

void DBSend_SetHeroItem(const Asker& asker, int hero, int box, int weapon)
{
    Send("sethitem", {hero, box, weapon}, {.ping = {ReturnTarget(asker)}});
}

void DBSend_SellHeroItem(const Asker& asker, int weapon)
{
    Send("sellhitem", {weapon}, {.ping = {ReturnTarget(asker)}});
}

void DBSend_UseStrStone(const Asker& asker, int hero, int item)
{
    Send("usestrstone", {hero, item}, {.ping = {ReturnTarget(asker)}});
}

} // namespace quillhaven
