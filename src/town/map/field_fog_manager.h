// What the fog shows: the bushes of a touched area light up for a while, flags stand where an area can be opened, and a
// storm carries the bushes of an opened one away.
#pragma once

#include "core/singletons.h"
#include "town/map/map_tables.h"

namespace quillhaven
{

class FieldFogManager : public NamedManager<FieldFogManager>
{
public:
    static constexpr const char* objectName = "FieldFogManager";

    bool fogSel = false; // the bushes of an area are lit

    void FogTimerStart() {}
    void InitFogBox() { fogSel = false; }
    void ClearFogBox() {} // and the bushes look as usual

    void ClearAllFlag() {}
    void MakeFlagFog(int /*area*/, vec3 /*place*/, bool /*shown*/) {}
    void ToggleTagFog(bool /*shown*/) {}

    void PlayFogClearEffectDirect(int /*area*/, const FieldFogArea_DB&) {}
};

} // namespace quillhaven
