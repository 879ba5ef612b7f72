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
            .friendLevel = int(row[1].AsInt()),
            .friendNickName = row[2].AsText(),
            .profileIndex = int(row[3].AsInt()),
            .togetherFriend = int(row[4].AsInt()),
            .lsatVisit = row[5].AsText(),
            .careIndex = int(row[6].AsInt()),
            .careType = int(row[7].AsInt()),
            .burstIndex = int(row[8].AsInt()),
            .burstType = int(row[9].AsInt()),
            .socialPlatformID = row[10].AsText(),
            .friendSocialType = int(row[12].AsInt()),
            .spGiftState = int(row[13].AsInt())};
}

} // namespace quillhaven
