/*
 * Moves the player by hops and finds out how each one ends. JumpAction picks a target and starts a
 * hop; Step then carries the player along it, or keeps them on the target between hops, and looks
 * for carts, clovers and the edge. The landing decides between drowning, a dip of the raft and a
 * score. MakeChar has to come first, as the rest relies on the game and on a row in the target.
 * Drowning, collisions and lost time all end in GameOver, which stops further steps.
 */
#include "minigames/crossing/cross_player_chracter.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/animation/animator.h"
#include "engine/random.h"
#include "engine/ui/tween.h"
#include "minigames/crossing/cross_camera.h"
#include "minigames/crossing/cross_map_tile_controller.h"
#include "minigames/crossing/cross_mini_game.h"
#include "town/people/figures.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

const s_CrossGameData& Balance()
{
    return gCrossGameData.first();
}

vec3 DirectionFrom(vec3 from, vec3 to, float up)
{
    // The difference in height is ignored and `up` takes its place. As long as that isn't 0, two
    // places right above each other still give a direction instead of a division by zero.
    const vec3 way(to.x - from.x, up, to.z - from.z);
    return glm::normalize(way);
}

} // namespace

const LayoutClasses crossPlayerClass{classOf<CrossPlayerChracter>};

void CrossPlayerChracter::sCrossPlayerSound::describe(Class<sCrossPlayerSound> c)
{
    using T = sCrossPlayerSound;
    c.fields<&T::gJumpNum, &T::gCollisionNum, &T::gDrownNum>();
}

void CrossPlayerChracter::describe(Class<CrossPlayerChracter> c)
{
    using T = CrossPlayerChracter;
    c.fields<&T::gCharParentTrf, &T::shade, &T::size, &T::gJumpRotList, &T::gIdleTrigger, &T::gJumpReadyTrigger,
             &T::jumpTriggers>();
    c.fields<&T::gJumpEndYOffset, &T::gOverRot, &T::gOverForce, &T::gPlayerSound>();
}

void CrossPlayerChracter::MakeChar(const Ref<CrossMiniGame>& crossGame)
{
    gCrossMiniGame = crossGame;
    // The road must be laid by now: StandAt below takes the height and depth of the player from
    // this row.
    target = {.row = crossGame->MapTiles()->RowAt(0)};
    gCustomCharObj = HVCharCustomizeManager::Instance()->GetCopyCustomCharSetParent(gCharParentTrf, PlayerCharacter);
    gCustomCharObj->get<Animator>()->setController(GameResManager::Instance()->LoadAniControllerResAssetBundle(
        e_ResourceType::MINIGAME, "CrossPlayerAnimator", "Cross"));
    gCharParentTrf->setAngles(gJumpRotList.at(Foward));
    lookAway(*gCustomCharObj, true);
    StandAt(target.Place(gJumpEndYOffset));
}

void CrossPlayerChracter::SetAnimationTrigger(const std::string& trigger)
{
    gCustomCharObj->get<Animator>()->play(trigger);
}

// --- Hops

void CrossPlayerChracter::JumpReady()
{
    if (!gIsGameOver && !hop.lasts)
        SetAnimationTrigger(gJumpReadyTrigger);
}

void CrossPlayerChracter::JumpAction(eCharJumpDir dir)
{
    if (gIsGameOver || hop.lasts)
        return;
    const Target next = Find(dir);
    // The press may have put the character into its ready pose, so a hop that leads nowhere brings
    // it back to idle. The old target stays.
    if (!next.row)
        return SetAnimationTrigger(gIdleTrigger);
    HVSoundManager::Instance()->StartSound(gPlayerSound.gJumpNum);
    SetAnimationTrigger(anyOf(jumpTriggers));
    Turn(dir);
    if (dir == Foward)
        gCrossMiniGame->Camera()->SetJumpSpeed(true);
    target = next;
    // The whole record is replaced, which also sets its time back to 0.
    hop = {.lasts = true, .direction = dir, .from = object().position()};
}

CrossPlayerChracter::Target CrossPlayerChracter::Find(eCharJumpDir dir) const
{
    constexpr float column = CrossMapTileController::gXOffset;
    // How far a raft or a column may lie from the wished x: with columns 2 apart and a frontColX
    // of 1 it would be 1.5.
    const float reach = (column + Balance().frontColX) / 2;
    const float x = object().position().x + (dir == Right ? column : dir == Left ? -column : 0);
    const float ahead = dir == Foward ? CrossMapTileController::gZOffset : 0;
    const auto row = gCrossMiniGame->MapTiles()->RowAt(target.row->Z() + ahead);
    if (!row)
        return {};
    // Rafts come before columns. On a water row without one in reach, an open column is still a
    // valid target, and the landing there drowns the player.
    if (const auto board = row->BoardAt(x, reach))
        return {row, x, board};
    const int nearest = row->ColumnAt(x), next = nearest + (row->ColumnX(nearest) > x ? 1 : -1);
    for (const int open : {nearest, next})
        if (std::abs(row->ColumnX(open) - x) < reach && !row->Blocks().at(size_t(open)).gIsHasBlockObj)
            return {row, row->ColumnX(open), {}};
    return {};
}

vec3 CrossPlayerChracter::Target::Place(float groundOffset) const
{
    // Asked anew in each step, so a raft that moves takes its player along, and a hop towards it
    // ends where it is by then.
    if (board)
        return board->Body().centre + vec3(0, board->gYOffset, 0);
    return {x, groundOffset, row->Z()};
}

void CrossPlayerChracter::Turn(eCharJumpDir dir)
{
    // The new direction is stored and the old one compared, so a second hop the same way starts no
    // tween.
    if (std::exchange(gCurrentRot, dir) == dir)
        return;
    RotationTween::begin(*gCharParentTrf, Balance().rotInterpolTime, gJumpRotList.at(dir));
    lookAway(*gCustomCharObj, dir == Foward);
}

void CrossPlayerChracter::Step(float time)
{
    if (gIsGameOver)
        return;
    if (hop.lasts)
        Hop(time);
    else
        StandAt(target.Place(gJumpEndYOffset));
    // The landing may just have drowned the player; a second accident in the same step must not
    // follow.
    if (!gIsGameOver)
        MeetOthers();
}

void CrossPlayerChracter::Hop(float time)
{
    hop.time += time;
    // Capped at 1, so the hop ends exactly on its target and the comparison below is sure to hold.
    const float share = std::min(hop.time / Balance().jumpTime, 1.f);
    // An arc that is 0 at both ends: a quarter of the way gives 0.75 of jumpHeight, half of it the
    // full height.
    const float height = Balance().jumpHeight * 4 * share * (1 - share);
    StandAt(glm::mix(hop.from, target.Place(gJumpEndYOffset), share) + vec3(0, height, 0));
    if (share == 1)
        JumpEnd();
}

void CrossPlayerChracter::StandAt(vec3 place)
{
    object().setPosition(place);
    object().get<Widget>()->depth = CrossMapTileController::DepthAt(place.z);
    // Lowered by as much as the player is up, so that the shadow stays on the ground during a hop.
    shade->setPosition({0, -place.y, 0});
}

void CrossPlayerChracter::JumpEnd()
{
    hop.lasts = false;
    const auto& camera = gCrossMiniGame->Camera();
    camera->SetJumpSpeed(false);
    camera->ChangeSmooth(bool(target.board), target.board ? target.board->gMoveSpeed : 0);
    SetAnimationTrigger(gIdleTrigger);
    // Leaves before the score, so a hop into the water earns nothing.
    if (target.IsWater())
        return WaterGameOver();
    if (target.board)
        target.board->SetPlayerOn();
    if (hop.direction == Foward)
        gCrossMiniGame->GameScore(1);
}

// --- What happens on the way

void CrossPlayerChracter::MeetOthers()
{
    const vec3 place = object().position();
    const Box body{place, size};
    // Half a column short of the offset: a deathZoneOffset of 4 puts the edge at 3.5 columns from
    // the middle.
    const float edge = CrossMapTileController::gXOffset * (float(Balance().deathZoneOffset) - 0.5f);
    // The sign is turned round, so the player is thrown back towards the middle.
    if (std::abs(place.x) > edge)
        return CollisionGameOver({std::copysign(0.9f, -place.x), 0.45f, 0});
    for (const auto& row : gCrossMiniGame->MapTiles()->Rows())
    {
        // Between two rows both are near enough to count; standing right on one, its neighbours
        // are not.
        if (std::abs(row->Z() - place.z) >= CrossMapTileController::gZOffset)
            continue;
        if (const auto clover = row->Clover(); clover && Overlap(body, clover->Body()))
        {
            gCrossMiniGame->AddClover(clover->object(), clover->IsDouble());
            row->CloverRetrieve();
        }
        if (row->gMapType == CrossMapTile::GROUND_NPC)
            for (const auto& cart : row->Travellers())
                if (Overlap(body, cart->Body()))
                    return CollisionGameOver(DirectionFrom(cart->Body().centre, place, 0.3f));
    }
}

void CrossPlayerChracter::WaterGameOver()
{
    HVSoundManager::Instance()->StartSound(gPlayerSound.gDrownNum);
    gCrossMiniGame->WaterDeadParticle(object().position());
    shade->setActive(false);
    ScaleTween::begin(*gCharParentTrf, 0.25, vec3(0));
    GameOver(eCrossDeadType::WATER_DEAD);
}

void CrossPlayerChracter::CollisionGameOver(vec3 dir)
{
    constexpr float flight = 0.4f;
    HVSoundManager::Instance()->StartSound(gPlayerSound.gCollisionNum);
    shade->setActive(false);
    // The force is a speed: with 20 and a direction of length 1, the player flies 8 units in 0.4
    // s.
    PositionTween::begin(object(), flight, object().position() + dir * gOverForce * flight);
    RotationTween::begin(*gCharParentTrf, flight, gCharParentTrf->angles() + gOverRot);
    gCrossMiniGame->Camera()->GameOverQuake();
    GameOver(eCrossDeadType::COLLISION);
}

void CrossPlayerChracter::TimeOver()
{
    object().setActive(false);
    // A second wind doesn't help against the clock, so GameOver has to take the way to the end.
    IsCanRebirth = false;
    GameOver(eCrossDeadType::TIME_OVER);
}

void CrossPlayerChracter::GameOver(eCrossDeadType deadType)
{
    gIsGameOver = true;
    if (IsCanRebirth)
        return gCrossMiniGame->Rebirth();
    // The reason is told first, so that it is known when the play ends.
    gCrossMiniGame->SetGameOverType(deadType);
    gCrossMiniGame->EndGame();
}

} // namespace quillhaven
