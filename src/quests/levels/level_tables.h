// What each level of the player asks for and brings.
#pragma once

#include "data/table.h"
#include "user/records/level_rewards.h"

namespace quillhaven
{

// A reward that waits within a level.
struct s_Midlevel_Reward_Info
{
    int midlevel_xp = 0; // with so much experience
    e_RewardType midlevel_rewardKind = e_RewardType::None;
    int midlevel_rewardValue = 0, midlevel_rewardAmount = 0;

    static void columns(Columns<s_Midlevel_Reward_Info>&);
};

struct LevelUp_Data
{
    int user_lvl = 0;
    int lvl_xp = 0; // fills the level
    int conv = 0, tutorial = 0, first_quest = 0;
    int fieldchar_capa = 0; // visitors who come to the town
    std::vector<s_Reward_Info> reward_list;
    std::vector<s_Midlevel_Reward_Info> mid_reward_list;

    static void columns(Columns<LevelUp_Data>&);
};
extern Table<LevelUp_Data> _LevelUp_Data_DB;

} // namespace quillhaven
