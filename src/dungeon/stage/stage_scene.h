// What happens on a stage: heroes walk in, monsters wait for them, and both do what the stage is at. The same scene
// stands on a board, in its screen, and in the town.
#pragma once

#include "core/game.h"
#include "dungeon/dungeon_records.h"
#include "dungeon/dungeon_stages.h"
#include "engine/classes.h"

namespace quillhaven
{

class StageScene : public Component
{
public:
    // Who and what is there, still hidden. What stands there already stays.
    void Show(const s_DungeonStageTypeData&, const s_UserDungeonStageData&);
    void Clear();

    void Pose(e_StagePlay); // the wait for a stage poses nothing
    double WalkIn();        // returns the seconds until they have arrived; 0: there is nobody to walk
    void HideMonsters();    // until the next pose

    static void describe(Class<StageScene>);

private:
    Ref<Object> heroGroup, monsterGroup, subModelGroup, subCharGroup, subEffGroup;
};

} // namespace quillhaven
