// What helps players beside the tutorial: a bubble over the next piece of work, and fingers over new buildings.
#include <algorithm>
#include <array>

#include "buildings/upgrades/upgrade_costs.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "production/queues/craft_recipe.h"
#include "production/storehouse/material_stock.h"
#include "town/units/field_unit_manager.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/unit_gaps.h"
#include "ui/field_hud.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// --- What could be done next. The first kind of work that there is comes first

enum Work
{
    Harvest = 1,
    Sow,
    Gather,
    Feed = 5, // or whatever a barn begins with
    Make,
    BuildPublic,
    BuildHouse,
    WorkEnd = 11, // after the castle
};
using FirstUnits = std::array<FieldUnitPtr, WorkEnd>;

bool IsNearlyReady(const s_Material& slot)
{
    return !IsEmpty(slot) && slot.MtrlTimeSpan() <= Duration(std::chrono::seconds(1));
}

bool HasEmptySlot(const FieldUnit& unit, int atLeast)
{
    const int open = std::clamp(unit.product_slot_count, atLeast, FieldUnit::slotCount);
    return std::any_of(unit.pMtrlData.begin(), unit.pMtrlData.begin() + open, IsEmpty);
}

bool HasFood(const FieldUnit& barn)
{
    const auto& products = barn._unit_DB().product_info;
    return !products.empty() &&
           MaterialInvenCountByIndex(materialAllData.find(products.front().product_index).craft_material1) > 0;
}

bool CanMakeSomething(const FieldUnit& workshop)
{
    return std::ranges::any_of(workshop._unit_DB().product_info, [&](const s_ProductInfo& product) {
        return product.product_unlock <= workshop.level &&
               MissingOf(IngredientsOf(materialAllData.find(product.product_index))).empty();
    });
}

// 0: nothing.
int WorkAt(const FieldUnit& unit)
{
    const s_Material& first = unit.pMtrlData[0];
    const bool isBuilt = !IsSite(unit);
    switch (unit.unit_type)
    {
    case FIELD_FACTORY_V0:
        return IsNearlyReady(first) ? Harvest : IsEmpty(first) && isBuilt ? Sow : 0;
    case FIELD_FACTORY_V10:
        return IsNearlyReady(first) ? Gather : 0;
    case FIELD_FACTORY_V2:
        return isBuilt && HasEmptySlot(unit, 3) && HasFood(unit) ? Feed : 0;
    case FIELD_FACTORY_V3:
        return isBuilt && HasEmptySlot(unit, 2) && CanMakeSomething(unit) ? Make : 0;
    default:
        return 0;
    }
}

FirstUnits FindWork()
{
    FirstUnits found;
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
        if (const int work = WorkAt(*unit); work > 0 && !found[size_t(work)])
            found[size_t(work)] = unit;
    return found;
}

// --- What could be built next, beside one of its kind

using Offers = FieldUnitManager::Offers;

bool CompareByUnitIndexLow(const FieldUnitShopData_DB* x, const FieldUnitShopData_DB* y)
{
    return x->unit_index < y->unit_index;
}

bool CompareByLevelLow(const FieldUnitShopData_DB* x, const FieldUnitShopData_DB* y)
{
    return x->user_lv != y->user_lv ? x->user_lv < y->user_lv : CompareByUnitIndexLow(x, y);
}

bool CompareByCastleLevelLow(const FieldUnitShopData_DB* x, const FieldUnitShopData_DB* y)
{
    return x->castle_lv != y->castle_lv ? x->castle_lv < y->castle_lv : CompareByLevelLow(x, y);
}

Offers GuideWorkBuildingList(int workGuideValueState)
{
    constexpr int houses = 6, publicBuildings = 7;
    const int tab = workGuideValueState == BuildPublic ? publicBuildings : houses;
    Offers offers;
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        if (offer.shop > 0 && offer.unit_att_type == tab)
            offers.push_back(&offer);
    std::ranges::sort(offers, workGuideValueState == BuildPublic ? CompareByCastleLevelLow : CompareByLevelLow);
    return offers;
}

FieldUnitPtr FindToBuild(int work)
{
    const FIELD_UNIT_TYPE type = work == BuildPublic ? FIELD_PUBLIC : FIELD_HOUSE;
    for (const FieldUnitShopData_DB* offer : GuideWorkBuildingList(work))
        if (offer->new_state > 0)
            for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
                if (unit->unit_index == offer->unit_index && unit->unit_type == type && !IsSite(*unit))
                    return unit;
    return nullptr;
}

Ref<WorkGuideBubble> Bubble(Ref<Object>& kept)
{
    if (!kept)
        kept = AddFieldHud(e_FieldBalloonGroup::HV_EventHUD, "Prefabs/Q_UI_Prefabs/Guidebubble");
    return kept ? kept->get<WorkGuideBubble>() : nullptr;
}

int NumberOf(const FieldUnit& unit)
{
    return parseNumber<int>(unit.guid).value_or(0);
}

} // namespace

// --- The bubble

// A lesson shows the way itself; its end looks for work again.
void TutorialManager::WorkGuideStartChk()
{
    if (TutorialState())
        return;
    if (UserDataManager::Instance()->UserLevel() > workGuideLevel || IsFriendTown())
    {
        if (workGuideIconObj)
            workGuideIconObj->get<WorkGuideBubble>()->WorkBubbleEnd(true);
        return;
    }
    if (UiManager::Instance()->ActivePanelCount() > 0)
        return WorkGuideFind();
    const FirstUnits work = FindWork();
    for (int kind = Harvest; kind < WorkEnd; ++kind)
    {
        if (workGuideValue.contains(kind))
            continue;
        const bool isBuilding = kind == BuildPublic || kind == BuildHouse;
        const FieldUnitPtr unit = isBuilding ? FindToBuild(kind) : work[size_t(kind)];
        if (unit && Bubble(workGuideIconObj))
            return Bubble(workGuideIconObj)->StartWorkGuideBubble(unit, kind, isBuilding ? unit->unit_index : 0);
        if (kind == 4 || kind > BuildHouse) // nobody suggests them yet
            workGuideValue.insert(kind);
    }
    if (int(workGuideValue.size()) < WorkEnd - 1)
        WorkGuideFind();
}

void TutorialManager::WorkGuideFind()
{
    restart(coWorkGuideFind, CoWorkGuideFind());
}

void TutorialManager::WorkGuideFindEnd()
{
    coWorkGuideFind.stop();
}

Sequence TutorialManager::CoWorkGuideFind()
{
    const auto isTownShown = [] { return UiManager::Instance()->ActivePanelCount() == 0; };
    co_await seconds(workGuideFindDelayTime);
    co_await until(isTownShown);
    WorkGuideStartChk();
}

// --- Fingers over buildings that wait for their first tap

// One for each kind of building, and never again once its tutorial has begun.
void TutorialManager::FieldUnitFirstClickFinger(const FieldUnit& unit)
{
    const auto isOfKind = [&](int index) { return index == unit.unit_index; };
    const bool isKnown =
        std::ranges::any_of(tutorialFieldUnitFirstClickInfo, isOfKind, &s_UnitFirstClickInfo::fIndex) ||
        std::ranges::any_of(tutorialStartUnitInfoList,
                            [&](const auto& each) { return isOfKind(each.second.unit_index); });
    if (!IsOwnTown() || finger || unit._unit_DB().tutorial < 1 || isKnown || NumberOf(unit) < 1)
        return;
    UiHudActive(!TutorialState(), GetHudGroupName(e_FieldBalloonGroup::TutoStartHUD));
    tutorialStartUnitInfoList[NumberOf(unit)] = {.unit_index = unit.unit_index};
    MarkForFirstTap();
}

// Also those whose building has a new look since.
void TutorialManager::MarkForFirstTap()
{
    constexpr int overBalloons = 1000;
    for (auto& [guid, waiting] : tutorialStartUnitInfoList)
    {
        const FieldUnitPtr unit =
            waiting.unit_finger ? nullptr : FieldUnitManager::Instance()->FieldUnitByGuid(toText(guid));
        if (!unit || !unit->cur_Prefab)
            continue;
        waiting.unit_finger = HVFingerManager::Instance()->TutorialStartUnitFingerAniMotionClick();
        if (!waiting.unit_finger)
            return;
        waiting.unit_finger->get<Panel>()->depth = overBalloons;
        auto& follow = waiting.unit_finger->add<UIFollowTargetGapPosition>();
        follow.target = unit->cur_Prefab;
        follow.targetGapPos = GapOver(unit->unit_index);
    }
}

void TutorialManager::FieldUnitFirstClickFingerDelete(int uGuid)
{
    std::erase_if(tutorialStartUnitInfoList, [=](const auto& each) {
        const auto& [guid, waiting] = each;
        const bool isMeant = uGuid < 1 || guid == uGuid;
        if (isMeant && waiting.unit_finger)
            waiting.unit_finger->destroy();
        return isMeant;
    });
}

void TutorialManager::SetActiveAllFingers(bool shown)
{
    for (const auto& [guid, waiting] : tutorialStartUnitInfoList)
        if (waiting.unit_finger)
            waiting.unit_finger->get<Panel>()->alpha = shown;
}

} // namespace quillhaven
