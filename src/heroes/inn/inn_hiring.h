// The heroes whom the inn offers for hire. After a while there are others.
#pragma once

#include <vector>

#include "core/session.h"
#include "engine/sequence.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

struct InnVisitors
{
    s_InnCharData userInnCharData; // the offer
    std::vector<s_EmployHeroData> s_NotBuyHeroIndexData, s_RestoreHeroIndexData;
    Running Co_InnSystem;
};

// --- Who can still be offered, in `s_NotBuyHeroIndexData`

void MakeNotBuyHeroListByMyLevel(); // anew: all kinds that can be hired
void MakeNotBuyHeroList();          // adds them
void AddNotBuyHeroList(int kind);
void RestoreOldInnHeroData(); // those of the last offer may come again

// Each takes a kind out of the list; 0 when there is none.
int GetIndexNotBuyHerListByRule(); // by the chances of the grades
int MakeChoiceList(int grade);
int GetIndexNotBuyHeroListByFirst();
int GetIndexNotBuyHeroList();

// --- The offer

s_InnCharData& InnOffer();
void MakeInnHeroData(); // a fresh one, unless there is one
void MakeInnCharWaitTime();

int GetSlot_userInnCharData(int kind); // -1: isn't offered
int GetInnHireStateByCharIndex(int kind);
s_InnCharData GetInnCharDataByCharIndex(int kind); // the whole offer, if the kind is in it
bool ChangeInnHeroDataByCharIndex(int oldKind, int newKind);
bool SetBuyHero_userInnCharData(int kind, int state);

void StartComputeInnSystem(); // counts down to the next offer

// The three jobs of which the player has the fewest heroes, which the server asks for when it draws some. One more is
// counted for `extraJob`.
std::vector<int> SmallAmountUserHeroJobIndex(int extraJob);

} // namespace quillhaven
