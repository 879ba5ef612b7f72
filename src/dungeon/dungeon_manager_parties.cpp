// Heroes are sent on a stage. Until the server has let them in they may still come back.
#include <algorithm>

#include "dungeon/board_view.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/stamina.h"
#include "heroes/user_heroes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int StaminaFor(const s_UserDungeonStageData& stage)
{
    return dungeonStageAllDataTable.find(stage.stageIndex).stageStamina;
}

} // namespace

std::optional<Pending<EnteredStage>> DungeonManager::SendHeroes(int board, int slot, const DungeonParty& party)
{
    const auto isIdle = [](int hero) { return GetDungeonUseHero(hero) == HERO_IDLE; };
    s_UserDungeonStageData stage = GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    const int stamina = StaminaFor(stage);
    if (stage.stageIndex == 0 || PlayOf(stage) != e_StagePlay::Ready ||
        My<StaminaGauge>().GetUserHealthGage()[0] < stamina || party.heroes.empty() ||
        !std::ranges::all_of(party.heroes, isIdle))
        return {};

    My<StaminaGauge>().AddUserHealthGage(-stamina);
    UseDungeonHeroList(party.heroes);
    stage.heroIndexList = party.heroes;
    AddUserDungeonStageData(board, stage);
    if (BoardView* view = ViewOf(board))
        view->StageBalloonDisable(slot);
    return DBSend_GetDungeonEnterStage(board, slot, party);
}

void DungeonManager::HeroesComeBack(int board, int slot)
{
    s_UserDungeonStageData stage = GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    UnUseDungeonHeroListByUserIndex(std::exchange(stage.heroIndexList, {}));
    AddUserDungeonStageData(board, stage);
    My<StaminaGauge>().AddUserHealthGage(StaminaFor(stage));
}

} // namespace quillhaven
