#include "quests/pass_tables.h"
#include "data/table_reading.h"

namespace quillhaven
{

void s_DailyBingo::columns(Columns<s_DailyBingo>& c)
{
    using R = s_DailyBingo;
    c.field("bingo_kind", &R::bingo_kind);
    c.field("bingo_value", &R::bingo_value);
    c.field("bingo_image", &R::bingo_image);
    c.field("bingo_desc", &R::bingo_desc);
    c.field("bingo_link", &R::bingo_link);
}
Table<s_DailyBingo> dailyBingoList({"DailyBingo", &s_DailyBingo::bingo_kind});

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
    c.field("bp_index", &R::bp_index);
    c.field("bp_title", &R::bp_title);
    c.field("bp_icon", &R::bp_icon);
    c.field("bp_free_icon", &R::bp_free_icon);
    c.field("bp_pay_icon", &R::bp_pay_icon);
    c.field("bp_free_reward_icon", &R::bp_free_reward_icon);
    c.field("bp_pay_reward_icon", &R::bp_pay_reward_icon);
    c.field("bp_start_ment", &R::bp_start_ment);
    c.field("bp_start_bg", &R::bp_start_bg);
    c.field("bp_start_guide_idx", &R::bp_start_guide_idx);
    c.field("bp_pop_bg", &R::bp_pop_bg);
    c.field("bp_freeitem_bg", &R::bp_freeitem_bg);
    c.field("bp_payitem_bg", &R::bp_payitem_bg);
    c.field("bp_chat_reward_img", &R::bp_chat_reward_img);
    c.field("bp_free_main_icon", &R::bp_free_main_icon);
    c.field("bp_premium_main_icon", &R::bp_premium_main_icon);
    c.field("bp_reward_sort_list", &R::bp_reward_sort_list);
}
Table<s_BattlePass> bpDataList({"battlepass", &s_BattlePass::bp_index});

void s_TimeAttackData::columns(Columns<s_TimeAttackData>& c)
{
    using R = s_TimeAttackData;
    c.field("_index", &R::_index);
    c.field("_title", &R::_title);
    c.field("_ribbon", &R::_ribbon);
    c.field("_bg", &R::_bg);
    c.field("_card", &R::_card);
    c.field("_alarm_bg", &R::_alarm_bg);
    c.field("_alarm_text", &R::_alarm_text);
    c.field("_start_conv", &R::_start_conv);
    c.field("_icon", &R::_icon);
    c.field("_minLevel", &R::_minLevel);
}
Table<s_TimeAttackData> _timeAttackDataList({"timeattack", &s_TimeAttackData::_index});

bool IsTimeAttackOpen(int userLevel)
{
    return _timeAttackDataList.size() > 0 && userLevel >= _timeAttackDataList.first()._minLevel;
}

} // namespace quillhaven
