/*
 * Folds a card open and shut by scaling its width between 0 and 1, remembering the list and its
 * position for the way back.
 */
#include "buildings/shop/shop_detail.h"

#include "buildings/shop/building_scroll.h"
#include "engine/ui/tween.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr double turnTime = 0.25;

} // namespace

void ShopDetail::describe(Class<ShopDetail> c)
{
    c.click("closeBtn", &ShopDetail::CloseBtnClick);
}

void ShopDetail::Unfold(BuildingScroll& from, vec2 resetPosition)
{
    // A fold still under way would hide the card that is being opened.
    closing.stop();
    shopList = from;
    origin = resetPosition;
    object().setActive(true);
    object().setScale({0, 1, 1});
    ScaleTween::begin(object(), turnTime, vec3(1));
}

void ShopDetail::CloseBtnClick()
{
    PlayClick();
    FoldUp();
}

void ShopDetail::FoldUp()
{
    // A second press during the fold must not start it anew.
    if (object().active() && !closing.lasts())
        restart(closing, Close());
}

Sequence ShopDetail::Close()
{
    const vec3 folded(0, 1, 1);
    ScaleTween::begin(object(), turnTime, folded);
    co_await seconds(turnTime);
    object().setActive(false);
    shopList->BuildingScrollTargetByDetailClose(origin);
}

} // namespace quillhaven
