// A reward that bursts out of the place where it was earned, rests beside it for a moment, and then flies to its
// counter on the HUD.
#pragma once

#include <functional>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVDropItemNewScript : public Component
{
public:
    std::function<void()> DropItemMoveEnd; // it has arrived. Set it right after the start

    enum CurveType
    {
        Flies = 0,
        EndsBeside = 3, // it never leaves for the HUD
    };

    void StartDropItem(const Ref<Object>& inTown, const s_RewardItemData&, CurveType = Flies);
    void StartDropItem(const Ref<Object>& inTown, const s_RewardItemData&, bool bonusSet, int mtrlCount);
    void StartDropItem(vec3 inUi, const s_RewardItemData&, bool bonusSet, int mtrlCount);

    static void describe(Class<HVDropItemNewScript>);

private:
    void ShowAmount(const s_RewardItemData&, bool bonusSet, int mtrlCount);
    vec2 BesideStart() const;
    vec2 TowardsMiddle() const;
    Sequence Burst(vec2 beside, e_RewardType);
    Sequence Fly(vec2 middle, vec2 target, double length);

    Ref<TextureView> itemUITexture;
    Ref<Label> bonusLabel;
    Ref<Object> bonusImg;
    CurveType curveType = Flies;
    vec2 startPosition{0};
};

} // namespace quillhaven
