// What the player earns on the way up.
#pragma once

#include "data/reward_item.h"

namespace quillhaven
{

// What a level brings.
struct s_Reward_Info
{
    e_RewardType Reward_kind = e_RewardType::None;
    int Reward_value = 0, Reward_amount = 0;

    static void columns(Columns<s_Reward_Info>&);
};

enum class e_LevelUpContentKind
{
    NONE,
    LEVEL,
    EVENT_UNIT,
    FIELD_CHARACTER,
    FIELD_UNIT,
};

// A goal on the way up, and what it brings.
struct s_LevelUpContentReward
{
    int index = 0, step = 0, level = 0;
    std::string content, image;
    s_RewardItemData reward;
    std::vector<std::string> popupImageList;
    std::string popupText;
    int popupRewardIndex = 0;
    e_LevelUpContentKind contentKind = e_LevelUpContentKind::NONE;
    int contentKindIndex = 0; // the event, the visitor or the building
    bool complete = false;

    void Init() { *this = {}; }

    static void columns(Columns<s_LevelUpContentReward>&);
};

struct s_LevelUpContentStepReward
{
    int step = 0;
    std::string thumbnail;
    int thumbnailType = 0;
    std::vector<s_RewardItemData> rewardList;

    void Init() { *this = {}; }

    static void columns(Columns<s_LevelUpContentStepReward>&);
};

} // namespace quillhaven
