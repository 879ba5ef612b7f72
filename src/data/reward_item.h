// One line of a reward or a price: what it is, which one, how many.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/json_types.h"

namespace quillhaven
{

template <class Record>
class Columns;

enum class e_RewardType
{
    None,
    Gold,
    Cash,
    Exp,
    SocialPoint,
    Mater,
    Accessory,
    Building,
    MysteryMap,
    Character,
    ReinforceSton,
    EvolutionSton,
    GradedCharacter,
    BonusTime,
    Stamina,
    SpecialQuest,
    NewMenuOpen,
    RouletteStar,
    CharPackage,
    Castle,
    MaxPop,
    Pop,
    CustomMileage,
    Money,
    Heart,
    FieldCharacter,
    Medal,
    AnimalDungeonKey,
    CastellanCostume,
    Summon,
    SeasonEventItem,
    SeasonEventRankPoint,
    MiniGameClover,
    MiniGameItem,
    Coupon,
    TownSkin,
    HappyPoint,
    WareBuff,
    BattlePass,
    PiggyBankMeat,
    NoAds,
};

inline bool IsHero(e_RewardType kind)
{
    return kind == e_RewardType::Character || kind == e_RewardType::GradedCharacter;
}

struct s_RewardItemData
{
    e_RewardType reward_kind = e_RewardType::None;
    int reward_value = 0; // the item's index within its kind
    int reward_amount = 0;
    std::string reward_img = {}; // a picture in place of the kind's own
    int reward_grade = 0;        // of a graded hero
    int rewardKey = 0;           // a number of the feature that gives it
    int rewardColor = 0;         // 1 marks a bonus

    void InitData() { *this = {}; }
    bool operator==(const s_RewardItemData&) const = default;

    static void columns(Columns<s_RewardItemData>&); // [kind, value, amount]
};

// A rule for lists of them: lines without a kind are left out.
void realRewards(const Json& cell, std::vector<s_RewardItemData>&);

} // namespace quillhaven
