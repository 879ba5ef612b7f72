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

    FieldUnitPtr skin_CastleUnit;                         // shows the castle in another look
    FieldUnitPtr preview_CastleUnit;                      // in one that the player only tries on
    void ChangeFieldUnitPrefabForDummy(const FieldUnit&); // a building site where the model is missing
    void ChangeFarmPrefab(const FieldUnitPtr&, int crop); // or the field's own index: it lies bare
    void ChangeTowerDirect(const FieldUnitPtr&);          // as high as the player has built it
    void FieldUnitNoRoadIconCheck();                      // marks what no road leads to
    void HideAllFieldUnitGroup(bool hidden);              // squares show where there was what can be moved
    void ShowCurCastle();                                 // in its own look
    void ShowSkinCastle();

    // --- Roads, walls and what joins them

    void ChangeAsideRoad(const FieldUnitPtr&, bool neighboursToo);
    void ChangeAsideWall(const FieldUnitPtr&, bool neighboursToo);
    void ChangeWallLevel(const FieldUnit&);
    void ChangeRotateRoadSelected(FieldUnit&); // by a quarter
    void ChangeAsideJoinDeco(const FieldUnit&);
    void StartUpdateJoindeco(); // one after the other
    void StopUpdateJoindeco() { co_UpdateJoinDeco.stop(); }

    // The player has taken it out of its list: those beside it close up.
    void ReverseAsideRoad(const FieldUnitPtr&);
    void ReverseAsideWall(const FieldUnitPtr&);

    std::vector<FieldUnitPtr> _reverse_FindList; // they changed beside what the player edits: the server isn't told yet
    void ReverseFindListAdd(const FieldUnitPtr&);

    FieldUnitPtr FindRoadToSelect(int x, int z) const; // beside that cell
    vec3 GetRandomRoad() const;                        // the middle of some piece

    // --- Editing, still to come

    std::vector<FieldUnitPtr> _replace_SelectList; // the roads or walls that the player moves together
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

private:
    void EndCastlePreview();

    using Change = void (FieldUnitManager::*)(const FieldUnitPtr&, bool neighboursToo);

    // The road of the same kind, or the wall of the same group; none when there is none.
    FieldUnitPtr JoinedAt(const FieldUnit& piece, int x, int z) const;
    // In the next row, the column before, the row before and the next column.
    std::array<FieldUnitPtr, 4> JoinedAround(const FieldUnit& piece) const;
    void ChangeNeighbours(const FieldUnit& piece, Change);
    Sequence UpdateJoinDeocSide();

    Running co_UpdateJoinDeco;
};

} // namespace quillhaven
