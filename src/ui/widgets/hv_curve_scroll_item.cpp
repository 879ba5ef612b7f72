/*
 * Moves an object sideways by the square of its height in the world, measured from the x it had at
 * the start.
 */
#include "ui/widgets/hv_curve_scroll_item.h"

#include <cmath>

namespace quillhaven
{

const LayoutClasses curveScrollItemClass{classOf<HVCurveScrollItem>};

void HVCurveScrollItem::describe(Class<HVCurveScrollItem> c)
{
    using T = HVCurveScrollItem;
    c.fields<&T::left, &T::curveObj, &T::curveValue, &T::marginPosition>();
}

void HVCurveScrollItem::on_start()
{
    positionX = curveObj->worldPosition().x;
}

void HVCurveScrollItem::on_update()
{
    const vec3 at = curveObj->worldPosition();
    // An unchanged height needs no new position.
    if (std::abs(at.y) > marginPosition || at.y == nowPositionY)
        return;
    nowPositionY = at.y;
    // Never negative, so rows above and below the middle bend the same way: 0.5 * 0.4 squared is
    // 0.04.
    const float bend = at.y * curveValue * at.y * curveValue;
    curveObj->setWorldPosition({positionX + (left ? bend : -bend), at.y, at.z});
}

} // namespace quillhaven
