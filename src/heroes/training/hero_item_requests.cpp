#include "heroes/training/hero_item_requests.h"

#include <algorithm>

#include "core/town_news.h"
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
        for (int piece = 0; piece < std::max(Number(weapon[1]), 1); ++piece) // each is worn or sold by itself
            AddAccessoryInvenList(Number(weapon[0]), 1);
}

void DBCallBack_GetMyStrStone(const Answer& answer)
{
    My<HeroItems>().userPowerItemInvenList.clear();
    for (const Answer& item : answer["data"])
        AddPowerItemInvenList(Number(item[0]), Number(item[1]));
    if (const int slots = Number(answer["slots"]))
        UserDataManager::Instance()->Have_PowerItemSlot() = slots;
}

} // namespace

// Other servers know what a player has once had, and no more.
const ServerModes heroItemModes{
    {"myhitem", Script::Hero, DBCallBack_GetMyHeroItem},
    {"mystrstone", Script::Hero, DBCallBack_GetMyStrStone},
    {"sethitem", Script::Hero, nullptr, {.isOurs = true}},
    {"sellhitem", Script::Hero, nullptr, {.isOurs = true}},
    {"usestrstone", Script::Hero, nullptr, {.isOurs = true}},
    {"expandstrstone", Script::Hero, nullptr, {.isOurs = true}},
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

PendingAnswer DBSend_SetHeroItem(int hero, int box, int weapon)
{
    return Send("sethitem", {hero, box, weapon});
}

PendingAnswer DBSend_SellHeroItem(int weapon)
{
    return Send("sellhitem", {weapon});
}

PendingAnswer DBSend_UseStrStone(int hero, int item)
{
    return Send("usestrstone", {hero, item});
}

} // namespace quillhaven
