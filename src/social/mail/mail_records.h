// What lies in the mailbox: letters with goods, notices, news, and answers to what the player wrote into guest books.
#pragma once

#include <map>

#include "core/session.h"
#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum class ePostKind
{
    NORMAL,
    AD, // pays after a video
    FRIEND_GIFT,
    PAYMENT,
    DAILY_REWARD,
    GUILD_REWARD,
    WEB_COUPON_REWARD,
    NOTICE,
    OFFERWALL,
    FRIEND_HELP_REWARD, // its title names the friend
    NEWBIE_DAILY_REWARD,
    COUPON_REWARD,
    EVENT_GLOBAL_RANKING_REWARD,
    FRIEND_RECOMMEND,
    FRIEND_STEP_RECOMMEND,
    GUEST_BOOK,
    SIXTEEN,
    BATTLE_PASS_REWARD,
    PARTNER_OFFERWALL,
    TIMESALE_BUY,
    SEASON_SHOP,
    GUILD_MISSION_PERSONAL_RANKING_REWARD,
    GUILD_RAID_PERSONAL_RANKING_REWARD,
};

// What was paid for waits as long as it has to.
constexpr bool IsPermanent(ePostKind kind)
{
    using enum ePostKind;
    return kind == PAYMENT || kind == FRIEND_RECOMMEND || kind == FRIEND_STEP_RECOMMEND || kind == TIMESALE_BUY ||
           kind == SEASON_SHOP;
}

struct s_PostDataInfo
{
    int postNum = 0; // by which the server knows it
    ePostKind postKind = ePostKind::NORMAL;
    bool postReadState = false;
    Instant postEndTimeData;
    std::string postTitle, postSubTitle, postMessage;
    std::vector<s_RewardItemData> postRewardList;
    int reviewConvNum = 0; // a conversation that follows

    int postHeroNum = 0; // who sends it; 0: a player
    int64_t postSendUserGuid = 0;
    std::string fPhoto, postNickName;

    std::string Title() const;
    bool IsNew() const { return !postReadState && postKind != ePostKind::AD; }
    bool HasEnded() const;
};

struct sPostNoticeData
{
    static constexpr int news = 3, answer = 4; // any other kind is a notice
    enum Picture
    {
        OfGame = 1,
        OfWeb,
    };

    int postNum = 0;
    int confirmNotice = 0; // its kind
    bool postNewState = false;
    std::string postTitle, postMessage;
    Instant postEndDateTime; // of an answer: when it was written
    int gHeroNum = 0;        // who tells it
    int externalTexCheck = 0;
    std::string texLink; // the picture; of an answer: the writer's photo
    std::string linkTxt; // leads to more

    int64_t ownerGuid = 0, replyGuid = 0; // of an answer: whose book it is, and who wrote

    bool IsAnswer() const { return confirmNotice == answer; }
};

struct MailLists
{
    std::vector<s_PostDataInfo> postDataInfoList;
    std::vector<sPostNoticeData> gPostNoticeDataList, gPostNewsDataList, gPostNoticeReplyDataList;
    std::map<int, std::vector<s_RewardItemData>> collectedRewards; // by letter, until the server agrees

    int newPostCount = 0; // letters
    int gNewPostNewsNewCount = 0, gNewPostCommunityNewCount = 0, gNewPostReplyNewCount = 0;
};

} // namespace quillhaven
