// The chest of a stage that has succeeded, on a board.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct s_UserDungeonStageData;

class StageRewardBoxAniScript : public Component
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/StageRewardBoxAni";

    std::function<void()> RewardBoxExitCallback; // the rewards were shown

    void StartRewardBoxAni(int /*board*/, const s_UserDungeonStageData&) {}
};

} // namespace quillhaven
