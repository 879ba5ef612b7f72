// A friend, somebody who may become one, or whose town is visited.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/game.h"

namespace engine
{
class Answer;
}

namespace quillhaven
{

struct s_FriendData
{
    int64_t friendUserId = 0;
    int friendLevel = 0;
    std::string friendNickName = "0";
    int profileIndex = 0;              // 20: a photo of their own
    int togetherFriend = -1;           // 1: each is the other's friend, 0: only the player asked
    std::string lsatVisit = "0";       // "yyMMddHHmmss"
    int careIndex = 0, careType = 0;   // type 1: their town can be cared for
    int burstIndex = 0, burstType = 0; // type 1: something happens there at night
    int selectFriend = 0;              // 1: chosen in a list
    std::vector<int> shopList;         // their boards: 77 the whale's, 301 to 303 the elephant's
    std::string socialPlatformID = "0";
    int friendSocialType = 0; // 1: known from a social network
    int spGiftState = 0;      // 1: has today's gift

    void InitFriendData(); // forgets who it is, and keeps what is going on in their town
};

// A row of the server's lists of friends. Its photo, at 11, is not kept here.
s_FriendData ReadFriendData(const Answer& row);

} // namespace quillhaven
