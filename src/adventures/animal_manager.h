// The animals of the zoo.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

struct FieldUnit;

// An animal that the player has.
struct s_UserAnimalData
{
    int animalFeedDelayTime = 0; // seconds until it is hungry again
};

class AnimalManager : public HVSingleton<AnimalManager>
{
public:
    bool IsLoadAnimalDungeonInfo = false;
    struct
    {
        int keyAmount = 0; // each opens it once
    } userAnimalDungeonInfo;
    Running Co_CheckFeedHUD; // shows who is hungry

    s_UserAnimalData GetUserAnimalDataByFieldUnitIndex(int /*house*/) const { return {}; }

    void StartAnimalRoutine() {}
    void ClearAnimalRoutine() {}
    void CheckAnimalMuseumIconBalloon() {}
    void DeleteAnimalItemBallon(const std::shared_ptr<FieldUnit>& /*house*/) {} // it no longer shows what it wants
    void StartWaitLevelUpPop(const std::shared_ptr<FieldUnit>& /*house*/) {}    // tells of it, once it has grown
    void AnimalHouseUpdateCheck(int /*material*/) {} // there may be enough of it for a house's next level
};

} // namespace quillhaven
