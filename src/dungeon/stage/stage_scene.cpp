#include "dungeon/stage/stage_scene.h"

namespace quillhaven
{

void StageScene::Show(const s_DungeonStageTypeData&, const s_UserDungeonStageData&)
{}

void StageScene::Clear()
{}

void StageScene::Pose(e_StagePlay)
{}

double StageScene::WalkIn()
{
    return 0;
}

void StageScene::HideMonsters()
{}

void StageScene::describe(Class<StageScene> c)
{
    using T = StageScene;
    c.field("heroGroup", &T::heroGroup).field("monsterGroup", &T::monsterGroup);
    c.field("subModelGroup", &T::subModelGroup).field("subCharGroup", &T::subCharGroup);
    c.field("subEffGroup", &T::subEffGroup);
}

} // namespace quillhaven
