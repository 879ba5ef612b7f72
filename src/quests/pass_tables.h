// How the seasons of the battle pass and of the time attack look, and the missions on the board of the day.
#pragma once

#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

// How a mission is shown, wherever it stands.
struct s_DailyBingo
{
    int bingo_kind = 0, bingo_value = 0; // the mission's
    std::string bingo_image, bingo_desc;
    int bingo_link = 0; // where the player can do it

    static void columns(Columns<s_DailyBingo>&);
};
extern Table<s_DailyBingo> dailyBingoList;

const s_DailyBingo& DailyBingoOf(int missionKind, int missionValue);

struct s_BattlePass
{
    int bp_index = 0; // the season
    std::string bp_title, bp_icon;
    std::string bp_free_icon, bp_pay_icon, bp_free_main_icon, bp_premium_main_icon;
    std::string bp_free_reward_icon, bp_pay_reward_icon, bp_freeitem_bg, bp_payitem_bg;
    std::string bp_start_ment, bp_start_bg; // of the popup that greets it
    int bp_start_guide_idx = 0;
    std::string bp_pop_bg, bp_chat_reward_img;
    std::vector<e_RewardType> bp_reward_sort_list; // the order in which rewards are listed

    static void columns(Columns<s_BattlePass>&);
};
extern Table<s_BattlePass> bpDataList;

struct s_TimeAttackData
{
    int _index = 0; // the season
    std::string _title, _icon, _ribbon, _bg;
    std::vector<std::string> _card;
    std::string _alarm_bg, _alarm_text;
    int _start_conv = 0;
    int _minLevel = 0;

    static void columns(Columns<s_TimeAttackData>&);
};
extern Table<s_TimeAttackData> _timeAttackDataList;

bool IsTimeAttackOpen(int userLevel); // the first season's level counts for all

} // namespace quillhaven
