/*
 * Hangs a picture on a target, lifts it 300 units and lets it drop and fade at once. The two
 * starts for a place and a tile play a sound and set the follower, then both go through
 * UIStartHVProductFallItem, which can also be called alone where nothing is to be followed. The
 * end of the fade hands returnValue back and destroys the object.
 */
#include "production/hv_product_fall_item.h"

#include "engine/field/hit_box.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "events/places/hv_event_object_script.h"
#include "rewards/reward_icons.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses productFallItemClass{classOf<HVProductFallItem>};

void HVProductFallItem::describe(Class<HVProductFallItem> c)
{
    c.fields<&HVProductFallItem::itemTexture, &HVProductFallItem::fadeOutTime>();
}

void HVProductFallItem::UIStartHVProductFallItem(int material, int returnValue)
{
    constexpr vec3 above{0, 300, 0};
    const auto own = object().get<Panel>();
    // One step above the panel over it: 4 there gives 5 here. If either panel is missing, the
    // depth stays as it is.
    if (const auto below = object().parent()->getAbove<Panel>(); own && below)
        own->depth = below->depth + 1;
    this->returnValue = returnValue;
    IconTextureSetByRewardDate(itemTexture, {.reward_kind = e_RewardType::Mater, .reward_value = material});
    Object& icon = itemTexture->object();
    icon.setPosition(above);
    PositionTween::begin(icon, fadeOutTime, vec3(0));
    // Fall and fade take the same fadeOutTime, so one of them is enough to report the end; with
    // both, EndProductFall would run twice.
    AlphaTween::begin(icon, fadeOutTime, 0).onFinish = {callOf(this, &HVProductFallItem::EndProductFall)};
}

void HVProductFallItem::StartHVProductFallItem(HVEventObjectScript& place, int material, float height, int returnValue)
{
    constexpr int sound = 133;
    HVSoundManager::Instance()->StartSound(sound);
    vec3 top(0);
    if (const auto frame = place.object().child("event_frame"))
        if (const auto boxes = frame->getBelow<HitBox>(); !boxes.empty())
        {
            const HitBox& box = *boxes.front();
            const vec3 centre = box.object().toWorld(box.centre) - place.object().worldPosition();
            // The height factor counts from the origin of the place: a centre at 1 and a box 2
            // high give a top of 2, and a height of 1.5 makes it 3. Without a frame or a box the
            // gap stays zero.
            top = {centre.x, (centre.y + box.size.y / 2) * height, centre.z};
        }
    Follow(place.object(), top);
    if (place.touchIcon)
        place.touchIcon->setActive(false);
    UIStartHVProductFallItem(material, returnValue);
}

void HVProductFallItem::StartAdvProductFallItem(const Ref<Object>& tile, int material, int returnValue)
{
    constexpr int sound = 86;
    HVSoundManager::Instance()->StartSound(sound);
    Follow(tile, vec3(0));
    UIStartHVProductFallItem(material, returnValue);
}

void HVProductFallItem::Follow(const Ref<Object>& target, vec3 gap)
{
    // A follower that is there already is set anew, so that the object does not get a second one.
    const auto present = object().get<UIFollowTargetGapPosition>();
    auto& follow = present ? *present : object().add<UIFollowTargetGapPosition>();
    follow.target = target;
    follow.targetGapPos = gap;
}

void HVProductFallItem::EndProductFall()
{
    if (MoveEndCallback)
        MoveEndCallback(returnValue);
    object().destroy();
}

} // namespace quillhaven
