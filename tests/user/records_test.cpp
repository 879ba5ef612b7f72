#include <gtest/gtest.h>

#include "data/packages.h"
#include "dungeon/dungeon_stages.h"
#include "engine/answer.h"
#include "engine/runtime.h"
#include "events/passes/level_pass.h"
#include "events/season/season_events.h"
#include "heroes/flying_effect.h"
#include "minigames/mini_games.h"
#include "shops/season_shop.h"
#include "social/friends/friend_care.h"
#include "social/guest_book/guest_book.h"
#include "user/records/friend_data.h"
#include "user/records/town_places.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

TEST(RecordsTest, AFriendIsReadFromTheServersRow)
{
    const s_FriendData found = ReadFriendData(parseAnswer(
        R"([5000000000, "12", "Ann", 20, 1, "261223031500", 4, 1, 7, 0, "fb77", "photo.png", 1, 1])", "test"));
    EXPECT_EQ(found.friendUserId, 5'000'000'000);
    EXPECT_EQ(found.friendLevel, 12);
    EXPECT_EQ(found.friendNickName, "Ann");
    EXPECT_EQ(found.togetherFriend, 1);
    EXPECT_EQ(found.lsatVisit, "261223031500");
    EXPECT_EQ(found.burstIndex, 7);
    EXPECT_EQ(found.socialPlatformID, "fb77");
    EXPECT_EQ(found.friendSocialType, 1);
    EXPECT_EQ(found.spGiftState, 1);
}

TEST(RecordsTest, AClearedFriendKeepsWhatGoesOnInTheirTown)
{
    s_FriendData visited{.friendUserId = 7, .friendNickName = "Ann", .careType = 1, .shopList = {77}};
    visited.InitFriendData();
    EXPECT_EQ(visited.friendUserId, 0);
    EXPECT_EQ(visited.friendNickName, "0");
    EXPECT_EQ(visited.togetherFriend, -1);
    EXPECT_TRUE(visited.shopList.empty());
    EXPECT_EQ(visited.careType, 1);
}

TEST(RecordsTest, ACopiedMessageSharesItsReplies)
{
    c_GuestBookMessage message;
    message.comments = "Hello";
    const auto copy = message.Copy();
    copy->comments = "Bye";
    copy->replyList->push_back(std::make_shared<c_GuestBookMessage>());
    EXPECT_EQ(message.replyList->size(), 1u);
    EXPECT_EQ(message.comments, "Hello");
    message.Init();
    EXPECT_TRUE(message.replyList->empty());
    EXPECT_EQ(copy->replyList->size(), 1u);
}

TEST(RecordsTest, ARankBelongsToAGroup)
{
    s_SeasonEventData event;
    EXPECT_EQ(event.GetRankRewardGroupIndex(1), -1);
    EXPECT_TRUE(event.GetRankRewardList(1).empty());

    event.rankRewardDataList = {{1, {{e_RewardType::Cash, 0, 50}}}, {11, {}}, {51, {{e_RewardType::Gold, 0, 9}}}};
    for (const auto& [rank, group] : {std::pair{1, 0}, {10, 0}, {11, 1}, {50, 1}, {51, 2}, {100, 2}, {0, 2}})
        EXPECT_EQ(event.GetRankRewardGroupIndex(rank), group) << rank;
    EXPECT_EQ(event.GetRankRewardList(5)[0].reward_amount, 50);
    EXPECT_EQ(event.GetRankRewardList(77)[0].reward_amount, 9);
    EXPECT_TRUE(event.IsShowRankTitle(51));
    EXPECT_FALSE(event.IsShowRankTitle(52));
}

TEST(RecordsTest, TheLevelPassAddsToWhatEverybodyGets)
{
    const Runtime game{{}};
    UserDataManager::Instance()->UserLevel() = 10;
    EXPECT_TRUE(sLevelPassData{.minLevel = 10}.IsEnableShow());
    EXPECT_FALSE(sLevelPassData{.minLevel = 11}.IsEnableShow());

    sLevelPassRewardData reward{.level = 11};
    EXPECT_FALSE(reward.IsEnableGetReward());
    reward.level = 10;
    EXPECT_TRUE(reward.IsEnableGetReward());
    reward.SetIsGetRewardByEnum(eLevelPassRewardType::Normal);
    EXPECT_FALSE(reward.isGetSpecialReward);
    EXPECT_FALSE(reward.IsEnableGetReward()); // the pass isn't bought
    reward.SetIsGetRewardByEnum({});
    EXPECT_FALSE(reward.isGetSpecialReward);
    reward.SetIsGetRewardByEnum(eLevelPassRewardType::All);
    EXPECT_TRUE(reward.isGetSpecialReward);
}

TEST(RecordsTest, CellsLieInTheWorld)
{
    EXPECT_EQ((s_FieldPosition{3, 4}.toVector3()), vec3(3.5f, 0, -4.5f));
    EXPECT_EQ(s_FieldRegenPosition(5, 7, 2).positionIndex, 3);
    EXPECT_EQ(s_FieldRegenPosition(0, 7, 2).positionIndex, 0);
}

TEST(RecordsTest, ASubscriptionIsReadAgainWithoutLosingThePlayersOwn)
{
    s_FixedCharge charge{.fixedChargeList = {{}}, .subscribeFixedChargeList = {{}}, .fixedChargeOpenLevel = 5};
    charge.JsonInit();
    EXPECT_TRUE(charge.fixedChargeList.empty());
    EXPECT_EQ(charge.subscribeFixedChargeList.size(), 1u);
    charge.fixedChargeList = {{}};
    charge.Init();
    EXPECT_TRUE(charge.subscribeFixedChargeList.empty());
    EXPECT_TRUE(charge.receiveResetTime.isSet());
    EXPECT_EQ(charge.fixedChargeList.size(), 1u);
}

TEST(RecordsTest, AStreetHasAnEntryForEachModel)
{
    s_CrossMapTileData tile;
    tile.Init(3);
    tile.Init(2);
    EXPECT_EQ(tile.modelObjNameArr.size(), 2u);
    EXPECT_EQ(tile.npcToRightRotArr, std::vector(2, vec3{0}));
    EXPECT_EQ(s_ObjPositionData().objEnable, std::vector<std::string>(6, "1"));
}

} // namespace
