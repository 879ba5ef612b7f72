// The player's own mission for the guild, on the HUD. Touched, it tells more in a bubble.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class GuildCoworkInfo : public Component
{
public:
    void ShowMyMissionInfo(); // as HVGuildManager has it
    void ShowMyMissionBubble();
    void HideMyMissionBubble();

    void on_update() override; // sees when time has run out
    void on_hidden() override { HideMyMissionBubble(); }

    static void describe(Class<GuildCoworkInfo>);

private:
    Sequence CloseBubble();

    Ref<Object> statusFail, statusComplete;
    Ref<Object> coworkBubbleObj;
    Ref<Object> bubbleMissionObj, bubbleButtonObj; // in it: what there is to do, or that it is over
    Ref<Sprite> iconSprite;
    Ref<TextureView> iconTexture;
    Ref<Slider> guageValue;
    Ref<Label> guageLabel, titleName, missionTime, missionReward;
    Running closing, hearing;
};

} // namespace quillhaven
