#include "heroes/inn/inn_hiring.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/ordered_map.h"
#include "engine/random.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/ui_panel_inn_main_script.h"
#include "heroes/user_heroes.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum InnState
{
    InnWaits = 1,
    InnRenews,
};

std::vector<s_EmployHeroData>& Candidates()
{
    return My<InnVisitors>().s_NotBuyHeroIndexData;
}

// The last of several never comes.
int DrawPosition(size_t count)
{
    return randomInt(1, int(count)) - 1;
}

int TakeCandidate(size_t position)
{
    const int kind = Candidates()[position].hero_index;
    Candidates().erase(Candidates().begin() + position);
    return kind;
}

int DrawGrade()
{
    constexpr int highestGrade = 5;

    const auto& percents = GameDataManager::Instance()->hero_hire_grade;
    int chance = randomInt(1, 100);
    int grade = 1;
    while (grade < highestGrade && chance > percents[grade - 1])
        chance -= percents[grade++ - 1];
    return grade;
}

void RenewOffer()
{
    MakeInnCharWaitTime();
    if (const auto inn = FindScreen<UIPanelInnMainScript>())
        inn->RenewHeroSlotAtTime();
    if (const auto building = PartOf<unit_model_script>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_INN)))
        building->PlayInnEffect(true);
}

// The inn asks whether to hire somebody, or tells who has come.
bool IsAsking()
{
    return IsOpen(e_UiPanel_Inn) && UiManager::Instance()->ActivePanelCount() > 1;
}

void CountDown()
{
    s_InnCharData& offer = InnOffer();
    if (offer.item_state == InnRenews)
        return RenewOffer();
    const bool isOver = offer.rest_DateTime <= GameTimeManager::Instance()->g_ServerTime;
    if (isOver && offer.item_state == InnWaits && !IsAsking())
        offer.item_state = InnRenews;
}

Sequence ComputeInnSystem()
{
    for (;;)
    {
        co_await seconds(1);
        CountDown();
    }
}

} // namespace

s_InnCharData& InnOffer()
{
    return My<InnVisitors>().userInnCharData;
}

// Who can still be offered

void MakeNotBuyHeroListByMyLevel()
{
    Candidates().clear();
    MakeNotBuyHeroList();
}

void MakeNotBuyHeroList()
{
    for (const s_HeroData& hero : charAllDataTable)
        if (hero.employ == 1)
            AddNotBuyHeroList(hero.index);
}

void AddNotBuyHeroList(int kind)
{
    if (const s_HeroData* hero = charAllDataTable.search(kind))
        Candidates().push_back({.hero_index = kind, .grade = hero->grade});
}

void RestoreOldInnHeroData()
{
    for (const s_EmployHeroData& hero : std::exchange(My<InnVisitors>().s_RestoreHeroIndexData, {}))
        Candidates().push_back(hero);
}

int GetIndexNotBuyHerListByRule()
{
    for (int tries = 0; tries < 5; ++tries)
        if (const int kind = MakeChoiceList(DrawGrade()); kind > 0)
            return kind;
    return GetIndexNotBuyHeroListByFirst();
}

int MakeChoiceList(int grade)
{
    std::vector<int> choices;
    for (const s_EmployHeroData& hero : Candidates())
        if (hero.grade == grade)
            choices.push_back(hero.hero_index);
    if (choices.empty())
        return 0;
    const int kind = choices[DrawPosition(choices.size())];
    std::erase_if(Candidates(), [kind](const s_EmployHeroData& hero) { return hero.hero_index == kind; });
    return kind;
}

int GetIndexNotBuyHeroListByFirst()
{
    return Candidates().empty() ? 0 : TakeCandidate(0);
}

int GetIndexNotBuyHeroList()
{
    return Candidates().empty() ? 0 : TakeCandidate(DrawPosition(Candidates().size()));
}

// The offer

void MakeInnHeroData()
{
    constexpr int slots = 3;

    MakeNotBuyHeroListByMyLevel();
    s_InnCharData& offer = InnOffer();
    if (!offer.hero_index.empty())
        return;
    offer.Init();
    MakeInnCharWaitTime();
    for (int slot = 0; slot < slots; ++slot)
        if (const int kind = GetIndexNotBuyHerListByRule(); kind > 0)
        {
            offer.hero_index.push_back(kind);
            offer.hero_buy_state.push_back(0);
        }
    StartComputeInnSystem();
}

void MakeInnCharWaitTime()
{
    constexpr int waits = 4; // that are in use

    const int wait = GameDataManager::Instance()->hero_hire_waittime[randomInt(0, waits)];
    InnOffer().rest_DateTime = GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(wait);
    InnOffer().item_state = InnWaits;
}

int GetSlot_userInnCharData(int kind)
{
    const auto& kinds = InnOffer().hero_index;
    const auto found = std::ranges::find(kinds, kind);
    return found == kinds.end() ? -1 : int(found - kinds.begin());
}

int GetInnHireStateByCharIndex(int kind)
{
    const int slot = GetSlot_userInnCharData(kind);
    return slot < 0 ? -1 : InnOffer().hero_buy_state.at(slot);
}

s_InnCharData GetInnCharDataByCharIndex(int kind)
{
    return GetSlot_userInnCharData(kind) < 0 ? s_InnCharData() : InnOffer();
}

bool ChangeInnHeroDataByCharIndex(int oldKind, int newKind)
{
    const int slot = GetSlot_userInnCharData(oldKind);
    if (slot >= 0)
        InnOffer().hero_index[slot] = newKind;
    return slot >= 0;
}

bool SetBuyHero_userInnCharData(int kind, int state)
{
    const int slot = GetSlot_userInnCharData(kind);
    if (slot >= 0)
        InnOffer().hero_buy_state.at(slot) = state;
    return slot >= 0;
}

void StartComputeInnSystem()
{
    WithSession().restart(My<InnVisitors>().Co_InnSystem, ComputeInnSystem());
}

std::vector<int> SmallAmountUserHeroJobIndex(int extraJob)
{
    constexpr int picks = 3;

    OrderedMap<int, int> heroesOfJob;
    for (const s_HeroJobData& job : heroJobAllData)
        heroesOfJob[job.jobIndex] = 0;
    const auto count = [&](int job) {
        if (int* heroes = heroesOfJob.find(job))
            ++*heroes;
    };
    for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        count(hero.job);
    if (extraJob != 0)
        count(extraJob);

    std::vector<int> rarest;
    while (rarest.size() < picks)
    {
        int rarestJob = 0; // stays, when there are as many heroes of every job as there are jobs
        int fewest = int(heroesOfJob.size());
        for (const auto& [job, heroes] : heroesOfJob)
            if (heroes < fewest)
            {
                rarestJob = job;
                fewest = heroes;
            }
        heroesOfJob.erase(rarestJob);
        rarest.push_back(rarestJob);
    }
    return rarest;
}

} // namespace quillhaven
