#include "buildings/unit_gauge.h"

#include "buildings/town_skin_manager.h"
#include "buildings/ui_building_time.h"
#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "data/game_data_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/work/buff_lab.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_roles.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"
#include "user/records/hero_works.h"

namespace quillhaven
{

namespace
{

constexpr auto changeTime = 1500ms;
constexpr int upgrades = 234, changesClothes = 658; // texts

// The player learns how to finish it at once.
bool IsTaught(const FieldUnit& unit)
{
    const auto tutorial = TutorialManager::Instance();
    return tutorial->tutorialRunState == 1 && tutorial->tutorialStep > 0 &&
           tutorial->tutorialData.tutorial_halffree == 0 &&
           tutorial->tutorialData.finger_position_index == unit.unit_index;
}

// A popup tells of its new level; the others have their own way.
bool IsTold(const FieldUnit& unit)
{
    return unit.unit_type != FIELD_ZOO_HOUSE && unit.unit_type != FIELD_DECO_3DAY;
}

void RaiseLabWork(const FieldUnit& lab)
{
    s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid(lab.guid);
    work.target_buff_group_base = lab._unit_DB().buff_group;
    work.target_buff_group = work.target_buff_group_base + lab.level;
    UpdateUserBuffLabWork(work);
    PartOf<unit_model_script>(lab.cur_Prefab)->PlayNpcLabDial(work, true);
}

} // namespace

const LayoutClasses unitGaugeClass{classOf<UnitGauge>};

void UnitGauge::describe(Class<UnitGauge> c)
{
    c.fields<&UnitGauge::mGaugeBarLabel, &UnitGauge::gaugeSlider>();
}

Ref<UnitGauge> GaugeOver(const FieldUnitPtr& unit)
{
    const auto gauge = AddFieldHud(e_FieldBalloonGroup::ItemDropHUD, ResourcePaths::fieldObjectPrefabUrl + "UnitGauge");
    if (!gauge)
        return nullptr;
    if (unit->UnitGauge_Prefab)
        unit->UnitGauge_Prefab->destroy();
    unit->UnitGauge_Prefab = gauge;
    const auto panel = gauge->get<Panel>();
    panel->alpha = IsOwnTown();
    panel->depth = gauge->parent()->get<Panel>()->depth; // beneath the HUD, as all that floats over the town
    return gauge->get<UnitGauge>();
}

void UnitGauge::FollowBuilding(const FieldUnitPtr& unit)
{
    _fieldUnit = unit;
    object().get<UIFollowTargetGapPosition>()->target = unit->cur_Prefab->child(size_t(0));
}

void UnitGauge::ShowProgress(Duration left, double total)
{
    gaugeSlider->setValue(total > 0 ? float(1 - std::max(left.totalSeconds(), 0.) / total) : 1);
}

// --- A construction

void UnitGauge::StartBuildingGauge(const FieldUnitPtr& unit)
{
    constexpr int worthTelling = 3; // seconds; what is over sooner needs no bubble
    unit->build_time_tot = unit->build_time_src - unit->reduece_b_time;
    unit->CompletTime = GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(unit->build_time_tot);
    UpdateBuildingGauge(unit);
    if (!IsRoadOrWall(unit->unit_type) && unit->build_time_tot > worthTelling)
        UIBuildingTime::StartUIBuildingTime(unit);
    else
        UIBuildingTime::ResetData();
}

void UnitGauge::UpdateBuildingGauge(const FieldUnitPtr& unit)
{
    const bool isHidden = IsRoadOrWall(unit->unit_type) || unit->unit_type == FIELD_DECO_3DAY;
    FollowBuilding(unit);
    unit->pro_state = BUILDING_STATE_START;
    if (isHidden)
        object().get<Panel>()->alpha = 0;
    AddLocalPushDataForFieldUnit(*unit, -1);
    ProgressBuildingGauge();
    if (unit->pro_state == BUILDING_STATE_START && !isHidden && IsOwnTown())
        UIBuildingTime::StartUIBuildingTime(unit, IsTaught(*unit));
}

void UnitGauge::ProgressBuildingGauge()
{
    const Duration left = _fieldUnit->timeSpan();
    ShowProgress(left, _fieldUnit->build_time_tot);
    mGaugeBarLabel->text = IntSecondToTimeStringForLab(int(left.wholeSeconds()));
    _fieldUnit->BuildTimer();
    if (_fieldUnit->pro_state != BUILDING_STATE_START)
        object().destroy();
}

// --- A change

void UnitGauge::StartUpgradeGauge(const FieldUnitPtr& unit)
{
    StartChange(unit, upgrades, &UnitGauge::EndUpgrade);
    if (IsTold(*unit))
        covered = StateManager::Instance()->CoverTown();
}

void UnitGauge::StartSkinGauge(const FieldUnitPtr& unit)
{
    TownSkinManager::Instance()->isChangeCastleSkin = true;
    StartChange(unit, changesClothes, &UnitGauge::EndCastleSkin);
}

void UnitGauge::StartAdditionalSkinGauge(const FieldUnitPtr& unit)
{
    StartChange(unit, changesClothes, &UnitGauge::EndAdditionalSkin);
}

void UnitGauge::StartTownSkinGauge(const FieldUnitPtr& unit)
{
    TownSkinManager::Instance()->isChangeCastleSkin = true;
    StartChange(unit, changesClothes, &UnitGauge::EndTownSkin);
}

void UnitGauge::StartChange(const FieldUnitPtr& unit, int text, Step end)
{
    FollowBuilding(unit);
    mGaugeBarLabel->text = Text(text);
    upgradeCompletTime = GameTimeManager::Instance()->g_ServerTime + changeTime;
    GuageUpdate = &UnitGauge::ProgressChange;
    whenChanged = end;
}

void UnitGauge::ProgressChange()
{
    constexpr int dust = 1;
    const Duration left = upgradeCompletTime - GameTimeManager::Instance()->g_ServerTime;
    ShowProgress(left, Duration(changeTime).totalSeconds());
    if (left > Duration())
        return;
    _fieldUnit->pro_state = PRODUCT_STATE_NONE;
    FieldUnitManager::Instance()->CompleteFieldUnitPrefabForBuild(_fieldUnit, whenChanged == &UnitGauge::EndUpgrade);
    PartOf<unit_model_script>(_fieldUnit)->CreateEffect(dust);
    (this->*whenChanged)();
    GameDataManager::Instance()->FieldUnitUpgradeBalloonSetAll(); // nobody was asked to raise it meanwhile
    object().destroy();
}

void UnitGauge::EndUpgrade()
{
    constexpr int workshops = 3; // in the building shop
    const FieldUnit& unit = *_fieldUnit;
    const auto quests = QuestManager::Instance();
    const int level = unit._upgrade_DB().level;
    quests->ArchiveStateChange(ARCHIVE_MtrlProduct, unit.unit_index, unit.unit_att_type, 1);
    quests->QuestStateChange(eMissionKind::BUILDING_SPECIAL_LEVEL, unit.unit_index, level, true);
    if (unit.unit_att_type == workshops)
        quests->QuestStateChange(eMissionKind::EIGHT, level, 1);
    if (unit.unit_type == FIELD_LAB)
        RaiseLabWork(unit);
    if (unit.unit_type == FIELD_LAB || unit.unit_type == FIELD_STORAGE)
        FieldUnitManager::Instance()->CreateFireWork(unit.cur_Prefab);
    if (IsTold(unit))
        PartOf<FieldUnitObject>(_fieldUnit)->BuildLevelUpPop();
}

void UnitGauge::EndCastleSkin()
{
    TownSkinManager::Instance()->isChangeCastleSkin = false;
}

void UnitGauge::EndAdditionalSkin()
{
    if (_fieldUnit->unit_type == FIELD_INN)
        HVGachaManager::Instance()->FreeGachaCheck();
}

// New clothes bring happiness, once.
void UnitGauge::EndTownSkin()
{
    if (std::exchange(_fieldUnit->cur_skin_active_hp, false))
        HandOut({{e_RewardType::HappyPoint, 0, townSkinTable.find(_fieldUnit->cur_skin_index).hp_point}}, *_fieldUnit);
    EndAdditionalSkin();
    EndCastleSkin();
}

} // namespace quillhaven
