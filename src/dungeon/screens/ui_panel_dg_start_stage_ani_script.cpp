#include "dungeon/screens/ui_panel_dg_start_stage_ani_script.h"

#include <utility>

#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/layout.h"
#include "engine/ui/tween.h"
#include "engine/world.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "town/people/char_ani_controller.h"
#include "tutorial/tutorial_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

constexpr size_t manyHeroes = 3; // of so many, one stumbles
constexpr float distance = 230;  // between two of them

// From the screen's middle, where they enter; they leave when the last one is well past the other side.
float Outside()
{
    return 1100 + ResolutionManager::Instance()->ResVec().x;
}

float Away()
{
    return -Outside() - distance * float(DungeonManager::MaxHeroCount);
}

void Move(Object& group, double seconds, float x)
{
    PositionTween::begin(group, seconds, {x, group.position().y, 0});
}

void Play(Object& hero, const char* clip)
{
    constexpr float hurry = 2;
    if (const auto figure = hero.child("Figure")->child(size_t(0)))
        ControllerOf(*figure).CitizenFieldAniStart("None", clip, hurry);
}

} // namespace

const GameScreen<UIPanelDGStartStageAniScript> dgStartStageAniScreen{
    e_UiPanel_DGBoardStartStageAni, "UIPanelDGStartStageAni", {.z = -4100}};

void UIPanelDGStartStageAniScript::describe(Class<UIPanelDGStartStageAniScript> c)
{
    using T = UIPanelDGStartStageAniScript;
    c.fields<&T::blockSprite, &T::startGroup, &T::backSprite, &T::dungeonStartLabel, &T::stageStartCharGroup,
             &T::charActionGroup>();
    c.click("blockSprite", &T::BlockObjClick);
}

void UIPanelDGStartStageAniScript::StartUIPanelDGStageStartAni(std::vector<int> heroes, const std::string& ground,
                                                               Pending<EnteredStage> entered)
{
    isSkipped = false;
    blockSprite->setActive(true);
    backSprite->spriteName = ground;
    restart(show, StartStage(std::move(heroes), entered));
}

Sequence UIPanelDGStartStageAniScript::StartStage(std::vector<int> heroes, Pending<EnteredStage> entered)
{
    constexpr double walkingIn = 1.5;
    const auto areThrough = [this] { return !run.lasts(); };
    restart(run, Run(std::move(heroes)));
    const EnteredStage stage = co_await entered;
    awaited = stage;
    co_await until(areThrough);
    blockSprite->setActive(false); // the board is in sight again, and can be touched
    Arrive();
    const auto areThere = [this, arrival = Time::game + walkingIn] { return isSkipped || Time::game >= arrival; };
    co_await until(areThere);
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

void UIPanelDGStartStageAniScript::Arrive()
{
    const auto stage = std::exchange(awaited, {});
    const auto dungeons = DungeonManager::Instance();
    if (!stage || !dungeons) // the game ends
        return;
    dungeons->DungeonStagePlayStart(stage->board, stage->slot);
    TutorialManager::Instance()->TutorialNextStep("UIPanelDGBoardStartAni"_lesson);
}

void UIPanelDGStartStageAniScript::EnterFailed()
{
    show.stop();
    run.stop();
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

void UIPanelDGStartStageAniScript::BlockObjClick()
{
    isSkipped = true;
    run.stop();
    startGroup->setActive(false);
}

// The run

Sequence UIPanelDGStartStageAniScript::Run(std::vector<int> heroes)
{
    constexpr int setOut = 12, running = 98, stumbling = 99;
    constexpr double crossing = 3;
    const auto sounds = HVSoundManager::Instance();
    const bool stumbles = heroes.size() >= manyHeroes;
    Gather(heroes);
    sounds->StartSound(setOut);
    sounds->StartSound(stumbles ? stumbling : running);
    Move(*stageStartCharGroup, crossing, Away());
    if (stumbles)
        co_await Stumble();
    else
        co_await seconds(crossing);
    co_await SweepBanner();
    startGroup->setActive(false);
}

void UIPanelDGStartStageAniScript::Gather(const std::vector<int>& heroes)
{
    for (const auto& group : {stageStartCharGroup, charActionGroup})
    {
        group->setPosition({Outside(), group->position().y, 0});
        group->destroyChildren();
    }
    for (size_t i = 0; i < heroes.size(); ++i)
    {
        const bool stumbles = heroes.size() >= manyHeroes && i + 1 == heroes.size();
        const auto hero =
            addChild(stumbles ? charActionGroup : stageStartCharGroup, "Prefabs/Q_UI_Prefabs/UI_DG/Runner");
        hero->setPosition({distance * float(i), i % 2 ? -26.f : 0.f, 0});
        if (const auto figure = ShowHeroFigure(hero->child("Figure"), GetUserHeroDataByUserIndex(heroes[i]).heroIndex))
            figure->setAngles({0, 90, 0}); // along its way
        Play(*hero, "Walk");
    }
    startGroup->setActive(true);
    backSprite->object().setActive(true);
    dungeonStartLabel->setActive(false);
}

Sequence UIPanelDGStartStageAniScript::Stumble()
{
    constexpr float there = -distance * 3; // so that it falls in the middle
    const auto hero = charActionGroup->child(size_t(0));
    Move(*charActionGroup, 1.8, there);
    co_await seconds(1.5);
    Play(*hero, "Fallover");
    hero->child("Stars")->setActive(true);
    co_await seconds(1);
    Play(*hero, "Walk");
    hero->child("Stars")->setActive(false);
    Move(*charActionGroup, 1.2, Away());
    co_await seconds(1.5);
}

Sequence UIPanelDGStartStageAniScript::SweepBanner()
{
    constexpr float slowly = 100, width = 650;
    constexpr double quick = 0.3, slow = 1;
    backSprite->object().setActive(false);
    dungeonStartLabel->setActive(true);
    dungeonStartLabel->setPosition({Outside() + width, 0, 0});
    Move(*dungeonStartLabel, quick, slowly);
    co_await seconds(quick);
    Move(*dungeonStartLabel, slow, -slowly);
    co_await seconds(slow);
    Move(*dungeonStartLabel, quick, -Outside() - width);
    co_await seconds(quick);
}

} // namespace quillhaven
