// The chest of a stage on a board. A number tells how many rewards it holds.
#pragma once

#include "dungeon/stage/reward_chest.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class StageRewardBoxAniScript : public RewardChest
{
public:
    static constexpr const char* prefab = "Prefabs/Q_UI_Prefabs/UI_NewDungeon/StageRewardBoxAni";

    static void describe(Class<StageRewardBoxAniScript>);

private:
    void ShowCount(size_t rewards) override;

    Ref<Label> bottomLabel;
};

} // namespace quillhaven
