// Friends look after one another's towns.
#pragma once

#include "engine/object.h"
#include "engine/time_values.h"
#include "social/friends/friend_tables.h"

namespace quillhaven
{

// A care that the player has begun in a friend's town.
struct s_FriendCareWork
{
    int fcare_num = 0, fcare_state = 0;
    std::string fcare_unit_guid;
    Ref<Object> fcare_GObj;
    Instant Complete_DateTime;
    Duration rest_time; // left until then

    void Init() { *this = {}; }
};

struct s_FriendCareState
{
    int fcs_care_num = 0, fcs_do_careType = 0;
    int fcs_pro_state = 0;
    int fcs_totalCnt = 0, fcs_completeCnt = 0;
    bool fcs_act_ready = false;
    s_FriendCareTypeData fcs_FcareTypeData;

    void Init() { *this = {}; }
};

} // namespace quillhaven
