#include <algorithm>
#include <optional>

#include "buildings/town_skin_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "production/product_manager.h"
#include "production/storehouse/inventory.h"
#include "shops/catalogue.h"
#include "shops/package_tables.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/records/hero_works.h"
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

// Those that stand in the town, and those in storage. Some offers are new until the player has all that may be built.
void CountAnew(FieldUnitShopData_DB& offer)
{
    const int count = GetCount_BuildingInMapCount(offer.unit_index) + BuildingInvenCountByUnitIndex(offer.unit_index);
    offer.buildCount = count;
    const bool isNewUntilAllStand = offer.newtype == 1 || offer.unit_att_type == PublicBuildings;
    if (isNewUntilAllStand && count > 0 && count >= offer.buildMaxCount)
        offer.new_state = 0;
}

bool IsNewAtLevel(const FieldUnitShopData_DB& offer, int level, bool asUsual)
{
    const int tab = offer.unit_att_type;
    const bool isMeant = (Farming <= tab && tab <= Houses) || (IsDecoration(tab) && tab != SeasonBuildings);
    if (!isMeant || !FieldUnitManager::MayBuildAnother(offer.unit_index))
        return false;
    if (offer.newtype == 1)
        return level >= offer.user_lv && offer.buildCount < offer.buildMaxCount;
    return level == offer.user_lv && !asUsual;
}

bool HasNewOffer()
{
    return std::ranges::any_of(_fieldUnitShop_DB,
                               [](const auto& offer) { return offer.new_state == 1 && IsListed(offer); }) ||
           TownSkinManager::Instance()->GetAllTownSkinNewState();
}

} // namespace

bool IsListed(const FieldUnitShopData_DB& offer)
{
    return offer.shop > 0 && (offer.unit_att_type != SeasonBuildings || offer.IsSeasonOpen());
}

bool HasAll(const FieldUnitShopData_DB& offer)
{
    const int most = offer.max_capa > 0 ? offer.max_capa : int(offer.build_level_arr.size());
    return most > 0 && offer.buildCount >= most;
}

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

// Some kinds open at a level, in any number up to a limit; others bring one more at each of their levels.
int FieldUnitManager::MostBuildings(const FieldUnitShopData_DB& offer)
{
    return offer.max_capa > 0 && offer.buildMaxCount > 0 ? offer.max_capa : offer.buildMaxCount;
}

bool FieldUnitManager::MayBuildAnother(int unitIndex)
{
    const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unitIndex);
    return offer.buildCount < MostBuildings(offer);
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
        if (IsForCastleLevel(offer.unit_att_type) && isOpen && offer.new_state == 0 &&
            offer.buildCount < offer.buildMaxCount)
            count += offer.new_state = 1;
    });
    return count;
}

std::vector<s_StructNameInfo> FieldUnitManager::LevelUpBuildingNameInfoList(int level)
{
    bool hasNewPackage = false;
    for (const s_PackageData* package : cashShopPackageList)
        if (package->start_lv == level && IsToBeHad(package->billing_index))
        {
            gAllPackageDataList.change(package->index)->newState = 1;
            hasNewPackage = true;
        }
    if (hasNewPackage)
        UiManager::Instance()->GetUiMainScript()->packageShopCheck->setActive(true);

    auto opened = ProductManager::Instance()->GetFarmProductDataLevelList();
    ForEachOffer([&](FieldUnitShopData_DB& offer) {
        const auto next = std::ranges::find_if(offer.build_level_arr, [=](int needed) { return needed > level; });
        offer.buildMaxCount = int(next - offer.build_level_arr.begin());
        const bool isOpened = offer.buildMaxCount > 0 && *(next - 1) == level;
        if (offer.buildMaxCount > 0)
            offer.new_state = isOpened && MayBuildAnother(offer.unit_index); // else all of them stand already
        if (offer.new_state == 1 && IsListed(offer))
            opened.push_back({0, offer.model_name, offer.name, offer.desc, isOpened});
    });
    return opened;
}

namespace
{

template <class Fits>
FieldUnitManager::Offers OffersWhere(Fits fits)
{
    FieldUnitManager::Offers offers;
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        if (fits(offer))
            offers.push_back(&offer);
    return offers;
}

} // namespace

FieldUnitManager::Offers FieldUnitManager::BuildingList(int tab)
{
    ForEachOffer([](FieldUnitShopData_DB& offer) { offer.rotateState = 0; });
    return OffersWhere([=](const auto& offer) { return Gathers(tab, offer.unit_att_type) && IsListed(offer); });
}

FieldUnitManager::Offers FieldUnitManager::CastleLevelBuildingList(int tab, int castleLevel)
{
    return OffersWhere([=](const auto& offer) { return offer.unit_att_type == tab && offer.castle_lv == castleLevel; });
}

FieldUnitManager::Offers FieldUnitManager::InvenBuildingList()
{
    Offers offers;
    for (const auto& [unitIndex, stored] : GameDataManager::Instance()->buildingInvenAllData)
        if (const FieldUnitShopData_DB* offer = _fieldUnitShop_DB.search(unitIndex))
            offers.push_back(offer);
    return offers;
}

FieldUnitManager::Offers FieldUnitManager::InvenBuildingFilterList(int filterType)
{
    Offers offers = InvenBuildingList();
    std::erase_if(offers, [=](const auto* offer) { return offer->filterType != filterType; });
    return offers;
}

std::vector<s_LabLevelGroupUnit> FieldUnitManager::GetLabLevelGroupUniByGroup(int baseGroup, int span, int levels)
{
    std::vector<s_LabLevelGroupUnit> groups;
    for (int level = 1; level <= levels; ++level)
        groups.push_back({level, baseGroup, {}});
    for (const FieldUnitData_DB& unit : _fieldUnit_DB)
        if (const int level = unit.group - baseGroup; level >= 1 && level <= std::min(span, levels))
            groups[size_t(level - 1)].unitList.push_back(unit.unit_index);
    return groups;
}

int FieldUnitManager::HaveUnitCountByType(std::initializer_list<FIELD_UNIT_TYPE> types) const
{
    const auto isMeant = [&](FIELD_UNIT_TYPE type) { return std::ranges::count(types, type) > 0; };
    auto count = std::ranges::count_if(_fieldUnitList, isMeant, &FieldUnit::unit_type);
    for (const auto& [unitIndex, stored] : GameDataManager::Instance()->buildingInvenAllData)
        if (isMeant(stored.uType))
            count += std::ssize(stored.guidList);
    return int(count);
}

int FieldUnitManager::HaveUnitCountByTypeAndLevel(std::initializer_list<FIELD_UNIT_TYPE> types, int level) const
{
    return int(std::ranges::count_if(_fieldUnitList, [&](const FieldUnitPtr& unit) {
        return unit->level >= level && std::ranges::count(types, unit->unit_type) > 0;
    }));
}

int FieldUnitManager::PlacedUnitCountByIndex(int unitIndex) const
{
    return int(std::ranges::count(_fieldUnitList, unitIndex, &FieldUnit::unit_index));
}

int FieldUnitManager::HaveUnitCountByIndex(int unitIndex) const
{
    return PlacedUnitCountByIndex(unitIndex) + BuildingInvenCountByUnitIndex(unitIndex);
}

void FieldUnitManager::FieldHeroGuidSet(std::string_view guid, int hero)
{
    if (const auto unit = parseNumber<int64_t>(guid); unit && *unit > 0)
        _fieldUnit_HeroData[*unit] = hero;
}

void FieldUnitManager::BuildShopNewMarkCheck()
{
    const auto castle = GetUnitOfType(FIELD_CASTLE);
    const bool hasNewOffer = HasNewOffer();
    if (!hasNewOffer && !castle)
        return;
    const VisitorMarks visitors = hasNewOffer ? VisitorMarks{.isNew = true} : MarksOfVisitors(castle->level);
    const auto hud = UiManager::Instance()->GetUiMainScript();
    hud->BuildShopIconSet();
    hud->ShowBuildUpgradeTag(visitors.canRise);
    hud->ShowBuildTag(visitors.isNew); // it gives way to the other one
    hud->ShowFieldCharTag(visitors.canMoveIn && !visitors.isNew && !visitors.canRise);
}

} // namespace quillhaven
