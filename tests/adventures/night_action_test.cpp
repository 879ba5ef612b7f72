#include <gtest/gtest.h>

#include "adventures/night_action/night_action_manager.h"
#include "engine/runtime.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(NightAction, FitsThePlayersLevel)
{
    Runtime game({});
    const std::string common = R"("monster_defeat_value": "30,45,60", "rotate": "0", "get_key": "1",
        "Charactor": [{"position": ""}], "range_over_location": "", "event_start_character_location": "0",
        "event_world_location": ["1.5,0,-2"], "action_position": "12,34"})";
    std::string rows = R"([{"night_action_index": 1, "night_action_type": 2, "night_action_level": 3, )";
    rows += common;
    rows += R"(, {"night_action_index": 2, "night_action_type": 3, "night_action_level": 9, )";
    rows += common;
    ASSERT_TRUE(nightActionAllData.loadText(rows += "]"));
    ASSERT_TRUE(nightActionRewardAllData.loadText(
        "[[1, 5, 3, 1, 1, 1, 1], [2, 5, 2, 100, 200, 300, 50], [3, 6, 2, 7, 8, 9, 10]]"));
    const auto actions = NightActionManager::Instance();
    UserDataManager::Instance()->UserLevel() = 5;

    const s_NightActionData action = actions->GetNightActionAllDataByNightActionIndex(1);
    EXPECT_EQ(action.action_start_position.z, 34);
    EXPECT_EQ(action.levelActionTimeList, (std::vector{30, 45, 60}));
    EXPECT_EQ(action.eventWorldLocation, std::vector{vec3(1.5f, 0, -2)});
    EXPECT_EQ(action.nightActionRewardData.reward_gold, (std::array{100, 200, 300}));
    EXPECT_EQ(action.nightActionRewardData.reward_gold_bonus, 50);

    EXPECT_EQ(actions->GetNightActionPlayIndex(2), 0);
    EXPECT_EQ(actions->GetNightActionPlayIndex(8), 1);
}

} // namespace
