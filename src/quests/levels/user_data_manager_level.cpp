// Experience fills a level, and a full one raises the player to the next. The game does so at once and asks the server;
// only what the server confirms is celebrated.
#include "user/user_data_manager.h"

#include "buildings/level_build_info.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "quests/levels/level_requests.h"
#include "quests/levels/level_up_manager.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void ShowLevelBuildInfo(const Ref<UIMain>& hud, bool asUsual)
{
    if (hud && hud->levelBuildInfo)
        hud->levelBuildInfo->SetLevelBuildInfo(asUsual);
}

// What is still under way may bring more experience.
bool MayCheckLevel()
{
    // All five conditions must hold at the same moment: no harvest waiting, neither kind of call
    // under way, no product being dragged, and no screen holding the check back.
    const auto server = DBSendManager::Instance();
    const bool isHarvestToBeSent = !ProductManager::Instance()->farmUnitProductCollectDataList.empty();
    return !isHarvestToBeSent && server->exp_call_count <= 0 && server->post_reward_call_count <= 0 &&
           !UiManager::Instance()->GetUIProductDragState() && !LevelUpManager::Instance()->WaitLvCheck;
}

} // namespace

int UserDataManager::GetExpMaxLevel(int level) const
{
    return LevelUpManager::Instance()->getMaxExp(level);
}

bool UserDataManager::IsLevelFull() const
{
    const int max = GetExpMax();
    // Without the test for max > 0, a level that asks for nothing would count as full even with no
    // experience.
    return !IsTopLevel() && max > 0 && GetExp() >= max;
}

bool UserDataManager::IsTopLevel() const
{
    return cur_UserData.level >= GameDataManager::Instance()->user_max_level;
}

void UserDataManager::RaiseLevel()
{
    // The experience goes down before the level goes up, because GetExpMax follows the level. If
    // two levels ask for 100 and 120, then 250 leaves 150 and after the second raise 30.
    cur_UserData.exp -= GetExpMax();
    ++cur_UserData.level;
}

void UserDataManager::AddExp(int64_t value, bool update, bool change)
{
    // With change, value is the new total, not an addition.
    cur_UserData.exp = change ? value : GetExp() + value;
    if (IsLevelFull())
    {
        levelupChkStart = true;
        // A full level skips both the middle reward and UpdateExp here; they wait for
        // CallBackComputeLevelUp.
        return ComputeLevelupAll_2nd();
    }
    ComputeMiddleReward();
    if (update)
        UpdateExp();
}

void UserDataManager::ComputeLevelupAll_2nd()
{
    if (!IsLevelFull())
        return;
    while (IsLevelFull())
        RaiseLevel();
    // The raises above are silent. Co_DelayLevelCheck holds the one wait, which starts over when
    // another level fills meanwhile.
    restart(Co_DelayLevelCheck, DelayLevelCheck());
}

Sequence UserDataManager::DelayLevelCheck()
{
    co_await until(MayCheckLevel);
    DBSend_Get_UserLevelCheck();
}

void UserDataManager::CallBackComputeLevelUp(int level, int64_t exp)
{
    // The given values replace the local ones, including the levels raised ahead in
    // ComputeLevelupAll_2nd. If the experience still fills the level, ComputeLevelupAll raises it
    // again, this time with the feast.
    cur_UserData.level = level;
    cur_UserData.exp = exp;
    if (IsLevelFull())
        return ComputeLevelupAll();
    levelupChkStart = false; // there is nothing to celebrate
    if (!IsTopLevel())
    {
        ComputeMiddleReward();
        TutorialManager::Instance()->TutorialLevelUpNeedExpSet();
    }
    UpdateExp();
}

void UserDataManager::ComputeLevelupAll()
{
    if (!IsLevelFull())
        return;
    // Kept so that several levels make a single entry: from 4 to 6, AddLevelUP gets level 6 with
    // before 4, and the experience left over.
    const int before = UserLevel();
    while (IsLevelFull())
        RaiseLevel();
    LevelUpManager::Instance()->AddLevelUP(UserLevel(), int(GetExp()), GetExpMax(), before);
    ShowLevelBuildInfo(FindMainUILabel(), false);
    const auto units = FieldUnitManager::Instance();
    units->BuildShopNewMarkCheck();
    units->FieldSellproductListAdd();
}

void UserDataManager::RecomputeUserData()
{
    // Adding nothing still runs the test for a full level and for a middle reward.
    AddExp(0, false); // the player may have left before a level was celebrated
    ShowLevelBuildInfo(FindMainUILabel(), true);
    const auto units = FieldUnitManager::Instance();
    const auto castle = units->GetUnitOfType(FIELD_CASTLE);
    // A town without a castle is treated as one with a castle of level 1.
    units->CastleLevelUpBuildingList(castle ? castle->level : 1);
}

void UserDataManager::ComputeMiddleReward()
{
    // A goal of 0 means that no reward is left on the way; without that test any amount of
    // experience would reach it.
    if (!IsTopLevel() && UserMidMaxExp() > 0 && GetExp() >= UserMidMaxExp())
        LevelUpManager::Instance()->RewardMidLevel();
}

void UserDataManager::UpdateMidMaxExp()
{
    UserMidMaxExp() = LevelUpManager::Instance()->getMidMaxExp(UserLevel());
}

void UserDataManager::AddExpSetLevel(int level)
{
    levelupChkStart = true;
    // Steps one level below and fills that exactly: for 8 it sets 7, and the raise arrives at 8
    // with 0 experience. The level must be set before GetExpMax is asked.
    UserLevel() = level - 1;
    AddExpCheat(GetExpMax(), true, true);
}

void UserDataManager::AddExpCheat(int64_t value, bool update, bool change)
{
    cur_UserData.exp = change ? value : GetExp() + value;
    // Unlike AddExp, this goes straight to the feast without waiting or asking the server.
    if (IsLevelFull())
        return ComputeLevelupAll();
    ComputeMiddleReward();
    if (update)
        UpdateExp();
}

const SessionEnds levelCheckEnds{{[] { UserDataManager::Instance()->StopLevelCheck(); }}};
const TownEnds populationEnds{{[] { UserDataManager::Instance()->ClearPopulationSet(); }}};

void UserDataManager::ClearPopulationSet()
{
    // AddPopulationLimit only adds to this, so it has to start from 0 again. The public limit
    // starts from its base instead.
    cur_UserData.populationLimit = 0;
    cur_UserData.publicPopulationLimit = Base_Population();
    cur_UserData.castlePopulationLimit = 0;
    levelupChkStart = false;
}

void UserDataManager::AddPopulationLimit(int64_t people)
{
    if (FieldUnitManager::Instance()->create_Unit_OK) // else they have long lived in the town
        QuestManager::Instance()->QuestStateChange(eMissionKind::POPULATION_COUNT, 0, int(people));
    cur_UserData.populationLimit += people;
}

} // namespace quillhaven
