#include "social/friends/social_gifts.h"
#include "data/table_reading.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/scenes/field_touch_object.h"

namespace quillhaven
{

void s_SocialGiftItem::columns(Columns<s_SocialGiftItem>& c)
{
    using R = s_SocialGiftItem;
    c.fields<&R::index, &R::model, &R::position, &R::rotate, &R::height, &R::priority>();
}
Table<s_SocialGiftItem> socialGiftTypeDB({"socialgift_object", &s_SocialGiftItem::index});

const ServerModes socialGiftModes{{"spgiftget", Script::Social, DBCallBack_GetSocialGiftReward}};

void DBSend_GetSocialGiftReward(int64_t giver, const FieldTouchObject& gift)
{
    Send("spgiftget", {giver}, {.ping = {ReturnTarget(gift.object(), "CallBackSocalGiftReward")}});
}

void DBCallBack_GetSocialGiftReward(const Answer& answer)
{
    const Ref<Object> asker = TakeReturnTarget(answer).rt_Object;
    const auto gift = asker ? asker->get<FieldTouchObject>() : nullptr;
    const Answer& data = answer["data"];
    if (gift && !data.empty())
        gift->CallBackSocalGiftReward({{e_RewardType(data[0].AsInt()), int(data[1].AsInt()), int(data[2].AsInt())}});
}

} // namespace quillhaven
