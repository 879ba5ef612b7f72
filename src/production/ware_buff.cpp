/*
 * Once a second, takes expired storehouse buffs off the shared list and adds up the rest in
 * gExtraWareVolume.
 */
#include "production/ware_buff.h"

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"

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
    const auto game = GameDataManager::Instance();
    for (;;)
    {
        const Instant now = GameTimeManager::Instance()->g_ServerTime;
        // remainTime is the moment a buff ends, not the time left. Buffs of other types stay on
        // the list even when they are over.
        std::erase_if(game->gExtraStroageDBList,
                      [now](const auto& buff) { return IsForWares(buff) && buff.remainTime <= now; });
        game->gExtraWareVolume = 0;
        for (const sExtraStorageDBData& buff : game->gExtraStroageDBList)
            game->gExtraWareVolume += IsForWares(buff) ? buff.addBuffVolume : 0;
        co_await seconds(1);
    }
}

} // namespace

void CheckWareBuff()
{
    const auto game = GameDataManager::Instance();
    // Goes through restart so that repeated calls don't leave several loops running.
    game->restart(game->gCheckWareBuffCoroutine, CoCheckWareBuff());
}

} // namespace quillhaven
