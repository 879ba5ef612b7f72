#include "town/views/hv_drag_item_balloon_script.h"

#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/storehouse/material_stock.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_icons.h"
#include "town/editing/hv_drag_item_script.h"
#include "ui/widgets/held_count.h"

namespace quillhaven
{

const LayoutClasses dragItemBalloonClass{classOf<HVDragItemBalloonScript>};

void HVDragItemBalloonScript::describe(Class<HVDragItemBalloonScript> c)
{
    using T = HVDragItemBalloonScript;
    c.field<&T::itemTexture>();
    c.field<&T::tkDreg>("itemTexture");
    c.fields<&T::mtrlCount, &T::mtrlSaveCount, &T::TargetName, &T::TargetStep, &T::moveUiTarget>();
}

void HVDragItemBalloonScript::SetDragItemBalloon(const Ref<Object>& followTarget, int objIndex)
{
    const s_MapEventObj place = HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(objIndex);
    const s_EventObjData& event = eventObjAllData.find(place.event_index);
    object().get<UIFollowTargetGapPosition>()->target = followTarget;
    tkDreg->PressCallback = [this](bool pressed) { OnCallbackPress(pressed); };
    TargetName->text = event.name;
    TargetStep->text = formatText("({0}/{1})", event.upgrade_max - place.event_step, event.upgrade_max);

    invenMaterialId = event.material;
    IconTextureSetByRewardDate(itemTexture, {e_RewardType::Mater, invenMaterialId, 0});
    const int held = MaterialInvenCountByIndex(invenMaterialId);
    isOwned = held > 0;
    mtrlSaveCount->text = toText(held);
    MarkShort(*mtrlSaveCount, !isOwned);
    mtrlCount->text = "/1";
    Object& needed = mtrlCount->object();
    needed.setPosition({(mtrlSaveCount->printedSize().x - mtrlCount->printedSize().x) / 2, needed.position().y, 0});
}

void HVDragItemBalloonScript::OnCallbackPress(bool pressed)
{
    UiItemInfoTooltip(itemTexture->object(), invenMaterialId, pressed, e_UITooltipType::ACQUISITION);
}

void HVDragItemBalloonScript::on_update()
{
    constexpr float near = 0.2f;
    const vec3 icon = itemTexture->object().worldPosition();
    if (tkDreg->pressed() && glm::distance(icon, moveUiTarget->worldPosition()) < near)
        DragItemCall();
}

void HVDragItemBalloonScript::DragItemCall()
{
    tkDreg->Init();
    object().destroy();
    if (DragItemEnd)
        DragItemEnd(isOwned, invenMaterialId);
}

} // namespace quillhaven
