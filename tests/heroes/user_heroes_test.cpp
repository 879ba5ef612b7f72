/*
 * Fills the player's hero list by hand and checks the functions that filter it, add to it, delete
 * from it and bring it up to date. They all work on the one list in My<HeroList>(), while names,
 * grades and starting points come from the tables that the fixture loads. Heroes are told apart by
 * index, their own number, and heroIndex, the number of their kind.
 */
#include "heroes/user_heroes.h"

#include "data/game_data_manager.h"
#include "heroes/hero_tables.h"
#include "net/guid_manager.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

using Indices = std::vector<int>;

// Reduces a list to its indices, so that a comparison covers both who is in it and in what order.
Indices indicesOf(const UserHeroes& heroes)
{
    Indices indices;
    for (const s_UserHeroData& hero : heroes)
        indices.push_back(hero.index);
    return indices;
}

class UserHeroesTest : public PassingTime
{
protected:
    UserHeroesTest()
    {
        // Bran has a starting point for each of his three grades. Kind 999 is there for the case
        // that never counts as new.
        charAllDataTable.loadText(R"([
            {"index": 7, "name": "Bran", "job": 1, "jobGroup": 1, "grade": 2, "gradeMax": 3, "rare": 4,
             "gradeStartPointList": [10, 50, 90], "skillList": [31, 32]},
            {"index": 8, "name": "Otto", "job": 5, "jobGroup": 2, "gradeMax": 3},
            {"index": 999, "name": "Nobody", "job": 1}])");
        GameDataManager::Instance()->dungeon_job_index = {1, 5, 12};
        heroJobAllData.loadText(R"([[1, "Guard", [], 11], [5, "Baker", [], 22]])");
    }
};

TEST_F(UserHeroesTest, EachListHasThoseWhoAreMeant)
{
    // The five differ in what the filters look at. Hero 3 is in the lab and so isn't waiting, hero
    // 2 is chosen, and hero 4 has grade 4 where its kind ends at 3 and so can't be mixed.
    My<HeroList>().userHeroAllData = {
        {.index = 1, .heroIndex = 7, .job = 1, .grade = 3, .job_group = 1},
        {.index = 2, .heroIndex = 7, .job = 1, .grade = 3, .select_hero = 1, .job_group = 1},
        {.index = 3, .heroIndex = 8, .job = 5, .grade = 1, .useHero = HERO_IN_LAB, .job_group = 2, .get_new = true},
        {.index = 4, .heroIndex = 8, .job = 5, .grade = 4, .job_group = 2},
        {.index = 5, .heroIndex = 8, .job = 12, .grade = 1, .job_group = 2},
    };
    struct Case
    {
        const char* name;
        UserHeroes list;
        Indices expected;
    };
    for (const Case& one : {Case{"waiting", WaitHeroList(), {1, 2, 4, 5}},
                            {"without a requirement", GetDungeonRequireUserHeroList(0), {1, 2, 4, 5}},
                            {"for a raid", GetGuildRaidQualificationHeroList(5, 1), {3, 4}},
                            {"chosen", SelectDungeonUserHeroDataList(), {2}},
                            {"equals of the first", GetGradeHeroList(1, 7, 3), {2}},
                            {"to mix: none above its last grade", GetMixHeroList(0), {1, 2, 3}},
                            {"to mix, of a group", GetMixHeroList(2), {3}},
                            {"to train with", GetReinforceHeroList(0, 2), {1, 3, 4, 5}},
                            {"for a job", GetUserHeroAllDataByJob(1, 1, 12), {2, 5}},
                            {"new", GetNewMarkHeroList(), {3}}})
        EXPECT_EQ(indicesOf(one.list), one.expected) << one.name;

    EXPECT_EQ(GetTuroHoreCount(8), 2);
    EXPECT_EQ(GetDungeonUseHero(3), HERO_IN_LAB);
    // There is no hero 6, and -1 keeps that apart from a real useHero value.
    EXPECT_EQ(GetDungeonUseHero(6), -1);
}

TEST_F(UserHeroesTest, AHeroJoinsAsItsKindSays)
{
    // Needed before the local indices that are handed out further down.
    GuidManager::Instance()->Init();
    // No kind 6 is in the table, so nothing is added and the answer is 0 instead of an index.
    EXPECT_EQ(AddHeroUserHeroList(6, 100, true, 1), 0);
    EXPECT_EQ(My<HeroList>().UserHeroAllDataCount(), 0);

    EXPECT_EQ(AddHeroUserHeroList(7, 100, true, 2), 100);
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(100);
    EXPECT_EQ(hero.name, "Bran");
    // Grade 2 takes the second starting point of [10, 50, 90]. The sort_id 11 comes from the row
    // of job 1, and the three accessory places start out empty.
    EXPECT_EQ(hero.point, 50);
    EXPECT_EQ(hero.sort_id, 11);
    EXPECT_EQ(hero.accessoryList, Indices(3));
    EXPECT_EQ(hero.own_skillList, (Indices{31, 32}));
    EXPECT_TRUE(hero.get_new);
    EXPECT_TRUE(user->IsChangeUserHeroList());

    // Index 0 asks for a local one, above the local base. Grade 9 is held to the last starting
    // point, 90, and an empty skill list that is passed in stays empty instead of being filled
    // from the kind.
    const int local = AddHeroUserHeroList(7, 0, true, 9, Indices());
    EXPECT_GT(local, GuidManager::Instance()->GetLocalBaseGuid());
    EXPECT_EQ(GetUserHeroDataByUserIndex(local).point, 90) << "there is no ninth grade";
    EXPECT_EQ(GetUserHeroDataByUserIndex(local).own_skillList, Indices());

    AddHeroUserHeroList(999, 101, true, 1);
    EXPECT_FALSE(GetUserHeroDataByUserIndex(101).get_new);
}

TEST_F(UserHeroesTest, NobodyLeavesWhoIsChosenForAParty)
{
    My<HeroList>().userHeroAllData = {{.index = 1, .heroIndex = 7, .select_hero = 1}, {.index = 2, .heroIndex = 8}};
    // The answer is the kind of the hero who left, or 0 if nobody did. Hero 1 goes once
    // UnSelectAllHero has freed it.
    EXPECT_EQ(DeleteUserHero(1), 0);
    EXPECT_EQ(DeleteUserHero(2), 8);
    UnSelectAllHero();
    EXPECT_EQ(DeleteUserHero(1), 7);
    EXPECT_EQ(My<HeroList>().UserHeroAllDataCount(), 0);
}

TEST_F(UserHeroesTest, RaidsEndAndWeaponsCount)
{
    accessoryAllData.loadText(R"([{"index": 3, "point": 15}])");
    // Hero 1 has 20 points and two accessories of 15, which makes 50; the 0 between them is an
    // empty place. Its raid ends at this very moment, which already counts as over, while that of
    // hero 2 has a second left.
    My<HeroList>().userHeroAllData = {
        {.index = 1, .point = 20, .accessoryList = {3, 0, 3}, .raidStageIdx = 4, .raidEndTime = in(0)},
        {.index = 2, .raidStageIdx = 4, .raidEndTime = in(1)}};
    ComputeHeroesTotalPoint();
    EXPECT_EQ(GetUserHeroDataByUserIndex(1).point_tot, 50);
    UpdateHeroRaidStageIndex();
    EXPECT_EQ(GetGuildRaidUseHero(1), 0);
    EXPECT_EQ(GetGuildRaidUseHero(2), 4);
}

} // namespace
