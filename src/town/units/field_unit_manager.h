// All that stands in the town.
//
// Its sources go by subject: field_unit_manager_loading.cpp builds the town that the server tells of,
// field_unit_manager.cpp finds units and shows or hides what belongs to them, field_unit_manager_shop.cpp counts what
// the player has built, field_unit_manager_looks.cpp makes and changes models, field_unit_manager_skins.cpp
// dresses them, field_unit_manager_tiling.cpp joins
// roads and walls, field_unit_manager_buying.cpp lets new units come, and field_unit_manager_groups.cpp has what the
// player holds in the air.
#pragma once

#include <map>
#include <set>

#include "core/singletons.h"
#include "town/units/order_rows.h"
#include "town/units/server_unit.h"
#include "town/units/unit_list.h"

namespace quillhaven
{

class FieldUnitObject;
class UIMain;
class UnitGauge;
struct FieldCastleSkinData_DB;
struct s_LabLevelGroupUnit;
struct s_StructNameInfo;

class FieldUnitManager : public NamedManager<FieldUnitManager>
{
public:
    static constexpr const char* objectName = "FieldUnitManager";
    void FirstUse();

    // --- What stands here

    UnitsByGuid _fieldUnitList;
    PiecesByCell _fieldRoadList, _fieldWallList, _fieldJoindecoList; // without those that the player holds
    std::map<int, FieldUnitPtr> _fieldUnitAnimalList;                // the zoo's houses, by unit index
    std::map<int64_t, int> _fieldUnit_HeroData;                      // who works where, by the unit's guid
    void FieldHeroGuidSet(std::string_view guid, int hero);
    Ref<Object> fieldUnitObjGroup, fieldRoadObjGroup; // all their objects; walls are with the roads
    PiecesByCell* PiecesLike(FIELD_UNIT_TYPE);        // the list of these; null for other units

    // --- Building the town

    std::vector<FieldUnit_MAP_NET> _fieldUnit_NetList;     // as the server has told
    bool create_Unit_OK = false;                           // all of it stands
    std::vector<Ref<FieldUnitObject>> _needProductV10List; // start to produce once the town is loaded

    void LoadUnitListFromMsgPack(const Answer&);
    void Add_ADUnit(); // what the town puts up by itself
    void Sub_ADUnit(int offer);
    bool HaveFieldUnitInNetList(int unitIndex) const;
    int Get_LevelInNetList(FIELD_UNIT_TYPE) const;
    void InstanceUnitObjects();   // what can't stand is reported and left out
    void CreateSeasonEventUint(); // in place of those that stand here
    void DeleteAllSeasonEventUnit();
    void CreateFieldUnit_BuyComplete(const FieldUnitPtr&); // it stands in the town from now on
    void DeleteFieldUnit(const FieldUnitPtr&);             // with its objects
    void DeleteAllFieldUnit();                             // leaves an empty town

    // --- Finding units: the first that fits, or none

    FieldUnitPtr FieldUnitByGuid(const std::string& guid) const { return _fieldUnitList.find(guid); }
    FieldUnitPtr FieldUnitByIndex(int unitIndex) const;
    FieldUnitPtr FieldUnitByPos(int unitIndex, int x, int y, int z) const;
    FieldUnitPtr GetUnitOfType(FIELD_UNIT_TYPE) const;
    FieldUnitPtr GetUnitOfUnitIndex(int unitIndex) const; // of the same type
    FieldUnitPtr GetUnitObjectForEventType(int event_type, int workstate) const;
    int HaveUnitCountAll() const { return int(_fieldUnitList.size()); }
    int HaveUnitCountByType(std::initializer_list<FIELD_UNIT_TYPE>) const;                    // with those in storage
    int HaveUnitCountByTypeAndLevel(std::initializer_list<FIELD_UNIT_TYPE>, int level) const; // from that level on
    int PlacedUnitCountByIndex(int unitIndex) const;
    int HaveUnitCountByIndex(int unitIndex) const; // with those in storage
    bool IsUnitObjectActive(int unitIndex) const;  // one stands where there is no fog

    // By what they do
    FieldUnitPtr CompletedFieldUnitByIndex(int unitIndex) const; // built, and idle
    FieldUnitPtr GetUnitBuildStateByIndex(int unitIndex) const;  // under construction, or waiting for the player
    FieldUnitPtr GetUnitByBuildState(FIELD_UNIT_TYPE) const;     // the same
    bool FieldUnitBuildOkByIndex(int unitIndex) const;           // one waits for the player
    // "MtrlReap": its product waits, "MtrlProduct": it could make one. Of another kind, if need be; not for "BuildOk".
    FieldUnitPtr FieldProductStateUnitByIndex(int unitIndex, std::string_view state) const;

    using Units = std::vector<FieldUnitPtr>;
    Units GetProductUnitList() const;
    Units GetProductUnitListByIndex(int unitIndex) const;
    Units FieldUnitUpgradeList() const;                  // those for whose next level the player has everything
    Units FieldUnitProductList(int unit_att_type) const; // whose workers learn, one of each kind
    Units GetActiveV2UnitShopDBList() const;             // as the building shop sorts them

    // --- What belongs to them

    void ShowCraftUnitIcon(bool);        // something can be crafted there
    void ShowMagicAcademyUnitIcon(bool); // something can be learnt there
    void ShowRouletteUnitIcon(bool);     // there is a free turn
    void ShowGameTowerUnitIcon(bool);    // there is a free game

    // All that floats over the town, with the HUD; and only what would be in the way of a dialogue.
    void FieldUnitBalloonActive() { ShowTownHud(true); }
    void FieldUnitBalloonRemove() { ShowTownHud(false); }
    void UIConv_BalloonActive();
    void UIConv_BalloonRemove();

    void EnterNpcInUnit(const std::string& guid); // its hero comes home
    void FieldUnitBuffSet(bool cancel);           // keeps what its buffs are worth, or goes back to that
    void CreateFireWork(const Ref<Object>& target);
    void ClearAnimalObjects();
    void ClearAnimalCorutine(); // they stand still

    void UpdateMaterialState(const s_Material_Server&, int request); // what the server says of a product that began

    // --- The building shop

    void ClearBuildShopCountSet();
    void BuildShopCountSet(int unitIndex);                 // one more stands in the town
    void BuildShopCountSub(int unitIndex);                 // one less
    void BuildShopDecoAddCountSet();                       // what is in storage has changed
    static int MostBuildings(const FieldUnitShopData_DB&); // that the player's level allows
    static bool MayBuildAnother(int unitIndex);
    void BuildShopNewMarkCheck(); // on the HUD
    void SetShopUnitActive(int unitIndex, bool shown);
    std::vector<std::string> LevelUpBuildingNameList(int level, bool asUsual); // the models that it opens
    std::vector<s_StructNameInfo> LevelUpBuildingNameInfoList(int level);      // crops and buildings that it opens
    int CastleLevelUpBuildingList(int castleLevel);                            // how many buildings are new in it

    using Offers = std::vector<const FieldUnitShopData_DB*>;
    static Offers BuildingList(int tab); // on sale; all show their front again
    static Offers CastleLevelBuildingList(int tab, int castleLevel);
    static Offers InvenBuildingList(); // of what lies in storage
    static Offers InvenBuildingFilterList(int filterType);
    // Levels from 1; the units of a level have the base group's number and the level's, up to `span`.
    static std::vector<s_LabLevelGroupUnit> GetLabLevelGroupUniByGroup(int baseGroup, int span, int levels);

    // --- Models

    void ChangeFieldUnitPrefabForDummy(const FieldUnit&); // a building site where the model is missing
    void ChangeFieldUnitPrefab(const FieldUnitPtr&);      // it has come to its next level
    void ChangeFieldUnitPrefabForTownSkin(const FieldUnitPtr&);
    void ChangeFieldUnitPrefabForUpgrade(const FieldUnitPtr&, bool sound); // a curtain hides the change
    void ChangeFieldUnitPrefabForSkin(const FieldUnitPtr& unit) { ChangeFieldUnitPrefabForUpgrade(unit, true); }
    void ChangeFieldUnitPrefabForBuild(const FieldUnitPtr&);                  // shows its building site
    void CompleteFieldUnitPrefabForBuild(const FieldUnitPtr&, bool upgraded); // site or curtain go
    void StartUpgrade(const FieldUnitPtr&);                                   // to its next level, behind a curtain
    void ChangeFieldUnitForAnimal(const FieldUnitPtr& house);                 // the same, of the zoo
    void ChangeFarmPrefab(const FieldUnitPtr&, int crop);                     // or the field's own index: it lies bare
    void ChangeTowerDirect(const FieldUnitPtr&);                              // as high as the player has built it
    void FieldUnitNoRoadIconCheck();                                          // marks what no road leads to
    void HideAllFieldUnitGroup(bool hidden); // squares show where there was what can be moved

    // --- Looks that all buildings of some kinds wear, see TownSkinManager. Building sites change at their end

    void ChangeTownSkin(const std::set<int>& units, int skin, bool bought); // behind a curtain; 0: their own looks
    void PreviewTownSkin(int skin);
    void ResetPreviewTownSkin(int skin);
    bool IsBuildTownSkinTarget(int skin) const; // there is one that could wear it

    // The castle's looks; other buildings change with it
    void ChangeFieldUnit_CastleSkinChange(const FieldCastleSkinData_DB& skin) { ShowCastleIn(&skin); } // tries it on
    void CreateFieldUnit_BuyCastle(const FieldCastleSkinData_DB&); // the same, before the player buys it
    void ShowSkinCastle();                                         // as it is dressed
    void CompleteFieldUnit_BuyCastle(const FieldCastleSkinData_DB& copy) { CastleSkinChangeStart(&copy); }
    void CompleteFieldUnit_ReleaseCastleSkin() { CastleSkinChangeStart(nullptr); }

    // --- Roads, walls and what joins them

    void ChangeAsideRoad(const FieldUnitPtr&, bool neighboursToo);
    void ChangeAsideWall(const FieldUnitPtr&, bool neighboursToo);
    void ChangeWallLevel(const FieldUnit&) const;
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

    // --- New ones: shown to the player, who looks for a place and then pays

    // Held over that place, or where the player looks. What has no offer or no model doesn't come.
    void CreateFieldUnit_Buy(int unitIndex, vec3 place = vec3(0), int rotate = 0, bool isReward = false);
    vec3 GetAsidePosForSameUnit(int unitIndex, int rotate) const; // zero: where the player looks
    void StandNewUnit(const FieldUnitPtr&, bool fromStorage);     // it has its place; the server is asked next
    std::vector<FieldUnitPtr> _fieldUnitList_ready;               // the server has yet to number them

    // They come by themselves, at places of the scene: a season's building, of which the server doesn't know, and what
    // a place in the town has become.
    void CreateEventUnit_Active(int item_index, vec3 build_pos, int build_rot, int build_level);
    void CreateFieldUnit_Active(int item_index, vec3 build_pos, int build_rot, int event_object_id);
    void UpdateFieldUnitNew(int local_guid, const std::string& guid);
    void StoreFieldUnit(const std::string& guid); // if it was on its way there

    // --- What the player holds in the air, away from the map

    void RepositionFieldUnit_Start(const FieldUnitPtr&);    // its cells are free, and what it joined closes up
    void RepositionFieldUnit_Complete(const FieldUnitPtr&); // it stands on the cells that it now has
    void ShowTurned(const FieldUnitPtr&);                   // its angle has changed

    // The roads or walls that go along with the first of them, which the player holds.
    std::vector<FieldUnitPtr> _replace_SelectList;
    void SelectAside(const FieldUnitPtr& held);        // with each call, those beside them join
    void MoveSelectObjectGroup(int columns, int rows); // after the held one
    void RoatateSelectObjectGroup();                   // by a quarter, around it
    void RepositionSelectObjectGroup();                // they stay where they are now
    void SelectReplaceClear();                         // they go back to where they were
    void DeleteSelectedPieces();
    void ClearAsideReplaceSelectObject(); // nothing is selected any more

    // --- Deliveries

    void FieldSellproductListAdd(); // asks for an order in each free place of the dragon's board

    // What the town's happiness adds to their experience now
    void ComputeDragonStoreExtraXP();
    void ComputeElephantStoreExtraXP(int board);
    void ComputeWhaleStoreExtraXP();

    std::map<int, FieldSellproductData_DB> _fieldSellproductList_DB;
    FieldSellproductData_DB _whaleShopProduct_DB;
    std::map<int, s_ElephantShop_Data> elephantshop_DB; // by the board's unit index
    s_ElephantShopAd elephantShopAd;
    int goblin_order_save_index = 0;
    FieldUnitPtr _potalProduct;

private:
    void ForgetLastTown();
    void InstanceUnit(const FieldUnit_MAP_NET&);
    static FieldUnitPtr MakeRecord(const FieldUnit_MAP_NET&);
    FieldUnitPtr MakeUnsent(const FieldUnit_MAP_NET&);
    static bool MayStand(const FieldUnit_MAP_NET&); // else the reason is reported
    void Stand(const FieldUnitPtr&);
    static void Open(const FieldUnitPtr&, const std::vector<s_Material_Server>& slots); // it is built
    bool MakeObject(const FieldUnitPtr&);                            // false when there is no whole model of it
    bool RenewObject(const FieldUnitPtr&);                           // the same; then it keeps the old one
    Ref<Object> Cover(const FieldUnitPtr&, const std::string& look); // hides it
    void ShowTownHud(bool shown);
    Sequence NpcAddOrderCor(int places);
    void ShowCastleIn(const FieldCastleSkinData_DB*);
    void CastleSkinChangeStart(const FieldCastleSkinData_DB*);
    Units BuiltUnits(const std::set<int>& kinds) const;
    void StartChangeTownSkinAni(const FieldUnitPtr&, int skin, bool bringsHappiness);
    Ref<UnitGauge> ChangeBehindCurtain(const FieldUnitPtr&); // until the gauge is full

    using Change = void (FieldUnitManager::*)(const FieldUnitPtr&, bool neighboursToo);

    // In the next row, the column before, the row before and the next column.
    using Around = std::array<FieldUnitPtr, 4>;
    Around JoinedAround(const FieldUnit& piece) const;
    static Around JoinedAround(const PiecesByCell&, const FieldUnit& piece);
    void Join(FieldUnit& piece, const Around&) const;
    void JoinNeighbours(const FieldUnitPtr&);
    void JoinSelected();
    void ChangeNeighbours(const FieldUnit& piece, Change);
    Sequence UpdateJoinDeocSide();

    Running co_UpdateJoinDeco;
    size_t searched = 0; // so many of the selected ones have asked those beside them to come along
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::FieldUnitManager>();
