// A gain that rises over the thing in the town that gave it: its icon and how much of it.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class WidgetRowLayout;

class FloatingDropText : public Component
{
public:
    static constexpr int bonus = 1; // a reward's colour

    // For what the HUD counts; other kinds show nothing. It ends by itself.
    void StartFloatingDropText(e_RewardType, const std::string& text, int rewardColor);

    static void describe(Class<FloatingDropText>);

private:
    Sequence Rise();

    Ref<TextureView> itemTexture;
    Ref<Label> itemAmountLabel, itemBounsLabel;
    Ref<WidgetRowLayout> itemGroup;
};

} // namespace quillhaven
