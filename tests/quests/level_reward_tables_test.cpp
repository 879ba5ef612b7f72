#include "data/table.h"
#include "events/passes/level_pass.h"
#include "quests/levels/level_goals.h"
#include "quests/levels/level_reward_tables.h"
#include "shops/buy_history.h"
#include "tests/user/passing_time.h"

namespace
{

using namespace quillhaven;

class LevelRewardTablesTest : public PassingTime
{
protected:
    static void load(std::string_view asset, const std::string& text)
    {
        const auto& tables = allTables();
        const auto table = std::ranges::find(tables, asset, [](const AnyTable* any) { return any->asset(); });
        ASSERT_NE(table, tables.end());
        ASSERT_TRUE((*table)->loadText(text));
    }
};

TEST_F(LevelRewardTablesTest, OnlyWholeRewardsAndRealPicturesCount)
{
    load("level_reward_step", R"([[2, [[5, 100], [0, 1, 1], [1, 0, 300]], 1, "0"]])");
    const s_LevelUpContentStepReward step = user->GetLevelUpContentStepReward(2);
    EXPECT_EQ(step.rewardList, (std::vector<s_RewardItemData>{{e_RewardType::Gold, 0, 300}}));
    EXPECT_EQ(step.thumbnail, "");

    load("level_reward", R"([
        [1, 2, 5, "Old", "", 1, 0, 100, [], "", 0, 1, 0],
        [1, 2, 5, "New", "", 2, 0, 10, ["0", "", "castle"], "", 0, 4, 13]])");
    EXPECT_EQ(My<LevelUpGoals>().LevelUpContentRewardData.size(), 1u);
    const s_LevelUpContentReward goal = user->GetLevelUpContentReward(1);
    EXPECT_EQ(goal.content, "New");
    EXPECT_EQ(goal.reward, (s_RewardItemData{e_RewardType::Cash, 0, 10}));
    EXPECT_EQ(goal.popupImageList, std::vector<std::string>{"castle"});
    EXPECT_EQ(goal.contentKind, e_LevelUpContentKind::FIELD_UNIT);
}

TEST_F(LevelRewardTablesTest, PassesStandInTheirOrderAndPayMoreToWhoBoughtThem)
{
    load("levelpass_group", R"([[53, "c", "", 1, 3], [51, "a", "", 1, 1], [52, "b", "", 1, 2]])");
    std::string order;
    for (const sLevelPassData& pass : gLevelPassDatas)
        order += pass.name;
    EXPECT_EQ(order, "abc");

    load("levelpass", "[[9, [1, 0, 5], [], 51], [10, [1, 0, 5], [[2, 0, 1], [5, 801, 1]], 52]]");
    sLevelPassRewardData& reward = *gLevelPassRewardDatas.change(1);
    user->UserLevel() = 10;
    reward.SetIsGetRewardByEnum(eLevelPassRewardType::Normal);
    EXPECT_FALSE(reward.IsEnableGetReward());
    My<BuyHistory>().cashStoreFirstIndexAllData[52] = {.itemBuyCount = 1};
    EXPECT_TRUE(reward.IsEnableGetReward());
}

} // namespace
