#include <algorithm>
#include <optional>

#include "buildings/town_skin_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "production/inventory.h"
#include "quests/level_up_manager.h"
#include "town/inhabitants/citizen_manager.h"
#include "town/inhabitants/visitor_tables.h"
#include "town/map/field_unit_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

template <class Change>
void ForEachOffer(Change change)
{
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        change(*_fieldUnitShop_DB.change(offer.unit_index));
}

enum Tab // of the shop
{
    ForCastleLevel = 7,
    AlsoForCastleLevel = 8,
};

// Those that stand in the town, and those in storage. Some offers are new until the player has all that may be built.
void CountAnew(FieldUnitShopData_DB& offer)
{
    const int count = GetCount_BuildingInMapCount(offer.unit_index) + BuildingInvenCountByUnitIndex(offer.unit_index);
    offer.buildCount = count;
    const bool isNewUntilAllStand = offer.newtype == 1 || offer.unit_att_type == ForCastleLevel;
    if (isNewUntilAllStand && count > 0 && count >= offer.buildMaxCount)
        offer.new_state = 0;
}

bool IsNewAtLevel(const FieldUnitShopData_DB& offer, int level, bool asUsual)
{
    constexpr std::array tabs{1, 2, 3, 4, 5, 6, 9, 10, 11, 12, 14, 16};
    if (std::ranges::find(tabs, offer.unit_att_type) == tabs.end())
        return false;
    if (offer.newtype == 1)
        return level >= offer.user_lv && offer.buildCount < offer.buildMaxCount;
    return level == offer.user_lv && !asUsual;
}

bool HasNewOffer()
{
    return std::ranges::any_of(_fieldUnitShop_DB, [](const auto& offer) { return offer.new_state == 1; }) ||
           std::ranges::any_of(townSkinTable, [](const auto& skin) { return skin.new_state != 0; }) ||
           preferences().number("NewBuildSkin") != GameDataManager::Instance()->newBuildSkin;
}

// What the player can do with visitors.
struct VisitorMarks
{
    bool isNew = false, canRise = false, canMoveIn = false;
};

VisitorMarks MarksOfVisitors(int castleLevel)
{
    const int level = UserDataManager::Instance()->UserLevel();
    VisitorMarks marks;
    for (const s_VipData& visitor : CitizenManager::Instance()->myAllVipList)
    {
        const s_VipInfoData& kind = vipInfoDataList.find(visitor.vip_index);
        if (kind.event_type == 1)
            continue;
        const int grade = visitor.vip_grade;
        marks.isNew |= visitor.newState && kind.ui_ok != 0 && kind.castle_lv <= castleLevel && kind.user_lv <= level;
        marks.canRise |= grade >= 1 && grade < s_VipInfoData::grades &&
                         visitor.vip_get_count >= kind.grade_data[size_t(grade - 1)].up_count;
        marks.canMoveIn |= visitor.vip_inven_type == 1 || visitor.vip_inven_type == 2;
    }
    return marks;
}

} // namespace

void FieldUnitManager::ClearBuildShopCountSet()
{
    ForEachOffer([](FieldUnitShopData_DB& offer) { offer.buildCount = offer.new_state = 0; });
    Clear_BuildingInMapCount();
}

void FieldUnitManager::BuildShopCountSet(int unitIndex)
{
    if (IsFriendTown())
        return;
    Add_buildingInMapCount(unitIndex);
    if (FieldUnitShopData_DB* offer = _fieldUnitShop_DB.change(unitIndex))
        CountAnew(*offer);
}

void FieldUnitManager::BuildShopCountSub(int unitIndex)
{
    if (IsFriendTown())
        return;
    Sub_buildingInMapCount(unitIndex);
    if (FieldUnitShopData_DB* offer = _fieldUnitShop_DB.change(unitIndex))
        CountAnew(*offer);
}

void FieldUnitManager::BuildShopDecoAddCountSet()
{
    if (!create_Unit_OK || IsFriendTown())
        return;
    ForEachOffer(CountAnew);
}

bool FieldUnitManager::MayBuildAnother(int unitIndex)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unitIndex);
    return offer.max_capa > 0 ? offer.buildCount < offer.max_capa : offer.buildCount < offer.buildMaxCount;
}

void FieldUnitManager::SetShopUnitActive(int unitIndex, bool shown)
{
    if (FieldUnitShopData_DB* offer = _fieldUnitShop_DB.change(unitIndex))
        offer->silhouette = offer->new_state = shown;
}

std::vector<std::string> FieldUnitManager::LevelUpBuildingNameList(int level, bool asUsual)
{
    const int userLevel = UserDataManager::Instance()->UserLevel();
    std::vector<std::string> models;
    ForEachOffer([&](FieldUnitShopData_DB& offer) {
        const auto isReached = [=](int needed) { return needed <= userLevel; };
        offer.buildMaxCount = int(std::ranges::count_if(offer.build_level_arr, isReached));
        if (IsNewAtLevel(offer, userLevel, asUsual))
            offer.new_state = 1;
        if (offer.user_lv == level)
            models.push_back(offer.model_name);
    });
    return models;
}

int FieldUnitManager::CastleLevelUpBuildingList(int castleLevel)
{
    const int userLevel = UserDataManager::Instance()->UserLevel();
    int count = 0;
    ForEachOffer([&](FieldUnitShopData_DB& offer) {
        const bool isOpen = userLevel >= offer.user_lv || castleLevel >= offer.castle_lv;
        const bool isMeant = offer.unit_att_type == ForCastleLevel || offer.unit_att_type == AlsoForCastleLevel;
        if (isMeant && isOpen && offer.new_state == 0 && offer.buildCount < offer.buildMaxCount)
            count += offer.new_state = 1;
    });
    return count;
}

void FieldUnitManager::BuildShopNewMarkCheck()
{
    const auto castle = GetUnitOfType(FIELD_CASTLE);
    const bool hasNewOffer = HasNewOffer();
    if (!hasNewOffer && !castle)
        return;
    const VisitorMarks visitors = hasNewOffer ? VisitorMarks{.isNew = true} : MarksOfVisitors(castle->level);
    const bool hasRoom = CitizenManager::Instance()->GetPlacedFieldCitizenCount() <
                         LevelUpManager::Instance()->getMaxVipCapa(UserDataManager::Instance()->UserLevel());
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->BuildShopIconSet();
    hud->ShowBuildTag(visitors.isNew);
    hud->ShowBuildUpgradeTag(visitors.canRise);
    hud->ShowFieldCharTag(visitors.canMoveIn && !visitors.isNew && !visitors.canRise && hasRoom);
}

} // namespace quillhaven
