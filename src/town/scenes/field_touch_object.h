// On what stands in the player's town for one touch: a small find, or a friend's gift.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "social/friends/social_gifts.h"

namespace quillhaven
{

struct s_TouchPlayItem;

class FieldTouchObject : public Component
{
public:
    int itemIndex = 0;            // its row; 0: none yet
    Ref<Object> friendPhoto_Gobj; // of who brought the gift

    void SetTouchObject(const s_TouchPlayItem&);
    void SetSocialGiftObject(const s_SocialGiftItem&);

    void TouchOnPlay();

    static void describe(Class<FieldTouchObject>);

private:
    void Bounce();
    Sequence OpenGift();
    Sequence TouchPlayOpen(s_RewardItemData);

    s_HomeCareFriend giver; // 0: it is no gift
    s_RewardItemData reward;
    int sound = 0;
    bool touching = false; // once is enough
    std::string touchActionName = "open", touchEffectName = "Eff_CompLight";
};

} // namespace quillhaven
