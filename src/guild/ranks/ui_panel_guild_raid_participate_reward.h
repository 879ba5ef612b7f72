// Rewards for taking part in the raid: one for each step of attacks.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildRaidParticipateReward : public Component
{
public:
    void SetItem(int step, const s_RewardItemData&, int needed, bool isAccepted);

    static void describe(Class<GuildRaidParticipateReward>);

private:
    void ClickItem();

    int gDataIdx = 0;
    bool gIsCheckReward = false; // it can be taken
    Ref<Object> gCheckObj, gAcceptObj;
    Ref<Button> gAcceptBtn;
    Ref<TextureView> gRewardTex;
    Ref<Label> gAmountLabel, gStepLabel;
};

class UIPanelGuildRaidParticipateReward : public HVUIPanelInterface
{
public:
    void StartUI();
    void AccpetReward(int step);

    void ExitBtnClick() override;
    void SystemCloseCall() override { Leave(false); }

    static void describe(Class<UIPanelGuildRaidParticipateReward>);

private:
    void ShowSteps();
    Sequence TakeReward(int stepPoints);
    void Leave(bool isForceMoveToField); // of the raid, too: a new one has begun

    std::vector<Ref<GuildRaidParticipateReward>> gParticipateRewardList;
    Ref<Slider> gProgressSlider;
};

// How far the bar is when the marks of the steps stand side by side, each a fifth further.
float ShareOfSteps(int points, const std::vector<int>& steps);

} // namespace quillhaven
