// The goals on the way up: reach a level, finish an event, win a visitor, finish a building. Each is rewarded, and so
// is a step once all of its goals are.
#include "user/user_data_manager.h"

#include <algorithm>

#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/hero_requests.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"
#include "production/storehouse/inventory.h"
#include "quests/levels/level_goals.h"
#include "quests/levels/level_requests.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_requests.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

constexpr int reviewStep = 2; // whoever has come so far is asked for a review

bool IsBuilt(int unitIndex)
{
    const auto unit = FieldUnitManager::Instance()->FieldUnitByIndex(unitIndex);
    // Stages 1 to 4 are those of a building under way; below or above, it stands. A unit that is
    // not found is not built.
    return unit && (unit->build_stage < 1 || unit->build_stage > 4);
}

// Tells from the present state of the game whether a goal is met; nothing is remembered here.
// LEVEL is the only kind that uses the given level, the others look up contentKindIndex with their
// own manager. An unknown kind is never reached.
bool IsReached(const s_LevelUpContentReward& goal, int userLevel)
{
    constexpr int finished = 2;

    switch (goal.contentKind)
    {
    case e_LevelUpContentKind::LEVEL:
        return userLevel >= goal.level;
    case e_LevelUpContentKind::EVENT_UNIT:
        return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(goal.contentKindIndex).event_play ==
               finished;
    case e_LevelUpContentKind::FIELD_CHARACTER:
        return CitizenManager::Instance()->GetVipDataByIndex(goal.contentKindIndex).vip_guid != 0;
    case e_LevelUpContentKind::FIELD_UNIT:
        return IsBuilt(goal.contentKindIndex);
    default:
        return false;
    }
}

// What is not of these kinds came with the server's answer.
void TakeRewards(UserDataManager& user, const std::vector<s_RewardItemData>& rewards)
{
    // Buildings are not added here but fetched with the inventory, in one request after the loop
    // however many there are.
    bool isBuilding = false;
    for (const s_RewardItemData& reward : rewards)
        switch (reward.reward_kind)
        {
        case e_RewardType::Gold:
            user.AddGold(reward.reward_amount);
            break;
        case e_RewardType::Cash:
            user.AddCash(reward.reward_amount);
            break;
        case e_RewardType::Mater:
            AddInvenItem(reward);
            break;
        case e_RewardType::Building:
            isBuilding = true;
            break;
        default:
            break;
        }
    if (isBuilding)
        DBSend_GetUserInventory();
}

void AskForReview()
{
    DBSend_CheckGoodRv(GameDataManager::Instance()->lvRewardReviewConv, 2, 0, true);
}

void ShowHeroes(const std::vector<s_RewardItemData>& heroes, int step)
{
    if (const auto screen = OpenScreen<UIPanelHeroHotelRewardEff>())
    {
        // The callback ignores its argument, so the review is asked for whatever the player
        // answered.
        if (step == reviewStep)
            screen->OkCallbackBool = [](bool) { AskForReview(); };
        screen->UIPanelHeroHotelRewardData(heroes, e_BuyGachaBtnType::MILEAGE, "", 0);
        screen->StartUIPanelHeroHotelRewardEff(2);
    }
    // Goes out whether or not the screen could be opened.
    DBSend_GetMyHero(true);
}

} // namespace

void UserDataManager::SetCompletedLevelUpContent()
{
    // In another player's town the goals keep the marks they had.
    if (!IsOwnTown())
        return;
    for (auto& [index, goal] : My<LevelUpGoals>().LevelUpContentRewardData)
        goal.complete = IsReached(goal, UserLevel());
}

void UserDataManager::CheckLevelUpContentReward()
{
    if (!IsShowLevelUpContentRewardUI())
        return;
    // Has to run before the goals are looked through, as isGoalOpen reads the complete marks set
    // here.
    SetCompletedLevelUpContent();
    const auto& goals = My<LevelUpGoals>().LevelUpContentRewardData;
    const auto& steps = My<LevelUpGoals>().LevelUpContentStepRewardData;
    const auto isGoalOpen = [this](const auto& goal) {
        return goal.second.complete && !CheckRewardedLevelUpContent(goal.first);
    };
    // A step opens later than its goals: reaching them is not enough, each must have been
    // rewarded. With two goals and one rewarded, the step stays shut.
    const auto isStepOpen = [this](const auto& step) {
        return CheckCompletedLevelUpContentStep(step.first) && !CheckRewardedLevelUpContentStep(step.first);
    };
    if (const auto hud = FindMainUILabel())
        hud->SetActiveLevelUpContentReward(std::any_of(goals.begin(), goals.end(), isGoalOpen) ||
                                           std::any_of(steps.begin(), steps.end(), isStepOpen));
}

bool UserDataManager::IsShowLevelUpContentRewardUI() const
{
    // The names are bound by position, so the members of LevelUpGoals must keep this order. Once
    // as many goals and steps are rewarded as there are, the answer is false, as it is when all
    // four are empty.
    const auto& [goals, steps, rewarded, rewardedSteps] = My<LevelUpGoals>();
    return rewarded.size() < goals.size() || rewardedSteps.size() < steps.size();
}

bool UserDataManager::CheckCompletedLevelUpContentStep(int step) const
{
    const auto& goals = My<LevelUpGoals>().LevelUpContentRewardData;
    // Goals of other steps are passed over, so a step without any goals counts as completed.
    return std::all_of(goals.begin(), goals.end(), [&](const auto& goal) {
        return goal.second.step != step || CheckRewardedLevelUpContent(goal.first);
    });
}

s_LevelUpContentReward UserDataManager::GetLevelUpContentReward(int index) const
{
    // An unknown index gives an empty goal rather than an error, so callers cannot tell the two
    // apart by a null.
    const auto* goal = My<LevelUpGoals>().LevelUpContentRewardData.find(index);
    return goal ? *goal : s_LevelUpContentReward();
}

std::vector<s_LevelUpContentReward> UserDataManager::GetLevelUpContentRewardList(int step) const
{
    std::vector<s_LevelUpContentReward> goals;
    for (const auto& [index, goal] : My<LevelUpGoals>().LevelUpContentRewardData)
        if (goal.step == step)
            goals.push_back(goal);
    return goals;
}

s_LevelUpContentStepReward UserDataManager::GetLevelUpContentStepReward(int step) const
{
    const auto* reward = My<LevelUpGoals>().LevelUpContentStepRewardData.find(step);
    return reward ? *reward : s_LevelUpContentStepReward();
}

bool UserDataManager::CheckRewardedLevelUpContent(int index) const
{
    return My<LevelUpGoals>().RewardedLevelUpContentRewardHash.contains(index);
}

bool UserDataManager::CheckRewardedLevelUpContentStep(int step) const
{
    return My<LevelUpGoals>().RewardedLevelUpContentStepRewardHash.contains(step);
}

void UserDataManager::AddRewardedLevelupContent(int index)
{
    My<LevelUpGoals>().RewardedLevelUpContentRewardHash.insert(index);
}

void UserDataManager::AddRewardedLevelupContentStep(int step)
{
    My<LevelUpGoals>().RewardedLevelUpContentStepRewardHash.insert(step);
}

void UserDataManager::GiveLevelUpContentReward(int index, const std::vector<s_RewardItemData>& heroes)
{
    // Guards against paying twice, but does not note the reward itself. AddRewardedLevelupContent
    // has to come after this call; if it came before, the player would get nothing.
    if (CheckRewardedLevelUpContent(index))
        return;
    const std::vector rewards{GetLevelUpContentReward(index).reward};
    TakeRewards(*this, rewards);
    // Step 0 is not reviewStep, so a single goal never leads to the question for a review.
    ShowLevelUpContentRewardPopup(rewards, heroes, 0);
}

void UserDataManager::GiveLevelUpContentStepReward(int step, const std::vector<s_RewardItemData>& heroes)
{
    // As with a single goal, the step must be noted with AddRewardedLevelupContentStep only after
    // this call.
    if (CheckRewardedLevelUpContentStep(step))
        return;
    const auto rewards = GetLevelUpContentStepReward(step).rewardList;
    TakeRewards(*this, rewards);
    ShowLevelUpContentRewardPopup(rewards, heroes, step);
}

void UserDataManager::ShowLevelUpContentRewardPopup(const std::vector<s_RewardItemData>& rewards,
                                                    const std::vector<s_RewardItemData>& heroes, int step)
{
    // An empty list ends it here, and neither the heroes nor the review follow.
    if (rewards.empty())
        return;
    // What comes after the popup: the heroes if there are any, whose screen then asks for the
    // review itself, else the review at once. Both values are captured as copies, because this
    // runs when the popup closes, long after the references are gone.
    const auto goOn = [heroes, step] {
        if (!heroes.empty())
            ShowHeroes(heroes, step);
        else if (step == reviewStep)
            AskForReview();
    };
    const auto screen = OpenScreen<UIPanelDGRewardScriptV2>();
    // If the popup cannot open, nobody will close it, so the rest goes on directly.
    if (!screen)
        return goOn();
    screen->PanelCloseCallback = goOn;
    screen->StartLevelUpContentReward(rewards);
}

void UserDataManager::ClearLevelUpContentInfoForRestart()
{
    // Empties goals, steps and both sets of rewarded ones together. Until they are filled again,
    // IsShowLevelUpContentRewardUI is false and CheckLevelUpContentReward returns at once.
    My<LevelUpGoals>() = {};
}

} // namespace quillhaven
