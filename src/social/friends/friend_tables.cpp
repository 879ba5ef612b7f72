#include "social/friends/friend_tables.h"
#include "data/table_reading.h"

#include "social/friends/social_gifts.h"

namespace quillhaven
{

void s_FriendCareTypeData::columns(Columns<s_FriendCareTypeData>& c)
{
    using R = s_FriendCareTypeData;
    c.field("care_num", &R::care_num);
    c.field("care_type", &R::care_type);
    c.field("care_level", &R::care_level);
    c.field("care_icon", &R::care_icon);
    c.field("care_effect", &R::care_effect);
    c.field("care_count", &R::care_count);
    c.field("care_start_conv", &R::care_start_conv);
    c.field("care_text", &R::care_text);
    c.field("care_hit_ani", &R::care_hit_ani);
    c.field("care_end_effect", &R::care_end_effect);
    c.field("care_end_conv", &R::care_end_conv);
    c.field("care_reward_kind", &R::care_reward_kind);
    c.field("care_reward_value", &R::care_reward_value);
    c.field("care_reward_amount", &R::care_reward_amount);
    c.field("care_step_gold", &R::care_step_gold);
    c.field("care_step_social_point", &R::care_step_social_point);
    c.field("care_request_text", &R::care_request_text);
}
Table<s_FriendCareTypeData>
    friendCareTypeDataDB({"friend_care", &s_FriendCareTypeData::care_num, Repeated::Kept, {"friend_care"}});

void s_ProfileIcon::columns(Columns<s_ProfileIcon>& c)
{
    using R = s_ProfileIcon;
    c.field("index", &R::index);
    c.field("level", &R::level);
    c.field("icon_name", &R::icon_name);
    c.field("desc", &R::desc);
}
Table<s_ProfileIcon> profileIconData({"profile", &s_ProfileIcon::index, Repeated::Malformed, {"0"}});

} // namespace quillhaven
