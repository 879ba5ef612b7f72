#include "minigames/runner/runner_player.h"

#include <array>

#include "core/game_res_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/ui/tween.h"
#include "town/people/character_script.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses runnerPlayerClass{classOf<RunnerPlayer>};

void RunnerPlayer::describe(Class<RunnerPlayer> c)
{
    c.fields<&RunnerPlayer::gCharParentTrf, &RunnerPlayer::gShadow>();
}

void RunnerPlayer::MakeChar()
{
    gCustomCharObj = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(gCharParentTrf, PlayerCharacter);
    gCustomCharObj->get<CharacterScript>()->EnableShadow(false); // it has one on the ground
    animator = gCustomCharObj->get<Animator>();
    animator->setController(GameResManager::Instance()->LoadAniControllerResAssetBundle(
        e_ResourceType::MINIGAME, "RunnerPlayerAnimator", "Runner"));
    ChangePlayerState(READY);
}

void RunnerPlayer::ExitBtnClick()
{
    stopSequences();
    if (gCustomCharObj)
        gCustomCharObj->destroy();
    gCustomCharObj = nullptr;
    gPlayerState = NONE;
    gCharParentTrf->setPosition(vec3(0));
}

void RunnerPlayer::ChangePlayerState(ePlayState state)
{
    constexpr float gJumpHeight = 5, gDoubleJumpHeight = 3;
    constexpr double gJumpTime = 1, gDoubleJumpTime = 0.5;
    constexpr int hop = 15, higher = 103;
    constexpr std::array names{"READY", "RUN", "JUMP", "DOUBLE_JUMP", "DRIFT"};
    const bool isInAir = gPlayerState == JUMP || gPlayerState == DOUBLE_JUMP;
    if (state == JUMP && gPlayerState == JUMP)
        state = DOUBLE_JUMP;
    else if (state == gPlayerState || isInAir)
        return;
    gPlayerState = state;
    if (state == JUMP || state == DOUBLE_JUMP)
        HVSoundManager::Instance()->StartSound(state == JUMP ? hop : higher);
    if (state == JUMP)
        restart(jump, Jump(gJumpTime / 2, gJumpTime / 2, gJumpHeight));
    else if (state == DOUBLE_JUMP)
        restart(jump, Jump(gDoubleJumpTime / 2, gDoubleJumpTime / 2 + gJumpTime / 4, Height() + gDoubleJumpHeight));
    animator->play(names[size_t(state)]);
}

Sequence RunnerPlayer::Jump(double up, double down, float height)
{
    PositionTween::begin(*gCharParentTrf, up, {0, height, 0});
    ScaleTween::begin(*gShadow, up, vec3(0.5f));
    co_await seconds(up);
    PositionTween::begin(*gCharParentTrf, down, vec3(0));
    ScaleTween::begin(*gShadow, down, vec3(1));
    co_await seconds(down);
    gPlayerState = NONE; // it has landed
    ChangePlayerState(RUN);
}

void RunnerPlayer::Duck()
{
    if (gPlayerState != RUN)
        return;
    ScaleTween::begin(*gCustomCharObj, 0, {1.1f, 0.8f, 1});
    ScaleTween::begin(*gCustomCharObj, 0.15, vec3(1));
}

void RunnerPlayer::Fall()
{
    constexpr double time = 0.35;
    PositionTween::begin(*gCharParentTrf, time, vec3(0));
    RotationTween::begin(*gCustomCharObj, time, {0, 0, -90});
}

Box RunnerPlayer::Body() const
{
    constexpr vec3 size{0.7f, 1.8f, 1};
    return {{0, Height() + size.y / 2, 0}, size};
}

} // namespace quillhaven
