/*
 * Shows the number of rewards on a stage's chest, as "X 3" for three, and has touches on the
 * chest's TapArea call BoxClick.
 */
#include "dungeon/stage/stage_reward_box_ani_script.h"

#include "engine/text.h"

namespace quillhaven
{

const LayoutClasses stageRewardBoxAniClass{classOf<StageRewardBoxAniScript>};

void StageRewardBoxAniScript::describe(Class<StageRewardBoxAniScript> c)
{
    c.base<RewardChest>().field<&StageRewardBoxAniScript::bottomLabel>();
    c.click("TapArea", &StageRewardBoxAniScript::BoxClick);
}

void StageRewardBoxAniScript::ShowCount(size_t rewards)
{
    bottomLabel->text = "X " + toText(rewards);
}

} // namespace quillhaven
