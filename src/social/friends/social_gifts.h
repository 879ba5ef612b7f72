// Gifts that friends send one another: some a day for friends, and theirs, which stand in the town until they are
// opened.
#pragma once

#include "core/singletons.h"
#include "data/table.h"
#include "engine/time_values.h"
#include "net/asker.h"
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
    int CurGiftCount = 0;             // may still be sent today
    Instant ResetGiftTime;            // until then
    bool SendSocialGiftState = false; // a gift or a word of thanks is on its way: the list of friends waits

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

class FieldTouchObject;

// The points are the player's already when the asker, whose method takes them, hears of the answer.
void DBSend_SendSocialGift(int64_t friendId, const Asker&);
void DBSend_HelpReturnPost(int64_t helper, const Asker&); // thanks

PendingAnswer DBSend_GetSocialGiftList();
void DBSend_GetSocialGiftReward(int64_t giver, const FieldTouchObject& gift); // which shows what was in it

} // namespace quillhaven
