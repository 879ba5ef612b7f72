/*
 * Holds the player's heroes in one vector in HeroList and offers lookups by index, filtered lists,
 * changes to single fields, arrivals and departures. FindHero is behind the changes to a single
 * hero; HeroesWho builds the lists, so an edit to a returned hero doesn't reach the stored one. A
 * party is made of marks: SelectHero sets select_hero, SelectDungeonUserHeroDataList gathers the
 * marked heroes, and DeleteUserHero leaves them alone. point_tot is derived, so
 * ComputeHeroesTotalPoint has to run again after points or accessories have changed.
 */
#include "heroes/user_heroes.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "dungeon/dungeon_manager.h"
#include "heroes/book/hero_collection.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "net/guid_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// New heroes start with this many empty slots, and GiveAccessory sizes the list by it, so the
// slots are 0 to 2.
constexpr size_t accessorySlots = 3;

UserHeroes& Heroes()
{
    return My<HeroList>().userHeroAllData;
}

// The pointer leads into the vector. Adding or erasing a hero can leave it dangling, so use it at
// once and don't keep it.
s_UserHeroData* FindHero(int index)
{
    const auto hero = std::ranges::find(Heroes(), index, &s_UserHeroData::index);
    return hero == Heroes().end() ? nullptr : &*hero;
}

// Copies from front to back, which keeps the stored order.
UserHeroes HeroesWho(auto test)
{
    UserHeroes found;
    std::ranges::copy_if(Heroes(), std::back_inserter(found), test);
    return found;
}

// T is deduced from the field alone, because type_identity_t keeps the value out of it. A value of
// another type is then converted instead of failing to compile. The result tells whether there was
// a hero with that index.
template <class T>
bool SetHero(int index, T s_UserHeroData::*field, std::type_identity_t<T> value)
{
    s_UserHeroData* hero = FindHero(index);
    if (hero)
        hero->*field = value;
    return hero;
}

template <class T>
void SetAllHeroes(T s_UserHeroData::*field, std::type_identity_t<T> value)
{
    for (s_UserHeroData& hero : Heroes())
        hero.*field = value;
}

// Asks by job alone; a busy hero passes too.
bool MayEnterStage(const s_UserHeroData& hero)
{
    return DungeonManager::Instance()->StageJobCheck(hero.job);
}

// HERO_IDLE is 0, so a value below it also counts as free here, while GetTuroHoreCount and
// IsFreeHeroByJob want exactly 0.
bool MayEnterStageNow(const s_UserHeroData& hero)
{
    return hero.useHero <= HERO_IDLE && MayEnterStage(hero);
}

// A hero of group 3 passes when 0 or 3 is asked for, but not for 2.
bool IsOfGroup(const s_UserHeroData& hero, int jobGroup)
{
    return jobGroup == 0 || hero.job_group == jobGroup;
}

bool IsChosen(const s_UserHeroData& hero)
{
    return hero.select_hero == 1;
}

} // namespace

s_UserHeroData GetUserHeroDataByUserIndex(int index)
{
    const s_UserHeroData* hero = FindHero(index);
    return hero ? *hero : s_UserHeroData();
}

bool OwnsHero(int kind)
{
    return std::ranges::any_of(My<HeroList>().userHeroAllData,
                               [kind](const auto& hero) { return hero.heroIndex == kind; });
}

// Slots that hold 0 aren't skipped but looked up like the others. An empty list gives 0.
int PowerOfAccessories(const s_UserHeroData& hero)
{
    int power = 0;
    for (const int accessory : hero.accessoryList)
        power += accessoryAllData.find(accessory).point;
    return power;
}

// Not cut off at 0: with 10 slots and 12 heroes the result is -2, so test for more than 0 before
// adding one.
int EmptyHeroSlot()
{
    const auto user = UserDataManager::Instance();
    return user->Have_HeroSlot() - My<HeroList>().UserHeroAllDataCount();
}

int GetTuroHoreCount(int kind)
{
    return int(std::ranges::count_if(
        Heroes(), [kind](const s_UserHeroData& hero) { return hero.heroIndex == kind && hero.useHero == HERO_IDLE; }));
}

bool IsFreeHeroByJob(int job)
{
    return std::ranges::any_of(
        Heroes(), [job](const s_UserHeroData& hero) { return hero.job == job && hero.useHero == HERO_IDLE; });
}

// HERO_IDLE is 0, so -1 keeps a missing hero apart from an idle one.
int GetDungeonUseHero(int index)
{
    const s_UserHeroData* hero = FindHero(index);
    return hero ? hero->useHero : -1;
}

int GetGuildRaidUseHero(int index)
{
    const s_UserHeroData* hero = FindHero(index);
    return hero ? hero->raidStageIdx : -1;
}

// For a party

UserHeroes AllAttackHeroList()
{
    return HeroesWho(MayEnterStage);
}

UserHeroes WaitHeroList()
{
    return HeroesWho(MayEnterStageNow);
}

// A requirement of 0 is answered before any lookup. Otherwise the hero must first be free and
// allowed on the stage, and only then is it held against the requirement.
UserHeroes GetDungeonRequireUserHeroList(int requirement)
{
    if (requirement == 0)
        return WaitHeroList();
    const auto dungeon = DungeonManager::Instance();
    const auto required = dungeon->GetDungeonRequireData(requirement);
    return HeroesWho([&](const s_UserHeroData& hero) {
        return MayEnterStageNow(hero) && dungeon->CheckDungeonRequire(required, hero);
    });
}

// Starts from AllAttackHeroList, so busy heroes stay in. With a lowestGrade of 3, a hero of grade
// 3 remains and one of grade 2 is dropped.
UserHeroes GetGuildRaidQualificationHeroList(int job, int lowestGrade)
{
    UserHeroes heroes = AllAttackHeroList();
    std::erase_if(heroes, [=](const s_UserHeroData& hero) { return hero.job != job || hero.grade < lowestGrade; });
    return heroes;
}

UserHeroes SelectDungeonUserHeroDataList()
{
    return HeroesWho(IsChosen);
}

// Gives the chosen heroes in the form that UseDungeonHeroList and its counterparts take.
std::vector<int> GetDungeonHeroUserIndexList()
{
    std::vector<int> indices;
    for (const s_UserHeroData& hero : SelectDungeonUserHeroDataList())
        indices.push_back(hero.index);
    return indices;
}

// For the training hall

UserHeroes GetJobGroupHeroList(int jobGroup)
{
    return HeroesWho([=](const s_UserHeroData& hero) { return hero.job_group == jobGroup; });
}

// exceptIndex keeps the hero itself from being listed among its equals.
UserHeroes GetGradeHeroList(int exceptIndex, int kind, int grade)
{
    return HeroesWho([=](const s_UserHeroData& hero) {
        return hero.index != exceptIndex && hero.heroIndex == kind && hero.grade == grade;
    });
}

UserHeroes GetMixHeroList(int jobGroup)
{
    // Left out whatever group is asked for, 0 included.
    constexpr int jobThatNeverMixes = 12;

    return HeroesWho([=](const s_UserHeroData& hero) {
        return hero.job != jobThatNeverMixes && IsOfGroup(hero, jobGroup) &&
               hero.grade <= GetCharAllDataByCharIndex(hero.heroIndex).gradeMax;
    });
}

UserHeroes GetReinforceHeroList(int jobGroup, int exceptIndex)
{
    return HeroesWho(
        [=](const s_UserHeroData& hero) { return hero.index != exceptIndex && IsOfGroup(hero, jobGroup); });
}

// A hero of freePassJob is listed for every job; only exceptIndex can keep it out.
UserHeroes GetUserHeroAllDataByJob(int job, int exceptIndex, int freePassJob)
{
    return HeroesWho([=](const s_UserHeroData& hero) {
        return hero.index != exceptIndex && (hero.job == job || hero.job == freePassJob);
    });
}

UserHeroes GetNewMarkHeroList()
{
    return HeroesWho([](const s_UserHeroData& hero) { return hero.get_new; });
}

// What changes with one

void SelectHero(int index, bool isChosen)
{
    // true becomes 1 and false 0, the values that IsChosen and DeleteUserHero test for.
    SetHero(index, &s_UserHeroData::select_hero, isChosen);
}

void UnSelectAllHero()
{
    SetAllHeroes(&s_UserHeroData::select_hero, 0);
}

void FocusHero(int index, bool isShown)
{
    SetHero(index, &s_UserHeroData::focus_slot, isShown);
}

void ClearAllFocusHero()
{
    SetAllHeroes(&s_UserHeroData::focus_slot, false);
}

void TargetHero(int index, bool isPicked)
{
    SetHero(index, &s_UserHeroData::target_slot, isPicked);
}

void ClearAllTargetHero()
{
    SetAllHeroes(&s_UserHeroData::target_slot, false);
}

// Sets the hero's own points. point_tot keeps its former sum until ComputeHeroesTotalPoint runs.
void SelectHeroUpdate(int index, int point, int grade)
{
    SetHero(index, &s_UserHeroData::point, point);
    SetHero(index, &s_UserHeroData::grade, grade);
}

void GiveAccessory(int index, size_t slot, int accessory)
{
    if (s_UserHeroData* hero = FindHero(index))
    {
        // A shorter list is filled up with zeros, so that at() finds the slot: an empty list with
        // slot 1 becomes 0, accessory, 0. A slot of 3 or more makes at() throw.
        hero->accessoryList.resize(accessorySlots);
        hero->accessoryList.at(slot) = accessory;
    }
}

void UseDungeonHeroListByUserIndex(int index, HERO_USE use)
{
    SetHero(index, &s_UserHeroData::useHero, use);
}

void UseDungeonHeroList(const std::vector<int>& indices)
{
    for (const int index : indices)
        UseDungeonHeroListByUserIndex(index, HERO_ON_EXPEDITION);
}

void UnUseDungeonHeroListByUserIndex(const std::vector<int>& indices)
{
    for (const int index : indices)
        UseDungeonHeroListByUserIndex(index, HERO_IDLE);
}

// Rest is kept apart from useHero: the heroes are idle at once, and cool_end_time alone tells
// until when they rest.
void UnUseDungeonHeroListByUserIndex(const std::vector<int>& indices, Instant restsUntil)
{
    UnUseDungeonHeroListByUserIndex(indices);
    for (const int index : indices)
        SetHero(index, &s_UserHeroData::cool_end_time, restsUntil);
}

bool UpdateLockUserHero(int index, int lock)
{
    return SetHero(index, &s_UserHeroData::lock_hero, lock);
}

bool UpdateNewMarkUserHero(int index, bool isNew)
{
    return SetHero(index, &s_UserHeroData::get_new, isNew);
}

// Sends a request only while the hero still carries the mark. The mark in the list isn't touched
// here; UpdateNewMarkUserHero changes it.
void TagGetNewHero(int index, bool isNew)
{
    const s_UserHeroData* hero = FindHero(index);
    if (hero && hero->get_new && !isNew)
        DBSend_UpdateNewMarkHero(index);
}

// Who comes and goes

int AddHeroUserHeroList(int kind, int index, bool isNew, int grade, const std::optional<std::vector<int>>& skills)
{
    constexpr int kindThatIsNeverNew = 999;

    const s_HeroData& row = GetCharAllDataByCharIndex(kind);
    // A row index below 1 means there is no such kind. Leaving here keeps the quests from counting
    // it.
    if (row.index < 1)
        return 0;
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::ACQUIRE_HERO, kind, 1);
    quests->QuestStateChange(eMissionKind::TWENTY_SIX, row.grade, 1);

    const int ownIndex = index != 0 ? index : GuidManager::Instance()->GetLocalGuid();
    // The named fields must follow the order in which the record declares them, or it won't
    // compile. An empty skills list stays empty; the kind's own skills step in only when none was
    // passed at all. point_tot isn't set here.
    Heroes().push_back({.index = ownIndex,
                        .heroIndex = kind,
                        .name = row.name,
                        .job = row.job,
                        .grade = grade,
                        .point = row.StartPoint(grade),
                        .accessoryList = std::vector<int>(accessorySlots),
                        .job_group = row.jobGroup,
                        .get_new = isNew && kind != kindThatIsNeverNew,
                        .rare = row.rare,
                        .own_skillList = skills.value_or(row.skillList),
                        .sort_id = heroJobAllData.find(row.job).jobSort});
    UserDataManager::Instance()->IsChangeUserHeroList() = true;
    return ownIndex;
}

// The search passes over a chosen hero, so it ends like a missing one: 0 is returned and nothing
// changes.
int DeleteUserHero(int index)
{
    UserHeroes& heroes = Heroes();
    const auto hero = std::ranges::find_if(
        heroes, [index](const s_UserHeroData& one) { return one.index == index && one.select_hero == 0; });
    if (hero == heroes.end())
        return 0;
    // Read now, because erase makes the iterator invalid. The accessories have to be handed back
    // before it for the same reason.
    const int kind = hero->heroIndex;
    for (const int accessory : hero->accessoryList) // stays, for others to carry
        if (accessory != 0)
            AddAccessoryInvenList(accessory, 1);
    heroes.erase(hero);
    UserDataManager::Instance()->IsChangeUserHeroList() = true;
    return kind;
}

// Starts from point each time, so running it twice doesn't count accessories twice: 100 points
// with accessories worth 10 and 5 give 115.
void ComputeHeroesTotalPoint()
{
    for (s_UserHeroData& hero : Heroes())
        hero.point_tot = hero.point + PowerOfAccessories(hero);
}

// A raid that ends exactly now counts as over. Heroes whose end time is still ahead keep their
// stage.
void UpdateHeroRaidStageIndex()
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    for (s_UserHeroData& hero : Heroes())
        if (hero.raidEndTime <= now)
            hero.raidStageIdx = 0;
}

// Rebuilds nothing itself; it raises the flags through the accessors, and the lists follow when
// these are read.
void RenewHeroListAll()
{
    const auto user = UserDataManager::Instance();
    user->IsChangeUserHeroList() = user->IsChangeUserBHeroList() = true;
    user->IsChangeUserMixList() = user->IsChangeUserMixBList() = true;
    user->IsChangeUserPowerItemList() = true;
    user->IsChangeUserReinHeroList() = user->IsChangeUserReinHeroBList() = true;
    user->IsChangeUserGradeList() = true;
    My<HeroBook>().isUpdate_HeroCollection = true;
}

} // namespace quillhaven
