#include "buildings/town_buff_manager.h"

#include "data/game_data_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

class TownBuffs : public PassingTime
{
protected:
    TownBuffs()
    {
        // By type: product seconds 3, double 4, exp 5, time percent 7, exp percent 9, stage success 8
        skillAllData.loadText(R"([
            {"index": 30, "type": 3, "grade_data": [[1002, 6]]},
            {"index": 40, "type": 4, "grade_data": [[0, 60], [0, 100]]},
            {"index": 71, "type": 7, "grade_data": [[0, 15]]},
            {"index": 72, "type": 7, "grade_data": [[0, 10]]},
            {"index": 73, "type": 7, "grade_data": [[0, 5]]},
            {"index": 80, "type": 8, "grade_data": [[4, 20]]},
            {"index": 90, "type": 9, "grade_data": [[0, 10]]}])");
    }

    void hire(int hero, std::vector<int> skills, int grade = 1)
    {
        My<HeroList>().userHeroAllData.push_back({.index = hero, .grade = grade, .own_skillList = std::move(skills)});
    }

    // About the building groups above `base`, up to `last`.
    void research(int hero, int base, int last, int state = LAB_WORKING)
    {
        const std::string lab = std::to_string(100 + hero);
        AddBuffLabWork({.use_unit_guid_s = lab,
                        .use_hero_user_index = hero,
                        .target_buff_group_base = base,
                        .target_buff_group = last,
                        .work_state = state});
    }

    int saved(int group, int time, int unit, int hero) const
    {
        return buffs->Is_Active_ReduceTime_Pro(group, time, unit, hero);
    }

    Ref<TownBuffManager> buffs = TownBuffManager::Instance();
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(TownBuffs, ResearchIsAboutSomeGroupsWhileSomebodyWorks)
{
    hire(1, {71});
    hire(2, {71});
    hire(3, {71});
    research(1, 3, 5);
    research(2, 5, 8);
    research(3, 0, 9, LAB_FINISHED);
    EXPECT_EQ(saved(3, 100, 1, 0), 0);
    EXPECT_EQ(saved(5, 100, 1, 0), 15);
    EXPECT_EQ(saved(6, 100, 1, 0), 15);
}

TEST_F(TownBuffs, EachHeroSavesWholeSeconds)
{
    hire(1, {71});
    hire(2, {72});
    hire(3, {73});
    research(2, 0, 9);
    research(3, 0, 9);
    EXPECT_EQ(saved(1, 100, 1, 1), 30);
    EXPECT_EQ(saved(1, 99, 1, 1), 27);
}

TEST_F(TownBuffs, ASkillForOneBuildingHelpsAllFromTheLab)
{
    hire(1, {30});
    EXPECT_EQ(saved(1, 100, 1002, 1), 6);
    EXPECT_EQ(saved(1, 100, 1001, 1), 0);
    research(1, 0, 9);
    EXPECT_EQ(saved(1, 100, 1001, 0), 6);
}

TEST_F(TownBuffs, ExperienceIsRoundedUp)
{
    hire(1, {90});
    EXPECT_EQ(buffs->Is_Active_ExpAdd(1, 1, 1, 7), 1);
    EXPECT_EQ(buffs->Is_Active_ExpAdd(1, 1, 0, 7), 0);
}

TEST_F(TownBuffs, ChanceDoublesWhatIsNeitherSureNorImpossible)
{
    hire(1, {40});
    hire(2, {40}, 2);
    const auto doubled = [this](int hero) {
        int count = 0;
        for (int i = 0; i < 300; ++i)
            count += buffs->Is_Active_DoubleProduct(1, 1, hero);
        return count;
    };
    EXPECT_EQ(doubled(0), 0);
    EXPECT_EQ(doubled(2), 300);
    const int sometimes = doubled(1);
    EXPECT_GT(sometimes, 120);
    EXPECT_LT(sometimes, 240);
}

TEST_F(TownBuffs, AnExpeditionHasItsOwnSkills)
{
    hire(1, {80});
    EXPECT_EQ(buffs->Is_Active_Success_Pro_Dungeon(1, 4), 20);
    EXPECT_EQ(buffs->Is_Active_Success_Pro_Dungeon(1, 5), 0);
    EXPECT_EQ(buffs->Is_Active_Success_Pro_Dungeon(1, 0), 20);
    EXPECT_EQ(buffs->Is_Active_Success_Pro_Dungeon(9, 4), 0);
}

TEST_F(TownBuffs, LabsGoOnFromWhereTheyWere)
{
    GameDataManager::Instance()->lab_first_interact_time = 60;
    const struct
    {
        int hero, secondsLeft, state, outbreak;
    } cases[] = {{1, 100, LAB_WORKING, OUTBREAK_FIRST_CHECK},
                 {1, -10, LAB_FINISHED, OUTBREAK_NONE},
                 {0, 100, LAB_RESTS, OUTBREAK_NONE},
                 {0, -10, LAB_READY, OUTBREAK_NONE}};
    for (const auto& [hero, secondsLeft, state, outbreak] : cases)
    {
        ClearBuffLabWork();
        AddBuffLabWork({.use_unit_guid_s = "7", .use_hero_user_index = hero, .Complete_DateTime = in(secondsLeft)});
        buffs->UpdateBuffLabWork();
        const s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid("7");
        EXPECT_EQ(work.work_state, state) << hero << ' ' << secondsLeft;
        EXPECT_EQ(work.work_outbraek, outbreak) << hero << ' ' << secondsLeft;
        EXPECT_TRUE(work.aniUpdate);
    }
    AddBuffLabWork({.use_unit_guid_s = "7",
                    .use_hero_user_index = 1,
                    .Complete_DateTime = in(100),
                    .work_outbraek = OUTBREAK_FIRST_CHECK,
                    .outbraek_time = in(5)});
    buffs->UpdateBuffLabWork();
    EXPECT_EQ(GetUserBuffLabWorkListByUnitGuid("7").outbraek_time, in(5));
}

} // namespace
