/*
 * Puts friends' gifts into the player's own town one after another, and sends the gift and thanks
 * requests together with the handlers for their answers. StartSocialGiftWork clears what stands
 * there, then runs a sequence that waits for the server's list, pairs givers with places from the
 * table and builds an object for each pair. The two halves meet in giftFriendList: the answer's
 * handler fills it and the sequence reads it by index. Rewards enter the inventory in the
 * handlers, while the returned Pending reads the same amount from the answer for whoever shows it.
 */
#include "social/friends/social_gifts.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "data/table_reading.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "social/friends/friend_care_script.h"
#include "social/friends/friend_requests.h"
#include "social/friends/social_manager.h"
#include "town/scenes/field_touch_object.h"
#include "town/scenes/touch_play_manager.h"
#include "town/units/event_units.h"

namespace quillhaven
{

void s_SocialGiftItem::columns(Columns<s_SocialGiftItem>& c)
{
    using R = s_SocialGiftItem;
    c.fields<&R::index, &R::model, &R::position, &R::rotate, &R::height, &R::priority>();
}
Table<s_SocialGiftItem> socialGiftTypeDB({"socialgift_object", &s_SocialGiftItem::index});

// --- In the town

void SocialGiftManager::StartSocialGiftWork(bool visiting)
{
    // Ends a run that is still placing gifts before another starts, so that two never fill the
    // same places. On a visit it stops here and the town stays without gifts.
    ResetAllSocialGift();
    if (!visiting)
        socialgift_coroutine = start(UpdateSocialGiftWork());
}

Sequence SocialGiftManager::UpdateSocialGiftWork()
{
    // The handler of this answer refills giftFriendList, so the pairing below has to come after
    // the wait.
    co_await DBSend_GetSocialGiftList();
    std::vector<s_SocialGiftItem> places = socialGiftTypeDB.rows();
    // Places of equal priority keep the table's order. This sorts a copy, and the changes to place
    // below don't reach the table either.
    std::ranges::stable_sort(places, {}, &s_SocialGiftItem::priority);
    for (size_t gift = 0; s_SocialGiftItem & place : places)
    {
        // Two givers and three places: the third round returns here before it touches the place.
        // Five givers and three places: the loop ends by itself and two givers get no object.
        if (gift >= giftFriendList.size())
            co_return;
        place.gift_friend = giftFriendList[gift++];
        // A place moves only if something has been built over it. If no free ground is found
        // nearby, the table's position stays.
        if (const auto free = IsBuiltOver(place.position) ? FreeGroundNear(place.position, 1, 1, 0, 1) : std::nullopt)
            place.position = cellCorner(*free);
        CreateSocialGiftObject(place);
        co_await seconds(1);
    }
}

void SocialGiftManager::CreateSocialGiftObject(s_SocialGiftItem place)
{
    // The group is made with the first gift and destroyed by ResetAllSocialGift, so a new run
    // relies on the Ref testing false after that.
    if (!socialGiftGroup)
        socialGiftGroup = world().create("SocialGiftGroup");
    const auto gift = instantiate(
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::TOUCHPLAY, place.model), socialGiftGroup);
    if (!gift)
        return;
    const auto frame = gift->child(size_t(0));
    gift->setPosition(place.position);
    // The turn goes to the first child, not to the root. The giver's picture hangs on that same
    // child, raised by the place's height.
    frame->setAngles({0, place.rotate, 0});
    const auto touched = gift->get<FieldTouchObject>();
    touched->SetSocialGiftObject(place);
    if (const auto giver = AddFriendCare(frame, {0, place.height, 0}))
    {
        giver->CreateMyCarePhoto(place.gift_friend);
        touched->friendPhoto_Gobj = giver->object();
    }
}

void SocialGiftManager::ResetAllSocialGift()
{
    // The sequence is stopped first, or it could build another gift after the group has gone.
    socialgift_coroutine.stop();
    if (socialGiftGroup)
        socialGiftGroup->destroy();
}

// --- The server

namespace
{

s_RewardItemData PointsForGift(const Answer& answer)
{
    return {e_RewardType::SocialPoint, 0, Number(answer["data"][1])};
}

// The points stand in the third column of the first row here, but directly at index 1 of the data
// in PointsForGift.
s_RewardItemData PointsForThanks(const Answer& answer)
{
    return {e_RewardType::SocialPoint, 0, Number(answer["data"][0][2])};
}

s_RewardItemData InGift(const Answer& answer)
{
    return RewardIn(answer["data"]);
}

// The friend's number was sent as the ping and comes back at index 2 of the pong. The points are
// added even if that friend is no longer in the table.
void DBCallBack_SendSocialGift(const Answer& answer)
{
    const auto social = SocialManager::Instance();
    if (const s_FriendData* known = social->myFriendsTable.find(answer["pong"][2].AsInt()))
    {
        // Changes a copy and hands it to UpdateSocialPointData, which writes it to the friends
        // table and to the helpers' list, so both show the gift as sent.
        s_FriendData changed = *known;
        changed.spGiftState = 1;
        social->UpdateSocialPointData(changed);
    }
    AddInvenItem(PointsForGift(answer));
}

void DBCallBack_HelpReturnPost(const Answer& answer)
{
    std::erase_if(SocialManager::Instance()->myHelpFriendsList,
                  [helper = answer["pong"][2].AsInt()](const s_FriendData& one) { return one.friendUserId == helper; });
    AddInvenItem(PointsForThanks(answer));
}

void DBCallBack_GetSocialGiftList(const Answer& answer)
{
    const auto gifts = SocialGiftManager::Instance();
    gifts->giftFriendList.clear();
    for (const Answer& row : answer["data"])
    {
        // The photo's download starts with the list, ahead of the objects that will show it.
        SocialManager::Instance()->LoadProfileThumbnail(row[0].AsInt(), row[2].AsText());
        gifts->giftFriendList.push_back({row[0].AsInt(), "", row[1].AsText(), s_HomeCareFriend::BroughtGift});
    }
}

void DBCallBack_GetSocialGiftReward(const Answer& answer)
{
    if (!answer["data"].empty())
        AddInvenItem(InGift(answer));
}

const ServerModes socialGiftModes{
    {"spgift", Script::Social, DBCallBack_SendSocialGift, {.textIfEnded = hasMovedAway, .target = {1}}},
    {"helpreturnpost", Script::Social, DBCallBack_HelpReturnPost, {.target = {1}}},
    {"spgiftlist", Script::Social, DBCallBack_GetSocialGiftList},
    {"spgiftget", Script::Social, DBCallBack_GetSocialGiftReward, {.target = {1}}},
};

} // namespace

Pending<s_RewardItemData> DBSend_SendSocialGift(int64_t friendId)
{
    --SocialGiftManager::Instance()->CurGiftCount; // the next one may be sent before this has come
    return {Send("spgift", {friendId}, {.ping = {friendId}}).IfEnded(DBSend_GetFriendsList), PointsForGift,
            DropCurveSingleEnd};
}

Pending<s_RewardItemData> DBSend_HelpReturnPost(int64_t helper)
{
    return {Send("helpreturnpost", {helper}, {.ping = {helper}}), PointsForThanks, DropCurveSingleEnd};
}

PendingAnswer DBSend_GetSocialGiftList()
{
    return Send("spgiftlist", {}, {.netLock = false}); // nobody waits for it
}

Pending<s_RewardItemData> DBSend_GetSocialGiftReward(int64_t giver)
{
    return {Send("spgiftget", {giver}), InGift, DropCurveSingleEnd};
}

} // namespace quillhaven
