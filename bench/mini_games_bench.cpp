// A frame of each mini-game, with the screen as full as it gets: never dearer than one of a grown town.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/picture_maker.h"
#include "engine/runtime.h"
#include "events/season/season_event_manager.h"
#include "minigames/blockpuzzle/binary_controller.h"
#include "minigames/matching/matching_card.h"
#include "minigames/matching/matching_mini_game.h"
#include "minigames/tail_catch_tables.h"
#include "minigames/tower/tower_controller.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"

namespace
{

using namespace quillhaven;

void crowdTheMeadow()
{
    constexpr int people = 6;
    const Json everybody = Json::array({{1, 6, 25, 25}});
    Json table = Json::parse(*Folder("content/tables").read("minigames/tail_catch.json"));
    table[0][people] = everybody;
    tailCatchDataList.loadText(table.dump());
}

void fillWithHay()
{
    const auto board = world().first<BinaryController>();
    for (int cell = 0; cell < 64; ++cell)
        for (const auto& piece : std::vector(board->GetRemainGridList()))
            board->DataArrCheck(*piece, {cell % 8, cell / 8});
}

void turnAllCards(Runtime& game)
{
    for (const auto& card : world().first<MatchingMiniGame>()->RealCardList)
        card->start(card->Flip());
    for (int frames = 0; frames < 50; ++frames)
        game.frame(0.02);
}

void buildTower(Runtime& game)
{
    const auto tower = world().first<TowerController>();
    for (int frames = 0; frames < 1000; ++frames)
    {
        game.frame(0.02);
        if (!tower->CurrentBlock())
            continue;
        const bool isBomb = tower->CurrentBlock()->BlockStateType() == TowerBlock::BOOM;
        const float x = tower->Top()->object().position().x;
        tower->CurrentBlock()->object().setPosition({isBomb ? x + 100 : x, 0, 0});
        tower->SetBlock();
    }
}

void frameOfMiniGame(benchmark::State& state, eMiniGameType type)
{
    constexpr int hardest = 6;
    Runtime game{{.width = 1920, .height = 1080}};
    layoutMaker = makeUnitTemplate;
    pictureMaker = drawFigure;
    instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "bench", {});
    HVCharCustomizeManager::Instance()->MakeCustomChar(PlayerCharacter, {131, 132, 7});
    if (type == eMiniGameType::TAIL_CATCH)
        crowdTheMeadow();
    const auto events = SeasonEventManager::Instance();
    events->MiniGameHighestRecode = 1; // no lesson
    events->TestMiniGame(type, hardest);
    for (int frames = 0; frames < 400; ++frames) // it is announced, and counts down
        game.frame(0.02);
    if (type == eMiniGameType::BINARY_PUZZLE)
        fillWithHay();
    if (type == eMiniGameType::MATCHING)
        turnAllCards(game);
    if (type == eMiniGameType::TOWER_BUILDING)
        buildTower(game);
    game.drawing = true;
    for (int frames = 0; frames < 20; ++frames) // its pictures are made
        game.frame(0.02);
    for (auto _ : state)
        game.frame(0.02);
}

BENCHMARK_CAPTURE(frameOfMiniGame, crossing, eMiniGameType::CROSS_ROAD);
BENCHMARK_CAPTURE(frameOfMiniGame, hay, eMiniGameType::BINARY_PUZZLE);
BENCHMARK_CAPTURE(frameOfMiniGame, tower, eMiniGameType::TOWER_BUILDING);
BENCHMARK_CAPTURE(frameOfMiniGame, meadow, eMiniGameType::TAIL_CATCH);
BENCHMARK_CAPTURE(frameOfMiniGame, cards, eMiniGameType::MATCHING);
BENCHMARK_CAPTURE(frameOfMiniGame, run, eMiniGameType::RUNNER);
BENCHMARK_CAPTURE(frameOfMiniGame, sandwiches, eMiniGameType::SANDWICH);
const Limits miniGamesLimits{
    {"frameOfMiniGame/crossing", 1, "FrameOfTown/1500"},   {"frameOfMiniGame/hay", 1, "FrameOfTown/1500"},
    {"frameOfMiniGame/tower", 1, "FrameOfTown/1500"},      {"frameOfMiniGame/meadow", 1, "FrameOfTown/1500"},
    {"frameOfMiniGame/cards", 1, "FrameOfTown/1500"},      {"frameOfMiniGame/run", 1, "FrameOfTown/1500"},
    {"frameOfMiniGame/sandwiches", 1, "FrameOfTown/1500"},
};

} // namespace
