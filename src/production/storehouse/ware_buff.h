// Room in the storehouse that the player has bought for a while.
#pragma once

#include <vector>

#include "core/session.h"
#include "engine/sequence.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum class eExtraStorageType
{
    WARE_VOLUME = 1,
};

struct sExtraStorageDBData
{
    int idx = 0;
    int addBuffVolume = 0;
    Instant remainTime; // its end
    eExtraStorageType type{};
};

struct WareBuffs
{
    std::vector<sExtraStorageDBData> gExtraStroageDBList;
    int gExtraWareVolume = 0; // what they add up to
    Running gCheckWareBuffCoroutine;
};

void DBSend_CheckWareBuff(int type);
void CheckWareBuff(); // from now on, what is over no longer counts

} // namespace quillhaven
