#include "social/friends/social_manager.h"

#include <gtest/gtest.h>

#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

class SocialManagerTest : public testing::Test
{
protected:
    static std::vector<int64_t> ids(const std::vector<s_FriendData>& list)
    {
        std::vector<int64_t> found;
        for (const s_FriendData& one : list)
            found.push_back(one.friendUserId);
        return found;
    }

    Runtime game{{}};
    Ref<SocialManager> social = SocialManager::Instance();
};

using Ids = std::vector<int64_t>;

TEST_F(SocialManagerTest, WhoeverIsAddedLeavesTheOtherLists)
{
    social->nominationFriendsList = {{.friendUserId = 100}, {.friendUserId = 7}, {.friendUserId = 100}};
    social->myFollowFriendsList = {{.friendUserId = 7, .friendLevel = 12}, {.friendUserId = 8}};
    EXPECT_EQ(ids(social->GetNominationFriendsList()), (Ids{100, 7}));
    EXPECT_EQ(social->IsMyFriendState(7), FriendState::Follower);
    EXPECT_EQ(social->GetProfileIndexByFriendUserID(7), 1);

    social->AddFriend({.friendUserId = 7});
    social->AddFriend({.friendUserId = 9, .friendNickName = "Juniper", .profileIndex = 4});
    EXPECT_EQ(social->IsMyFriendState(7), FriendState::Mutual);
    EXPECT_EQ(social->IsMyFriendState(9), FriendState::OneWay);
    EXPECT_EQ(social->myFriendsTable.find(7)->friendLevel, 12);
    EXPECT_EQ(social->GetProfileIndexByFriendUserID(9), 4);
    EXPECT_EQ(ids(social->GetNominationFriendsList()), Ids{100});
    EXPECT_EQ(ids(social->myFollowFriendsList), Ids{8});

    social->DelFriend(9);
    EXPECT_EQ(social->IsMyFriendState(9), FriendState::Stranger);
}

TEST_F(SocialManagerTest, KnowsWhoseTownNeedsAHand)
{
    for (const int64_t user : {1, 2, 3, 4})
        social->AddFriend({.friendUserId = user});
    social->FriendCareUpdate(2, 5);
    social->FriendCareUpdate(3, 5);
    social->SetFriendHelpShopList(4, {77});
    social->FriendCareUpdate(99, 5); // nobody
    EXPECT_EQ(ids(social->GetMyFriendHelpList()), (Ids{2, 3}));
    EXPECT_EQ(ids(social->GetHelpCallFriendsList()), Ids{4});

    social->FriendCareUpdate(2);
    EXPECT_EQ(ids(social->GetMyFriendHelpList()), Ids{3});
    EXPECT_EQ(social->myFriendsTable.size(), 4u);
}

} // namespace
