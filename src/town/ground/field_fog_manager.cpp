/*
 * Drives what is seen of the fog over time. A touch lights the bushes and sets a clock to zero,
 * and the frame update puts them out again once the clock runs out. Flags live under one tagged
 * group and are reused by their area number. Opening an area plays a storm, waits for it in a
 * sequence, then has the map manager redraw the area. After that, and on each frame, one waiting
 * find is told if the screen is free.
 */
#include "town/ground/field_fog_manager.h"

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/world.h"
#include "town/effects.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/flag_fog_script.h"
#include "town/ground/game_light_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr double longestEffect = 6;
constexpr double storm = 3; // seconds

} // namespace

void FieldFogManager::FogTimerStart()
{
    fogSel = true;
    fogLiveTime = 0;
    GameLightManager::Instance()->FogBoxReset();
}

void FieldFogManager::ClearFogBox()
{
    // Lowering the flag in the same step makes repeated calls harmless: on_update calls this on
    // every frame once the time is up, but the bushes are reset once.
    if (std::exchange(fogSel, false))
        FieldMapManager::Instance()->Clear_Bush_Fog();
}

void FieldFogManager::on_update()
{
    constexpr double longestLight = 4;
    if (fogLiveTime > longestLight)
        ClearFogBox();
    fogLiveTime += Time::frame;
    TellOfFinds();
}

// The flags go with the scene.
Ref<Object> FieldFogManager::FogFlagGroup()
{
    constexpr const char* name = "FogFlagObjects";
    auto group = world().findTagged(name);
    if (!group)
    {
        group = world().create(name);
        group->tag = name;
    }
    return group;
}

std::vector<Ref<FlagFogScript>> FieldFogManager::Flags()
{
    return FogFlagGroup()->getBelow<FlagFogScript>(true);
}

void FieldFogManager::ClearAllFlag()
{
    for (const auto& flag : Flags())
    {
        flag->fog_index = 0;
        flag->object().setActive(false);
    }
}

void FieldFogManager::MakeFlagFog(int area, vec3 place)
{
    const auto flags = Flags();
    // Number 0 marks a free flag, so areas must count from 1. A new model is made only when no
    // flag is free.
    const auto free = std::ranges::find(flags, 0, [](const auto& flag) { return flag->fog_index; });
    Ref<FlagFogScript> flag = free != flags.end() ? *free : nullptr;
    if (!flag)
    {
        const auto model = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::BUSH, "B_bush/B_flag_001");
        const auto made = instantiate(model, FogFlagGroup());
        if (!made)
            return;
        flag = made->add<FlagFogScript>();
    }
    flag->fog_index = area;
    flag->object().setPosition(place);
    flag->object().setActive(true);
}

void FieldFogManager::ToggleTagFog(bool shown)
{
    for (const auto& flag : Flags())
        flag->object().setActive(shown && flag->fog_index != 0);
}

void FieldFogManager::PlayFogClearEffect(int area)
{
    for (const auto& flag : Flags())
        if (flag->fog_index == area)
            PlayEffect("Eff_Scan", flag->object().worldPosition(), longestEffect);
}

void FieldFogManager::PlayFogClearEffectDirect(int area, vec3 place)
{
    constexpr int whirlwind = 7;
    HVSoundManager::Instance()->StartSound(whirlwind);
    PlayEffect("Eff_Fogtornado", place, longestEffect);
    // One second more than the storm, so the land can't be covered again before ClearAfterStorm
    // ends this itself with ShowLand(0).
    ShowLand(storm + 1);
    start(ClearAfterStorm(area));
}

Sequence FieldFogManager::ClearAfterStorm(int area)
{
    // Held across the wait to learn whether the scene is still there. FogFlagGroup makes the group
    // if need be, so this works in a town without flags too.
    const Ref<Object> town = FogFlagGroup(); // gone when the player has left it
    co_await seconds(storm);
    if (town)
        FieldMapManager::Instance()->Generate_Fog_Update(area);
    ShowLand(0);
    TellOfFinds();
}

// Once the player has seen the land, and before anything else.
void FieldFogManager::TellOfFinds()
{
    const auto state = StateManager::Instance();
    FieldFogData& fog = FieldMapManager::Instance()->fieldFogData;
    if (fog.untold.empty() || !IsOwnTown() || state->GetLevel_2_State() != L2_PLAY_FIELD_GAME || state->activeLoading ||
        !state->IsNotActiveUIWork())
        return;
    const int area = fog.untold.front();
    // Taken out before it is told, so that no later frame tells it again. Further finds wait for
    // later calls.
    fog.untold.erase(fog.untold.begin());
    fog.OpenCurFogBush(area);
}

} // namespace quillhaven
