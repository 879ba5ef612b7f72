// The goals on the way up, step by step. Each is rewarded, and so is a step once all of its goals are.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "ui/ui_panel_interface.h"
#include "user/records/level_rewards.h"

namespace quillhaven
{

class FixedChargeItem;
enum class StatusKind;

class LevelRewardCard : public Component
{
public:
    void ShowGoal(const s_LevelUpContentReward&);

    static void describe(Class<LevelRewardCard>);

private:
    void TakeBtnClick();
    void InfoBtnClick();

    s_LevelUpContentReward goal;
    Ref<TextureView> goalTexture;
    Ref<Label> contentLabel, levelLabel;
    Ref<FixedChargeItem> rewardItem;
    Ref<Object> takeBtn, takenMark, infoBtn;
};

class UIPanelLevelReward : public HVUIPanelInterface
{
public:
    void NormalOpen();         // where the player is
    void ScrollOpen(int step); // at a step, by its place
    void Claim(StatusKind, int reward);

    void on_create() override;

    static void describe(Class<UIPanelLevelReward>);

private:
    void Close() override;
    void ShowClaimed();
    void SetToggleInfo();
    void ShowStep();
    void StepBtnClick();
    int ShownStep() const;

    std::vector<int> steps;
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<Object>> tabMarks, tabDones;
    std::vector<Ref<LevelRewardCard>> cards;
    Ref<TextureView> stepTexture;
    std::vector<Ref<FixedChargeItem>> stepItems;
    Ref<Object> stepBtn, stepDone, stepHint;
};

// What one of the goals is.
class UIPanelLevelRewardPopup : public HVUIPanelInterface
{
public:
    void StartLevelRewardPopup(const s_LevelUpContentReward&);

    static void describe(Class<UIPanelLevelRewardPopup>);

private:
    void OkBtnClick();

    s_LevelUpContentReward goal;
    Ref<Label> titleLabel, popupLabel, okLabel;
    std::vector<Ref<TextureView>> popupTextures;
    Ref<FixedChargeItem> rewardItem;
};

} // namespace quillhaven
