// Counts down until an animal that has eaten is hungry again.
#pragma once

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

// One of the player's animals. It lives in a house of the town.
struct s_UserAnimalData
{
    int animalFieldUnitIndex = 0; // the kind of its house; 0: there is no such animal
    int animalIndex = 0;
    int animalRank = 0;                                      // from 1
    int animalIntimacyLevel = 0, animalIntimacyNowPoint = 0; // how fond it is of the player
    int animalFeedDelayTime = 0;                             // seconds until it is hungry again
};

class AnimalTimeScript
{
public:
    s_UserAnimalData userAnimalData; // as it is in this second

    void FeedTimeStart(const s_UserAnimalData&);
    void ResetFeedTime();  // it is hungry with the next update
    bool FeedTimeUpdate(); // true when a second has passed

private:
    Instant hungryAgain;
    bool timeUpdate = false; // it runs
};

} // namespace quillhaven
