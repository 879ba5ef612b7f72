// What is seen of the road. It drifts on by itself, follows the player and waits for who falls behind. There is no
// camera: the road moves below the screen.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class CrossPlayerChracter;

class CrossCamera : public Component
{
public:
    static constexpr float behind = 14; // what is farther back than this is out of sight

    void Reset(const Ref<CrossPlayerChracter>&);
    void GameStart() { gIsMove = true; }
    void SetJumpSpeed(bool isJumping) { isQuick = isJumping; }
    void ChangeSmooth(bool isMove, float speed) { gXSmooth = isMove ? speed : 0; }
    void GameOver() { gIsMove = false; }
    void GameOverQuake() { start(Quake()); }
    void ExitGame() { stopSequences(); }
    void Step(float time);

    vec3 Place() const { return place; }

private:
    void Show(vec3 offset = vec3(0)) { object().setPosition(-place - offset); }
    Sequence Quake();

    Ref<CrossPlayerChracter> gPlayer;
    vec3 place{0};
    float gXSmooth = 0; // how quickly it follows a player on a raft; 0: as usual
    bool gIsMove = false, isQuick = false;
};

} // namespace quillhaven
