// Floats over a building that works all by itself, with what it has ready. A touch takes it.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class ItemBalloon : public Touchable
{
public:
    void SetItemBalloon(const FieldUnitPtr&);
    void ClickItemBalloon();

    void on_click() override { ClickItemBalloon(); }

    static void describe(Class<ItemBalloon>);

private:
    FieldUnitPtr mFieldUnit;
    Ref<TextureView> itemBalloon;
};

s_RewardItemData TaskReward(const FieldUnit&); // what such a building hands out
void ShowTaskBalloon(const FieldUnitPtr&);     // in the own town

} // namespace quillhaven
