/*
 * Describes the rows of three tables, each keyed by the member given beside its name, and answers
 * two questions from them. A mission's look is searched by kind and then by value, while the time
 * attack opens by the level in its first row alone.
 */
#include "quests/pass_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_DailyBingo::columns(Columns<s_DailyBingo>& c)
{
    using R = s_DailyBingo;
    c.fields<&R::bingo_kind, &R::bingo_value, &R::bingo_image, &R::bingo_desc, &R::bingo_link>();
    c.pictures<&R::bingo_image>();
}
Table<s_DailyBingo> dailyBingoList({"DailyBingo", &s_DailyBingo::bingo_kind});

// The first row that fits wins, so the order of rows within a kind matters. Kind 12 with value 5
// gives the first row of kind 12, whatever its bingo_value. Where nothing fits, the caller gets
// the table's none() instead of a null.
const s_DailyBingo& DailyBingoOf(int missionKind, int missionValue)
{
    constexpr int aMaterial = 12; // the value says which one, and all look alike
    const bool isAnyValue = missionValue == 0 || missionKind == aMaterial;
    for (const s_DailyBingo* row : dailyBingoList.findAll(missionKind))
        if (isAnyValue || row->bingo_value == missionValue)
            return *row;
    return dailyBingoList.none();
}

void s_BattlePass::columns(Columns<s_BattlePass>& c)
{
    using R = s_BattlePass;
    c.fields<&R::bp_index, &R::bp_title, &R::bp_icon, &R::bp_free_icon, &R::bp_pay_icon, &R::bp_free_reward_icon,
             &R::bp_pay_reward_icon, &R::bp_start_ment, &R::bp_start_bg, &R::bp_start_guide_idx, &R::bp_pop_bg,
             &R::bp_freeitem_bg, &R::bp_payitem_bg, &R::bp_chat_reward_img, &R::bp_free_main_icon,
             &R::bp_premium_main_icon, &R::bp_reward_sort_list>();
    c.pictures<&R::bp_icon, &R::bp_free_icon, &R::bp_pay_icon, &R::bp_free_reward_icon, &R::bp_pay_reward_icon,
               &R::bp_start_bg, &R::bp_pop_bg, &R::bp_freeitem_bg, &R::bp_payitem_bg, &R::bp_chat_reward_img,
               &R::bp_free_main_icon, &R::bp_premium_main_icon>();
}
Table<s_BattlePass> bpDataList({"battlepass", &s_BattlePass::bp_index});

void s_TimeAttackData::columns(Columns<s_TimeAttackData>& c)
{
    using R = s_TimeAttackData;
    c.fields<&R::_index, &R::_title, &R::_ribbon, &R::_bg, &R::_card, &R::_alarm_bg, &R::_alarm_text, &R::_start_conv,
             &R::_icon, &R::_minLevel>();
    c.pictures<&R::_ribbon, &R::_bg, &R::_alarm_bg, &R::_icon>();
}
Table<s_TimeAttackData> _timeAttackDataList({"timeattack", &s_TimeAttackData::_index});

bool IsTimeAttackOpen(int userLevel)
{
    // The size is asked first because an empty table has no first row; the time attack is then
    // closed to everybody. With a _minLevel of 10, level 9 is refused and level 10 let in.
    return _timeAttackDataList.size() > 0 && userLevel >= _timeAttackDataList.first()._minLevel;
}

} // namespace quillhaven
