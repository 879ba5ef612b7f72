// The player on the road to cross: hops from column to column and from row to row, rides on rafts, and can drown, be
// run over or be carried away.
#pragma once

#include "minigames/crossing/cross_map_tile.h"

namespace quillhaven
{

class CrossMiniGame;

enum class eCrossDeadType
{
    NONE,
    TIME_OVER,
    WATER_DEAD,
    COLLISION,
};

class CrossPlayerChracter : public Component
{
public:
    enum eCharJumpDir
    {
        Foward,
        Left,
        Right,
    };

    bool IsCanRebirth = false; // the first accident isn't the last

    void MakeChar(const Ref<CrossMiniGame>&);
    void JumpReady(); // a finger has come down
    void JumpAction(eCharJumpDir);
    void Step(float time);
    void TimeOver();

    bool IsJumping() const { return hop.lasts; }

    static void describe(Class<CrossPlayerChracter>);

private:
    struct Target
    {
        Ref<CrossMapTile> row; // none: there is no way
        float x = 0;
        Ref<CrossWaterFootBoard> board;

        vec3 Place(float groundOffset) const;
        bool IsWater() const { return !board && row->gMapType == CrossMapTile::WATER_FOOT; }
    };

    struct sCrossPlayerSound
    {
        int gJumpNum = 0, gCollisionNum = 0, gDrownNum = 0;

        static void describe(Class<sCrossPlayerSound>);
    };

    Target Find(eCharJumpDir) const;
    void Turn(eCharJumpDir);
    void SetAnimationTrigger(const std::string& trigger);
    void Hop(float time);
    void JumpEnd();
    void StandAt(vec3 place);
    void MeetOthers(); // carts, clovers, and the edge
    void WaterGameOver();
    void CollisionGameOver(vec3 dir);
    void GameOver(eCrossDeadType);

    Ref<Object> gCharParentTrf, shade;
    vec3 size{1, 2, 1};
    std::vector<vec3> gJumpRotList; // by eCharJumpDir
    std::string gIdleTrigger, gJumpReadyTrigger;
    std::vector<std::string> jumpTriggers; // one of them, by chance
    float gJumpEndYOffset = 0;             // how high one stands on the ground
    vec3 gOverRot{0};                      // how a thrown player turns
    float gOverForce = 20;
    sCrossPlayerSound gPlayerSound;

    Ref<CrossMiniGame> gCrossMiniGame;
    Ref<Object> gCustomCharObj;
    eCharJumpDir gCurrentRot = Foward;
    Target target; // where the player stands, or is about to
    struct
    {
        bool lasts = false;
        eCharJumpDir direction = Foward;
        float time = 0;
        vec3 from{0};
    } hop;
    bool gIsGameOver = false;
};

} // namespace quillhaven
