#include "rewards/hv_drop_item_new_script.h"

#include <array>

#include "engine/camera.h"
#include "engine/random.h"
#include "engine/spline.h"
#include "engine/text.h"
#include "production/storehouse/ware_info.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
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
    startPosition = inUi;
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
vec2 HVDropItemNewScript::BesideStart() const
{
    constexpr float rightEdge = 900, upperEdge = 400;
    const vec3 place = object().position();
    const auto offset = [](bool atEdge) {
        const float far = randomFloat(minPositionRedaction, maxPositionRedaction);
        return atEdge || randomInt(0, 2) == 0 ? -far : far;
    };
    return startPosition + vec2(offset(place.x > rightEdge), offset(place.x > upperEdge));
}

Sequence HVDropItemNewScript::Burst(vec2 beside, e_RewardType kind)
{
    constexpr double pause = 0.1, burst = 0.2, rest = 0.5, flight = 0.5;
    constexpr vec2 leap{0, 2 * maxPositionRedaction};
    const bool isStored = kind == Mater && curveType != EndsBeside;
    co_await seconds(pause);
    if (isStored)
        UiManager::Instance()->GetWareInfo()->WareInfoShow();
    const vec2 top = (startPosition + beside) / 2.f + leap;
    co_await Fly(top, beside, burst);
    co_await seconds(rest);
    if (curveType != EndsBeside)
    {
        const vec2 turn = beside + TowardsMiddle();
        const vec2 counter(GetBezierCurveEndWorldPosition(kind));
        co_await Fly(turn, counter, flight);
    }
    if (isStored)
        UiManager::Instance()->GetWareInfo()->WareInsertItem();
    if (DropItemMoveEnd)
        DropItemMoveEnd();
    object().destroy();
}

// Each curve begins where the icon came from: it swings back there first.
Sequence HVDropItemNewScript::Fly(vec2 middle, vec2 target, double length)
{
    constexpr float back = 0.1f; // of the way
    const std::array curve{startPosition, startPosition, middle, target, target};
    const vec2 from(object().worldPosition());
    for (double share = 0; share < 1; share += Time::frame / length)
    {
        const float t = float(share);
        const vec2 place = t < back ? glm::mix(from, splineAt(curve, back), t / back) : splineAt(curve, t);
        object().setWorldPosition(vec3(place, 0));
        co_await nextFrame();
    }
    object().setWorldPosition(vec3(target, 0));
}

vec2 HVDropItemNewScript::TowardsMiddle() const
{
    constexpr float aside = 0.5f;
    const vec3 place = object().position();
    return {place.x < 0 ? aside : -aside, place.y < 0 ? aside : -aside};
}

} // namespace quillhaven
