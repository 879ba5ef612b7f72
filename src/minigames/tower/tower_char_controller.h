// Who is at the tower: the player stands on top and hops over what slides by, a herald at each side pushes it away.
// They share their parent's units, storeys, and sink with the tower.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace engine
{
class Animator;
}

namespace quillhaven
{

class TowerBlock;
class TowerController;

class TowerCharacter : public Component
{
public:
    void Init(vec3 place);
    void Meet(bool touched); // by the sliding block, in this frame
    void CharJumpToTop(vec3 place);
    void ExitBtnClick();

    static void describe(Class<TowerCharacter>);

private:
    Sequence CoJump();

    double gJumpSpeed = 2, gJumpToTopTime = 0.3;
    float gJumpHeight = 1.5;
    Ref<Object> gCharParentTrf, gCharObj;
    vec3 gJumpPrevPos{0}; // where it stands
    bool isTouched = false;
    Running motion;
};

class TowerNPC : public Component
{
public:
    enum eTowerNPCDirType
    {
        NONE = -1,
        LEFT,
        RIGHT,
    };

    void Init();
    void Meet(const TowerBlock* touching); // null: none
    void SetBlock() { gIsCanPush = true; }
    void ExitBtnClick();

    static void describe(Class<TowerNPC>);

private:
    Sequence CoPushAni();

    eTowerNPCDirType gTowerNPCDir = NONE; // the side of the tower
    Ref<Object> gNPCObj;
    Ref<Animator> gAnimator;
    bool gIsCanPush = false;
    Running push;
};

class TowerCharController : public Component
{
public:
    void Init();
    void SetBlock(vec3 blockPos); // one has come to lie there, in the world
    void ExitBtnClick();

    void on_create() override;
    void on_late_update() override; // after the block has moved
    static void describe(Class<TowerCharController>);

private:
    Sequence CoSetBlock();

    Ref<TowerController> gTowerController;
    Ref<TowerCharacter> gPlayerCharacter;
    Ref<TowerNPC> gLeftNPC, gRightNPC;
    double gNPCUpTime = 0.2;
    vec3 gPlayerInitPos{0}, gLeftInitPos{0}, gRightInitPos{0};
    float storeys = 0; // that the heralds have risen
    Running rise;
};

} // namespace quillhaven
