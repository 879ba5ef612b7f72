// The player's animals: who is hungry, whose house could grow, and the board on which new ones are found. The server
// decides; here is what it has told, and what goes on between its answers.
#pragma once

#include <set>

#include "adventures/zoo/animal_time_script.h"
#include "core/singletons.h"
#include "data/reward_item.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

struct s_AnimalDungeonReward
{
    s_RewardItemData rewardInfo;
    int reward_animal = 0; // who can be won there; 0: nobody
};

// The board of this period. Its tiles lie face down, and a key or cash turns one over.
struct s_AnimalDungeonServerData
{
    Instant refreshTime; // then there is a new one
    int index = 0;
    int keyAmount = 0, openAmount = 0;
    std::set<int> openStageList, openStageLegendaryList;
    bool adState = false; // a video still brings a key
    std::vector<int> cashCostList;
    std::vector<s_AnimalDungeonReward> rewardList, rewardLegendaryList;
};

class AnimalManager : public HVSingleton<AnimalManager>
{
public:
    void on_update() override;

    // --- The animals, each known by its house. Where there is none, a record is all zeros, and changes do nothing.

    std::vector<s_UserAnimalData> userAnimalDataList;
    void SetUserAnimalData(std::vector<s_UserAnimalData>); // all of the player's own town
    s_UserAnimalData GetUserAnimalDataByFieldUnitIndex(int house) const;
    void UpdateUserAnimalDataIntimacy(int house, int intimacyLevel, int intimacyNowPoint);
    void UpdateUserAnimalDataRank(int house, int rank);
    s_UserAnimalData UpdateUserAnimalDataByFieldUnitIndex(const s_UserAnimalData&); // all but its rank

    // --- Feeding

    std::set<int> LevelUpCheck; // houses where a meal makes it fonder: a popup tells so once its reward has landed
    void AnimalFoodCoolTimeSet(int house);      // it has eaten
    void ResetFeedTime(const FieldUnit& house); // it is hungry again at once
    void FeedRewardEventStart(const FieldUnitPtr& house);

    // Balloons over those that are hungry
    Running Co_CheckFeedHUD;
    void StartAnimalRoutine(); // the town has loaded
    void ClearAnimalRoutine() { Co_CheckFeedHUD.stop(); }
    void SetAnimalItemBalloon(const s_UserAnimalData&);
    void DeleteAnimalItemBallon(const FieldUnitPtr& house); // it comes again, but not at once

    // --- Ranks

    void StartWaitLevelUpPop(const FieldUnitPtr& house); // shows off, and then a popup tells what is new
    void StartAnimalHouseUpdateCheck();                  // balloons over all whose next rank the player can pay
    void AnimalHouseUpdateCheck(int material);           // the same when there is more of that
    void CheckAnimalMuseumIconBalloon();                 // somebody waits there to move into the town
    std::array<bool, 3> UiAnimalMuseumToggleNotiCheck() const { return {}; } // nothing is ever new behind its tabs

    // --- The board

    enum TestMode // whether the board tries out an animal
    {
        NONE,
        HABITAT,
    };
    s_AnimalDungeonServerData userAnimalDungeonInfo;
    void OpenAnimalDungeonStage(int tile) { userAnimalDungeonInfo.openStageList.insert(tile); }
    void OpenAnimalDungeonStageLegendary(int tile) { userAnimalDungeonInfo.openStageLegendaryList.insert(tile); }
    void UpdateAnimalDungeonKeyAmount(int keys) { userAnimalDungeonInfo.keyAmount = keys; }
    void UpdateAnimalDungeonOpenAmount(int opened) { userAnimalDungeonInfo.openAmount = opened; }
    void UpdateAnimalDungeonAdStateByAdCallback() { userAnimalDungeonInfo.adState = false; }
    int GetRestLegendaryCount() const;

private:
    s_UserAnimalData* Find(int house);
    void StartTimer(const s_UserAnimalData&);
    void FeedTimeUpdate(const s_UserAnimalData&);
    Sequence CheckFeedHUD();
    Sequence FeedRewardDrop(FieldUnitPtr house);
    Sequence WaitLevelUpPop(FieldUnitPtr house);

    std::vector<AnimalTimeScript> feedTimeDataScriptList; // by the order in which the animals came
    std::set<int> emoticonFieldUnitIndexTable;            // houses with a balloon, or without it for a moment
    Running Co_WaitLevelUpPop;
};

} // namespace quillhaven
