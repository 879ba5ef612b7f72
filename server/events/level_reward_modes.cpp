// The goals on the way up, and their steps: each is paid once, and a step only when all of its goals were.
#include <algorithm>

#include "server/game_tables.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/statuses.h"
#include "server/town/residents.h"
#include "user/records/level_rewards.h"

namespace quillhaven
{

namespace
{

struct LevelGoals
{
    static constexpr auto part = "levelGoals";
    std::set<int64_t> taken, takenSteps;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(LevelGoals, taken, takenSteps)
};

enum GoalColumn
{
    GoalNumber,
    Step,
    LeastLevel,
    RewardKind = 5,
    RewardValue,
    RewardAmount,
    ContentKind = 11,
    ContentIndex,
};

// The game tells of places that were cleared; all else the server knows by itself.
bool isGoalReached(const Request& request, const Json& goal)
{
    Account& player = request.player;
    const int wanted = goal.at(ContentIndex);
    switch (e_LevelUpContentKind(goal.at(ContentKind).get<int>()))
    {
    case e_LevelUpContentKind::LEVEL:
        return standingOf(player, request.tables).level >= goal.at(LeastLevel);
    case e_LevelUpContentKind::FIELD_CHARACTER:
        return player.part<Residents>().has(wanted);
    case e_LevelUpContentKind::FIELD_UNIT:
        return std::ranges::any_of(townOf(player, request.tables).units,
                                   [=](const auto& unit) { return unit.second.kind == wanted; });
    default:
        return true;
    }
}

// A number asks for that reward. Otherwise it is told which ones the player has taken.
int64_t claimed(const Request& request)
{
    const bool isClaim = StatusKind(request.data[1].AsInt()) != StatusKind::Everything;
    return isClaim ? request.data[2][0].AsInt() : 0;
}

Json rowsOf(const std::set<int64_t>& taken)
{
    Json rows = Json::array();
    for (const int64_t number : taken)
        rows.push_back(Json::array({number}));
    return rows;
}

const Json* rowOfNumber(const Json& rows, int64_t number)
{
    const auto row = std::ranges::find_if(rows, [=](const Json& each) { return each.at(GoalNumber) == number; });
    return row != rows.end() ? &*row : nullptr;
}

Reply payGoal(const Request& request)
{
    auto& goals = request.player.part<LevelGoals>();
    const int64_t number = claimed(request);
    if (number == 0)
        return {.data = rowsOf(goals.taken)};
    const Json* goal = rowOfNumber(tableRows(request.tables, "level_reward.json"), number);
    if (!goal || !isGoalReached(request, *goal) || !goals.taken.insert(number).second)
        return refused();
    const Json reward{goal->at(RewardKind), goal->at(RewardValue), goal->at(RewardAmount)};
    credit(request.player, reward);
    return {.data = Json::array({reward})};
}

Reply payStep(const Request& request)
{
    auto& goals = request.player.part<LevelGoals>();
    const int64_t number = claimed(request);
    if (number == 0)
        return {.data = rowsOf(goals.takenSteps)};
    const Json* step = rowOfNumber(tableRows(request.tables, "level_reward_step.json"), number);
    const bool isFull = std::ranges::all_of(tableRows(request.tables, "level_reward.json"), [&](const Json& goal) {
        return goal.at(Step) != number || goals.taken.contains(goal.at(GoalNumber));
    });
    if (!step || !isFull || !goals.takenSteps.insert(number).second)
        return refused();
    Json rewards = step->at(1);
    for (Json& reward : rewards)
    {
        credit(request.player, reward);
        reward.push_back(reward.at(2)); // a hero's amount is their grade
    }
    return {.data = std::move(rewards)};
}

} // namespace

const Statuses levelGoalStatuses{{StatusKind::LevelReward, payGoal}, {StatusKind::LevelStepReward, payStep}};

} // namespace quillhaven
