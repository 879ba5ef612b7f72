/*
 * Carries out the single touch that a find or a friend's gift takes. One of the two setters must
 * fill the object first; a giver with a positive friend id later sends TouchOnPlay down the gift
 * path. A find is booked on the spot, while a gift asks the server what is inside. Both end in
 * TouchPlayOpen, which shows the reward and removes the object.
 */
#include "town/scenes/field_touch_object.h"

#include "net/status_check_requests.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "town/scenes/input_tables.h"
#include "town/scenes/small_models.h"
#include "town/scenes/trans_object_script.h"
#include "town/views/unit_parts.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses fieldTouchObjectClass{classOf<FieldTouchObject>};

void FieldTouchObject::describe(Class<FieldTouchObject> c)
{
    c.fields<&FieldTouchObject::touchActionName, &FieldTouchObject::touchEffectName>();
}

void FieldTouchObject::SetTouchObject(const s_TouchPlayItem& item)
{
    itemIndex = item.index;
    reward = item.reward_item;
    sound = item.sound;
    // Without this, an object that held a gift before would still take the gift path.
    giver = {};
    touching = false;
}

// Leaves reward and sound alone, since OpenGift gets the contents from the server and has its own
// sound.
void FieldTouchObject::SetSocialGiftObject(const s_SocialGiftItem& gift)
{
    itemIndex = gift.index;
    giver = gift.gift_friend;
    touching = false;
}

void FieldTouchObject::TouchOnPlay()
{
    // The exchange returns the old value: the first touch gets false and goes on, a later one gets
    // true and leaves. So nothing is booked twice while the object is still there.
    if (std::exchange(touching, true))
        return;
    if (giver.hcare_friendID > 0)
    {
        start(OpenGift());
        if (friendPhoto_Gobj)
            friendPhoto_Gobj->destroy();
        return;
    }
    HVSoundManager::Instance()->StartSound(sound);
    Bounce();
    AddInvenItem(reward, {.IsUpdateServer = true, .saveType = e_SaveActivityType::TOUCHPLAY, .saveList = {itemIndex}});
    DBSend_UIStatusCheck(StatusKind::TouchPlay, false, 0, false);
    start(TouchPlayOpen(reward));
}

void FieldTouchObject::Bounce()
{
    const auto model = PartOf<touch_model_script>(object());
    if (!model)
        return;
    model->Play(touchActionName, 1);
    model->CreateEffect(touchEffectName);
}

Sequence FieldTouchObject::OpenGift()
{
    constexpr int openSound = 126;
    const s_RewardItemData inside = co_await DBSend_GetSocialGiftReward(giver.hcare_friendID);
    if (inside.reward_kind == e_RewardType::None)
        co_return object().destroy(); // it was taken elsewhere
    HVSoundManager::Instance()->StartSound(openSound);
    Bounce();
    UiTextHudDepth(object(), giver.hcare_NickName, overScreens);
    co_await TouchPlayOpen(inside);
}

// It is the player's already. The rest goes once it has flown out.
Sequence FieldTouchObject::TouchPlayOpen(s_RewardItemData inside)
{
    FlyReward(object(), inside);
    co_await seconds(1);
    // TransPlay also sees to the removal; an object without that script would stay, so it is
    // destroyed here.
    if (const auto fading = object().get<TransObjectScript>())
        fading->TransPlay(true);
    else
        object().destroy();
}

} // namespace quillhaven
