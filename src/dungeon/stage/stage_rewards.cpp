// The popup with what a stage's chest held: the stage is over once the player has seen it all.
#include <algorithm>
#include <cmath>

#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "quests/levels/level_up_manager.h"
#include "quests/quest_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

void UIPanelDGRewardScriptV2::StartUIPanelDGReward(int board, const s_UserDungeonStageData& stage)
{
    Rewards rewards;
    // The lists run side by side: rate i belongs to reward i. The shorter one sets the end, so a
    // reward without a rate is left out.
    for (size_t i = 0; i < std::min(stage.rewardItemList.size(), stage.rewardRateList.size()); ++i)
    {
        const s_RewardItemData& line = stage.rewardItemList[i];
        if (line.rewardKey == 0) // else it was given before
            rewards.push_back(RewardAtRate(line, stage.rewardRateList[i], stage.event_hero_buff_count));
    }
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_DGItemInfo);
    // Opened with the full list. The heroes are taken out of it only further down, so the popup
    // still gets them while the inventory does not.
    Open(e_DGRewardPopupType::DUNGEON, 263, rewards, stage.event_hero_buff_count);
    boardIndex = board;
    userStage = stage;

    // Set before TakeIntoInventory gets the experience; LeaveDungeon clears it again.
    if (std::ranges::count(rewards, e_RewardType::Exp, &s_RewardItemData::reward_kind))
        LevelUpManager::Instance()->WaitLvCheck = true; // until the stage is over
    // The server brings the heroes.
    std::erase_if(rewards, [](const s_RewardItemData& reward) { return IsHero(reward.reward_kind); });
    TakeIntoInventory(rewards);
    // front() needs at least one line, so a stage without any rewards must not come here.
    if (stage.rewardItemList.front().rewardKey == 0) // else it was opened before
        CountStage();
}

// Works on its own copy, so the stage's record keeps the plain amounts. A rate that cannot be read
// counts as 1, and for a hero that makes grade 1.
s_RewardItemData UIPanelDGRewardScriptV2::RewardAtRate(s_RewardItemData reward, const std::string& rate, int heroBonus)
{
    constexpr double rounding = 1e-6; // 1.1 * 30 is 33, not a little more
    int& amount = reward.reward_amount;
    // Experience takes a fractional rate and is rounded up: 30 at "1.25" is 37.5 and becomes 38.
    // Other goods take a whole rate, and the bonus is added after it: 50 at "2" with a bonus of 10
    // gives 110.
    if (reward.reward_kind == e_RewardType::Exp)
        amount = int(std::ceil(parseNumber<double>(rate).value_or(1) * amount - rounding));
    else if (IsHero(reward.reward_kind))
        amount = parseNumber<int>(rate).value_or(1); // its grade
    else
        amount = parseNumber<int>(rate).value_or(1) * amount + heroBonus;
    return reward;
}

// Looks the stage up through userStage, which StartUIPanelDGReward must have set before.
bool UIPanelDGRewardScriptV2::IsBossStage() const
{
    return dungeonStageAllDataTable.find(userStage.stageIndex).stageConceptType == 1;
}

// Runs in steps: co_await gives control back until DungeonManager's `rewarding` has ended, and
// only then does LeaveDungeon close the stage.
Sequence UIPanelDGRewardScriptV2::SettleStage()
{
    const auto isAnswered = [dungeons = DungeonManager::Instance()] { return !dungeons->rewarding.lasts(); };
    DBSend_GetRewardStageData(boardIndex, userStage.slotIndex, false, false, true);
    if (IsBossStage())
        QuestManager::Instance()->ArchiveStateChange(ARCHIVE_DungeonBossKill, boardIndex, 0, 1);
    co_await until(isAnswered);
    LeaveDungeon();
}

// A boss stage counts for both missions, any other for the first alone.
void UIPanelDGRewardScriptV2::CountStage() const
{
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::STAGE_REWARD_COUNT, boardIndex, 1);
    if (IsBossStage())
        quests->QuestStateChange(eMissionKind::STAGE_BOSS, boardIndex, 1);
}

void UIPanelDGRewardScriptV2::LeaveDungeon()
{
    constexpr int firstCombatZone = 101;
    constexpr size_t zoneStep = 17, zoneTutorial = 8;

    LevelUpManager::Instance()->WaitLvCheck = false;
    PlayClick();
    TellAnalytics("탐험 보상", userStage.stageIndex);
    const auto dungeons = DungeonManager::Instance();
    const int eventObject = dungeonBoardAllDataTable.find(boardIndex).eventObjectIndex;
    const bool isCombatZone = eventObjAllData.find(eventObject).event_type == 4;
    dungeons->DungeonStagePlayEnd(boardIndex, userStage.slotIndex, !isCombatZone);
    dungeons->DungeonBoardGageUpdate(boardIndex);
    const auto tutorial = TutorialManager::Instance();
    tutorial->TutorialNextStep("DungeonStageExit"_lesson);
    // Read before FlyAndClose; after that call only local values are used, nothing of the popup.
    const bool wasFirstZone = userStage.stageIndex == firstCombatZone;
    FlyAndClose();

    // The next lesson starts only after stage 101, while no other tutorial runs and as long as
    // step 17 is still to be taught.
    if (!wasFirstZone || tutorial->TutorialState() || !tutorial->HasYetToTeach(zoneStep))
        return;
    // The step has to be in place before TutorialStart.
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[zoneTutorial];
    tutorial->TutorialStart(true);
}

} // namespace quillhaven
