#include "events/places/event_obj_ani.h"

#include "engine/layout.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

void EventObjAni(e_EventObjAniTarget target, e_EventObjAniType type)
{
    constexpr double lasts = 7;
    if (target == e_EventObjAniTarget_None || type != e_EventObjAniType_Action)
        return;
    const bool isShip = target == e_EventObjAniTarget_MarketShip;
    const FieldUnitPtr home = FieldUnitManager::Instance()->GetUnitOfType(isShip ? FIELD_MARKET : FIELD_WHAEL_BOARD);
    if (!home || !home->cur_Prefab)
        return;
    const char* scene = isShip ? "FieldObject/Event/MarketShip" : "FieldObject/Event/Dolphin";
    if (const auto made = instantiate(scene, home->cur_Prefab->child(size_t(0))))
        made->destroyAfter(lasts);
}

} // namespace quillhaven
