// The labs, where a hero's research makes the town better, and what groups of products have brought.
#pragma once

#include <string>
#include <vector>

#include "core/session.h"
#include "engine/ordered_map.h"
#include "engine/sequence.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

struct s_GroupProduct
{
    int group_index = 0, tot_product = 0;
};

struct LabWorks
{
    OrderedMap<std::string, s_UserBuffLabWork> userBuffLabWorkList; // by the building's guid
    std::vector<s_GroupProduct> groupProductTotal;
    Running Co_BuffSystem;
};

// --- The labs' work

enum e_LabWork // `work_state`
{
    LAB_READY = 0,
    LAB_WORKING = 10,
    LAB_FINISHED = 20, // waits for the player
    LAB_ENDING = 25,   // who has come
    LAB_HERO_LEAVES = 26,
    LAB_RESTS = 30,
};

// While a hero works, something can break out that wants to be touched. It then brings gold.
enum e_LabOutbreak // `work_outbraek`
{
    OUTBREAK_NONE = 0,
    OUTBREAK_FIRST_CHECK = 1, // at `outbraek_time` chance decides
    OUTBREAK_CHECK = 2,       // the same later on
    OUTBREAK_SHOWS = 5,       // until `outbraek_time`
    OUTBREAK_TOUCHED = 10,
    OUTBREAK_ENDS = 11,
    OUTBREAK_PAYS = 12,
    OUTBREAK_MISSED = 20,
};

void ClearBuffLabWork();
void AddBuffLabWork(const s_UserBuffLabWork&);
s_UserBuffLabWork GetUserBuffLabWorkListByUnitGuid(const std::string& guid); // all zero when there is none
bool UpdateUserBuffLabWork(const s_UserBuffLabWork&);                        // false when the lab has none
void ResetHeroUserBuffLabWork(); // the heroes were told anew: some are in the lab
bool IsLabOutBreak();

void StartBuffLabTimer();
void StopBuffLabTimer();

// --- Groups of products

void MakeGroupProductTotal();
int GetGroupProductTotalByIndex(int group); // -1: there is no such group
void SetGroupProductTotalAddByIndex(int group, int count);

} // namespace quillhaven
