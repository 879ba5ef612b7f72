/*
 * Plays the entrance of a board's boss, or a line that names a condition, over a layer that can be
 * touched to skip it. Both Start methods call Begin to reset the panel and then run one sequence
 * in play. Whether that sequence ends by itself or is cut short by a touch, it goes through
 * FadeOut to ExitUi, which lifts the block on the board and closes the panel. The small class at
 * the end keeps a row of objects moving in an endless loop.
 */
#include "dungeon/screens/ui_panel_dg_start_boss_ani_script.h"

#include <cmath>

#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/ui/tween.h"
#include "heroes/character_models.h"
#include "heroes/hero_widgets.h"
#include "rewards/reward_flights.h"
#include "town/people/char_ani_controller.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr double fading = 0.5;

// Boards without a row enter in silence.
int FanfareOf(int board)
{
    return board == 1 ? 13 : board == 2 ? 14 : 0;
}

} // namespace

const GameScreen<UIPanelDGStartBossAniScript> dgStartBossAniScreen{
    e_UiPanel_DGBoardStartBossAni, "UIPanelDGStartBossAni", {.z = -3500}};
const LayoutClasses dgBossStartLabelAniClass{classOf<DGBossStartLabelAni>};

void UIPanelDGStartBossAniScript::describe(Class<UIPanelDGStartBossAniScript> c)
{
    using T = UIPanelDGStartBossAniScript;
    c.fields<&T::titleGroup, &T::titleLabel, &T::bossGroup, &T::bossNameLabel, &T::bossBubble, &T::bossTextLabel,
             &T::bossPosition, &T::bossDust, &T::requireGroup, &T::requireLabel>();
    c.click("blockObj", &T::BlockObjClick);
}

void UIPanelDGStartBossAniScript::Begin(int board)
{
    // The former sequence must end before the parts are reset, or it could switch one on again.
    // The alpha goes back to 1 at once, because FadeOut left it at 0.
    play.stop();
    AlphaTween::begin(object(), 0, 1);
    boardIndex = board;
    for (const auto& part : {titleGroup, bossGroup, requireGroup})
        part->setActive(false);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_DGItemInfo);
}

void UIPanelDGStartBossAniScript::BlockObjClick()
{
    // Replaces whatever is playing, so a touch skips the rest of the show but not the work in
    // ExitUi.
    restart(play, FadeOut());
}

Sequence UIPanelDGStartBossAniScript::FadeOut()
{
    AlphaTween::begin(object(), fading, 0);
    co_await seconds(fading);
    ExitUi();
}

// The board shows its new stage only now, and hears touches again.
void UIPanelDGStartBossAniScript::ExitUi()
{
    const auto dungeons = DungeonManager::Instance();
    // Takes the board and leaves 0 behind, so this part runs once for each entrance. A condition
    // begins with board 0 and skips it altogether.
    if (const int board = std::exchange(boardIndex, 0))
    {
        dungeons->BossAniPlay = false;
        dungeons->SetBossAniPlayValue(board, false);
        // On a first entrance the stages are left alone here, since StartUIPanelDGStartBoss has
        // already started the board's screen.
        if (!firstAni)
            for (const s_UserDungeonStageData& stage : dungeons->GetUserDungeonBoardData(board).userDungeonStageData)
                dungeons->DungeonStagePlayEnd(board, stage.slotIndex, false);
        TutorialManager::Instance()->TutorialNextStep("UIPanelDGBoardStartAni"_lesson);
    }
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

// The boss

void UIPanelDGStartBossAniScript::StartUIPanelDGStartBoss(int board, bool withTitle, bool isFirst)
{
    Begin(board);
    firstAni = isFirst;
    // Set before the board's screen is started below and taken back in ExitUi.
    DungeonManager::Instance()->BossAniPlay = true;
    if (firstAni)
    {
        DungeonManager::Instance()->DungeonBoardUIStart(board);
        UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_DGBoardStartBossAni); // before it again
    }
    restart(play, PlayBoss(withTitle));
}

Sequence UIPanelDGStartBossAniScript::PlayBoss(bool withTitle)
{
    const s_DungeonBoardData& board = dungeonBoardAllDataTable.find(boardIndex);
    const auto landed = [] { return !AreRewardsFlying(); }; // those of the last stage
    co_await seconds(0.5);
    // The boss waits until no reward is in flight any more, however long that takes.
    co_await until(landed);
    if (withTitle)
        co_await ShowTitle(board);
    co_await Enter(board);
    co_await FadeOut();
}

Sequence UIPanelDGStartBossAniScript::ShowTitle(const s_DungeonBoardData& board)
{
    titleLabel->text = board.dungeonName;
    titleGroup->setActive(true);
    co_await seconds(3);
    titleGroup->setActive(false);
}

// It drops from above, and the ground shakes.
Sequence UIPanelDGStartBossAniScript::Enter(const s_DungeonBoardData& board)
{
    constexpr vec3 above(0, 900, 0), ground(0, -325, 0), shaken(0, -36, 0);
    constexpr double falling = 0.35;
    HVSoundManager::Instance()->StartSound(FanfareOf(board.dungeonIndex));
    bossNameLabel->text = board.dungeonBossName;
    bossTextLabel->text = board.dungeonBossMent;
    bossBubble->setActive(false);
    bossDust->setActive(false);
    bossGroup->setActive(true);
    // Without a figure there is no clip to play, but the name, the dust and the text still come in
    // their usual time.
    if (const auto boss = ShowFigure(bossPosition, GetCharacterPrefabByModelName(board.dungeonBossModel)))
        PlayClip(*boss, "T_Appear01");
    // Falls from 900 to -325 in 0.35 seconds. The start has to be set first, as the tween is given
    // only its target.
    bossPosition->setPosition(above);
    PositionTween::begin(*bossPosition, falling, ground);
    co_await seconds(falling);

    bossDust->setActive(true);
    // The jolt moves bossGroup, while the fall moved bossPosition: the group is put 36 lower and
    // returns to its place in 0.2 seconds.
    bossGroup->setPosition(shaken);
    PositionTween::begin(*bossGroup, 0.2, vec3(0));
    // Leaves out the time of the fall, so the bubble appears 2 seconds after the drop began: 0.35
    // + 1.65.
    co_await seconds(2 - falling);

    bossBubble->setActive(true);
    co_await seconds(2);
}

// The condition

void UIPanelDGStartBossAniScript::StartUIPanelDGStartRequire(const std::string& title)
{
    // Board 0 means that no boss is involved, so ExitUi only closes the panel.
    Begin(0);
    requireLabel->text = title;
    restart(play, PlayRequire());
}

Sequence UIPanelDGStartBossAniScript::PlayRequire()
{
    constexpr double sliding = 0.5, staying = 2;
    // The width from ResVec is added so that the start and the end lie further out on a wider
    // screen.
    const vec3 outside(1500 + ResolutionManager::Instance()->ResVec().x, 0, 0);
    co_await seconds(0.3);
    requireGroup->setActive(true);
    requireGroup->setPosition(outside);
    PositionTween::begin(*requireGroup, sliding, vec3(0));
    // The wait covers the slide in, 0.5 seconds, and 2 seconds of rest. Then the line leaves on
    // the other side.
    co_await seconds(sliding + staying);
    PositionTween::begin(*requireGroup, sliding, -outside);
    co_await seconds(sliding);
    co_await FadeOut();
}

// The row

void DGBossStartLabelAni::describe(Class<DGBossStartLabelAni> c)
{
    using T = DGBossStartLabelAni;
    c.fields<&T::childDistance, &T::moveSpeed>();
}

void DGBossStartLabelAni::on_late_update()
{
    const auto all = object().children();
    // The row is a ring as long as all its children together, so one that leaves at one end comes
    // in at the other with even gaps. childDistance must not be 0, since the length is a divisor
    // below.
    const float length = float(childDistance) * float(all.size());
    for (size_t i = 0; i < all.size(); ++i)
    {
        const float way = float(childDistance) * float(i) + moveSpeed * float(Time::game);
        // With 5 children 100 apart the length is 500: a way of 620 becomes 120, and then -130
        // from the middle. Rounding down keeps this right for a negative speed as well: -80
        // becomes 420, then 170. The place comes from the game time and not from the last frame,
        // so no error adds up.
        all[i]->setPosition({way - std::floor(way / length) * length - length / 2, 0, 0});
    }
}

} // namespace quillhaven
