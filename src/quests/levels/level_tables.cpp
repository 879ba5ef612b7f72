#include "quests/levels/level_tables.h"
#include "data/table_reading.h"

#include "quests/quest_tables.h"

namespace quillhaven
{

void s_Reward_Info::columns(Columns<s_Reward_Info>& c)
{
    c.fields<&s_Reward_Info::Reward_kind, &s_Reward_Info::Reward_value, &s_Reward_Info::Reward_amount>();
}

void s_Midlevel_Reward_Info::columns(Columns<s_Midlevel_Reward_Info>& c)
{
    using R = s_Midlevel_Reward_Info;
    c.fields<&R::midlevel_xp, &R::midlevel_rewardKind, &R::midlevel_rewardValue, &R::midlevel_rewardAmount>();
}

void LevelUp_Data::columns(Columns<LevelUp_Data>& c)
{
    using R = LevelUp_Data;
    c.fields<&R::user_lvl, &R::lvl_xp, &R::conv, &R::tutorial, &R::fieldchar_capa>();
    c.keys<&R::first_quest>(questAllData);
    c.field("Reward_info", &R::reward_list);
    c.field("midlevel_reward_info", &R::mid_reward_list);
}
Table<LevelUp_Data> _LevelUp_Data_DB({"levelup", &LevelUp_Data::user_lvl, Repeated::Malformed, {"levelup"}});

} // namespace quillhaven
