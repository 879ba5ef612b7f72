// Expeditions of heroes, and what they bring home.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

struct s_UserHeroData;

// What a hero must be to go along.
struct s_DungeonRequireData
{
};

class DungeonManager : public HVSingleton<DungeonManager>
{
public:
    bool isLoadDungeonData = false;
    bool IsStart_FieldReward = false;
    bool rewardBoxServerCallback = true; // no reward is asked for

    enum e_LoadDungeonState // the boards for which nobody waits
    {
        NONE = 0,
        DUNGEON_BOARD = 1,
        DUNGEON_TYPE_THREE = 2,
        DUNGEON_TYPE_FOUR = 4,
        DUNGEON_FIELD_COMBAT = 8,
        DUNGEON_TYPE_MAGIC = 16,
        ALL = 31,
    };
    int LoadDungeonState = NONE;

    void UserDungeonDataClear(bool /*destroyBoards*/) {}
    void ClearDungeonUI() {}
    void ClearFieldBalloonList() {}

    s_DungeonRequireData GetDungeonRequireData(int /*index*/) const { return {}; }
    bool CheckDungeonRequire(const s_DungeonRequireData&, const s_UserHeroData&) const { return true; }
    bool StageJobCheck(int /*job*/) const { return true; }
};

} // namespace quillhaven
