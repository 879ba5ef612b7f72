// The book of heroes, and the two houses of offers. Both ask the server whether there is something for the player, and
// show it over their roofs.
#pragma once

#include <array>
#include <map>
#include <optional>

#include "core/session.h"
#include "engine/sequence.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_CollectData;
struct s_ThemaBookData;

// How far a question to the server has come: that of the book, and that of each house.
enum e_CheckState
{
    CHECK_IDLE,
    CHECK_ASKS,
    CHECK_WAITS,
    CHECK_DECIDES, // what stands over the roof
};

// --- The book. Each theme has pages with heroes who belong together, and a reward for having had them all.

struct HeroBook
{
    std::map<int, bool> userHeroCollectData, userHeroCollectRewardData, userHeroGetNewCollect;
    bool isUpdate_HeroCollection = false; // a look at it is wanted
    int myHeroCollectState = CHECK_IDLE;
    Running Co_CollectSystem;
};

enum e_CollectState
{
    COLLECT_INCOMPLETE,
    COLLECT_COMPLETE, // the reward waits
    COLLECT_REWARDED,
};

enum e_NewCollectState
{
    NOT_NEW_COLLECTED,
    NEW_COLLECTED,
    NEW_COLLECTED_SEEN,
};

void ClearCollectData();
void AddNewCollectHero(int kind);
void AddCollectRewadState(int page);
bool IsCollectedHero(int kind);
bool IsCollectedReward(int page);
e_NewCollectState IsCollectedGetNewHero(int kind);
bool SetCollectedGetNewHero(int kind, bool isNew); // false when it is none of the new ones

e_CollectState IsCollectState(const s_CollectData&);
int GetCountRewardThema(const s_ThemaBookData&); // rewards taken

// The first page of a theme with a reward to take, and the first with a new hero. Pages count from 0, boxes from 1.
struct CollectMarks
{
    std::optional<int> rewardPage, newHeroPage;
    int newHeroBox = 0;
};
CollectMarks IsAnyRewardCollect(const s_ThemaBookData&);
bool IsAnyNewHeroOrRewardCollect(const s_ThemaBookData&);
bool IsRewardAllCollect(); // in any theme

void StartHeroCollectTimer();

// --- The houses of offers

struct OfferHouses
{
    std::array<Instant, 2> userADUnitReopenTimeArr;
    std::array<bool, 2> isUpdate_ADUnitCoolTimeArr{};
    std::array<int, 2> curADUnitStateArr{};
    std::array<Running, 2> Co_ADCoolTimeCheckArr;
};

enum class eOfferwallType
{
    Placement, // of the offers that AuthManager shows
    Partner,   // of another partner
};

void InitOfferwallTime();                // nothing is asked
void SetOfferwallTime();                 // both decide once
void ResetOfferWallTime(eOfferwallType); // the player enters the house
void StartADUnitCoolTimer(int house);
void StopADUnitCoolTimer();

} // namespace quillhaven
