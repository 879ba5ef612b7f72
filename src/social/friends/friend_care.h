// Friends look after one another's towns.
#pragma once

#include "core/game.h"
#include "social/friends/friend_tables.h"

namespace quillhaven
{

// What the player has to do in a friend's town.
struct s_FriendCareState
{
    enum DoCareType
    {
        Nothing,
        Waits,
        IsDone // since the player has helped
    };
    int fcs_do_careType = Nothing;
    int fcs_totalCnt = 0, fcs_completeCnt = 0; // workshops
    s_FriendCareTypeData fcs_FcareTypeData;

    int Left() const { return fcs_totalCnt - fcs_completeCnt; }
};

// A friend whose picture stands in the player's own town.
struct s_HomeCareFriend
{
    enum Type
    {
        CaredForIt,
        CameAtNight,
        BroughtGift = 10
    };
    int64_t hcare_friendID = 0;
    std::string hcare_SocialID, hcare_NickName;
    int hcare_type = CaredForIt;
};

} // namespace quillhaven
