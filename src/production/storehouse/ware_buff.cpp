/*
 * Keeps the player's storehouse buffs. They are asked for as the town opens, the answer replaces
 * the whole list, and a sequence then removes ended ones and adds up the others every second. A
 * reader of gExtraWareVolume may thus see a total up to about a second old.
 */
#include "production/storehouse/ware_buff.h"

#include "core/game_time_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

namespace
{

bool IsForWares(const sExtraStorageDBData& buff)
{
    return buff.type == eExtraStorageType::WARE_VOLUME;
}

Sequence CoCheckWareBuff()
{
    WareBuffs& buffs = My<WareBuffs>();
    for (;;)
    {
        const Instant now = GameTimeManager::Instance()->g_ServerTime;
        // A buff that ends exactly now is dropped. Buffs of other types stay in the list but add
        // nothing to the sum.
        std::erase_if(buffs.gExtraStroageDBList,
                      [now](const auto& buff) { return IsForWares(buff) && buff.remainTime <= now; });
        // Summed anew on each round, with no wait in between, so no other sequence meets a
        // half-made total.
        buffs.gExtraWareVolume = 0;
        for (const sExtraStorageDBData& buff : buffs.gExtraStroageDBList)
            buffs.gExtraWareVolume += IsForWares(buff) ? buff.addBuffVolume : 0;
        co_await seconds(1);
    }
}

void DBCallBack_CheckWareBuff(const Answer& answer)
{
    auto& buffs = My<WareBuffs>().gExtraStroageDBList;
    buffs.clear();
    for (const Answer& row : answer["data"])
        buffs.push_back({.idx = Number(row[0]),
                         .addBuffVolume = Number(row[2]),
                         .remainTime = readInstant(row[4].AsText()),
                         .type = eExtraStorageType(row[1].AsInt())});
    CheckWareBuff();
}

} // namespace

const ServerModes wareBuffModes{{"buffinfo", Script::Funit, DBCallBack_CheckWareBuff}};

const TownOpenings wareBuffOpens{{[] { DBSend_CheckWareBuff(1); }}};

void DBSend_CheckWareBuff(int type)
{
    // Unlocked: it is asked as the town opens, and must not swallow the player's first touch.
    Send("buffinfo", {type}, {.netLock = false});
}

void CheckWareBuff()
{
    // Restarting replaces the loop of an earlier answer, so two never run side by side.
    WithSession().restart(My<WareBuffs>().gCheckWareBuffCoroutine, CoCheckWareBuff());
}

} // namespace quillhaven
