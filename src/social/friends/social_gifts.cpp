#include "social/friends/social_gifts.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "data/table_reading.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "social/friends/friend_care_script.h"
#include "social/friends/social_manager.h"
#include "town/scenes/field_touch_object.h"
#include "town/scenes/touch_play_manager.h"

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
    socialgift_coroutine.stop();
    if (!visiting)
        socialgift_coroutine = start(UpdateSocialGiftWork());
}

// Those that stand there already are the first that the server tells of.
Sequence SocialGiftManager::UpdateSocialGiftWork()
{
    co_await DBSend_GetSocialGiftList();
    const auto standing = socialGiftGroup ? socialGiftGroup->children() : std::vector<Ref<Object>>();
    std::vector<s_SocialGiftItem> places = socialGiftTypeDB.rows();
    std::erase_if(places, [&](const s_SocialGiftItem& place) {
        return std::ranges::any_of(standing, [&](const auto& gift) { return gift->position() == place.position; }) ||
               IsBuiltOver(place.position);
    });
    std::ranges::stable_sort(places, {}, &s_SocialGiftItem::priority);
    for (size_t gift = standing.size(); s_SocialGiftItem & place : places)
    {
        if (gift >= giftFriendList.size())
            co_return;
        place.gift_friend = giftFriendList[gift++];
        CreateSocialGiftObject(place);
        co_await seconds(1);
    }
}

void SocialGiftManager::CreateSocialGiftObject(s_SocialGiftItem place)
{
    if (!socialGiftGroup)
        socialGiftGroup = world().create("SocialGiftGroup");
    const auto gift = instantiate(
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::TOUCHPLAY, place.model), socialGiftGroup);
    if (!gift)
        return;
    const auto frame = gift->child(size_t(0));
    gift->setPosition(place.position);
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
    socialgift_coroutine.stop();
    if (socialGiftGroup)
        socialGiftGroup->destroy();
}

// --- The server

namespace
{

void ShowPoints(const Answer& answer, const Answer& points)
{
    const s_RewardItemData reward{e_RewardType::SocialPoint, 0, int(points.AsInt())};
    AddInvenItem(reward);
    if (!TakeReturnTarget(answer).Call(reward.reward_amount))
        DropCurveSingleEnd(reward);
}

void DBCallBack_SendSocialGift(const Answer& answer)
{
    ShowPoints(answer, answer["data"][1]);
}

void DBCallBack_HelpReturnPost(const Answer& answer)
{
    ShowPoints(answer, answer["data"][0][2]);
}

void DBCallBack_GetSocialGiftList(const Answer& answer)
{
    const auto gifts = SocialGiftManager::Instance();
    gifts->giftFriendList.clear();
    for (const Answer& row : answer["data"])
    {
        SocialManager::Instance()->LoadProfileThumbnail(row[0].AsInt(), row[2].AsText());
        gifts->giftFriendList.push_back({row[0].AsInt(), "", row[1].AsText(), s_HomeCareFriend::BroughtGift});
    }
}

void DBCallBack_GetSocialGiftReward(const Answer& answer)
{
    const Ref<Object> asker = TakeReturnTarget(answer).rt_Object;
    const auto gift = asker ? asker->get<FieldTouchObject>() : nullptr;
    if (answer["data"].empty())
        return;
    const s_RewardItemData reward = RewardIn(answer["data"]);
    AddInvenItem(reward);
    if (gift)
        gift->CallBackSocalGiftReward({reward});
    else
        DropCurveSingleEnd(reward);
}

const ServerModes socialGiftModes{
    {"spgift", Script::Social, DBCallBack_SendSocialGift},
    {"helpreturnpost", Script::Social, DBCallBack_HelpReturnPost},
    {"spgiftlist", Script::Social, DBCallBack_GetSocialGiftList},
    {"spgiftget", Script::Social, DBCallBack_GetSocialGiftReward},
};

} // namespace

void DBSend_SendSocialGift(int64_t friendId, const Asker& asker)
{
    SocialGiftManager::Instance()->SendSocialGiftState = true;
    Send("spgift", {friendId}, {.ping = {ReturnTarget(asker)}});
}

void DBSend_HelpReturnPost(int64_t helper, const Asker& asker)
{
    SocialGiftManager::Instance()->SendSocialGiftState = true;
    Send("helpreturnpost", {helper}, {.ping = {ReturnTarget(asker)}});
}

PendingAnswer DBSend_GetSocialGiftList()
{
    return Send("spgiftlist", {}, {.netLock = false}); // nobody waits for it
}

void DBSend_GetSocialGiftReward(int64_t giver, const FieldTouchObject& gift)
{
    Send("spgiftget", {giver}, {.ping = {ReturnTarget(gift.object())}});
}

} // namespace quillhaven
