// What the fog shows: the bushes of a touched area light up for a while, flags stand where an area can be opened, and a
// storm carries the bushes of an opened one away.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class FlagFogScript;

class FieldFogManager : public NamedManager<FieldFogManager>
{
public:
    static constexpr const char* objectName = "FieldFogManager";

    bool fogSel = false; // the bushes of an area are lit

    void FogTimerStart();
    void ClearFogBox(); // they look as usual again
    void on_update() override;

    void ClearAllFlag();
    void MakeFlagFog(int area, vec3 place);
    void ToggleTagFog(bool shown);

    void PlayFogClearEffect(int area); // at its flag
    void PlayFogClearEffectDirect(int area, vec3 place);
    void ShowLand(double seconds) { landShownUntil = Time::clock + seconds; } // nothing covers it meanwhile
    bool IsLandShown() const { return Time::clock < landShownUntil; }

private:
    Ref<Object> FogFlagGroup();
    std::vector<Ref<FlagFogScript>> Flags();
    Sequence ClearAfterStorm(int area);
    void TellOfFinds();

    double fogLiveTime = 0; // seconds since they were lit
    double landShownUntil = 0;
};

} // namespace quillhaven
