// Expeditions of heroes, and what they bring home.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "dungeon/dungeon_tables.h"

namespace quillhaven
{

struct s_UserHeroData;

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

    const s_DungeonRequireData& GetDungeonRequireData(int index) const { return dungeonRequireAllData.find(index); }
    bool CheckDungeonRequire(const s_DungeonRequireData&, const s_UserHeroData&) const;
    bool CheckDungeonRequire(e_DungeonRequire, int value, const s_UserHeroData&) const;
    bool StageJobCheck(int /*job*/) const { return true; }
};

} // namespace quillhaven
