// Who walks over the tiles of a stage, and clears what stands in the way.
#pragma once

#include "adventures/continent/ctnt_adv_tile.h"

namespace quillhaven
{

class ContinentAdventure;
class PendingAnswer;

class CtntAgent : public Component
{
public:
    bool moveState = false;

    void StartCtntAgent(int charIndex, CtntAdvPoint);
    bool AgentFind(const CtntAdvTile&) const; // whether there is a way
    void AgentStart(Ref<CtntAdvTile>);        // onto a free tile, else beside it, to clear what stands there

    static void describe(Class<CtntAgent>);

private:
    ContinentAdventure& Map() const;
    void Play(const std::string& type, const std::string& animation, float speed = 1);
    void StandAt(float y);
    void TurnTo(CtntAdvPoint);
    Sequence Walk(Ref<CtntAdvTile> goal, std::vector<CtntAdvPoint> path);
    void ObjectChange(const CtntAdvTile&);
    void Work(bool works);
    Sequence ObjectChangeCor(Ref<CtntAdvTile>, PendingAnswer agreement);
    bool ShowReward(const CtntAdvTile&);
    void TakeReward();
    Sequence ObjectChangeEndCor(Ref<CtntAdvTile>);
    Sequence LiftClouds(std::vector<vec2> places);
    void ObjEnd(int objectType);

    int ctntCharIndex = 0;
    CtntAdvPoint _index;
    Ref<CtntAdvTile> endPoint;
    Running co_Action, clearing;
    Ref<Object> figure; // its model stands in here
    Ref<Object> dust;   // under its feet
};

} // namespace quillhaven
