// What the levels of a building need and bring, and the looks that it can wear.
#pragma once

#include <set>

#include "data/field_unit_type.h"
#include "data/reward_item.h"
#include "data/table.h"

namespace quillhaven
{

// One thing that a level needs: a material, or a house that is used up.
struct s_UpgradeMaterialInfo
{
    std::string up_material_text;
    int up_material_index = 0; // 0 for a house
    int up_material_amount = 0;
    e_RewardType up_material_reward_kind = e_RewardType::None;
    int up_material_reward_value = 0, up_material_reward_amount = 0;
    int up_material_unit = 0; // the house

    static void columns(Columns<s_UpgradeMaterialInfo>&);
};

struct s_UpgradeData
{
    int index = 0; // the building
    int level = 0;
    int user_lvl = 0; // that the player needs
    int view = 0;     // which of its models it shows
    int pop_qty = 0, hero_slot = 0, nextslot_lv = 0, warehouse_capa = 0, up_num = 0;
    int upgrade_reward_amount = 0, upgrade_reward_material = 0;
    std::vector<s_UpgradeMaterialInfo> up_material_info; // for this level; a house comes first
    std::string ani_upgrade;
    int merge_unit_index = 0; // the house
    bool balloonState = false;

    static void columns(Columns<s_UpgradeData>&);
};
extern Table<s_UpgradeData> upgradeAllData;

const s_UpgradeData& UpgradeDataByIndexLevel(int uIndex, int uLevel);
int UpgradeMaxLevel(int uIndex);

// How many people the houses bring that went into a building: at its level, at the next one, at the highest one.
struct MergedPeople
{
    int curLvCnt = 0, nextLvCnt = 0, maxCnt = 0;
};
MergedPeople UpgradeMaxPeopleCnt(int uIndex, int curlevel, int cur_maxlevel);

struct s_TownSkinData
{
    int index = 0;
    std::string skinName;
    int group = 0;
    FIELD_UNIT_TYPE unitType = FIELD_NONE;
    std::set<int> unitIndexHash; // which buildings can wear it
    std::string thumbnail, modelName;
    int bundle = 0;
    int costType = 1, costAmount = 0;
    int sellOff = 0, sortingPriority = 0;
    int minLevel = 0; // from which it is offered
    bool releaseOption = false;
    int hp_point = 0; // happiness
    std::string condition_text;
    int new_state = 0;

    static void columns(Columns<s_TownSkinData>&);
};
extern Table<s_TownSkinData> townSkinTable;

// Skins that the shop shows as one.
struct s_TownSkinGroupUIData
{
    int index = 0;
    std::string skinName;
    int group = 0;
    std::string thumbnail;
    int sortingPriority = 0;

    static void columns(Columns<s_TownSkinGroupUIData>&);
};
extern Table<s_TownSkinGroupUIData> townSkinGroupUITable;

} // namespace quillhaven
