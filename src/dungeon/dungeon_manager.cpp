#include "dungeon/dungeon_manager.h"

#include <algorithm>

#include "core/session.h"
#include "data/game_data_manager.h"
#include "dungeon/dg_stage_time_script.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "events/season/season_event_manager.h"
#include "heroes/hero_tables.h"
#include "ui/ui_manager.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

e_StagePlay PlayOf(const s_UserDungeonStageData& stage)
{
    using enum e_StagePlay;
    if (stage.stageDelayTime() > 0)
        return Delay;
    if (stage.stageEndTime() > 0)
        return Playing;
    return stage.stageType == s_UserDungeonStageData::Succeeded ? Succeeded
           : stage.stageType == s_UserDungeonStageData::Failed  ? Failed
                                                                : Ready;
}

// The player's boards

s_UserDungeonBoardData* DungeonManager::FindBoard(int board)
{
    const auto found = std::ranges::find(userDungeonData, board, &s_UserDungeonBoardData::boardIndex);
    return found == userDungeonData.end() ? nullptr : &*found;
}

const s_UserDungeonBoardData& DungeonManager::GetUserDungeonBoardData(int board) const
{
    static const s_UserDungeonBoardData none;
    const auto found = std::ranges::find(userDungeonData, board, &s_UserDungeonBoardData::boardIndex);
    return found == userDungeonData.end() ? none : *found;
}

const s_UserDungeonStageData& DungeonManager::GetUserDungeonBoardStageDataBySlotIndex(int board, int slot) const
{
    static const s_UserDungeonStageData none;
    const auto& stages = GetUserDungeonBoardData(board).userDungeonStageData;
    const auto found = std::ranges::find(stages, slot, &s_UserDungeonStageData::slotIndex);
    return found == stages.end() ? none : *found;
}

s_UserDungeonStageData DungeonManager::GetUserDungeonBoardStageDataByEventObjIndex(int eventObj,
                                                                                   bool fieldDungeon) const
{
    const auto& stages =
        GetUserDungeonBoardData(GetDungeonBoardDataByEventObjIndex(eventObj).dungeonIndex).userDungeonStageData;
    const auto found = std::ranges::find_if(stages, [fieldDungeon](const s_UserDungeonStageData& stage) {
        return fieldDungeon || stage.stageType != s_UserDungeonStageData::Open;
    });
    return found == stages.end() ? s_UserDungeonStageData() : *found;
}

void DungeonManager::AddUserDungeonBoardData(const s_UserDungeonBoardData& told)
{
    s_UserDungeonBoardData* known = FindBoard(told.boardIndex);
    if (!known)
        return (void)userDungeonData.emplace_back(told);
    auto stages = std::move(known->userDungeonStageData);
    *known = told;
    known->userDungeonStageData = std::move(stages);
}

void DungeonManager::AddUserDungeonStageData(int board, const s_UserDungeonStageData& told)
{
    s_UserDungeonBoardData* known = FindBoard(board);
    if (!known)
        known = &userDungeonData.emplace_back(s_UserDungeonBoardData{.boardIndex = board});
    auto& stages = known->userDungeonStageData;
    const auto place = std::ranges::lower_bound(stages, told.slotIndex, {}, &s_UserDungeonStageData::slotIndex);
    if (place != stages.end() && place->slotIndex == told.slotIndex)
        *place = told;
    else
        stages.insert(place, told);
}

int DungeonManager::GetDungeonIntoCount(int board) const
{
    const s_UserDungeonBoardData& entered = GetUserDungeonBoardData(board);
    const int most = dungeonBoardAllDataTable.find(board).dungeonLimitValue;
    return entered.boardIndex == 0 ? 0 : std::max(most - entered.dgIntoCount, 0);
}

const SessionEnds dungeonsEnd{{[] { DungeonManager::Instance()->UserDungeonDataClear(false); }}};

void DungeonManager::UserDungeonDataClear(bool destroyBoards)
{
    userDungeonData.clear();
    shortcutData.clear();
    stageTimeDataScriptList.clear();
    fieldBalloonList.clear();
    ForgetWaiting();
    if (destroyBoards)
        ClearDungeonUI();
}

bool DungeonManager::ForgetSeasonsBoards()
{
    const auto isOfSeason = [](const s_UserDungeonBoardData& board) {
        return dungeonBoardAllDataTable.find(board.boardIndex).isOfSeason();
    };
    return std::erase_if(userDungeonData, isOfSeason) > 0;
}

void DungeonManager::ForgetWaiting()
{
    rewarding = {};
    BossAniPlay = rewardBoxOpen = stageMoveAni = userGuidePanel = IsStart_FieldReward = false;
    bossAniCheckValue.clear();
}

// What is known of boards at all

const s_DungeonBoardData& DungeonManager::GetDungeonBoardDataByEventObjIndex(int eventObj) const
{
    static const s_DungeonBoardData none;
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
        if (board.eventObjectIndex == eventObj)
            return board;
    return none;
}

e_BoardKind DungeonManager::KindOf(const s_DungeonBoardData& board) const
{
    using enum e_BoardKind;
    constexpr int magicBoard = 11, magicType = 6;
    switch (eventObjAllData.find(board.eventObjectIndex).event_type)
    {
    case 2:
        return Zone;
    case 3:
        return board.dungeonIndex == magicBoard || board.Type == magicType ? Magic : Three;
    case 4:
        return Four;
    case 16:
    {
        const auto season = SeasonEventManager::Instance();
        return season->IsActiveSeasonEvent() || season->IsActiveMiniGame() ? Zone : None;
    }
    default:
        return Main;
    }
}

std::string DungeonManager::GetRequireText(int index) const
{
    const s_DungeonRequireData& required = GetDungeonRequireData(index);
    if (required.requireKind_2 == e_DungeonRequire::NONE)
        return required.desc_1;
    return formatText("{0} {1}", required.desc_1, required.desc_2);
}

bool DungeonManager::CheckDungeonRequire(const s_DungeonRequireData& required, const s_UserHeroData& hero) const
{
    return CheckDungeonRequire(required.requireKind_1, required.requireValue_1, hero) &&
           CheckDungeonRequire(required.requireKind_2, required.requireValue_2, hero);
}

bool DungeonManager::CheckDungeonRequire(e_DungeonRequire kind, int value, const s_UserHeroData& hero) const
{
    using enum e_DungeonRequire;
    const s_HeroData& data = charAllDataTable.find(hero.heroIndex);
    switch (kind)
    {
    case JOB:
        return hero.job == value;
    case GENDER:
        return data.gender == value;
    case BODY:
        return data.modelSize == value;
    case TRIBE:
        return data.tribe == value;
    case GRADE:
        return hero.grade >= value;
    case RARE:
        return hero.rare >= value;
    default:
        return true;
    }
}

bool DungeonManager::StageJobCheck(int job) const
{
    return std::ranges::count(GameDataManager::Instance()->dungeon_job_index, job) > 0;
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::DungeonManager>();
