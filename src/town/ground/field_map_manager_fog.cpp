/*
 * Keeps the bushes in step with the fog state of each area. Generate_Fog walks the map block by
 * block, copies each area's state into the cells and plants bushes where it isn't clear. Each bush
 * carries its area number, and by that number the other methods light it, hide it or find it.
 * Generate_Fog_Update repeats the copying for a single area after its state has changed.
 */
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "engine/world.h"
#include "town/editing/field_unit_grid.h"
#include "town/ground/field_bush_object.h"
#include "town/ground/field_map_manager.h"

namespace quillhaven
{

namespace
{

// Calls visit(column, row) for the first cell of every block.
template <class Visit>
void forEachBlock(const TilemapsInfo& map, const Visit& visit)
{
    for (int row = 0; row < map.Get_MapHeight(); row += TilemapsInfo::fog_area_size)
        for (int column = 0; column < map.Get_MapWidth(); column += TilemapsInfo::fog_area_size)
            visit(column, row);
}

std::vector<Ref<FieldBushObject>> BushesIn(const Ref<Object>& group)
{
    return group ? group->getBelow<FieldBushObject>() : std::vector<Ref<FieldBushObject>>();
}

Ref<Object> TakeBush(const std::string& model)
{
    const auto resources = GameResManager::Instance();
    // A kept bush of the same model is preferred. A new one is registered only if the model could
    // be made, so no null gets into the store.
    if (const auto kept = resources->GetBushObject(model))
        return kept;
    const auto bush = instantiate(resources->LoadFieldObjectRes(e_ResourceType::BUSH, model), {});
    if (bush)
    {
        bush->add<FieldBushObject>();
        resources->AddUsedBush(model, bush);
    }
    return bush;
}

} // namespace

void FieldMapManager::Generate_Fog()
{
    // The group outlives a change of scene, so it is made once and used again on later calls.
    if (!fogObjGroup)
    {
        fogObjGroup = world().create("FogObjects");
        fogObjGroup->survive();
    }
    forEachBlock(*this, [this](int column, int row) {
        const int area = Get_Map_ATT_FOG(column, row);
        const int fog = fieldFogData.Is_FieldAreaOpen(area);
        // Such blocks keep their old value and get no bush. The check must come before the cast,
        // which would turn -1 into 255.
        if (fog < FOG_HIDDEN)
            return;
        Set_Map_ATT_FOG_value_Area(column, row, uint8_t(fog));
        if (fog != FOG_CLEAR)
            PlantBush(column, row, area);
    });
}

void FieldMapManager::PlantBush(int column, int row, int area)
{
    const int index = GetBushIndex(column, row);
    const auto bush = index > 0 ? TakeBush(formatText("B_bush/B_bush_{0:D3}", index)) : nullptr;
    if (!bush)
        return;
    bush->setParent(fogObjGroup);
    // Rows run against the world's z: a block at column 8, row 12 stands at x 8, z -12.
    bush->setPosition({column, 0, -row});
    const auto woods = bush->get<FieldBushObject>();
    // Set on every planting, since TakeBush may hand out a bush that has already stood for another
    // area or is still lit.
    woods->bush_arae_index = area;
    woods->ChangeShader(false);
}

void FieldMapManager::Generate_Fog_Update(int area)
{
    const int fog = fieldFogData.Is_FieldAreaOpen(area);
    // An unknown area (-1) ends here too.
    if (fog < FOG_OPEN)
        return;
    forEachBlock(*this, [&](int column, int row) {
        if (Get_Map_ATT_FOG(column, row) == area)
            Set_Map_ATT_FOG_value_Area(column, row, uint8_t(fog));
    });
    // Cells get the new value in any case, but bushes go only when the area is clear. They are
    // switched off, not destroyed.
    if (fog == FOG_CLEAR)
        for (const auto& bush : BushesIn(fogObjGroup))
            if (bush->bush_arae_index == area)
                bush->object().setActive(false);
}

void FieldMapManager::Select_Bush_Fog(int area)
{
    for (const auto& bush : BushesIn(fogObjGroup))
        if (bush->bush_arae_index == area)
            bush->ChangeShader(true);
}

void FieldMapManager::Clear_Bush_Fog()
{
    for (const auto& bush : BushesIn(fogObjGroup))
        bush->ChangeShader(false);
}

void FieldMapManager::ShowAllBushGrid()
{
    for (const auto& bush : BushesIn(fogObjGroup))
        FieldUnitGrid::Instance()->MakeBushGrid(bush->object().worldPosition());
}

Ref<Object> FieldMapManager::FieldBushObjectByAraeIndex(int area) const
{
    for (const auto& bush : BushesIn(fogObjGroup))
        if (bush->bush_arae_index == area)
            return bush->object();
    return {};
}

} // namespace quillhaven
