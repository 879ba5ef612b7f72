/*
 * Works out what the next mastery step of a building costs, and learns it. GradeOfMastery finds
 * the grade, NeedsOfMastery the step within it, and CostsOfMastery adds the gold; null or an empty
 * list means that there is nothing left to learn. LearnMastery tells the server, pays, and then
 * raises the step of the buildings with the same index. Levels count from 0 and steps within a
 * grade from 1.
 */
#include "quests/mastery/mastery.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int gold = HVCashPopupItem::gold;

const ServerModes masteryModes{{"funitgradeupdate", Script::Funit}};

void DBSend_FUnitGradeUpdate(const FieldUnit& unit, int price, const std::vector<s_MasteryNeedMtrl>& needs)
{
    std::vector<PostValue> materials;
    for (const s_MasteryNeedMtrl& need : needs)
        materials.push_back({need.need_mtrl_slotnum, need.need_mtrl_amount});
    Send("funitgradeupdate", {unit.guid, unit.unit_index, price, materials, int(IsLed())});
}

void Pay(const NeededItems& costs, bool isTaught)
{
    // Materials are taken in a tutorial too; gold is the one cost it waives.
    for (const s_NeedItemData& cost : costs)
        if (cost.index != gold)
            DeleteMaterialInven(cost.index, cost.value);
        else if (!isTaught)
            UserDataManager::Instance()->SpendGold(cost.value);
}

} // namespace

const s_MasteryNeedMtrlGradeData* GradeOfMastery(const FieldUnit& unit)
{
    const auto& grades = masteryDataAllData.find(unit.unit_index).masteryNeedMtrlGradeDataList;
    // The level is the index of the grade being learnt: with 3 grades, level 2 is at the last one
    // and level 3 gives null.
    const auto grade = size_t(unit.masteryLevel);
    return grade < grades.size() ? &grades[grade] : nullptr;
}

const std::vector<s_MasteryNeedMtrl>* NeedsOfMastery(const FieldUnit& unit)
{
    const auto* grade = GradeOfMastery(unit);
    // Step 1 is entry 0. Step 0 would wrap to the largest size_t and fail the comparison below,
    // which gives null.
    const size_t step = size_t(unit.masteryDetailStep) - 1;
    return grade && step < grade->masteryNeedMtrlStepDataList.size()
               ? &grade->masteryNeedMtrlStepDataList[step].masteryNeedMtrlList
               : nullptr;
}

NeededItems CostsOfMastery(const FieldUnit& unit)
{
    const auto* needs = NeedsOfMastery(unit);
    if (!needs)
        return {};
    // Gold comes first and just once, and MasteryItem::ShowButton counts on that. Gold among the
    // needs is added to it: 100 for the user and 50 for the step make one entry of 150.
    NeededItems costs{{.index = gold, .value = UserMasteryGold()}};
    for (const s_MasteryNeedMtrl& need : *needs)
        if (need.need_mtrl_slotnum == gold)
            costs.front().value += need.need_mtrl_amount;
        else
            costs.push_back({.index = need.need_mtrl_slotnum, .value = need.need_mtrl_amount});
    return costs;
}

bool LearnMastery(const FieldUnitPtr& unit)
{
    TownMastery& mastery = My<TownMastery>();
    // Both are read before anything changes: the price for the request, the grade to compare with
    // at the end. NeedsOfMastery must not be null here; the caller checks that.
    const int price = UserMasteryGold(), grade = unit->masteryLevel;
    DBSend_FUnitGradeUpdate(*unit, price, *NeedsOfMastery(*unit));
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "마스터리", unit->unit_index, grade, price);
    // Paid before the steps go up, since afterwards CostsOfMastery would give the price of the
    // following step.
    Pay(CostsOfMastery(*unit), IsLed());

    mastery.masteryGoldLevel = std::min(mastery.masteryGoldLevel + 1, int(masteryGoldAllData.size()));
    for (const auto& other : FieldUnitManager::Instance()->GetProductUnitListByIndex(unit->unit_index))
    {
        ++other->masteryStep;
        other->MasteryAllStepConvertByLevel();
    }
    // The conversion above may have raised the level; if it has not, the step was one within the
    // grade.
    if (unit->masteryLevel == grade)
        return false;
    QuestManager::Instance()->QuestStateChange(eMissionKind::MASTERY_BUILDING_LEVEL, unit->unit_index,
                                               unit->masteryLevel);
    return true;
}

} // namespace quillhaven
