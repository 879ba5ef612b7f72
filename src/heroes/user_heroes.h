// The heroes that the player has. Lists are copies, in the order in which they came. A hero is named by its `index`;
// where there is none with it, nothing happens.
#pragma once

#include <array>
#include <optional>

#include "core/session.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

// What a hero is busy with, `useHero`.
enum HERO_USE
{
    HERO_IDLE,
    HERO_ON_EXPEDITION,
    HERO_IN_LAB,
    HERO_AT_WORK, // in a building of the town
};

using UserHeroes = std::vector<s_UserHeroData>;

// The training hall's tabs.
enum NewTagTab
{
    TAB_HERO,
    TAB_HERO_B,
    TAB_HERO_ALL,
};

struct HeroList
{
    UserHeroes userHeroAllData;
    std::array<bool, 3> myNewTagState{}; // new ones behind the training hall's tabs

    int UserHeroAllDataCount() const { return int(userHeroAllData.size()); }
    void SetMyNewTagState(NewTagTab tab, bool isNew) { myNewTagState.at(tab) = isNew; }
    bool GetMyNewTagState(NewTagTab tab) const { return myNewTagState.at(tab); }
};

// --- Who is there

s_UserHeroData GetUserHeroDataByUserIndex(int index); // all zero when there is none
bool OwnsHero(int kind);
int PowerOfAccessories(const s_UserHeroData&);
int EmptyHeroSlot();            // below 0 when there are more heroes than slots
int GetTuroHoreCount(int kind); // how many of a kind are idle
bool IsFreeHeroByJob(int job);
int GetDungeonUseHero(int index);   // what it is busy with, -1 when there is none
int GetGuildRaidUseHero(int index); // its stage, -1 when there is none

// For a party: who may enter the open stage, and of these who is idle.
UserHeroes AllAttackHeroList();
UserHeroes WaitHeroList();
UserHeroes GetDungeonRequireUserHeroList(int requirement); // 0: none
UserHeroes GetGuildRaidQualificationHeroList(int job, int lowestGrade);
UserHeroes SelectDungeonUserHeroDataList(); // the chosen ones
std::vector<int> GetDungeonHeroUserIndexList();

// For the training hall. A job group of 0 means all.
UserHeroes GetJobGroupHeroList(int jobGroup);
UserHeroes GetGradeHeroList(int exceptIndex, int kind, int grade); // its equals, with which it rises
UserHeroes GetMixHeroList(int jobGroup);
UserHeroes GetReinforceHeroList(int jobGroup, int exceptIndex);
UserHeroes GetUserHeroAllDataByJob(int job, int exceptIndex, int freePassJob); // that one goes with any job
UserHeroes GetNewMarkHeroList();

// --- What changes with one

void SelectHero(int index, bool isChosen); // for a party
void UnSelectAllHero();
void FocusHero(int index, bool isShown);
void ClearAllFocusHero();
void TargetHero(int index, bool isPicked);
void ClearAllTargetHero();
void SelectHeroUpdate(int index, int point, int grade);
void GiveAccessory(int index, size_t slot, int accessory); // in place of the former one

void UseDungeonHeroListByUserIndex(int index, HERO_USE);
void UseDungeonHeroList(const std::vector<int>& indices); // they set out
void UnUseDungeonHeroListByUserIndex(const std::vector<int>& indices);
void UnUseDungeonHeroListByUserIndex(const std::vector<int>& indices, Instant restsUntil);

bool UpdateLockUserHero(int index, int lock); // false when there is none
bool UpdateNewMarkUserHero(int index, bool isNew);
void TagGetNewHero(int index, bool isNew); // the player has seen it: the server takes the mark away

// --- Who comes and goes

// Returns the hero's index, 0 when there is no such kind. Without an index it gets one of this device, without skills
// those of its kind.
int AddHeroUserHeroList(int kind, int index, bool isNew, int grade, const std::optional<std::vector<int>>& skills = {});
int DeleteUserHero(int index); // not while it is chosen for a party; returns its kind, or 0

void ComputeHeroesTotalPoint();
void UpdateHeroRaidStageIndex(); // who has come back from a raid
void RenewHeroListAll();         // the screens rebuild their lists

} // namespace quillhaven
