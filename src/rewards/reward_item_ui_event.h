// The icon of a reward on its way from where it was shown to the HUD:
//
//     const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
//     icon->get<RewardItemUiEvent>()->StartRewardItemUiEvent(slot, GetBezierCurveEndWorldPosition(kind), reward);
#pragma once

#include <functional>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

inline constexpr const char* rewardItemUiEventPrefab = "UI/RewardItemUiEvent";

struct RewardFlight
{
    bool dailyReward = false;   // it goes into the mailbox: neither the HUD's labels nor the storehouse tell of it
    bool wareHideState = false; // the storehouse's display doesn't open for it
};

class RewardItemUiEvent : public Component
{
public:
    // Told when it takes off and when it has arrived: set them after the start.
    using ItemBezierCurve = std::function<void(const s_RewardItemData&)>;
    ItemBezierCurve ItemBezierCurveStartCallBack, ItemBezierCurveAllEndCallBack;

    // A copy of a picture that is shown.
    void StartRewardItemUiEvent(Ref<TextureView> picture, vec3 end, const s_RewardItemData&, bool dailyReward = false,
                                bool showLabel = false);
    // The reward's own icon.
    void StartRewardItemUiEvent(vec3 start, vec3 end, const s_RewardItemData&, RewardFlight = {});
    // Something that is no reward.
    void StartRewardItemUiEvent(vec3 start, vec3 end, Ref<TextureView> picture, RewardFlight = {});

    static void describe(Class<RewardItemUiEvent>);

private:
    void Begin(vec3 start, vec3 end, const s_RewardItemData&, RewardFlight);
    Sequence Fly(vec3 start, vec3 end);
    void Depart();
    void Arrive();

    Ref<TextureView> itemTexture; // flies
    Ref<Label> itemCount;
    s_RewardItemData rewardItemData;
    RewardFlight flight;
};

} // namespace quillhaven
