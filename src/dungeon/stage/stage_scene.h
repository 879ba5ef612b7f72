// What happens on a stage: heroes walk in, monsters wait for them, and both do what the stage is at. The same scene
// stands on a board, in its screen, and in the town.
#pragma once

#include <span>

#include "core/game.h"
#include "dungeon/dungeon_records.h"
#include "dungeon/dungeon_stages.h"
#include "engine/layout.h"

namespace quillhaven
{

class StageScene : public Component
{
public:
    // Who and what is there, still hidden. What stands there already stays.
    void Show(const s_DungeonStageTypeData&, const s_UserDungeonStageData&);
    void Preview(const s_DungeonStageTypeData&); // anew, with the heroes whom it names itself
    void Clear();

    void Pose(e_StagePlay); // the wait for a stage poses nothing
    double WalkIn();        // returns the seconds until they have arrived; 0: there is nobody to walk
    void HideMonsters();    // until the next pose

    static void describe(Class<StageScene>);

private:
    // Whoever or whatever stands there. The stage's type tells in a list of each kind what they do in each play.
    struct Actor
    {
        Ref<Object> model;
        int kind = 0; // of character; 0: a thing
        size_t entry = 0;
    };
    using Actors = std::vector<Actor>;
    using Poses = std::vector<s_ObjPositionData>;

    void MakeScene(const s_DungeonStageTypeData&, int rewardHero);
    void MakeHero(const std::vector<int>& sent);
    void MakeMonster(const Poses&);
    void MakeSubObj(const Poses&);
    void MakeCharObj(const Poses&);
    void Add(Actors&, const LayoutPtr& model, const Ref<Object>& group, int kind, size_t entry);

    bool Place(const Actor&, const Poses&, size_t play) const; // false: it is hidden then
    void Stand(Object& model, vec3 place, int angle) const;
    void PoseHero(const Actor&, size_t play) const;
    void PoseMonster(const Actor&, const s_ObjPositionData&, size_t play) const;
    void PoseThing(const Actor&, const s_ObjPositionData&, size_t play) const;
    void PosePerson(const Actor&, const s_ObjPositionData&, size_t play) const;
    void Aim(const Actor&, const s_ObjPositionData&, size_t play, const Ref<Object>& targets) const;
    void PlayStageEffect(const std::string& name);
    bool WalkIn(const Actors&, const Poses&, std::span<const vec3> from, bool areMonsters) const; // false: nobody does

    Ref<Object> heroGroup, monsterGroup, subModelGroup, subCharGroup, subEffGroup;
    s_DungeonStageTypeData type;
    int rewardHero = 0; // whom the party may win; 0: nobody
    std::vector<int> party;
    Actors heroes, monsters, things, people;
};

} // namespace quillhaven
