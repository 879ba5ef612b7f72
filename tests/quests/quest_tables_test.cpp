#include <gtest/gtest.h>

#include "engine/runtime.h"
#include "quests/levels/level_up_manager.h"
#include "quests/quest_manager.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(Achievements, CountForEverInStepZero)
{
    Runtime game({});
    archiveAllData.loadText(R"([
        {"archiv_index": 1, "archiv_sub_index": 0, "archiv_value": 10},
        {"archiv_index": 1, "archiv_sub_index": 1, "archiv_value": 20},
        {"archiv_index": 2, "archiv_sub_index": 1, "archiv_value": 30}])");
    const auto quests = QuestManager::Instance();
    EXPECT_EQ(quests->GetArchiveData(1, 0).archiv_value, INT_MAX);
    EXPECT_EQ(quests->GetArchiveData(1, 1).archiv_value, 20);
    EXPECT_EQ(quests->GetArchiveData(2, 0).archiv_value, 0);
    EXPECT_EQ(quests->GetArchiveCount(), 2);
}

TEST(Levels, HaveRewardsOnTheWay)
{
    Runtime game({});
    _LevelUp_Data_DB.loadText(R"({"levelup": [
        {"user_lvl": 1, "lvl_xp": 10},
        {"user_lvl": 2, "lvl_xp": 20, "midlevel_reward_info": [{"midlevel_xp": 7}, {"midlevel_xp": 14}]},
        {"user_lvl": 3, "lvl_xp": 30, "fieldchar_capa": 4}]})");
    const auto levels = LevelUpManager::Instance();
    EXPECT_EQ(levels->getMaxExp(3), 30);
    EXPECT_EQ(levels->getMaxExp(9), 20);
    EXPECT_EQ(levels->getMaxVipCapa(3), 4);

    int& taken = UserDataManager::Instance()->UserLevelupMid();
    EXPECT_EQ(levels->getMidMaxExp(1), 0);
    EXPECT_EQ(levels->getMidMaxExp(2), 7);
    taken = 1;
    EXPECT_EQ(levels->getMidMaxExp(2), 14);
    taken = 2;
    EXPECT_EQ(levels->getMidMaxExp(2), 0);
    EXPECT_EQ(levels->getMidMaxExp(9), 0);
}

} // namespace
