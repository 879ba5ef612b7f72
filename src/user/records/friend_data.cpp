#include "user/records/friend_data.h"

#include "engine/answer.h"

namespace quillhaven
{

void s_FriendData::InitFriendData()
{
    *this = {.careIndex = careIndex,
             .careType = careType,
             .burstIndex = burstIndex,
             .burstType = burstType,
             .selectFriend = selectFriend,
             .friendSocialType = friendSocialType,
             .spGiftState = spGiftState};
}

s_FriendData ReadFriendData(const Answer& row)
{
    return {.friendUserId = row[0].AsInt(),
            .friendLevel = Number(row[1]),
            .friendNickName = row[2].AsText(),
            .profileIndex = Number(row[3]),
            .togetherFriend = Number(row[4]),
            .lsatVisit = row[5].AsText(),
            .careIndex = Number(row[6]),
            .careType = Number(row[7]),
            .burstIndex = Number(row[8]),
            .burstType = Number(row[9]),
            .socialPlatformID = row[10].AsText(),
            .friendSocialType = Number(row[12]),
            .spGiftState = Number(row[13])};
}

} // namespace quillhaven
