// The quests on the HUD, with a balloon for the one that matters now.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class MainQuest : public Component
{
public:
    Ref<Object> questBalloon;
    bool IsBalloonShown() const { return questBalloon && questBalloon->active(); }

    void InitQuestItemForPindleRestart() {}
    void LevelRewardEffect() {}
};

} // namespace quillhaven
