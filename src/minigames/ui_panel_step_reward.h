// What the steps of the mini-game that is on bring, and what comes after the last one again and again.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class PostRewardItem;

class MiniGameStepPrize : public Component
{
public:
    void Show(int step, const std::string& points, const std::vector<s_RewardItemData>&);

    static void describe(Class<MiniGameStepPrize>);

private:
    Ref<Label> stepLabel, pointLabel;
    std::vector<Ref<PostRewardItem>> goods;
};

class MiniGameStepRewardWrapContent : public VKScroll
{
public:
    void ShowSteps(const s_MiniGameEventData&);

    static void describe(Class<MiniGameStepRewardWrapContent> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    s_MiniGameEventData event;
};

class UIPanelStepReward : public HVUIPanelInterface
{
public:
    void StartMiniGameStepReward();

    static void describe(Class<UIPanelStepReward>);

private:
    Ref<MiniGameStepRewardWrapContent> rewardScroll;
};

} // namespace quillhaven
