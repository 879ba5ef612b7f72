#include "rewards/hv_drop_item_new_script.h"

#include "engine/camera.h"
#include "engine/random.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/ware_info.h"
#include "rewards/field_drop_item_bezier_script.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

constexpr float minPositionRedaction = 0.1f, maxPositionRedaction = 0.3f; // how far it bursts, along each axis

bool IsPlainAmount(e_RewardType kind)
{
    return kind == Gold || kind == Cash || kind == Exp || kind == MaxPop;
}

} // namespace

const LayoutClasses dropItemNewClass{classOf<HVDropItemNewScript>};

void HVDropItemNewScript::describe(Class<HVDropItemNewScript> c)
{
    using T = HVDropItemNewScript;
    c.fields<&T::itemUITexture, &T::bonusLabel, &T::bonusImg>();
}

void HVDropItemNewScript::StartDropItem(const Ref<Object>& inTown, const s_RewardItemData& reward, CurveType type)
{
    curveType = type;
    StartDropItem(inTown, reward, false, 0);
}

void HVDropItemNewScript::StartDropItem(const Ref<Object>& inTown, const s_RewardItemData& reward, bool bonusSet,
                                        int mtrlCount)
{
    const auto camera = cameraOfLayer(inTown->layer), uiCamera = cameraOfLayer(object().layer);
    if (!camera || !uiCamera)
        return object().destroy();
    const vec3 seen = uiCamera->viewportToWorld(camera->worldToViewport(inTown->worldPosition()));
    StartDropItem(vec3(vec2(seen), 0), reward, bonusSet, mtrlCount);
}

void HVDropItemNewScript::StartDropItem(vec3 inUi, const s_RewardItemData& reward, bool bonusSet, int mtrlCount)
{
    object().setWorldPosition(inUi);
    IconTextureSetByRewardDate(itemUITexture, reward)->makeNaturalSize();
    if (reward.reward_kind == Gold || reward.reward_kind == Cash || reward.reward_kind == Exp)
        itemUITexture->width = itemUITexture->height = 128;
    ShowAmount(reward, bonusSet, mtrlCount);
    start(Burst(BesideStart(), reward.reward_kind));
}

void HVDropItemNewScript::ShowAmount(const s_RewardItemData& reward, bool bonusSet, int mtrlCount)
{
    constexpr float large = 1.6f;
    const bool isMaterial = reward.reward_kind == Mater;
    const std::string amount = reward.reward_amount == 0 ? "" : toText(reward.reward_amount);
    std::string text;
    if (bonusSet && !isMaterial)
        text = "BONUS " + toText(reward.reward_amount);
    else if (!bonusSet && isMaterial && mtrlCount > 0)
        text = CountText(mtrlCount);
    else if (!bonusSet && IsPlainAmount(reward.reward_kind))
        text = amount;
    bonusLabel->text = text;
    bonusLabel->object().setScale(vec3(text.empty() ? 1 : large));
    bonusImg->setActive(bonusSet && isMaterial);
}

// To either side, but never out of the screen.
vec3 HVDropItemNewScript::BesideStart() const
{
    constexpr float rightEdge = 900, upperEdge = 400;
    const vec3 place = object().position();
    const auto offset = [](bool atEdge) {
        const float far = randomFloat(minPositionRedaction, maxPositionRedaction);
        return atEdge || randomInt(0, 2) == 0 ? -far : far;
    };
    return object().worldPosition() + vec3(offset(place.x > rightEdge), offset(place.y > upperEdge), 0);
}

Sequence HVDropItemNewScript::Burst(vec3 beside, e_RewardType kind)
{
    constexpr double pause = 0.1, burst = 0.2, rest = 0.5, flight = 0.5;
    const bool isStored = kind == Mater && curveType != EndsBeside;
    co_await seconds(pause);
    PositionTween::begin(object(), burst, beside, true);
    if (isStored)
        UiManager::Instance()->GetWareInfo()->WareInfoShow();
    co_await seconds(burst + rest);
    if (curveType == EndsBeside)
    {
        if (DropItemMoveEnd)
            DropItemMoveEnd();
        object().destroy();
        co_return;
    }
    FieldDropItemBezierScript& mover = object().add<FieldDropItemBezierScript>();
    mover.flightTime = flight;
    mover.BezierCurveEnd = [isStored, then = DropItemMoveEnd] {
        if (isStored)
            UiManager::Instance()->GetWareInfo()->WareInsertItem();
        if (then)
            then();
    };
    mover.StartRewardItemUiBezierScript(beside, GetBezierCurveEndWorldPosition(kind));
}

} // namespace quillhaven
