/*
 * Runs the effect as one sequence: it waits for the delay, moves the star a step each frame and
 * ends with the burst and the callback. Flight holds the glow and the star meanwhile and keeps
 * their progress in the caller's s_EffectCtrlData, which has to outlive the sequence.
 */
#include "quests/power_up_effect.h"

#include "core/game_res_manager.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

constexpr double fading = 1; // of the glow and the burst, in seconds

Ref<Object> AddPart(const std::string& name, const Ref<Object>& parent)
{
    const auto part =
        instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name), parent);
    part->setLayers(parent->layer);
    part->setActive(false);
    return part;
}

class Flight
{
public:
    Flight(s_EffectCtrlData& effect, const PowerUpWay& way) : effect(effect)
    {
        effect = {.eff_state = 1, .eff_delaytime = float(way.delay)};
        effect.eff_start = AddPart("Eff_enchant_start", way.glow);
        effect.eff_play = AddPart("Eff_enchant_ing", way.star);
        effect.eff_end = way.target;
    }
    Flight(const Flight&) = delete;
    // Also runs when the sequence is dropped midway, so no star is left hanging. The glow gets a
    // second to fade, the star goes at once, and the target was only borrowed.
    ~Flight()
    {
        if (effect.eff_start)
            effect.eff_start->destroyAfter(fading);
        if (effect.eff_play)
            effect.eff_play->destroy();
        effect.Init();
    }

    void Begin()
    {
        effect.eff_state = 3;
        effect.eff_start->setActive(true);
        effect.eff_play->setActive(true);
    }

    // The target's position is read anew each time, so a moving one is followed. With 0.5 left and
    // a step of 0.04, the star moves 8% of the way and 0.46 remain. The division is reached only
    // while left is above 0.
    bool Approach(float step) // true on arrival
    {
        const vec3 at = effect.eff_play->worldPosition(), rest = effect.eff_end->worldPosition() - at;
        const float left = glm::length(rest);
        effect.eff_dist = std::max(left - step, 0.f);
        if (effect.eff_dist > 0)
            effect.eff_play->setWorldPosition(at + rest * (step / left));
        return effect.eff_dist == 0;
    }

private:
    s_EffectCtrlData& effect;
};

} // namespace

Sequence PowerUpEffect(s_EffectCtrlData& effect, PowerUpWay way, std::function<void()> arrived)
{
    {
        // This block ends the flight before the burst, so `arrived` finds the effect data already
        // reset and may use it for another flight.
        Flight flight(effect, way);
        co_await seconds(way.delay);
        flight.Begin();
        do
            co_await nextFrame();
        while (!flight.Approach(way.speed * float(Time::frame)));
    }
    const auto burst = AddPart("Eff_enchant_comp", way.target);
    burst->setActive(true);
    burst->destroyAfter(fading);
    arrived();
}

} // namespace quillhaven
