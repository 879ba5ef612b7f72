#include "quests/levels/level_tables.h"
#include "data/table_reading.h"

#include "quests/quest_tables.h"

namespace quillhaven
{

void s_Reward_Info::columns(Columns<s_Reward_Info>& c)
{
    c.field("Reward_kind", &s_Reward_Info::Reward_kind);
    c.field("Reward_value", &s_Reward_Info::Reward_value);
    c.field("Reward_amount", &s_Reward_Info::Reward_amount);
}

void s_Midlevel_Reward_Info::columns(Columns<s_Midlevel_Reward_Info>& c)
{
    using R = s_Midlevel_Reward_Info;
    c.field("midlevel_xp", &R::midlevel_xp);
    c.field("midlevel_rewardKind", &R::midlevel_rewardKind);
    c.field("midlevel_rewardValue", &R::midlevel_rewardValue);
    c.field("midlevel_rewardAmount", &R::midlevel_rewardAmount);
}

void LevelUp_Data::columns(Columns<LevelUp_Data>& c)
{
    using R = LevelUp_Data;
    c.field("user_lvl", &R::user_lvl);
    c.field("lvl_xp", &R::lvl_xp);
    c.field("conv", &R::conv);
    c.field("tutorial", &R::tutorial);
    c.field("fieldchar_capa", &R::fieldchar_capa);
    c.field("first_quest", &R::first_quest).leadsTo(questAllData, &R::first_quest);
    c.field("Reward_info", &R::reward_list);
    c.field("midlevel_reward_info", &R::mid_reward_list);
}
Table<LevelUp_Data> _LevelUp_Data_DB({"levelup", &LevelUp_Data::user_lvl, Repeated::Malformed, {"levelup"}});

} // namespace quillhaven
