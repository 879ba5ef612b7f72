// Buildings change their looks, or try some on.
#include <algorithm>

#include "buildings/town_skin_manager.h"
#include "buildings/unit_gauge.h"
#include "production/storehouse/ware_info.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

void LookAt(const FieldUnit& unit)
{
    constexpr float wholeStreet = 1.8f; // of the camera
    FieldCamMoveToPosition(unit.cur_Prefab->worldPosition(), true, wholeStreet);
}

bool IsBuilt(const FieldUnit& unit)
{
    return unit.build_stage == 0 || unit.build_stage == FieldUnit::changes;
}

} // namespace

FieldUnitManager::Units FieldUnitManager::BuiltUnits(const std::set<int>& kinds) const
{
    Units built;
    for (const FieldUnitPtr& unit : _fieldUnitList)
        if (kinds.contains(unit->unit_index) && IsBuilt(*unit))
            built.push_back(unit);
    return built;
}

bool FieldUnitManager::IsBuildTownSkinTarget(int skin) const
{
    return !BuiltUnits(townSkinTable.find(skin).unitIndexHash).empty();
}

void FieldUnitManager::PreviewTownSkin(int skin)
{
    const Units units = BuiltUnits(townSkinTable.find(skin).unitIndexHash);
    for (const FieldUnitPtr& unit : units)
    {
        unit->cur_skin_index = skin;
        ChangeFieldUnitPrefabForTownSkin(unit);
    }
    if (!units.empty())
        LookAt(*units.front());
}

void FieldUnitManager::ResetPreviewTownSkin(int skin)
{
    for (const FieldUnitPtr& unit : BuiltUnits(townSkinTable.find(skin).unitIndexHash))
    {
        unit->cur_skin_index = TownSkinManager::Instance()->GetCurTownSkinIndex(unit->unit_index);
        ChangeFieldUnitPrefabForTownSkin(unit);
    }
}

// However many buildings wear it, its happiness comes once.
void FieldUnitManager::ChangeTownSkin(const std::set<int>& kinds, int skin, bool bought)
{
    const Units built = BuiltUnits(kinds);
    for (const FieldUnitPtr& unit : _fieldUnitList)
        if (kinds.contains(unit->unit_index) && !IsBuilt(*unit))
        {
            unit->cur_skin_index = skin;
            unit->TownSkinChangeDuringBuild = true;
        }
    const bool bringsHappiness = townSkinTable.find(skin).hp_point != 0;
    for (const FieldUnitPtr& unit : built)
        StartChangeTownSkinAni(unit, skin, bringsHappiness && unit == built.front());
    if (bought && !built.empty())
        LookAt(*built.front());
}

void FieldUnitManager::StartChangeTownSkinAni(const FieldUnitPtr& unit, int skin, bool bringsHappiness)
{
    unit->cur_skin_index = skin;
    unit->cur_skin_active_hp = bringsHappiness;
    if (const auto gauge = ChangeBehindCurtain(unit))
        gauge->StartTownSkinGauge(unit);
}

Ref<UnitGauge> FieldUnitManager::ChangeBehindCurtain(const FieldUnitPtr& unit)
{
    unit->build_stage = FieldUnit::changes;
    unit->pro_state = UPGRADE_STATE_START;
    ChangeFieldUnitPrefabForTownSkin(unit);
    if (unit->unit_type == FIELD_CASTLE)
        ChangeFieldUnitPrefabForSkin(unit);
    else
        ChangeFieldUnitPrefabForUpgrade(unit, false);
    return GaugeOver(unit);
}

// --- The castle

void FieldUnitManager::ShowCastleIn(const FieldCastleSkinData_DB* skin)
{
    constexpr int newLook = 4;
    const FieldUnitPtr castle = GetUnitOfType(FIELD_CASTLE);
    const int shown = castle && castle->CastleSkinData ? castle->CastleSkinData->index : 0;
    if (!castle || shown == (skin ? skin->index : 0))
        return;
    castle->Wear(skin);
    ChangeFieldUnitPrefabForTownSkin(castle);
    if (skin != TownSkinManager::Instance()->WornCastleSkin()) // else it comes back to what it wears
        PartOf<unit_model_script>(castle)->CreateEffect(newLook);
}

void FieldUnitManager::CreateFieldUnit_BuyCastle(const FieldCastleSkinData_DB& skin)
{
    ShowCastleIn(&skin);
    if (const FieldUnitPtr castle = GetUnitOfType(FIELD_CASTLE))
        FieldInputManager::Instance()->SelectCastleSkin(castle);
}

void FieldUnitManager::ShowSkinCastle()
{
    ShowCastleIn(TownSkinManager::Instance()->WornCastleSkin());
}

void FieldUnitManager::CastleSkinChangeStart(const FieldCastleSkinData_DB* skin)
{
    PlayClick();
    DBSend_ChangeCastleSkin(skin ? skin->index : 0, skin ? skin->item_number : 0);
    for (const FIELD_UNIT_TYPE type : {FIELD_CASTLE, FIELD_STORAGE, FIELD_INN, FIELD_TRAINING, FIELD_ACHIEVE})
    {
        const FieldUnitPtr unit = GetUnitOfType(type);
        const bool wasDressed = unit && unit->CastleSkinData;
        if (unit)
            unit->Wear(skin);
        if (!unit || (!wasDressed && !unit->CastleSkinData))
            continue;
        if (!IsBuilt(*unit))
            ChangeFieldUnitPrefabForTownSkin(unit);
        else if (const auto gauge = ChangeBehindCurtain(unit))
            type == FIELD_CASTLE ? gauge->StartSkinGauge(unit) : gauge->StartAdditionalSkinGauge(unit);
    }
    UiManager::Instance()->GetWareInfo()->SetWareInfo();
}

} // namespace quillhaven
