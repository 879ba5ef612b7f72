/*
 * Animates a product's appearance and a picture's flight on workshop screens. The first plays a
 * particle effect with the product's picture and switches the product's sprite on when the
 * effect's duration has passed. The second eases its object towards a target on each frame and,
 * once there, may close the window around it.
 */
#include "production/workshops/product_ani.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "engine/animation/particles.h"
#include "production/production_tables.h"
#include "town/editing/ui_info.h"

namespace quillhaven
{

const LayoutClasses productAniClasses{classOf<ProductAni>, classOf<ProductItemMove>};

void ProductAni::describe(Class<ProductAni> c)
{
    c.field<&ProductAni::productSprite>();
}

void ProductAni::ProductAniStart(const s_ProductUi& looks)
{
    start(Whirl(looks.product_aft_img));
}

Sequence ProductAni::Whirl(std::string picture)
{
    constexpr vec3 above{0, 100, 0};
    const auto looks = GameResManager::Instance()->LoadFieldObjectRes(e_ResourceType::EFFECT, "Eff_UIDropIcon");
    const Ref<Object> effect = instantiate(looks, object());
    if (!effect)
        co_return;
    effect->setPosition(above);
    Particles& whirl = *effect->getBelow<Particles>().front();
    whirl.spriteName = picture;
    // The effect stays one particle lifetime longer than it emits, so that the last particles can
    // live out their time.
    effect->destroyAfter(whirl.duration + whirl.lifetime);
    co_await seconds(whirl.duration);
    productSprite->object().setActive(true);
}

void ProductItemMove::ProductItemMoveStart(vec3 end, int emptyCount)
{
    itemMoveEndPos = end;
    _emptyCount = emptyCount;
    isMoving = true;
}

void ProductItemMove::on_update()
{
    constexpr float speed = 4, near = 0.01f;
    if (!isMoving)
        return;
    const vec3 from = object().position();
    // Easing by a share of the rest never quite arrives, so within 0.01 the flight counts as over
    // and the object is set exactly on its target.
    isMoving = glm::distance(from, itemMoveEndPos) > near;
    // A frame of 0.05 seconds covers 4 * 0.05 = 0.2 of what remains; the cap at 1 keeps a long
    // frame from overshooting.
    object().setPosition(isMoving ? glm::mix(from, itemMoveEndPos, std::min(speed * float(Time::frame), 1.f))
                                  : itemMoveEndPos);
    if (isMoving || _emptyCount > 0)
        return;
    if (const auto window = object().getAbove<UIinfo>())
        window->UIExit();
}

} // namespace quillhaven
