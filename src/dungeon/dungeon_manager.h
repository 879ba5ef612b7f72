// Expeditions of heroes, and what they bring home.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "dungeon/dungeon_tables.h"
#include "engine/ui/sprite.h"
#include "user/records/dungeon_stage.h"

namespace quillhaven
{

struct s_RewardItemData;
struct s_UserHeroData;
enum class e_DGRewardPopupType;

class DungeonManager : public HVSingleton<DungeonManager>
{
public:
    bool isLoadDungeonData = false;
    bool IsStart_FieldReward = false;
    bool rewardBoxServerCallback = true; // no reward is asked for
    bool stageAutoStart = false;         // an expedition sets out by itself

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

    // Flies rewards from where they were shown to the HUD, one after the other. A hero ends the row: the server brings
    // it.
    void StartRewardItemUiEvent(e_DGRewardPopupType, Ref<TextureView>, const std::vector<s_RewardItemData>&);

    // The board shows what comes next.
    void DungeonStagePlayEnd(int /*board*/, int /*slot*/, bool /*withAnimation*/) {}
    void DungeonBoardGageUpdate(int /*board*/) {}
    void FieldCombatSetting(int /*eventObject*/) {} // heroes fight there from now on

    // Where the player stands with the board of that object.
    s_UserDungeonStageData GetUserDungeonBoardStageDataByEventObjIndex(int /*eventObj*/, bool /*fieldDungeon*/) const
    {
        return {};
    }

    void EventDungeonObjectTouch(int /*eventObject*/) {} // as if the player had touched it

    void DungeonBoardUICloseByType(int /*board*/) {}
    void UserDungeonDataClear(bool /*destroyBoards*/) {}
    void ClearDungeonUI() {}
    void ClearFieldBalloonList() {}

    const s_DungeonRequireData& GetDungeonRequireData(int index) const { return dungeonRequireAllData.find(index); }
    bool CheckDungeonRequire(const s_DungeonRequireData&, const s_UserHeroData&) const;
    bool CheckDungeonRequire(e_DungeonRequire, int value, const s_UserHeroData&) const;
    bool StageJobCheck(int /*job*/) const { return true; }

private:
    Running rewardFlights;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::DungeonManager>();
