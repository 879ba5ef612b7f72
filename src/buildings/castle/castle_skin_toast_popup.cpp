/*
 * Slides a card up from below, leaves it in sight for three seconds and slides it out again, while
 * the camera turns to the castle if there is one.
 */
#include "buildings/castle/castle_skin_toast_popup.h"

#include "engine/ui/tween.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const LayoutClasses castleSkinToastPopupClass{classOf<CastleSkinToastPopup>};

void CastleSkinToastPopup::StartCastleSkinToastPopup()
{
    constexpr float allOfIt = 1.5f; // of the camera
    if (const FieldUnitPtr castle = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE))
        FieldCamMoveToTarget(castle->cur_Prefab, true, allOfIt);
    object().setActive(true);
    restart(showing, Show());
}

Sequence CastleSkinToastPopup::Show()
{
    constexpr double way = 0.3;
    Object& card = *object().child(size_t(0));
    const vec3 below(0, -400, 0), inSight(0);
    card.setPosition(below);
    PositionTween::begin(card, way, inSight);
    co_await seconds(3);
    PositionTween::begin(card, way, below);
    // Waits until the card is down, as switching the object off sooner would cut its way short.
    co_await seconds(way);
    object().setActive(false);
}

} // namespace quillhaven
