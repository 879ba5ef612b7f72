// What all features know of the game: its numbers, where things lie, and what the server has set for this player. The
// tables stand for themselves, each in its feature's folder.
#pragma once

#include "core/singletons.h"
#include "data/constants.h"
#include "data/resource_paths.h"
#include "user/records/materials.h"

namespace quillhaven
{

class FieldUnitObject;
struct FieldUnit;

// A band of happiness and the percent that it adds to what the town yields.
struct s_HappPointData
{
    int point_dn = 0, point_up = 0;
    int bonus = 0;

    static void columns(Columns<s_HappPointData>&);
};

class GameDataManager : public NamedManager<GameDataManager>,
                        public GameConstants,
                        public UnlockLevels,
                        public ResourcePaths
{
public:
    static constexpr const char* objectName = "_GameDataManager";

    void Load_GameData();

    bool gIsShowPopupNotice = false; // the notices have greeted the player in this run
    bool GameFirstLoading = false;   // set once a town has been loaded in this run
    bool InvenBuildSet = false;      // a building from the inventory is being placed
    int UserStorageMax = 0;

    // What the player holds, see production/storehouse/inventory.h. What changed last stands last.
    std::vector<s_MaterialInven> materialAllInvenData;
    std::vector<s_MapInven> mapAllInvenData;
    std::map<int, s_BuildingInven> buildingInvenAllData; // in storage, by unit index
    std::map<int, int> buildingInMapCount;               // how many of a unit index stand in the town

    // The loading picture that was shown last, for which occasion, and its tip
    int loadingImgType = 0;
    std::string lastImgName, lastLoadingText;

    std::vector<s_HappPointData> happyPointDataList;
    int MakeHappyPercent(int curHappyValue) const;

    // How much there is to touch after the player was away for so many seconds.
    int GetPreCreateTouchPlay(int restart_time_gap) const;

    int Add_sellmaterial_init_slot(); // returns the slots that the player's shop then has

    // How hard the orders of the dragon's board are. The levels go round.
    double Dragonshop_level_difficulty() const;
    void Set_dragonshop_level_difficulty();

    std::array<int, 3> invite_reward_steps{3, 5, 10}; // invited friends
    static constexpr std::array guild_league_cowork_reward{6, 5, 4, 3, 3, 2, 2, 2, 2, 2, 1, 1, 1, 1, 1}; // by rank

    static constexpr int maxRetryCount = 3;
    void ResetRetryCount() { retryCount = 0; }
    bool IsRetryGetAccount() { return retryCount < maxRetryCount && ++retryCount; }

    // Buildings that several features look for; none while the town has none.
    Ref<FieldUnitObject> castleFieldUnit, storageFieldUnit, npcShopUnit, dragonFieldUnit, whaleFieldUnit;
    Ref<FieldUnitObject> elephantFieldUnit1, elephantFieldUnit2, elephantFieldUnit3;
    std::vector<std::shared_ptr<FieldUnit>> mergeFieldUnitList;

    void FieldUnitUpgradeBalloonSetAll(); // what the player owns has changed: upgrades may have become affordable
    void FieldUnitUpgradeBalloonInit();

private:
    int retryCount = 0;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GameDataManager>();
