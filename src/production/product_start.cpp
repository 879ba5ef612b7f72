/*
 * Works out what a building makes and with which bonuses, then sets a slot to work on it.
 * NewProduct and SeasonProduct copy a product from the tables and add the buffs of the town and of
 * the worker. BeginSlot takes such a product once it lies in a slot, adds what mastery brings,
 * fixes the time of its end and returns the same figures for the server. Base values and bonuses
 * are kept in separate fields up to that point, so the server can be told each reduction by
 * itself.
 */
#include "production/product_start.h"

#include <algorithm>

#include "buildings/town_buff_manager.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "events/season/season_event_manager.h"
#include "production/queues/craft_queue.h"
#include "quests/quest_tables.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

namespace
{

// Works on a copy of the table's entry and moves the farm figures into the product fields, so that
// crops and workshop goods can go through the same reckoning.
s_Material Crop(int index)
{
    s_Material crop = materialAllData.find(index);
    crop.product_id = index;
    crop.product_time = crop.farmProductTime;
    crop.product_material = crop.farmHarvestAmount;
    crop.product_xp = crop.material_xp;
    return crop;
}

s_Material Product(const s_ProductInfo& line)
{
    s_Material product = materialAllData.find(line.product_index);
    product.product_id = line.product_index;
    product.product_gold = line.product_gold;
    product.product_time = line.product_time;
    product.product_material = line.product_material;
    product.product_unlock = line.product_unlock;
    product.product_xp = line.product_xp;
    return product;
}

// The tutorial's wheat ripens while the player watches.
int SecondsSaved(const s_Material& product, int group, const FieldUnit& unit)
{
    constexpr int wheat = 1, savedByTutorial = 40;
    const int saved = IsLed() && product.material_index == wheat
                          ? savedByTutorial
                          : TownBuffManager::Instance()->Is_Active_ReduceTime_Pro(
                                group, product.product_time, unit.unit_index, unit.cur_hero_user_index);
    // Keeps the total time from falling below zero: 40 seconds saved on a product of 30 count as
    // 30, and it is done at once.
    return std::clamp(saved, 0, product.product_time);
}

// What the workers of such a building have learnt.
struct Learnt
{
    int exp = 0, pieces = 0;
};

Learnt LearntFor(const FieldUnit& unit)
{
    enum
    {
        Experience = 1,
        Pieces,
    };
    Learnt learnt;
    const auto& rewards = masteryDataAllData.find(unit.unit_index).masteryRewardDataList;
    // Adds up the grades reached so far: mastery level 3 takes grades 0, 1 and 2. A level beyond
    // the end of the list adds nothing more.
    for (size_t grade = 0; grade < rewards.size() && int(grade) < unit.masteryLevel; ++grade)
    {
        const auto& reward = rewards[grade];
        learnt.exp += reward.mastery_reward_type == Experience ? reward.mastery_reward_amount : 0;
        learnt.pieces += reward.mastery_reward_type == Pieces ? reward.mastery_reward_amount : 0;
    }
    return learnt;
}

// With all that research and whoever works there add to it.
s_Material Bettered(s_Material product, const FieldUnit& unit, int group)
{
    const auto buffs = TownBuffManager::Instance();
    const int kind = unit.unit_index, worker = unit.cur_hero_user_index;
    // Each reduction is found from the base value and then taken off: 100 gold with 10 saved costs
    // 90. The reduction is kept, because BeginSlot reports it.
    product.product_reduce_gold = buffs->Is_Active_ReduceCost(group, product.product_gold);
    product.product_tot_gold = product.product_gold - product.product_reduce_gold;
    product.product_reduce_time = SecondsSaved(product, group, unit);
    product.product_tot_time = product.product_time - product.product_reduce_time;
    product.is_bouns = buffs->Is_Active_DoubleProduct(group, kind, worker);
    // Both parts are taken from the base experience, so the building's level does not raise what
    // the buff adds, nor the other way round.
    product.product_bonus_exp =
        buffs->Is_Active_ExpAdd(group, kind, worker, product.product_xp) + ExpOfLevel(unit, product.product_xp);
    return product;
}

} // namespace

s_Material NewProduct(const FieldUnit& unit, int choice)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    const bool isField = unit.unit_type == FIELD_FACTORY_V0;
    // The choice means two things: for a field it is the material's index, with 0 for none;
    // elsewhere it is a position in the building's list, where 0 is the first product.
    if (isField ? choice == 0 : choice >= int(kind.product_info.size()))
        return {};
    if (!isField)
        return Bettered(Product(kind.product_info[size_t(choice)]), unit, kind.group);
    const s_Material crop = Crop(choice);
    // The buff group comes from the unit the crop itself names, not from the field it is sown in.
    return Bettered(crop, unit, _fieldUnit_DB.find(crop.unit_index).group);
}

s_Material SeasonProduct(const FieldUnit& unit)
{
    const auto season = SeasonEventManager::Instance()->GetCurrentSeasonEventProductInfo();
    if (season.bulding_index != unit.unit_index || season.mtrl_index == 0)
        return {};
    s_Material product = Crop(season.mtrl_index);
    // Raised before Bettered is called; a table entry without a harvest amount still yields one
    // piece.
    product.product_material = std::max(product.product_material, 1);
    product = Bettered(product, unit, unit._unit_DB().group);
    product.is_event_hero_bouns = TownBuffManager::Instance()->Get_Event_Hero_Mtrl_Count(unit.cur_hero_user_index) > 0;
    return product;
}

// Rounded up: each level is worth a point at least.
int ExpOfLevel(const FieldUnit& unit, int exp)
{
    // With 10 percent, 35 experience give (350 + 99) / 100 = 4 instead of 3.5. No experience gives
    // (0 + 99) / 100 = 0.
    return (exp * unit.upgrade_reward_value() + 99) / 100;
}

int SeedPrice(const s_Material& crop, int pieces)
{
    return crop.max_cost * pieces;
}

// The slot must be an element of this unit's pMtrlData, since its index is found from its address.
// Call it once per start: the experience bonus is added to what is there, so a second call would
// count mastery and doubling again.
s_fieldProductSeedData BeginSlot(const FieldUnit& unit, s_Material& slot)
{
    enum
    {
        Doubled = 1,
        WithMastery = 2,
        OfEventHero = 100,
    };
    const Learnt learnt = LearntFor(unit);
    slot.slot_index = int(&slot - unit.pMtrlData.data());
    // In a craft queue the work begins when the queue ends: 60 seconds of queue and 30 of work
    // make 90 from now. Elsewhere it begins at the server's time.
    const Instant begin = HasCraftQueue(unit) ? CraftQueueEnd(unit) : GameTimeManager::Instance()->g_ServerTime;
    slot.MtrlCompletTime = begin + std::chrono::seconds(slot.product_tot_time);
    slot.started_by = s_Material::unsent;
    // Set for extra pieces only; mastery that brings nothing but experience does not show in the
    // buff kind.
    slot.is_mastery_mtrladd = learnt.pieces > 0;
    slot.product_bonus_exp += learnt.exp + (slot.is_bouns ? slot.product_xp : 0);
    // Two pieces learnt, a doubled product of three and a hero of the event make 2 + 3 + 1 = 6
    // more.
    slot.product_bonus_mtrl_amount =
        learnt.pieces + (slot.is_bouns ? slot.product_material : 0) + slot.is_event_hero_bouns;

    s_fieldProductSeedData start;
    start.seedFieldUnitGuid = unit.guid;
    start.seedMtrlNum = slot.material_index;
    start.seedSlotNum = slot.slot_index + 1;
    start.seedRewardMtrlAddAcount = slot.product_bonus_mtrl_amount;
    start.seedRewardXpAddAcount = slot.product_bonus_exp;
    start.seedRewardDiscountGold = slot.product_reduce_gold;
    start.seedRewardDiscountProductTime = slot.product_reduce_time;
    start.seedMasteryBuffKind =
        slot.is_bouns * Doubled + slot.is_mastery_mtrladd * WithMastery + slot.is_event_hero_bouns * OfEventHero;
    start.seedFieldUnitIndex = unit.unit_index;
    start.seedFieldUnitAttType = unit.unit_att_type;
    start.seedFieldUnitType = unit.unit_type;
    return start;
}

} // namespace quillhaven
