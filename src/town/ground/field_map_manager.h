// The ground of the town, its nature and the fog over what the player has not opened yet.
//
// Its sources go by subject: field_map_manager.cpp has the map and its files, field_map_manager_fog.cpp the fog and its
// bushes, field_map_manager_roads.cpp roads and doors.
#pragma once

#include "core/singletons.h"
#include "town/ground/field_fog_data.h"
#include "town/ground/map_tables.h"
#include "town/ground/tilemaps_info.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class FieldMapManager : public NamedManager<FieldMapManager>, public TilemapsInfo
{
public:
    static constexpr const char* objectName = "FieldMapManager";

    FieldFogData fieldFogData;
    Ref<Object> worldMapGObj; // the nature
    std::string worldMapName;

    // --- The map and its files, in the order in which a town is loaded

    void Init();                                 // forgets the fog
    void LoadFieldFogData();                     // of the area that this build plays in
    void LoadFieldTile();                        // where the ground differs from plain grass
    int GetBushIndex(int column, int row) const; // which bush covers the block that begins there; 0: none
    int GetCurrentMapAreaCount() const;
    void MakeFieldNatureMapAtt(); // for the map editor: where things of the wild are in the way

    // --- The fog and its bushes

    Ref<Object> fogObjGroup;            // the bushes
    void Generate_Fog();                // over all that the player has not cleared
    void Generate_Fog_Update(int area); // its state has changed
    void Select_Bush_Fog(int area);     // lights up
    void Clear_Bush_Fog();              // all look as usual
    void ShowAllBushGrid();             // while the player edits the town
    Ref<Object> FieldBushObjectByAraeIndex(int area) const;

    // --- Roads and doors

    // Links the building and the pieces of road beside it with one another; false when there are none.
    bool IsObjectLookAtRoad(const FieldUnitPtr&);
    void CleanLookAtRoad(const FieldUnitPtr&, int x, int z, int rotate); // where it stood before
    void AddObjectLookAtSide(const FieldUnitPtr& road);                  // the buildings beside a new piece
    vec3 GetObjectDoorPosition(const FieldUnit&) const;                  // the middle of the cell before its door

private:
    void PlantBush(int column, int row, int area);
};

int ShownMap(); // a friend shows the first one

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::FieldMapManager>();
