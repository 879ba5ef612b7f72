// A gift that comes with a subscription, or with time without advertisements. Held, it tells more.
#pragma once

#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class FixedChargeItem : public Touchable
{
public:
    void SetItem(const s_RewardItemData&);

    void on_press(bool held) override;

    static void describe(Class<FixedChargeItem>);

private:
    s_RewardItemData gRewardData;
    Ref<TextureView> gItemTex;
    Ref<Label> gItemLabel;
};

} // namespace quillhaven
