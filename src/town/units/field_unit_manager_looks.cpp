#include "adventures/animal_manager.h"
#include "buildings/castle/castle_skins.h"
#include "buildings/unit_gauge.h"
#include "core/game_res_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/field/cells.h"
#include "engine/field/hit_box.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "social/trade_house/block_trade.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/field_unit_grid.h"
#include "town/effects.h"
#include "town/people/hv_hammer_citizen_script.h"
#include "town/units/field_area_data.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_roles.h"
#include "town/views/field_unit_object.h"
#include "town/views/item_balloon_unit.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/work_guide_bubble.h"
#include "ui/sound_manager.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

LayoutPtr FindModel(const std::string& name, int bundle, const std::string& variant)
{
    return GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::UNIT, name + variant, bundle,
                                                             int(variant.size()));
}

std::string VariantOf(int look)
{
    return look < 2 ? "" : formatText("_{0:00}", look);
}

LayoutPtr ModelOf(const FieldUnit& unit)
{
    const bool isMirrored = HasMirroredModel(unit.unit_type);
    const std::string side = isMirrored && unit.rotate_y != 0 ? "_flip" : "";
    if (const auto& worn = unit.CastleSkinData)
        return FindModel(worn->ModelFor(unit.unit_type), worn->bundle, "");
    const s_TownSkinData* skin = unit.cur_skin_index > 0 ? townSkinTable.search(unit.cur_skin_index) : nullptr;
    if (skin && !skin->releaseOption)
        return FindModel(skin->modelName, skin->bundle, side);
    const FieldUnitData_DB& kind = unit._unit_DB();
    const bool growsByItself = IsSeasonal(unit.unit_type) || unit.unit_type == FIELD_DECO_3DAY;
    const int look = growsByItself ? unit.level : unit._upgrade_DB().view;
    return FindModel(kind.model_name, kind.bundle, isMirrored ? side : VariantOf(look));
}

// A frame that is turned is mirrored, too. The middle is that of one that isn't turned.
void Turn(const Ref<Object>& building, vec3 middle, int angle, float height)
{
    const auto frame = building->child(size_t(0));
    frame->setPosition(angle % 180 == 0 ? vec3(middle.x, height, middle.z) : vec3(-middle.z, height, -middle.x));
    frame->setAngles({0, angle, 0});
    frame->setScale({angle == 0 ? 1 : -1, 1, 1});
    if (const auto behaviour = building->get<FieldUnitObject>())
        behaviour->SetShadows(angle != 0);
}

void PutOnCells(const Ref<Object>& building, const FieldUnit& unit, int angle, float height)
{
    building->setPosition(cellCorner({unit.pos_x, unit.pos_z}));
    Turn(building, building->child(size_t(0))->position(), angle, height);
}

// What a model turns by itself.
void TurnParts(const FieldUnitPtr& unit)
{
    const auto model = PartOf<unit_model_script>(unit);
    if (unit->_unit_DB().chg_ani_type == 2)
        model->SetModelRotate(unit->rotate_y);
    PartOf<FieldUnitObject>(unit)->AdjustEffect(unit->rotate_y);
    model->UnitEffectRotate(1, unit->rotate_y);
    model->AnimalEffectRotate(1, unit->rotate_y);
}

float HeightOfFrame(const FieldUnit& unit)
{
    return unit._unit_DB().ground == 2 ? -1 : 0;
}

// What floats over it would go with its old object.
void AimBalloons(const FieldUnit& unit, const Ref<Object>& before)
{
    const auto guide = WorkGuideOver(unit);
    const Ref<Object> suggestion = guide ? &guide->object() : nullptr;
    for (const auto& balloon :
         {unit.ItemBalloonBack_Prefab, unit.UnitGauge_Prefab, unit.UpgradeArrow, unit.BuildBuffIcon, unit.BuildOKIcon,
          unit.ProductItemBalloon, unit.NoRoadIcon, suggestion})
        if (const auto follower = balloon ? balloon->get<UIFollowTargetGapPosition>() : nullptr)
            follower->target = follower->target == before ? unit.cur_Prefab : unit.cur_Prefab->child(size_t(0));
    if (unit.FriendCare_Prefab)
        unit.FriendCare_Prefab->setParent(unit.cur_Prefab->child(size_t(0)), false);
    if (const auto sign = unit.ItemBalloonBack_Prefab ? unit.ItemBalloonBack_Prefab->get<ItemBalloonUnit>() : nullptr)
        sign->RiseOverRoof();
}

// What it was doing, in its new looks.
void GoOn(const FieldUnitPtr& unit)
{
    if (const int crop = std::exchange(unit->cur_farm_index, 0))
        FieldUnitManager::Instance()->ChangeFarmPrefab(unit, crop);
    if (IsProducer(unit->unit_type))
        PartOf<FieldUnitObject>(unit)->ReplayZZZ();
    else
        PartOf<unit_model_script>(unit)->PlayIdle();
    BeginWork(unit);
}

// From all sides of the site, and without end.
void Hammer(FieldUnit& unit, Object& site)
{
    const auto looks = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::CHARACTER, "HammerCitizen");
    unit.cur_CitizenPrefab = instantiate(looks, &site);
    const auto builder = unit.cur_CitizenPrefab ? unit.cur_CitizenPrefab->get<HVHammerCitizenScript>() : nullptr;
    if (builder)
        builder->SetAniTarget(site, float(unit._unit_DB().build_size_x / 2), 0);
}

void CelebrateCastle()
{
    constexpr int bangs = 83;
    constexpr vec3 overCastle{3.5f, 5, -41.5f};
    HVSoundManager::Instance()->StartSound(bangs);
    PlayEffect("Eff_Fireworks", overCastle, 8);
}

void GreetAnimal(const FieldUnit& house)
{
    constexpr int crackle = 238;
    HVSoundManager::Instance()->StartSound(crackle);
    PlayEffect("Eff_Fireworks_size_1", house.cur_Prefab->worldPosition());
}

void ReplaceModel(const FieldUnit& unit, Ref<Object> model)
{
    const auto frame = unit.cur_Prefab->child(size_t(0));
    const auto before = frame->child(size_t(0));
    model->setParent(frame, false);
    model->setIndex(0);
    before->destroy();
}

} // namespace

bool FieldUnitManager::MakeObject(const FieldUnitPtr& unit)
{
    unit->cur_Prefab =
        instantiate(ModelOf(*unit), IsRoadOrWall(unit->unit_type) ? fieldRoadObjGroup : fieldUnitObjGroup);
    const auto behaviour = PartOf<FieldUnitObject>(unit);
    const auto model = PartOf<unit_model_script>(unit);
    if (!behaviour || !model)
    {
        if (unit->cur_Prefab)
            unit->cur_Prefab->destroy();
        return false;
    }
    behaviour->fieldUnit = unit;
    const vec3 middle = unit->cur_Prefab->child(size_t(0))->position();
    unit->unit_gap_x = middle.x;
    unit->unit_gap_z = middle.z;
    PutOnCells(unit->cur_Prefab, *unit, HasMirroredModel(unit->unit_type) ? 0 : unit->rotate_y, HeightOfFrame(*unit));
    TurnParts(unit);
    return true;
}

void FieldUnitManager::ShowTurned(const FieldUnitPtr& unit)
{
    if (HasMirroredModel(unit->unit_type))
        RenewObject(unit);
    else
    {
        Turn(unit->cur_Prefab, {unit->unit_gap_x, 0, unit->unit_gap_z}, unit->rotate_y, HeightOfFrame(*unit));
        TurnParts(unit);
    }
    ChangeFieldUnitPrefabForBuild(unit); // where there is a site, it turns, too
}

// What it makes goes on, and its site or curtain stays.
bool FieldUnitManager::RenewObject(const FieldUnitPtr& unit)
{
    const Ref<Object> before = unit->cur_Prefab;
    if (!MakeObject(unit))
    {
        unit->cur_Prefab = before;
        return false;
    }
    AimBalloons(*unit, before);
    before->destroy();
    TakeItsPlace(unit);
    if (unit->build_stage > 0)
        unit->cur_Prefab->child(size_t(0))->setActive(false);
    else
        GoOn(unit);
    return true;
}

void FieldUnitManager::ChangeFieldUnitPrefab(const FieldUnitPtr& unit)
{
    ++unit->level;
    FieldInputManager::Instance()->Clean_SelectObject();
    if (unit->unit_type == FIELD_ZOO_HOUSE)
        return PartOf<unit_model_script>(unit)->CreateUnitAnimal(unit, unit->level, true);
    if (unit->unit_type != FIELD_LAB)
        return (void)RenewObject(unit);
    if (const auto castle = GameDataManager::Instance()->castleFieldUnit; castle && unit->unit_type == FIELD_LAB)
        castle->FieldUnitUpgradeBalloonSet();
}

void FieldUnitManager::ChangeFieldUnitPrefabForTownSkin(const FieldUnitPtr& unit)
{
    FieldInputManager::Instance()->Clean_SelectObject();
    RenewObject(unit);
}

// --- What hides a unit while it is built or changes

Ref<Object> FieldUnitManager::Cover(const FieldUnitPtr& unit, const std::string& look)
{
    const FieldUnitData_DB& kind = unit->_unit_DB();
    const std::string name = formatText(look + "_{0}X{1}", kind.build_size_x, kind.build_size_z);
    const auto cover = instantiate(GameResManager::Instance()->LoadFieldObjectRes_Num(e_ResourceType::UNIT, name, 4),
                                   fieldUnitObjGroup);
    if (!cover)
        return nullptr;
    if (unit->cur_StagePrefab)
        unit->cur_StagePrefab->destroy();
    unit->cur_StagePrefab = cover;
    unit->cur_Prefab->child(size_t(0))->setActive(false);
    PutOnCells(cover, *unit, unit->rotate_y, kind.ground == 2 ? -1.5f : 0);
    return cover;
}

void FieldUnitManager::ChangeFieldUnitPrefabForBuild(const FieldUnitPtr& unit)
{
    const bool isSite = unit->build_stage >= 1 && unit->build_stage <= 4;
    const auto site = isSite && !IsBuiltByItself(unit->unit_type)
                          ? Cover(unit, formatText("U_work_{0:000}", unit->build_stage))
                          : nullptr;
    if (!site)
        return;
    site->get<FieldUnitObject>()->fieldUnit = unit;
    const auto model = PartOf<unit_model_script>(site);
    model->SetBuildingOnGround(unit->_unit_DB().ground);
    if (FieldInputManager::Instance()->HeldUnit() == unit)
    {
        const auto behaviour = PartOf<FieldUnitObject>(unit);
        behaviour->MovePositionForStage();
        behaviour->ANI_UP_ForStage();
        behaviour->SetHeld(true);
    }
    Hammer(*unit, model->object());
}

void FieldUnitManager::ChangeFieldUnitPrefabForUpgrade(const FieldUnitPtr& unit, bool sound)
{
    constexpr int knock = 10;
    if (unit->build_stage != FieldUnit::changes)
        return;
    if (sound)
        HVSoundManager::Instance()->StartSound(knock);
    Cover(unit, "U_ScreenCurtain_001");
}

void FieldUnitManager::CompleteFieldUnitPrefabForBuild(const FieldUnitPtr& unit, bool upgraded)
{
    unit->build_stage = 0;
    unit->cur_Prefab->child(size_t(0))->setActive(true);
    for (const auto& covered : {unit->cur_StagePrefab, unit->cur_CitizenPrefab})
        if (covered)
            covered->destroy();
    GoOn(unit);
    if (unit->unit_type == FIELD_CASTLE)
        CelebrateCastle();
    else if (unit->unit_type == FIELD_ZOO_HOUSE && !upgraded)
        GreetAnimal(*unit);
}

void FieldUnitManager::ChangeFieldUnitForAnimal(const FieldUnitPtr& house)
{
    StartUpgrade(house);
    AnimalManager::Instance()->StartWaitLevelUpPop(house);
}

void FieldUnitManager::StartUpgrade(const FieldUnitPtr& unit)
{
    unit->build_stage = FieldUnit::changes;
    unit->pro_state = UPGRADE_STATE_START;
    ChangeFieldUnitPrefab(unit);
    ChangeFieldUnitPrefabForUpgrade(unit, true);
    if (const auto gauge = GaugeOver(unit))
        gauge->StartUpgradeGauge(unit);
}

void FieldUnitManager::ChangeFieldUnitPrefabForDummy(const FieldUnit& unit)
{
    const FieldUnitData_DB& kind = unit._unit_DB();
    const bool isLarge = std::max(kind.build_size_x, kind.build_size_z) > 3;
    const std::string name =
        isLarge ? "U_work_004_4X4" : formatText("U_work_004_{0}X{1}", kind.build_size_x, kind.build_size_z);
    const LayoutPtr look = GameResManager::Instance()->LoadFieldObjectRes_Num(e_ResourceType::UNIT, name, 4);
    if (!look)
        return;
    const auto site = instantiate(look, fieldUnitObjGroup);
    PutOnCells(site, unit, unit.rotate_y, kind.ground == 2 ? -1.5f : 0);
    for (const auto& box : site->getBelow<HitBox>())
        box->setEnabled(false);
    if (const auto model = PartOf<unit_model_script>(site))
        model->SetBuildingOnGround(kind.ground);
}

void FieldUnitManager::ChangeFarmPrefab(const FieldUnitPtr& field, int crop)
{
    if (crop > 0 && crop == field->cur_farm_index)
        return;
    field->cur_farm_index = crop == field->unit_index ? 0 : crop;
    const FieldUnitData_DB& kind = _fieldUnit_DB.find(crop);
    const auto grown =
        instantiate(FindModel(kind.model_name, kind.bundle, VariantOf(field->_upgrade_DB().view)), nullptr);
    if (!grown)
        return;
    const auto model = grown->child(size_t(0))->child(size_t(0));
    model->setAngles({0, -180, 0});
    model->setScale(vec3(1));
    ReplaceModel(*field, model);
    grown->destroy();
}

void FieldUnitManager::ChangeTowerDirect(const FieldUnitPtr& tower)
{
    const int floor = UserTowerLookFloorLevel();
    const Ref<Object> before = tower->cur_Prefab;
    if (std::exchange(tower->level, floor) != floor)
    {
        const FieldUnitData_DB& kind = tower->_unit_DB();
        const LayoutPtr look = FindModel(kind.model_name, kind.bundle, VariantOf(floor));
        if (!look)
            return;
        FieldInputManager::Instance()->Clean_SelectObject();
        tower->cur_Prefab = instantiate(look, fieldUnitObjGroup);
        PutOnCells(tower->cur_Prefab, *tower, tower->rotate_y, 0);
        PartOf<FieldUnitObject>(tower)->fieldUnit = tower;
        if (kind.chg_ani_type == 2)
            PartOf<unit_model_script>(tower)->SetModelRotate(tower->rotate_y);
    }
    PartOf<unit_model_script>(tower)->UpdateTower(UserTowerLookLevel());
    AimBalloons(*tower, before);
    if (before != tower->cur_Prefab)
        before->destroy();
}

void FieldUnitManager::FieldUnitNoRoadIconCheck()
{
    for (const FieldUnitPtr& unit : _fieldUnitList)
        if (const auto behaviour = PartOf<FieldUnitObject>(unit); behaviour && unit->unit_type != FIELD_ROAD)
            behaviour->NoRoadIconCheck();
}

void FieldUnitManager::HideAllFieldUnitGroup(bool hidden)
{
    constexpr float depth = 500;
    if (!fieldUnitObjGroup || (fieldUnitObjGroup->position().y != 0) == hidden)
        return;
    for (const FieldUnitPtr& unit : _fieldUnitList)
    {
        if (IsRoadOrWall(unit->unit_type) || !unit->cur_Prefab)
            continue;
        if (unit->_unit_DB().moving == 0) // stays where it was
            unit->cur_Prefab->setPosition(cellCorner({unit->pos_x, unit->pos_z}) + vec3(0, hidden ? depth : 0, 0));
        else if (hidden)
            FieldUnitGrid::Instance()->MakeUnitGrid(FieldAreaData::Footprint(*unit));
    }
    fieldUnitObjGroup->setPosition({0, hidden ? -depth : 0, 0});
}

} // namespace quillhaven
