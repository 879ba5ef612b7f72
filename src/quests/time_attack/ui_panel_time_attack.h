// Three missions against the clock, of which the player takes one.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "quests/time_attack/time_attack.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;

class TimeAttackCard : public Component
{
public:
    void SetCard(const s_TimeAttackMissionData&, const std::string& picture);

    static void describe(Class<TimeAttackCard>);

private:
    void PickBtnClick();

    int slot = 0;
    Ref<TextureView> cardTexture, missionTexture, rewardTexture;
    Ref<Label> missionLabel, amountLabel, timeLabel, rewardLabel;
};

class UIPanelTimeAttack : public HVUIPanelInterface
{
public:
    void StartTimeAttack(); // with the cards that the server has dealt
    void Pick(int slot);

    static void describe(Class<UIPanelTimeAttack>);

private:
    Ref<Label> titleLabel;
    Ref<Countdown> seasonTimeLabel;
    Ref<TextureView> backTexture, ribbonTexture, iconTexture;
    std::vector<Ref<TimeAttackCard>> cards;
};

} // namespace quillhaven
