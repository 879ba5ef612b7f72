// A reward on a popup: its picture, how many, and what it is.
#pragma once

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class RewardPopupItem : public Component
{
public:
    static RewardPopupItem& Add(Object& group, const s_RewardItemData&);
    void Show(const s_RewardItemData&);
    const s_RewardItemData& Reward() const { return reward; }

    static void describe(Class<RewardPopupItem>);

private:
    Ref<TextureView> icon;
    Ref<Label> amount, itemName;
    s_RewardItemData reward;
};

} // namespace quillhaven
