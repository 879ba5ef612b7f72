// A frame of the town while 30 parties are on their way, beside one while nobody is.
#include <benchmark/benchmark.h>

#include "bench/grown_town.h"
#include "bench/limits.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"

namespace
{

using namespace quillhaven;

void FrameWithParties(benchmark::State& state)
{
    constexpr int slots = 5, stage = 101;
    GrownTown town(300);
    town.clear();
    town.enter();
    town.game.drawing = true;
    town.look();
    // Sets by hand the state of a player who has finished loading and is in his own town, as no
    // loading sequence runs here.
    const auto game = StateManager::Instance();
    game->activeLoading = game->activeChangeScene = false;
    game->game_Load_Stage = GAME_LOAD_STAGE::LOAD_DATA_END;
    game->curRunFieldState = RUN_MY_FIELD;
    game->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    const auto dungeons = DungeonManager::Instance();
    // Fills five slots before it goes on to the next number: party 7 gets number 2 and slot 2, and
    // 30 parties use the numbers 1 to 6. All end in 24 hours, so none comes home while frames are
    // measured.
    for (int party = 0; party < int(state.range(0)); ++party)
        dungeons->AddUserDungeonStageData(1 + party / slots,
                                          {.slotIndex = party % slots,
                                           .stageIndex = stage,
                                           .stageEndTime_DateTime = GameTimeManager::Instance()->g_ServerTime + 24h});
    // Called once after all parties are added, and also when there are none, so both variants take
    // the same path.
    dungeons->ServerUserDungeonDataCallBack();
    for (auto _ : state)
        town.game.frame(0.02);
}

BENCHMARK(FrameWithParties)->ArgName("parties")->Arg(0)->Arg(30);
const Limits expeditionsLimits{{"FrameWithParties/parties:0", 80ms},
                               {"FrameWithParties/parties:30", 1.2, "FrameWithParties/parties:0"}};

} // namespace
