#include "quests/levels/level_reward_tables.h"
#include "data/table_reading.h"

#include "quests/levels/level_goals.h"

namespace quillhaven
{

namespace
{

// "0" stands for none.
void readImage(const Json& cell, std::string& image)
{
    readCell(cell, image);
    if (image == "0")
        image.clear();
}

void readImages(const Json& cell, std::vector<std::string>& images)
{
    for (const Json& image : listOf(cell))
        readImage(image, images.emplace_back());
    std::erase(images, "");
}

// A line that says too little is left out, as one without a kind.
void readFullRewards(const Json& cell, std::vector<s_RewardItemData>& rewards)
{
    Json lines = listOf(cell);
    std::erase_if(lines.get_ref<Json::array_t&>(), [](const Json& line) { return line.size() < 3; });
    realRewards(lines, rewards);
}

void takeGoals(std::vector<s_LevelUpContentReward>& goals)
{
    auto& known = My<LevelUpGoals>().LevelUpContentRewardData;
    known.clear();
    for (const s_LevelUpContentReward& goal : goals)
        known[goal.index] = goal;
}

void takeSteps(std::vector<s_LevelUpContentStepReward>& steps)
{
    auto& known = My<LevelUpGoals>().LevelUpContentStepRewardData;
    known.clear();
    for (const s_LevelUpContentStepReward& step : steps)
        known[step.step] = step;
}

Table<s_LevelUpContentReward> levelRewards({.asset = "level_reward", .onLoaded = takeGoals});
Table<s_LevelUpContentStepReward> levelStepRewards({.asset = "level_reward_step", .onLoaded = takeSteps});

} // namespace

void s_LevelUpContentReward::columns(Columns<s_LevelUpContentReward>& c)
{
    using R = s_LevelUpContentReward;
    c.fields<&R::index, &R::step, &R::level, &R::content, &R::image>();
    c.field(
        "reward_kind", [](auto& goal) -> auto& { return goal.reward.reward_kind; });
    c.field(
        "reward_value", [](auto& goal) -> auto& { return goal.reward.reward_value; });
    c.field(
        "reward_amount", [](auto& goal) -> auto& { return goal.reward.reward_amount; });
    c.field<&R::popupImageList>(readImages);
    c.fields<&R::popupText, &R::popupRewardIndex, &R::contentKind, &R::contentKindIndex>();
    c.pictures<&R::image>();
}

void s_LevelUpContentStepReward::columns(Columns<s_LevelUpContentStepReward>& c)
{
    using R = s_LevelUpContentStepReward;
    c.field<&R::step>();
    c.field<&R::rewardList>(readFullRewards);
    c.field<&R::thumbnailType>();
    c.field<&R::thumbnail>(readImage);
    c.pictures<&R::thumbnail>();
}

void GetLevelRewardData()
{
    levelRewards.load();
}

void GetLevelStepRewardData()
{
    levelStepRewards.load();
}

} // namespace quillhaven
