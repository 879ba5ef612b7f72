#include "town/units/field_unit_manager.h"

#include <set>

#include "buildings/upgrades/upgrade_costs.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/world.h"
#include "guild/chat/socket_io_manager.h"
#include "quests/quest_tables.h"
#include "shops/orders/dragon_order_requests.h"
#include "shops/orders/order_boards.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_area_data.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "town/views/zoo_model_script.h"
#include "tutorial/slots.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

template <class Fits>
FieldUnitPtr First(const UnitsByGuid& units, Fits fits)
{
    const auto found = std::ranges::find_if(units, [&](const FieldUnitPtr& unit) { return fits(*unit); });
    return found == units.end() ? nullptr : *found;
}

template <class Fits>
std::vector<FieldUnitPtr> All(const UnitsByGuid& units, Fits fits)
{
    std::vector<FieldUnitPtr> all;
    std::ranges::copy_if(units, std::back_inserter(all), [&](const FieldUnitPtr& unit) { return fits(*unit); });
    return all;
}

// Whoever has yet to hear of happiness gets nothing for it.
int HappyExtra(int exp)
{
    const auto user = UserDataManager::Instance();
    user->ComputeHappyPercent();
    return user->UserLevel() < GameDataManager::happyPointShowLevel ? 0 : user->GetHappyExp(exp);
}

void AddHappyExtra(std::vector<s_Order_material_info>& lines)
{
    for (s_Order_material_info& line : lines)
        line.product_happy_reward_xp = HappyExtra(line.product_reward_xp);
}

} // namespace

void FieldUnitManager::FirstUse()
{
    fieldUnitObjGroup = &world().create("FieldUnitObjects", &object());
    fieldRoadObjGroup = &world().create("FieldRoadObjects", &object());
}

PiecesByCell* FieldUnitManager::PiecesLike(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_ROAD:
        return &_fieldRoadList;
    case FIELD_WALL:
        return &_fieldWallList;
    case FIELD_JOIN_DECO:
        return &_fieldJoindecoList;
    default:
        return nullptr;
    }
}

void FieldUnitManager::DeleteFieldUnit(const FieldUnitPtr& unit)
{
    for (const auto& thing :
         {unit->cur_Prefab, unit->cur_StagePrefab, unit->cur_AnimalPrefab, unit->ItemBalloonBack_Prefab,
          unit->ProductItemBalloon, unit->BuildBuffIcon, unit->BuildOKIcon, unit->UpgradeArrow, unit->NoRoadIcon,
          unit->UnitGauge_Prefab, unit->FriendCare_Prefab})
        if (thing)
            thing->destroy();
    if (FieldMapManager::Instance()->UnitAt(unit->pos_x, unit->pos_z) == unit) // else it is held above others
        FieldAreaData::Set_Field_Size(unit, true);
    if (PiecesByCell* pieces = PiecesLike(unit->unit_type))
        pieces->remove(unit);
    if (_fieldUnitList.remove(unit))
        BuildShopCountSub(unit->unit_index);
}

void FieldUnitManager::DeleteAllFieldUnit()
{
    create_Unit_OK = false;
    _fieldUnit_NetList.clear();
    _fieldRoadList.clear();
    _fieldWallList.clear();
    _fieldJoindecoList.clear();
    _fieldUnitList_ready.clear();
    ClearAsideReplaceSelectObject();
    for (const FieldUnitPtr& unit : std::exchange(_fieldUnitList, {}))
        DeleteFieldUnit(unit);
    for (const auto& group : {fieldUnitObjGroup, fieldRoadObjGroup})
        group->destroyChildren();
}

// Finding units

FieldUnitPtr FieldUnitManager::FieldUnitByIndex(int unitIndex) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) { return unit.unit_index == unitIndex; });
}

FieldUnitPtr FieldUnitManager::FieldUnitByPos(int unitIndex, int x, int y, int z) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) {
        return unit.unit_index == unitIndex && unit.pos_x == x && unit.pos_y == y && unit.pos_z == z;
    });
}

FieldUnitPtr FieldUnitManager::GetUnitOfType(FIELD_UNIT_TYPE type) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) { return unit.unit_type == type; });
}

FieldUnitPtr FieldUnitManager::GetUnitOfUnitIndex(int unitIndex) const
{
    const FieldUnitData_DB* kind = _fieldUnit_DB.search(unitIndex);
    return kind ? GetUnitOfType(kind->unit_type) : nullptr;
}

FieldUnitPtr FieldUnitManager::GetUnitObjectForEventType(int event_type, int workstate) const
{
    constexpr std::array types{FIELD_NONE, FIELD_POTAL, FIELD_GUARD, FIELD_NONE, FIELD_NONE, FIELD_NONE, FIELD_FARM};
    constexpr int any = 100;
    const auto type = event_type > 0 && event_type < int(types.size()) ? types[size_t(event_type)] : FIELD_NONE;
    return First(_fieldUnitList, [=](const FieldUnit& unit) {
        return unit.unit_type == type && (workstate == any || unit.workstate == workstate);
    });
}

bool FieldUnitManager::IsUnitObjectActive(int unitIndex) const
{
    const auto map = FieldMapManager::Instance();
    return First(_fieldUnitList, [&](const FieldUnit& unit) {
               return unit.unit_index == unitIndex && map->Get_Map_ATT_FOG_value(unit.pos_x, unit.pos_z) == FOG_CLEAR;
           }) != nullptr;
}

FieldUnitPtr FieldUnitManager::CompletedFieldUnitByIndex(int unitIndex) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) {
        return unit.unit_index == unitIndex && unit.pro_state == PRODUCT_STATE_NONE;
    });
}

FieldUnitPtr FieldUnitManager::GetUnitBuildStateByIndex(int unitIndex) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) { return unit.unit_index == unitIndex && IsSite(unit); });
}

FieldUnitPtr FieldUnitManager::GetUnitByBuildState(FIELD_UNIT_TYPE type) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) { return unit.unit_type == type && IsSite(unit); });
}

bool FieldUnitManager::FieldUnitBuildOkByIndex(int unitIndex) const
{
    return First(_fieldUnitList, [=](const FieldUnit& unit) {
               return unit.unit_index == unitIndex && unit.pro_state == BUILDING_STATE_COMPLET_TOUCH;
           }) != nullptr;
}

FieldUnitPtr FieldUnitManager::FieldProductStateUnitByIndex(int unitIndex, std::string_view state) const
{
    const auto fits = [&](const FieldUnit& unit) {
        const s_Material& slot = unit.pMtrlData.front();
        if (!IsProducer(unit.unit_type) || unit.pro_state == PRODUCT_STATE_START)
            return false;
        if (state == "BuildOk")
            return unit.unit_index == unitIndex && unit.pro_state == BUILDING_STATE_COMPLET_TOUCH;
        if (slot.MtrlTimeSpan() > Duration())
            return false;
        return (state == "MtrlReap" && slot.material_index > 0) ||
               (state == "MtrlProduct" && slot.material_index <= 0 && !IsSite(unit));
    };
    const Units fitting = All(_fieldUnitList, fits);
    const auto wanted = std::ranges::find(fitting, unitIndex, [](const auto& unit) { return unit->unit_index; });
    if (wanted != fitting.end())
        return *wanted;
    return fitting.empty() ? nullptr : fitting.back();
}

FieldUnitManager::Units FieldUnitManager::GetProductUnitList() const
{
    return All(_fieldUnitList, [](const FieldUnit& unit) { return IsFactory(unit.unit_type); });
}

FieldUnitManager::Units FieldUnitManager::GetProductUnitListByIndex(int unitIndex) const
{
    return All(_fieldUnitList, [=](const FieldUnit& unit) { return unit.unit_index == unitIndex; });
}

FieldUnitManager::Units FieldUnitManager::FieldUnitUpgradeList() const
{
    return All(_fieldUnitList, [](const FieldUnit& unit) {
        const auto& needs = unit._upgrade_DB().up_material_info;
        return !needs.empty() && std::ranges::all_of(needs, IsCovered);
    });
}

FieldUnitManager::Units FieldUnitManager::FieldUnitProductList(int unit_att_type) const
{
    std::set<int> seen;
    return All(_fieldUnitList, [&](const FieldUnit& unit) {
        const s_MasteryData* mastery = IsFactory(unit.unit_type) ? masteryDataAllData.search(unit.unit_index) : nullptr;
        return mastery && mastery->unit_att_type == unit_att_type && seen.insert(unit.unit_index).second;
    });
}

FieldUnitManager::Units FieldUnitManager::GetActiveV2UnitShopDBList() const
{
    constexpr int workshops = 2; // the shop's tab
    Units units = All(_fieldUnitList, [](const FieldUnit& unit) {
        const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(unit.unit_index);
        return unit.unit_type == FIELD_FACTORY_V2 && unit.build_stage == 0 && offer.shop > 0 &&
               offer.unit_att_type == workshops;
    });
    std::ranges::stable_sort(units, {}, [](const FieldUnitPtr& unit) {
        return std::pair(_fieldUnitShop_DB.find(unit->unit_index).user_lv, unit->unit_index);
    });
    return units;
}

// What belongs to them

namespace
{

void ShowIcon(FIELD_UNIT_TYPE type, bool shown, void (FieldUnitObject::*show)())
{
    const auto unit = FieldUnitManager::Instance()->GetUnitOfType(type);
    const auto building = PartOf<FieldUnitObject>(unit);
    if (building)
        (building.get()->*(shown && unit->build_stage == 0 ? show : &FieldUnitObject::DeleteBalloonVisible))();
}

void ShowHudGroups(std::initializer_list<e_FieldBalloonGroup> groups, bool shown)
{
    for (const auto group : groups)
        UiHudActive(shown, GetHudGroupName(group));
}

constexpr std::initializer_list<e_FieldBalloonGroup> inTheWayOfTalk = {
    e_FieldBalloonGroup::ItemDropHUD, e_FieldBalloonGroup::FieldUnitInfoHUD, e_FieldBalloonGroup::HV_EventHUD,
    e_FieldBalloonGroup::EventHUD};

} // namespace

void FieldUnitManager::ShowCraftUnitIcon(bool shown)
{
    ShowIcon(FIELD_CRAFT, shown, &FieldUnitObject::ShowCraftIcon);
}

void FieldUnitManager::ShowMagicAcademyUnitIcon(bool shown)
{
    ShowIcon(FIELD_MASTERY, shown, &FieldUnitObject::ShowMagicAcademyIcon);
}

void FieldUnitManager::ShowRouletteUnitIcon(bool shown)
{
    ShowIcon(FIELD_ROULETTE, shown, &FieldUnitObject::ShowReadyRouletteIcon);
}

void FieldUnitManager::ShowGameTowerUnitIcon(bool shown)
{
    ShowIcon(FIELD_BRICK_TOWER, shown, &FieldUnitObject::ShowReadyGameTowerIcon);
}

void FieldUnitManager::ShowTownHud(bool shown)
{
    using enum e_FieldBalloonGroup;
    for (const auto& part : {UiManager::Instance()->GetUiPanelArr(e_UiPanel_Main), SocketIOManager::Instance()->uiChat})
        if (part)
            part->setActive(shown);
    ShowHudGroups({ItemDropHUD, FieldUnitInfoHUD, HV_EventHUD, EmotionHUD, DungeonHUD}, shown);
    if (!shown || !IsLed())
        ShowHudGroups({TutoStartHUD}, shown);
}

void FieldUnitManager::UIConv_BalloonActive()
{
    if (!IsOpen(e_UiPanel_TowerGame) && !IsOpen(e_UiPanel_AnimalDungeon))
        ShowHudGroups(inTheWayOfTalk, true);
}

void FieldUnitManager::UIConv_BalloonRemove()
{
    ShowHudGroups(inTheWayOfTalk, false);
}

void FieldUnitManager::EnterNpcInUnit(const std::string& guid)
{
    if (const auto home = FieldUnitByGuid(guid))
        home->HeroReturned();
}

void FieldUnitManager::FieldUnitBuffSet(bool cancel)
{
    constexpr std::array buffed{FIELD_HOUSE, FIELD_FACTORY_V1, FIELD_FACTORY_V2, FIELD_FACTORY_V3};
    for (const FieldUnitPtr& unit : _fieldUnitList)
        if (std::ranges::find(buffed, unit->unit_type) != buffed.end())
            (cancel ? unit->buff_value : unit->buff_value_complet) =
                cancel ? unit->buff_value_complet : unit->buff_value;
}

void FieldUnitManager::CreateFireWork(const Ref<Object>& target)
{
    constexpr int bangs = 83;
    constexpr double length = 8;
    HVSoundManager::Instance()->StartSound(bangs);
    const auto effect =
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_Fireworks_size_1");
    if (const auto firework = instantiate(effect, target))
        firework->destroyAfter(length);
}

void FieldUnitManager::ClearAnimalObjects()
{
    for (const auto& [kind, house] : _fieldUnitAnimalList)
        if (house->cur_AnimalPrefab)
            house->cur_AnimalPrefab->destroy();
}

void FieldUnitManager::ClearAnimalCorutine()
{
    for (const auto& [kind, house] : _fieldUnitAnimalList)
        if (house->cur_AnimalPrefab)
            house->cur_AnimalPrefab->get<zoo_model_script>()->StopAI();
}

// Deliveries

void FieldUnitManager::FieldSellproductListAdd()
{
    if (My<OrderBoards>().dragonShopNum == 0 || IsFriendTown())
        return;
    const auto game = GameDataManager::Instance();
    const int level = UserDataManager::Instance()->UserLevel();
    const auto opened = std::ranges::count_if(game->goblin_slot_level, [=](int needed) { return needed <= level; });
    start(NpcAddOrderCor(game->goblin_init_slot + int(opened)));
}

Sequence FieldUnitManager::NpcAddOrderCor(int places)
{
    for (int place = 1; place <= places; ++place)
    {
        const auto [order, isNew] = _fieldSellproductList_DB.try_emplace(place);
        if (!isNew)
            continue;
        order->second.npc_ani_key = SocialShopManager::Instance()->DragonAniKeySet();
        DBSend_GetNpcAddOrder(place);
        co_await seconds(0.1);
    }
}

void FieldUnitManager::ComputeDragonStoreExtraXP()
{
    for (auto& [place, order] : _fieldSellproductList_DB)
        order.happy_reward_xp = HappyExtra(order.reward_xp);
}

void FieldUnitManager::ComputeElephantStoreExtraXP(int board)
{
    if (const auto found = elephantshop_DB.find(board); found != elephantshop_DB.end())
        AddHappyExtra(found->second.mtrlInfoList);
}

void FieldUnitManager::ComputeWhaleStoreExtraXP()
{
    AddHappyExtra(_whaleShopProduct_DB.order_material_info);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::FieldUnitManager>();
