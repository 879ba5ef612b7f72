// All that stands in the town.
// The feature itself is still to come.
#pragma once

#include <map>
#include <memory>

#include "core/singletons.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class FieldUnitObject;

// A line of an order.
struct s_Order_material_info
{
    int product_index = 0, product_qty = 0;
    int product_reward_state = 0; // 1: delivered
};

struct FieldSellproductData_DB
{
    std::vector<s_Order_material_info> order_material_info;
    Instant noticeCompletTime;     // until there is another order
    int whaleDeliveryWaitTime = 0; // seconds
};

struct s_ElephantShop_Data
{
    int elephantKind = 0; // the board, from 0
    std::vector<s_Order_material_info> mtrlInfoList;
};

class FieldUnitManager : public NamedManager<FieldUnitManager>
{
public:
    static constexpr const char* objectName = "FieldUnitManager";

    std::vector<std::shared_ptr<FieldUnit>> fieldUnitList;
    std::shared_ptr<FieldUnit> GetUnitOfType(FIELD_UNIT_TYPE) const; // the first; none when nothing of it stands here
    std::shared_ptr<FieldUnit> FieldUnitByGuid(std::string_view guid) const;
    int HaveUnitCountAll() const { return int(fieldUnitList.size()); }

    bool load_UnitDataDB = true, load_SellProductList = true, load_UnitShopDB = true; // the tables are there
    bool load_UnitList = false;  // the server has told what stands here
    bool create_Unit_OK = false; // all of it has been made

    void SetFieldUnitObjGroup() {}
    void InstanceUnitObjects() { create_Unit_OK = true; }
    void CreateSeasonEventUint() {}
    void Add_ADUnit() {}
    void Sub_ADUnit(int /*unitIndex*/) {}
    std::vector<Ref<FieldUnitObject>> _needProductV10List; // start to produce once the town is loaded
    void ShowCraftUnitIcon(bool) {}                        // something can be crafted there
    void ShowMagicAcademyUnitIcon(bool) {}                 // something can be learnt there
    void ShowRouletteUnitIcon(bool) {}                     // there is a free turn
    std::shared_ptr<FieldUnit> _potalProduct, skin_CastleUnit;

    void SetMainUI() {}
    void FieldUnitBalloonRemove() {}
    void FieldUnitNoRoadIconCheck() {} // marks what no road leads to
    void ReloadData() {}
    void HideAllFieldUnitGroup(bool) {}
    void DeleteAllFieldUnit() { fieldUnitList.clear(); }
    void DeleteAllFieldUnitParent() {}
    void DeleteAllRoadList() {}
    void DeleteSelectedWall() {}
    void DeleteSelectedRoad() {}
    void ClearFieldUnitNetList() {} // what the server has told
    void ClearFieldUnitFree() {}
    void ClearAnimalCorutine() {}
    void ClearAsideReplaceSelectObject() {}
    void StopUpdateJoindeco() {}

    // The building shop
    void ClearBuildShopCountSet() {}
    void BuildShopNewMarkCheck() {}
    std::vector<std::string> LevelUpBuildingNameList(int level, bool asUsual); // the models that it opens
    int CastleLevelUpBuildingList(int /*castleLevel*/) { return 0; }           // how many buildings are new in it

    // Deliveries
    void FieldSellproductListAdd() {}
    std::map<int, FieldSellproductData_DB> fieldSellproductList_DB;
    FieldSellproductData_DB whaleShopProduct_DB;
    std::map<int, s_ElephantShop_Data> elephantshop_DB; // by the board's unit index
    int goblin_order_save_index = 0;
};

} // namespace quillhaven
