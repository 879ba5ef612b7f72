#include "social/friends/friend_tables.h"
#include "data/table_reading.h"

#include "social/friends/social_gifts.h"

namespace quillhaven
{

void s_FriendCareTypeData::columns(Columns<s_FriendCareTypeData>& c)
{
    using R = s_FriendCareTypeData;
    c.fields<&R::care_num, &R::care_type, &R::care_level, &R::care_icon, &R::care_effect, &R::care_count,
             &R::care_start_conv, &R::care_text, &R::care_hit_ani, &R::care_end_effect, &R::care_end_conv,
             &R::care_reward_kind, &R::care_reward_value, &R::care_reward_amount, &R::care_step_gold,
             &R::care_step_social_point, &R::care_request_text>();
    c.pictures<&R::care_icon>();
}
Table<s_FriendCareTypeData>
    friendCareTypeDataDB({"friend_care", &s_FriendCareTypeData::care_num, Repeated::Kept, {"friend_care"}});

void s_ProfileIcon::columns(Columns<s_ProfileIcon>& c)
{
    using R = s_ProfileIcon;
    c.fields<&R::index, &R::level, &R::icon_name, &R::desc>();
    c.pictures<&R::icon_name>();
}
Table<s_ProfileIcon> profileIconData({"profile", &s_ProfileIcon::index, Repeated::Malformed, {"0"}});

} // namespace quillhaven
