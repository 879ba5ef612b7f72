#include "town/views/field_unit_object.h"

#include "core/lessons.h"
#include "engine/field/field_drawable.h"
#include "engine/field/footprint.h"
#include "town/ground/field_map_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

// Shadows and water keep their colours.
bool TakesTint(std::string_view part)
{
    if (!part.starts_with("unit") && !part.starts_with("work"))
        return false;
    const auto kind = part.substr(std::min<size_t>(part.size(), 5), 4);
    return kind != "shad" && kind != "wate";
}

Ref<unit_model_script> ModelOfSite(const FieldUnitObject& building)
{
    return PartOf<unit_model_script>(building.fieldUnit->cur_StagePrefab);
}

} // namespace

// Through what can't stand there, one sees why.
void FieldUnitObject::ChangeShader(Look look)
{
    constexpr float seeThrough = 0.5f;
    for (const auto& part : object().getBelow<FieldDrawable>(true))
    {
        if (!TakesTint(part->object().name))
            continue;
        part->material.colors["_TintColor"] = {1, 1, 1, look == Blocked ? seeThrough : 1};
        part->material.colors["_MainColor"] = look == Blocked ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1};
        part->material.numbers["_Selected"] = look == Normal ? 0 : 0.3f;
    }
}

void FieldUnitObject::SetShadows(bool turned)
{
    for (const auto& shadow : Shadows)
        shadow->setActive(!turned);
    for (const auto& shadow : ShadowsFlip)
        shadow->setActive(turned);
}

// A road stays below the squares that tell where it can lie.
void FieldUnitObject::SetHeld(bool held)
{
    if (fieldUnit->unit_type == FIELD_ROAD)
        return;
    for (const auto& thing : {fieldUnit->cur_Prefab, fieldUnit->cur_StagePrefab})
        if (thing)
            for (const auto& footprint : thing->getBelow<Footprint>())
                footprint->held = held;
}

void FieldUnitObject::AdjustEffect(int rotate)
{
    if (AdjustTargetTM)
        AdjustTargetTM->setPosition(rotate == 0 ? vec3(0) : AdjustValue);
}

// The building site

void FieldUnitObject::MovePositionForStage()
{
    if (fieldUnit->cur_StagePrefab)
        fieldUnit->cur_StagePrefab->setWorldPosition(fieldUnit->cur_Prefab->worldPosition());
}

void FieldUnitObject::ChangeShaderForStage(Look look)
{
    if (const auto site = PartOf<FieldUnitObject>(fieldUnit->cur_StagePrefab))
        site->ChangeShader(look);
}

void FieldUnitObject::ANI_TOUCH_ForStage()
{
    if (const auto model = ModelOfSite(*this))
        model->PlayTouch();
}

void FieldUnitObject::ANI_UP_ForStage()
{
    if (const auto model = ModelOfSite(*this))
        model->PlayUp();
}

void FieldUnitObject::ANI_DOWN_ForStage()
{
    if (const auto model = ModelOfSite(*this))
        model->PlayDown();
}

void FieldUnitObject::Call_CheckAniState_ForStage(int state)
{
    if (const auto model = ModelOfSite(*this))
        model->Call_CheckAniState(fieldUnit, state);
}

// Its door

void FieldUnitObject::ResetOldPos()
{
    fieldUnit->old_pos_x = fieldUnit->old_pos_z = -1;
}

void FieldUnitObject::DirectCheckDoorLootAtRoad()
{
    FieldUnit& unit = *fieldUnit;
    const std::tuple place(unit.pos_x, unit.pos_z, unit.rotate_y);
    auto looked = std::tie(unit.old_pos_x, unit.old_pos_z, unit.old_rotate_y);
    if (looked == place)
        return;
    if (unit.old_pos_x == -1 && unit.old_pos_z == -1)
        looked = place;
    const auto map = FieldMapManager::Instance();
    map->CleanLookAtRoad(fieldUnit, unit.old_pos_x, unit.old_pos_z, unit.old_rotate_y);
    looked = place;
    unit.IsLookAtRoad = map->IsObjectLookAtRoad(fieldUnit);
}

void FieldUnitObject::NoRoadIconCheck()
{
    if (fieldUnit->unit_type == FIELD_FACTORY_AUTO && fieldUnit->timeSpan() <= Duration())
        fieldUnit->resetProduct();
}

// What it does

void FieldUnitObject::ReplayZZZ()
{
    ProductTimerStart();
}

void FieldUnitObject::MakeProductCompletCallBack(int material)
{
    TutorialManager::Instance()->TutorialNextStep("MtrlReap"_lesson + std::to_string(material));
}

const LayoutClasses fieldUnitObjectClass{classOf<FieldUnitObject>};

void FieldUnitObject::describe(Class<FieldUnitObject> c)
{
    using T = FieldUnitObject;
    c.fields<&T::Shadows, &T::ShadowsFlip, &T::AdjustTargetTM, &T::AdjustValue>();
    c.method<&T::MakeProductCompletCallBack>();
}

} // namespace quillhaven
