// The missions of the day, on a board of three by three, and those of the battle pass's season.
#pragma once

#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

using s_QuestReward = s_RewardItemData; // kind, value and amount

// Kinds as in eMissionKind.

struct s_TodayMission
{
    int mission_kind = 0, mission_value = 0;
    int mission_amount_complete = 0, mission_amount = 0; // done, and needed
    s_QuestReward mission_reward;
    int mission_reward_state = 0; // 1: taken
};

struct s_TodayMissionBingo
{
    s_QuestReward bingo_reward;
    int bingo_reward_state = 0; // 1: taken
};

struct s_TodayMissionData
{
    std::vector<s_TodayMission> mission_list; // row by row
    std::vector<s_TodayMissionBingo> mission_reward_bingoList;
    Instant missionRefreshTimeComplete; // then others take their place
};

struct s_BattlePassMission
{
    int mission_slot = 0;
    int mission_kind = 0, mission_value = 0;
    int mission_amount_complete = 0, mission_amount = 0;
    int battlepass_point = 0;
    int mission_new_state = 0;    // above 0: the player has not seen it yet
    std::string mission_time_str; // "0": its points wait; "1": they were taken; else when it makes room for another one
    Instant mission_item_timedate;
    Instant mission_item_refreshTimedate; // of slot 9999, which only tells when there are more missions
};

struct s_BattlePassReward
{
    s_RewardItemData reward_data;
    int reward_state = 0; // 1: taken
};

struct s_BattlePassRewardInfo
{
    int reward_point_step = 0; // so many points bring them
    s_BattlePassReward free_reward_data, pay_reward_data;
};

struct s_BattlePassData
{
    int season_mission_index = 0; // 0: there is no season
    int active_level = 0;         // from which the player takes part
    int newSeason = 0;            // 1: one has begun and the player has not seen it yet
    Instant season_mission_start_timedate, season_mission_end_timedate;

    std::vector<s_BattlePassMission> season_mission_list, normal_mission_list;
    Instant normal_mission_timedate; // then others take the place of the normal ones

    int battle_pass_point = 0;
    int bettle_pass_buy_state = 0; // 1: bought
    int battle_pass_retry_point = 0,
        battle_pass_retry_point_max = 0; // after the last step, so many bring one reward more
    std::vector<s_BattlePassRewardInfo> bp_reward_list;
    std::vector<s_RewardItemData> bp_reward_total_info; // all of the season, summed up by thing
    s_RewardItemData bp_chat_reward_data;
};

} // namespace quillhaven
