// How far the player is from the next prize of the mini-game, and what it is.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

class HVItemInfoScript;

class MiniGameStepRewardItem : public Component
{
public:
    void SetStepRewardItemForMain(const s_RewardItemData&);

    static void describe(Class<MiniGameStepRewardItem>);

private:
    Ref<TextureView> itemTexture;
    Ref<Label> itemLabel;
    Ref<HVItemInfoScript> textureTooltipScript;
};

class StepPrizeBoard : public Component
{
public:
    void Show(const s_MiniGameEventData&, int points); // cheap where little has changed

    static void describe(Class<StepPrizeBoard>);

private:
    void ShowPrize(const s_MiniGameEventData&);

    Ref<TextureView> rankingIcon;
    Ref<Label> pointLabel, stepLabel;
    Ref<Slider> progressBar;
    std::vector<Ref<MiniGameStepRewardItem>> rewardItems;
    Ref<Object> repeatMark;
    int event = 0, step = -1, shownPoints = -1;
};

} // namespace quillhaven
