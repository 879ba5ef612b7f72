/*
 * Holds what the client knows of friends, followers, helpers and recommended people, and answers
 * questions about them without asking the server. The list getters return copies, so a screen can
 * change its own without touching the shared state. Updates by user number change entries that are
 * already known and pass over strangers, while AddFriend moves a person from the waiting lists
 * into the friends table. The HUD's alarm is worked out from that table and the set of towns
 * already visited.
 */
#include "social/friends/social_manager.h"

#include <algorithm>

#include "core/state_manager.h"
#include "social/friends/main_friend_btn_script.h"
#include "social/friends/ui_panel_friend_list.h"
#include "town/editing/field_input_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

constexpr int64_t quillasId = 100;

using Friends = std::vector<s_FriendData>;

Friends FriendsWhere(const SocialManager& social, const auto& wanted)
{
    Friends found;
    for (const auto& [user, friendOne] : social.myFriendsTable)
        if (wanted(friendOne))
            found.push_back(friendOne);
    return found;
}

// Only the value 1 counts. FriendCareUpdate without a care index and FriendBurstUpdate set 2,
// which takes the friend out of the help list and the alarm.
bool CanBeHelped(const s_FriendData& one)
{
    return one.careType == 1 || one.burstType == 1;
}

// Moves them out of the list.
bool TakeFriend(Friends& list, s_FriendData& taken, int together)
{
    // On a hit, taken is overwritten with the list's full entry. On a miss it keeps what the
    // caller put in.
    const auto found = std::ranges::find(list, taken.friendUserId, &s_FriendData::friendUserId);
    if (found == list.end())
        return false;
    // Copied before the erase, which invalidates found.
    taken = *found;
    taken.togetherFriend = together;
    list.erase(found);
    return true;
}

Ref<MainFriendBtnScript> FriendButton()
{
    return UiManager::Instance()->GetUiMainScript()->firendBtn->object().get<MainFriendBtnScript>();
}

} // namespace

Friends SocialManager::GetMyFriendsList() const
{
    return FriendsWhere(*this, [](const s_FriendData&) { return true; });
}

Friends SocialManager::GetMyFriendHelpList() const
{
    return FriendsWhere(*this, CanBeHelped);
}

Friends SocialManager::GetHelpCallFriendsList() const
{
    return FriendsWhere(*this, [](const s_FriendData& one) { return !one.shopList.empty(); });
}

Friends SocialManager::GetNominationFriendsList() const
{
    Friends shown;
    bool hasQuilla = false;
    // The exchange returns the old flag, so the first entry with quillasId passes and later ones
    // are dropped: 100, 7, 100 becomes 100, 7.
    for (const s_FriendData& one : nominationFriendsList)
        if (one.friendUserId != quillasId || !std::exchange(hasQuilla, true))
            shown.push_back(one);
    return shown;
}

FriendState SocialManager::IsMyFriendState(int64_t user) const
{
    // The friends table is asked first, so somebody who is in both lists counts as a friend and
    // not as a follower.
    if (const s_FriendData* known = myFriendsTable.find(user))
        return known->togetherFriend == 1 ? FriendState::Mutual : FriendState::OneWay;
    const bool follows = std::ranges::count(myFollowFriendsList, user, &s_FriendData::friendUserId) > 0;
    return follows ? FriendState::Follower : FriendState::Stranger;
}

int SocialManager::GetProfileIndexByFriendUserID(int64_t user) const
{
    // Somebody who isn't a friend gets 1, which differs from ofSocialAccount (0) and ofOwnPhoto
    // (20).
    const s_FriendData* known = myFriendsTable.find(user);
    return known ? known->profileIndex : 1;
}

std::string SocialManager::GetFBPlatformIDByFriendUserID(int64_t user) const
{
    const s_FriendData* known = myFriendsTable.find(user);
    return known ? known->socialPlatformID : "";
}

std::string SocialManager::GetFBPlatformIDByNickName(std::string_view nickname) const
{
    // If several friends share a nickname, the first in the table's order wins. An empty result
    // can also mean a friend without a linked account.
    for (const auto& [user, one] : myFriendsTable)
        if (one.friendNickName == nickname)
            return one.socialPlatformID;
    return "";
}

void SocialManager::AddFriend(s_FriendData added)
{
    // The order matters: a person in both lists ends with togetherFriend 1, because the follower
    // entry is taken last. One who is in neither goes into the table as passed in.
    TakeFriend(nominationFriendsList, added, 0);
    TakeFriend(myFollowFriendsList, added, 1);
    myFriendsTable[added.friendUserId] = added;
}

void SocialManager::RemoveNomiationFollowFriendList(int64_t user, int tab)
{
    // Only the removal counts here; what TakeFriend copies into gone is dropped.
    s_FriendData gone{.friendUserId = user};
    TakeFriend(nominationFriendsList, gone, 0);
    TakeFriend(myFollowFriendsList, gone, 0);
    if (const auto screen = FindOpenScreen<UIPanelFriendList>())
        screen->SelectToggle(tab);
}

void SocialManager::SelectFriend(int64_t user)
{
    if (s_FriendData* known = myFriendsTable.find(user))
        known->selectFriend = 1;
}

void SocialManager::FriendCareUpdate(int64_t user, int care)
{
    // A care of 3 gives careIndex 3 and careType 1, so the friend can be helped; a care of 0 gives
    // 0 for both.
    if (s_FriendData* known = myFriendsTable.find(user))
        known->careIndex = care, known->careType = care != 0;
}

void SocialManager::FriendCareUpdate(int64_t user)
{
    if (s_FriendData* known = myFriendsTable.find(user))
        known->careIndex = 0, known->careType = 2;
}

void SocialManager::FriendBurstUpdate(int64_t user)
{
    if (s_FriendData* known = myFriendsTable.find(user))
        known->burstType = 2;
}

void SocialManager::SetFriendHelpShopList(int64_t user, std::vector<int> orders)
{
    if (s_FriendData* known = myFriendsTable.find(user))
        known->shopList = std::move(orders);
}

void SocialManager::UpdateSocialPointData(const s_FriendData& changed)
{
    // The table and the helpers' list hold separate copies of the same person, so each is
    // overwritten where it has one.
    if (s_FriendData* known = myFriendsTable.find(changed.friendUserId))
        *known = changed;
    const auto helped = std::ranges::find(myHelpFriendsList, changed.friendUserId, &s_FriendData::friendUserId);
    if (helped != myHelpFriendsList.end())
        *helped = changed;
}

void SocialManager::UpdateFriendLikeInfo()
{
    ++hostData.friendLikeCount;
    hostData.frinedLikeMyAction = 1;
}

void SocialManager::MainMenuFriendAlramCheck()
{
    // A friend counts while there is something to do in their town and the player hasn't been
    // there since the start.
    const bool isWaiting = std::ranges::any_of(myFriendsTable, [this](const auto& known) {
        return (CanBeHelped(known.second) || !known.second.shopList.empty()) &&
               !visitFriendInfoTable.contains(known.first);
    });
    FriendButton()->EnableAlramDot(isWaiting);
    FriendButton()->ShowAlram(false);
    // Without this an earlier run could still bring up the alarm that has just been hidden.
    alarm.stop();
    if (isWaiting)
        alarm = start(ShowMainMenuAlramCoroutine());
}

// Once the player looks at their own town again, and only for a while.
Sequence SocialManager::ShowMainMenuAlramCoroutine()
{
    const auto state = StateManager::Instance();
    // Looks once a second until loading, open screens, moving an object and visiting are all over.
    while (state->activeLoading || !state->IsNotActiveUIWork() || FieldInputManager::Instance()->obj_move_flag ||
           !IsOwnTown())
        co_await seconds(1);
    FriendButton()->ShowAlram(true);
    co_await seconds(10);
    FriendButton()->ShowAlram(false);
}

} // namespace quillhaven
