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
    giver = {};
    touching = false;
}

void FieldTouchObject::SetSocialGiftObject(const s_SocialGiftItem& gift)
{
    itemIndex = gift.index;
    giver = gift.gift_friend;
    touching = false;
}

void FieldTouchObject::TouchOnPlay()
{
    if (std::exchange(touching, true))
        return;
    if (giver.hcare_friendID > 0)
    {
        DBSend_GetSocialGiftReward(giver.hcare_friendID, *this);
        if (friendPhoto_Gobj)
            friendPhoto_Gobj->destroy();
        return;
    }
    HVSoundManager::Instance()->StartSound(sound);
    Bounce();
    AddInvenItem(reward, {.IsUpdateServer = true, .saveType = e_SaveActivityType::TOUCHPLAY, .saveList = {itemIndex}});
    DBSend_UIStatusCheck(StatusKind::TouchPlay, false, 0, false);
    start(TouchPlayOpen({reward}));
}

void FieldTouchObject::Bounce()
{
    const auto model = PartOf<touch_model_script>(object());
    if (!model)
        return;
    model->Play(touchActionName, 1);
    model->CreateEffect(touchEffectName);
}

void FieldTouchObject::CallBackSocalGiftReward(const std::vector<s_RewardItemData>& rewards)
{
    constexpr int openSound = 126;
    HVSoundManager::Instance()->StartSound(openSound);
    Bounce();
    UiTextHudDepth(object(), giver.hcare_NickName, overScreens);
    start(TouchPlayOpen(rewards));
}

// These are the player's already. It goes once they have left it.
Sequence FieldTouchObject::TouchPlayOpen(std::vector<s_RewardItemData> rewards)
{
    constexpr double apart = 0.3, closes = 0.7;
    for (const s_RewardItemData& each : rewards)
    {
        FlyReward(object(), each);
        co_await seconds(apart);
    }
    co_await seconds(closes);
    if (const auto fading = object().get<TransObjectScript>())
        fading->TransPlay(true);
    else
        object().destroy();
}

} // namespace quillhaven
