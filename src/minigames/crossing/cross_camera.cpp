/*
 * Keeps a place on the road and shows it by shifting its own object the opposite way, so whatever
 * hangs below it moves on the screen. Reset has to come before GameStart, because a moving Step
 * reads the player's position. The quake adds its offset only when showing and leaves the place
 * alone.
 */
#include "minigames/crossing/cross_camera.h"

#include <algorithm>

#include "engine/random.h"
#include "engine/world.h"
#include "minigames/crossing/cross_player_chracter.h"
#include "minigames/mini_game_balance.h"

namespace quillhaven
{

const LayoutClasses crossCameraClass{classOf<CrossCamera>};

void CrossCamera::Reset(const Ref<CrossPlayerChracter>& player)
{
    gPlayer = player;
    place = vec3(0);
    gXSmooth = 0;
    gIsMove = isQuick = false;
    Show();
}

void CrossCamera::Step(float time)
{
    if (!gIsMove)
        return;
    constexpr float mostBehind = 3; // then it waits
    const s_CrossGameData& balance = gCrossGameData.first();
    const vec3 away = gPlayer->object().position() - place;
    if (std::abs(away.x) >= balance.cameraXCheckOffset)
    {
        const float step = time * (gXSmooth > 0 ? gXSmooth : balance.cameraXMoveInterpol);
        place.x =
            std::clamp(place.x + std::copysign(step, away.x), -balance.cameraXLeftLimit, balance.cameraXRightLimit);
    }
    // Behind means a negative away.z: with the player at z 10 and the view at 13.5 it is -3.5, and
    // the drift stops until the player comes closer.
    if (away.z > -mostBehind)
    {
        const float hurry = std::abs(away.z) >= balance.cameraZCheckOffset ? 1.5f : 1;
        place.z += time * hurry * (isQuick ? balance.cameraJumpSpeed : balance.cameraMoveSpeed);
    }
    Show();
}

Sequence CrossCamera::Quake()
{
    const s_CrossGameData& balance = gCrossGameData.first();
    for (double time = 0; time <= balance.cameraDeathTime; time += Time::frame)
    {
        const vec3 offset(randomFloat(-1, 1), randomFloat(-1, 1), randomFloat(-1, 1));
        Show(offset * balance.cameraDeathOffset);
        co_await nextFrame();
    }
    // Without this the road would stay shifted by the last random offset.
    Show();
}

} // namespace quillhaven
