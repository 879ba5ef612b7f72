/*
 * Runs a round in which a leader walks a grid of 10 by 8 cells and the people it meets join the
 * line behind it. While the round runs, a frame first reads the swipe. Once the leader has reached
 * its cell, what stands there is dealt with, and then the list of cells moves on by one step or
 * the wait before a crash goes on. The people glide after these cells, member i towards cell i, so
 * both lists must stay equally long. A second list keeps the cells before the last step, so that a
 * late turn can take it back.
 */
#include "minigames/tailcatch/tail_catch.h"

#include <algorithm>

#include "custom/costumes.h"
#include "engine/animation/animator.h"
#include "engine/input.h"
#include "engine/random.h"
#include "engine/world.h"
#include "events/season/season_event_manager.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/tailcatch/ui_tail_catch.h"
#include "town/people/figures.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr int footsteps = 52;

} // namespace

const LayoutClasses tailCatchClass{classOf<TailCatch>};

void TailCatch::describe(Class<TailCatch> c)
{
    using T = TailCatch;
    c.fields<&T::groundRoot, &T::cellSize, &T::tailAddEff, &T::tailCutEff, &T::groundCharEff, &T::groundCharActiveEff,
             &T::groundCharAniType1, &T::groundCharAniType2, &T::groundCharAniType4, &T::gameOverAni,
             &T::timeOutGameOverAni>();
}

void TailCatch::SetUI(UITailCatch& screen)
{
    tailCatchUI = &screen;
}

void TailCatch::Reset()
{
    gameOver = true;
    gRunTime = tailCatchUI->GameTime();
}

void TailCatch::StartTailCatch()
{
    gameStarted = gameOver = timeOver = false;
    Gather();
}

// The leader looks where the way will lead.
void TailCatch::Gather()
{
    // The cells must exist before the first wave can keep clear of them and before FindDirect()
    // measures from them. ApplyMaterials() starts that wave, as nobody waits yet. gRunTime is left
    // alone, so whoever begins anew has only the time that remains.
    InitializeSnake();
    ApplyMaterials();
    snakeDirection = FindDirect();
    Face(tailCharList.front(), snakeDirection);
}

void TailCatch::InitializeSnake()
{
    for (auto* things : {&tailCharList, &groundCharInfoList, &groundObjInfoList})
        Clear(*things);
    wave.stop();
    const Cell start{randomInt(3, 5), randomInt(1, areaResolutionY - 1)};
    snakeCoordinates = subSnakeCoordinates = {start};
    tailCharList = {PutPerson(PlayerCharacter, start)};
    tailCharList.front().figure->get<Animator>()->play("Walk");
    timeTmp = 0;
}

void TailCatch::StartGame()
{
    gameStarted = true;
    restart(time, CoTimeRun());
    HVSoundManager::Instance()->StartSound(footsteps, 0.5f);
}

// --- Where the line goes

vec2 TailCatch::WayOf(Direction direction)
{
    // Indexed by Direction, so the order must be that of the enum, as in Face().
    constexpr vec2 ways[]{{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    return ways[direction];
}

TailCatch::Direction TailCatch::DirectionOf(vec2 way)
{
    // Equal parts count as vertical: (3, 3) gives Up. No way at all gives Down, which is why
    // MoveAll() first asks for a length above 0.
    if (std::abs(way.x) > std::abs(way.y))
        return way.x > 0 ? Right : Left;
    return way.y > 0 ? Up : Down;
}

void TailCatch::Face(const s_GroundCharInfo& who, Direction direction)
{
    constexpr float angles[]{0, 180, -90, 90};
    who.figure->setAngles({0, angles[direction], 0});
    lookAway(*who.figure, direction == Up);
}

bool TailCatch::CanStepTo(Cell cell) const
{
    const auto isThere = [cell](const s_GroundCharInfo& thing) { return thing.blockIdx == cell; };
    const auto thing = std::ranges::find_if(groundObjInfoList, isThere);
    // The clover lies among the obstacles but may be walked on. While there is none, cloverPos is
    // -1 and matches no index. People don't block either, for the leader catches them by reaching
    // their cell.
    const bool isFree = thing == groundObjInfoList.end() || thing - groundObjInfoList.begin() == cloverPos;
    return isFree && cell.x >= 0 && cell.x < areaResolutionX && cell.y >= 0 && cell.y < areaResolutionY &&
           std::ranges::find(snakeCoordinates, cell) == snakeCoordinates.end();
}

// The longest way; of equal ones the last.
TailCatch::Direction TailCatch::FindDirect() const
{
    Direction best = Right;
    int longest = -1;
    // With the leader at (3, 6) and no obstacles, Right has 6 free cells, Left 3, Up 1 and Down 6,
    // and Down wins because it is tried later.
    for (const Direction direction : {Right, Left, Up, Down})
    {
        int length = 0;
        while (CanStepTo(snakeCoordinates.front() + Cell(WayOf(direction)) * (length + 1)))
            ++length;
        if (length >= longest)
            longest = length, best = direction;
    }
    return best;
}

void TailCatch::TouchDrag()
{
    constexpr float shortest = 20;
    const auto& touches = input().touches();
    if (touches.size() != 1)
        return;
    const Touch& touch = touches.front();
    if (touch.phase == Touch::Phase::Began)
        firstFingerPosition = touch.at;
    const vec2 way = touch.at - firstFingerPosition, length = glm::abs(way);
    if (std::max(length.x, length.y) <= shortest)
        return;
    const Direction before = snakeDirection;
    // The sign of y is turned because touches count downwards and rows upwards: a drag of (5, -30)
    // becomes Up.
    Turn(DirectionOf({way.x, -way.y}));
    if (snakeDirection != before)
        firstFingerPosition = touch.at; // another swipe may follow at once
}

bool TailCatch::IsNear() const
{
    return glm::distance(tailCharList.front().at, vec2(snakeCoordinates.front())) <= 0.6f;
}

// Who has only just left a cell turns there, not at the next one.
void TailCatch::Turn(Direction direction)
{
    const bool isNear = IsNear();
    const auto& snake = isNear ? snakeCoordinates : subSnakeCoordinates;
    // On the way from (4, 2) to (5, 2), Up means (4, 3) while the leader is at x 4.3, since 0.7
    // remains and that is more than 0.6. At x 4.6 it means (5, 3), and only the direction changes
    // until the leader arrives.
    const Cell target = snake.front() + Cell(WayOf(direction));
    if (direction == snakeDirection || std::ranges::find(snake, target) != snake.end())
        return;
    snakeDirection = direction;
    Face(tailCharList.front(), direction);
    NextTutorial(false);
    if (isNear)
        return;
    // The step under way is taken back for the whole line. If the new cell is blocked, the leader
    // returns to the old one, and on_update() lets the wait begin there.
    snakeCoordinates = subSnakeCoordinates;
    if (CanStepTo(target))
        StepOn();
}

void TailCatch::StepOn()
{
    const Cell target = snakeCoordinates.front() + Cell(WayOf(snakeDirection));
    timeTmp = 0;
    // Each cell passes to the next member and the last is given up: [A, B, C] becomes [N, A, B].
    snakeCoordinates.pop_back();
    snakeCoordinates.insert(snakeCoordinates.begin(), target);
}

// --- A frame

void TailCatch::on_update()
{
    constexpr float arrived = 0.05f;
    if (!gameStarted || gameOver)
        return;
    TouchDrag();
    if (glm::distance(tailCharList.front().at, vec2(snakeCoordinates.front())) < arrived)
    {
        // Join() may lengthen the line here, so the copy is made afterwards. Otherwise a turn that
        // goes back would leave fewer cells than people.
        ApplyMaterials();
        subSnakeCoordinates = snakeCoordinates;
        if (!CanStepTo(snakeCoordinates.front() + Cell(WayOf(snakeDirection))))
        {
            // For a moment the player may still turn.
            const float gameOverDelay = SeasonEventManager::Instance()->gIsTestMiniGame ? 3 : 0.2f;
            // Nobody moves while the way is blocked. A turn to a free way lets StepOn() set this
            // back to 0, a turn to another blocked one doesn't.
            timeTmp += float(Time::frame);
            if (timeTmp >= gameOverDelay)
                EndGame();
            return;
        }
        StepOn();
    }
    MoveAll();
}

// The tail looks where it walks; the leader has done so since the player's last word.
void TailCatch::MoveAll()
{
    const float way = tailCatchUI->charRankSpeed * float(Time::frame);
    for (size_t i = 0; i < tailCharList.size(); ++i)
    {
        s_GroundCharInfo& who = tailCharList[i];
        const vec2 target(snakeCoordinates[i]), rest = target - who.at;
        const float length = glm::length(rest);
        if (i > 0 && length > 0)
            Face(who, DirectionOf(rest));
        who.at = length <= way ? target : who.at + rest * (way / length);
        Place(who);
    }
}

// --- Who and what the leader meets

void TailCatch::ApplyMaterials()
{
    const Cell head = snakeCoordinates.front();
    const auto isMet = [head](const s_GroundCharInfo& thing) { return thing.blockIdx == head; };
    const auto met = std::ranges::find_if(groundCharInfoList, isMet);
    if (met != groundCharInfoList.end())
        Join(size_t(met - groundCharInfoList.begin()));
    if (cloverPos >= 0 && isMet(groundObjInfoList.at(size_t(cloverPos))))
    {
        // The index is given up before the entry goes, because erasing moves the later obstacles
        // down and one of them would become passable.
        const auto clover = groundObjInfoList.begin() + std::exchange(cloverPos, -1);
        tailCatchUI->CloverDrop(clover->charObj->worldPosition());
        ShowEffect(tailAddEff, clover->at);
        clover->charObj->destroy();
        groundObjInfoList.erase(clover);
    }
    // An empty list isn't enough: while a wave is still being set up, the few who have come may
    // already be caught.
    if (!groundCharInfoList.empty() || wave.lasts())
        return;
    Clear(groundObjInfoList);
    restart(wave, GroundCharObjSet());
}

void TailCatch::Join(size_t standing)
{
    s_GroundCharInfo who = groundCharInfoList[standing];
    groundCharInfoList.erase(groundCharInfoList.begin() + ptrdiff_t(standing));
    tailCatchUI->PointDrop(who.charObj->worldPosition());
    ShowEffect(tailAddEff, who.at);
    who.markerEff->destroy();
    // The newcomer shares the last cell at first. With the next step [A, B, B] becomes [N, A, B],
    // so it stays on B while the one ahead walks off.
    snakeCoordinates.push_back(snakeCoordinates.back());
    who.at = vec2(snakeCoordinates.back());
    Place(who);
    who.figure->get<Animator>()->play("Walk");
    tailCharList.push_back(who);
    NextTutorial(true);
}

void TailCatch::TailCut()
{
    SeasonEventManager::Instance()->UpdateMiniGameItemUseState(eMiniItem::TAIL_CUT, true);
    // Rounded up, so the leader stays: of 5 remain 3, of 2 remains 1.
    const size_t remaining = (tailCharList.size() + 1) / 2;
    for (size_t i = remaining; i < tailCharList.size(); ++i)
        ShowEffect(tailCutEff, tailCharList[i].at);
    start(TailCutEnd(remaining));
}

Sequence TailCatch::TailCutEnd(size_t remaining)
{
    co_await seconds(0.5);
    while (tailCharList.size() > remaining)
    {
        tailCharList.back().charObj->destroy();
        tailCharList.pop_back();
    }
    for (auto* cells : {&snakeCoordinates, &subSnakeCoordinates}) // which may have begun anew meanwhile
        cells->resize(std::min(cells->size(), remaining));
}

void TailCatch::NextTutorial(bool tailAdd)
{
    if (IsTutorial)
        tailCatchUI->TutorialText(false, tailAdd);
}

// --- Time, and the end

Sequence TailCatch::CoTimeRun()
{
    while (gRunTime > 0)
    {
        tailCatchUI->UpdateTime(gRunTime);
        co_await nextFrame();
        gRunTime -= float(Time::frame);
    }
    tailCatchUI->UpdateTime(0);
    // Must come before EndGame(), which would otherwise gather a learner's line anew and go on
    // without a clock.
    tailCatchUI->EndTutorial();
    timeOver = true;
    EndGame();
}

// Who is still learning begins anew.
void TailCatch::EndGame()
{
    constexpr int crash = 18;
    if (!timeOver)
        HVSoundManager::Instance()->StartSound(crash);
    if (IsTutorial)
        return Gather();
    gameOver = true;
    time.stop();
    wave.stop();
    HVSoundManager::Instance()->StopEffectSound(footsteps);
    for (const auto& who : tailCharList)
        who.figure->get<Animator>()->play(timeOver ? timeOutGameOverAni : gameOverAni);
    start(CoGameOver());
}

Sequence TailCatch::CoGameOver()
{
    co_await seconds(1);
    tailCatchUI->GameOver();
}

void TailCatch::ExitBtnClick()
{
    MiniGameBase::ExitBtnClick();
    // Leaving in mid-round doesn't pass through EndGame(), so the round and its footsteps are
    // stopped here too.
    gameOver = true;
    HVSoundManager::Instance()->StopEffectSound(footsteps);
}

} // namespace quillhaven
