// A finger sweeps over fields, and each of them counts for quests, missions and achievements.
#include <benchmark/benchmark.h>

#include "bench/limits.h"
#include "engine/runtime.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"

namespace
{

using namespace quillhaven;
using enum eMissionKind;

constexpr int fieldTab = 1, field = 39, wheat = 1;

// As much as a player can have at once, and all of it about harvests.
void askForHarvests(QuestManager& quests)
{
    constexpr eMissionKind kinds[] = {HARVESTING_COUNT, SPECIAL_BUILDING_HARVESTING_COUNT, HARVESTING_SPECIAL_COUNT};
    constexpr int values[] = {fieldTab, field, wheat}, endless = 2'000'000'000;
    for (int line = 1; line <= 3; ++line)
        quests.questUseDataList[line] = {.quest_index = line,
                                         .line = line,
                                         .quest1_kind = int(kinds[line - 1]),
                                         .quest1_value = values[line - 1],
                                         .quest1_amount = endless};
    for (int mission = 0; mission < 9; ++mission)
        quests.todayMissionData.mission_list.push_back(
            {.mission_kind = int(kinds[mission % 3]), .mission_value = values[mission % 3], .mission_amount = endless});
    quests.battlePassData.season_mission_index = 1;
    for (int slot = 0; slot < 30; ++slot)
        quests.battlePassData.season_mission_list.push_back({.mission_slot = slot,
                                                             .mission_kind = int(kinds[slot % 3]),
                                                             .mission_value = values[slot % 3],
                                                             .mission_amount = endless});
    for (int step = 0; step < 1000; ++step)
        quests.userArchiveData.push_back(
            {.achieveIndex = step / 5,
             .achieveSubIndex = step % 5,
             .achieveDBData = {.archiv_kind = step < 100 ? ARCHIVE_MtrlProduct : ARCHIVE_GoldGet,
                               .archiv_value = endless}});
}

void HarvestCounts(benchmark::State& state)
{
    Runtime game{{}};
    const auto server = DBSendManager::Instance();
    const auto quests = QuestManager::Instance();
    askForHarvests(*quests);
    server->isNetworkError = true; // what is to leave is written, and stays here
    for (auto _ : state)
    {
        for (int i = 0; i < state.range(0); ++i)
        {
            quests->QuestStateChange(HARVESTING_COUNT, fieldTab, 1, false, true);
            quests->QuestStateChange(SPECIAL_BUILDING_HARVESTING_COUNT, field, 1, false, true);
            quests->QuestStateChange(HARVESTING_SPECIAL_COUNT, wheat, 2, false, true);
        }
        quests->ArchiveStateChange(ARCHIVE_MtrlProduct, field, fieldTab, int(state.range(0)));
        game.frame(0.02);
        server->ProgressLost();
    }
}

BENCHMARK(HarvestCounts)->ArgName("fields")->Arg(1)->Arg(100);
const Limits questLimits{{"HarvestCounts/fields:1", 2ms}, {"HarvestCounts/fields:100", 2, "HarvestCounts/fields:1"}};

} // namespace
