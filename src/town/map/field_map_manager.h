// The ground of the town, its nature and the fog over what the player has not opened yet.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

struct FieldFogData
{
    bool load_Fog_DB = false;       // the table of areas is there
    bool load_Fog_UserData = false; // the server has told which are open

    void MakeTagFog() {}
    void DoFogUnlock(bool /*withCash*/) {} // the area that the player has touched
};

class FieldMapManager : public NamedManager<FieldMapManager>
{
public:
    static constexpr const char* objectName = "FieldMapManager";

    FieldFogData fieldFogData;
    bool IsBushCreated = false;
    Ref<Object> worldMapGObj; // the nature
    std::string worldMapName;

    void Init() {}
    void Reset() {}
    void LoadFieldFogData(); // of the area that this build plays in
    void CreateFieldMap(std::string_view /*name*/) {}
    void LoadFieldTile() {}
    void LoadFieldBushListFromJson() {}
    void Generate_Fog() { IsBushCreated = true; }
};

} // namespace quillhaven
