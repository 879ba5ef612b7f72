// The quests on the HUD, with a balloon for the one that matters now.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "heroes/flying_effect.h"

namespace quillhaven
{

class MainQuest : public Component
{
public:
    Ref<Object> questBalloon;
    bool IsBalloonShown() const { return questBalloon && questBalloon->active(); }

    s_EffectCtrlData cur_EffectCtrl; // what flies to a quest that begins

    void MainQuestSet() {} // shows the quests, and the balloon of the one that waits for the player
    void InitQuestItemForPindleRestart() {}
    void LevelRewardEffect() {}
};

} // namespace quillhaven
