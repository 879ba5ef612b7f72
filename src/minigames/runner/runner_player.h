// Whom the player has dressed, on the run: a tap jumps, once more in the air, and a finger that rests slows down.
#pragma once

#include "engine/animation/animator.h"
#include "minigames/boxes.h"

namespace quillhaven
{

class RunnerPlayer : public Component
{
public:
    enum ePlayState
    {
        NONE = -1,
        READY,
        RUN,
        JUMP,
        DOUBLE_JUMP,
        DRIFT,
    };

    void MakeChar();
    void ChangePlayerState(ePlayState);
    void Duck(); // on the ground: it is about to jump, or to slow down
    void Fall();
    void ExitBtnClick();

    bool IsRunning() const { return gPlayerState > READY; }
    bool IsSlow() const { return gPlayerState == DRIFT; }
    float Height() const { return gCharParentTrf->position().y; }
    Box Body() const; // as seen from the ground below

    static void describe(Class<RunnerPlayer>);

private:
    Sequence Jump(double up, double down, float height);

    Ref<Object> gCharParentTrf, gCustomCharObj, gShadow;
    Ref<Animator> animator;
    ePlayState gPlayerState = NONE;
    Running jump;
};

} // namespace quillhaven
