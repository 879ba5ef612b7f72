// Gifts that friends send one another: some a day for friends, and theirs, which stand in the town until they are
// opened.
#pragma once

#include "core/singletons.h"
#include "data/table.h"
#include "engine/time_values.h"
#include "net/pending_answer.h"
#include "social/friends/friend_care.h"

namespace quillhaven
{

struct s_SocialGiftItem
{
    int index = 0;
    std::string model;
    vec3 position{0};
    float rotate = 0, height = 0; // the second is that of the giver's picture
    int priority = 0;             // the lowest is taken first
    s_HomeCareFriend gift_friend; // whose gift stands there

    static void columns(Columns<s_SocialGiftItem>&);
};
extern Table<s_SocialGiftItem> socialGiftTypeDB;

class SocialGiftManager : public NamedManager<SocialGiftManager>
{
public:
    static constexpr const char* objectName = "SocialGiftManager";

    // The player's own
    int CurGiftCount = 0;  // may still be sent today
    Instant ResetGiftTime; // until then

    // Those that wait in the town
    std::vector<s_HomeCareFriend> giftFriendList;
    void StartSocialGiftWork(bool visiting);
    void ResetAllSocialGift(); // the player leaves the town

private:
    Sequence UpdateSocialGiftWork();
    void CreateSocialGiftObject(s_SocialGiftItem);

    Ref<Object> socialGiftGroup; // all that are there
    Running socialgift_coroutine;
};

// What they bring is the player's by the time that it is told.
Pending<s_RewardItemData> DBSend_SendSocialGift(int64_t friendId);
Pending<s_RewardItemData> DBSend_HelpReturnPost(int64_t helper); // thanks

PendingAnswer DBSend_GetSocialGiftList();
Pending<s_RewardItemData> DBSend_GetSocialGiftReward(int64_t giver); // opens the gift

} // namespace quillhaven
