/*
 * Drops an item's icon from 300 units up within 0.35 seconds and then destroys the object. The
 * starts for a screen set the depth of the panel, while FallOn makes the object in the field's HUD
 * and has it follow a building; both ways end in Fall.
 */
#include "production/product_effects.h"

#include "core/game_res_manager.h"
#include "data/resource_paths.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "engine/ui/tween.h"
#include "town/views/field_unit_object.h"
#include "ui/field_hud.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses productFallClass{classOf<ProductFall>};

void ProductFall::describe(Class<ProductFall> c)
{
    c.field<&ProductFall::mItemImg>();
}

void ProductFall::Fall(const std::string& icon, float offset, float scale, float depth)
{
    constexpr float height = 300;
    constexpr double seconds = 0.35;
    mItemImg->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, icon);
    Object& falling = mItemImg->object();
    falling.setScale(vec3(scale));
    falling.setPosition({offset, height, depth});
    // Offset and depth are the same at both ends, so the picture moves straight down. The end of
    // this tween is what removes the object.
    PositionTween::begin(falling, seconds, {offset, 0, depth}).onFinish = {callOf(this, &ProductFall::EndProductFall)};
}

void ProductFall::StartProductFall(const std::string& icon, float offset, float scale, int depth)
{
    constexpr int sound = 86;
    constexpr float inFront = -500;
    HVSoundManager::Instance()->StartSound(sound);
    // The depth given orders the panel, and is ignored if there is none; the picture's own z is
    // always inFront here.
    if (const auto panel = object().get<Panel>())
        panel->depth = depth;
    Fall(icon, offset, scale, inFront);
}

void ProductFall::StartProductFallPos(const std::string& icon, vec3 from, float scale, int depth)
{
    // The whole object moves there, so the fall, with an offset of 0, ends at this point.
    object().setPosition(from);
    StartProductFall(icon, 0, scale, depth);
}

void ProductFall::StartProductFieldUnitFall(const std::string& icon, const FieldUnitObject& building)
{
    constexpr float scale = 0.8f;
    // The follow component must be on the object already: unlike the panel above, it is used
    // without a test.
    object().get<UIFollowTargetGapPosition>()->target = building.object().child(size_t(0));
    Fall(icon, 0, scale, 0);
}

void ProductFall::FallOn(const FieldUnitObject& building, const std::string& icon)
{
    constexpr int sound = 124;
    HVSoundManager::Instance()->StartSound(sound);
    // If the HUD gives no object, the sound is all there is.
    if (const auto fall = AddFieldHud(e_FieldBalloonGroup::ProductFallHUD, ResourcePaths::productFallPrefab))
        fall->get<ProductFall>()->StartProductFieldUnitFall(icon, building);
}

} // namespace quillhaven
