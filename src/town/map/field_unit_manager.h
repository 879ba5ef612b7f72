// All that stands in the town.
//
// Its sources go by subject: field_unit_manager_loading.cpp builds the town that the server tells of,
// field_unit_manager.cpp finds units and shows or hides what belongs to them, field_unit_manager_shop.cpp counts what
// the player has built, field_unit_manager_looks.cpp changes models, and field_unit_manager_tiling.cpp joins roads and
// walls.
#pragma once

#include <map>

#include "core/singletons.h"
#include "town/map/server_unit.h"
#include "town/map/unit_list.h"

namespace quillhaven
{

class FieldUnitObject;
class UIMain;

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

    // --- What stands here

    UnitsByGuid _fieldUnitList;
    PiecesByCell _fieldRoadList, _fieldWallList, _fieldJoindecoList; // without those that the player holds
    std::map<int, FieldUnitPtr> _fieldUnitAnimalList;                // the zoo's houses, by unit index
    std::map<int64_t, int> _fieldUnit_HeroData;                      // who works where, by the unit's guid
    FieldUnitPtr cur_FieldUnit;                                      // the one that was made last
    Ref<Object> fieldUnitObjGroup, fieldRoadObjGroup;                // all their objects
    Ref<Object> uiMain, cur_UIBuildingTime;

    // --- Building the town

    std::vector<FieldUnit_MAP_NET> _fieldUnit_NetList; // as the server has told
    bool load_UnitList = false;
    bool create_Unit_OK = false;                           // all of it stands
    std::vector<Ref<FieldUnitObject>> _needProductV10List; // start to produce once the town is loaded

    void LoadUnitListFromMsgPack(const Answer&) {}
    void Add_ADUnit() {} // what the town puts up by itself
    void Sub_ADUnit(int /*offer*/) {}
    bool HaveFieldUnitInNetList(int /*unitIndex*/) const { return false; }
    int Get_LevelInNetList(FIELD_UNIT_TYPE) const { return 0; }
    void SetFieldUnitObjGroup() {}
    void SetMainUI() {}
    void InstanceUnitObjects() { create_Unit_OK = true; }
    void CreateSeasonEventUint() {}                          // still to come
    void CreateFieldUnit_BuyComplete(const FieldUnitPtr&) {} // it stands in the town from now on
    void DeleteFieldUnit(const FieldUnitPtr&) {}             // with its objects
    void DeleteAllFieldUnit();                               // leaves an empty town

    // --- Finding units: the first that fits, or none

    FieldUnitPtr GetUnitOfType(FIELD_UNIT_TYPE) const;
    FieldUnitPtr FieldUnitByGuid(const std::string& guid) const { return _fieldUnitList.find(guid); }
    int HaveUnitCountAll() const { return int(_fieldUnitList.size()); }

    // --- What belongs to them

    void ShowCraftUnitIcon(bool) {}        // something can be crafted there
    void ShowMagicAcademyUnitIcon(bool) {} // something can be learnt there
    void ShowRouletteUnitIcon(bool) {}     // there is a free turn
    void FieldUnitBalloonRemove() {}
    void ClearAnimalCorutine() {}

    // --- The building shop

    void ClearBuildShopCountSet() {}
    void BuildShopCountSet(int /*unitIndex*/) {} // one more stands in the town
    void BuildShopDecoAddCountSet() {}           // and those in storage
    void BuildShopNewMarkCheck() {}
    std::vector<std::string> LevelUpBuildingNameList(int level, bool asUsual); // the models that it opens
    int CastleLevelUpBuildingList(int /*castleLevel*/) { return 0; }           // how many buildings are new in it

    // --- Models

    FieldUnitPtr skin_CastleUnit;                           // shows the castle in another look
    void ChangeFieldUnitPrefabForDummy(const FieldUnit&) {} // a building site where the model is missing
    void ChangeFarmPrefab(const FieldUnitPtr&, int /*crop*/) {}
    void ChangeTowerDirect(const FieldUnitPtr&) {}
    void ChangeWallLevel(const FieldUnit&) {}
    void FieldUnitNoRoadIconCheck() {} // marks what no road leads to
    void HideAllFieldUnitGroup(bool /*hidden*/) {}
    void ShowSkinCastle() {}

    // --- Roads, walls and what joins them

    void ChangeAsideRoad(const FieldUnitPtr&, bool /*neighboursToo*/) {}
    void ChangeAsideWall(const FieldUnitPtr&, bool /*neighboursToo*/) {}
    void ChangeAsideJoinDeco(const FieldUnit&) {}
    void StartUpdateJoindeco() {} // one after the other
    void StopUpdateJoindeco() {}

    // --- Editing, still to come

    void DeleteSelectedWall() {}
    void DeleteSelectedRoad() {}
    void ClearAsideReplaceSelectObject() {}
    void ChangeFieldUnitPrefabForBuild(const FieldUnitPtr&) {} // shows its building site

    // --- Deliveries

    void FieldSellproductListAdd() {}
    std::map<int, FieldSellproductData_DB> _fieldSellproductList_DB;
    FieldSellproductData_DB _whaleShopProduct_DB;
    std::map<int, s_ElephantShop_Data> elephantshop_DB; // by the board's unit index
    int goblin_order_save_index = 0;
    FieldUnitPtr _potalProduct;
};

} // namespace quillhaven
