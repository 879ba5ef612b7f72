// What a box of the race has brought.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"

namespace quillhaven
{

class GuildGameRewardPopConfirm : public Component
{
public:
    void StartGuildGameRewardPopConfirm(const s_RewardItemData&); // which the player has already
    void ExitBtnClick();                                          // it flies to the HUD

    static void describe(Class<GuildGameRewardPopConfirm>);

private:
    s_RewardItemData rewardItemData;
    Ref<TextureView> itemTexture;
    Ref<Label> itemLabel;
    Ref<ScaleTween> tweenScale;
};

} // namespace quillhaven
