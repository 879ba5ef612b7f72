#include "events/places/hv_event_object_script.h"

#include "buildings/ui_building_time.h"
#include "dungeon/dungeon_manager.h"
#include "engine/field/hit_box.h"
#include "events/places/event_object_requests.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/places/ui_panel_event_block.h"
#include "town/ground/tilemaps_info.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

s_MapEventObj HVEventObjectScript::Place() const
{
    return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(eventObjIndex);
}

void HVEventObjectScript::StartEventObject(const s_EventObjData& kind, const s_MapEventObj& place)
{
    eventObjIndex = kind.event_index;
    eventObjType = kind.event_type;
    userEventObjID = place.object_id;
    touchIcon->setPosition(object().worldPosition() - touchIcon->parent()->worldPosition() +
                           GetHudTarget()->position());
    ShowTouchIcon();
}

void HVEventObjectScript::EventObjectTouch(int fogValue, bool playsSound)
{
    const s_EventObjData& kind = eventObjAllData.find(eventObjIndex);
    if (const s_MapEventObj place = Place(); fogValue == FOG_CLEAR && place.build_time_state == 1)
        return UIBuildingTime::StartEventObjBuildingTime(object(), kind.name, place.object_id);
    if (fogValue != FOG_CLEAR || UserDataManager::Instance()->UserLevel() < kind.user_level)
        return OpenScreen<UIPanelEventBlock>()->StartEventBlock(kind);
    if (playsSound)
        HVSoundManager::Instance()->StartSound(kind.sound);
    DungeonManager::Instance()->EventDungeonObjectTouch(eventObjIndex);
}

void HVEventObjectScript::ShowTouchIcon()
{
    const s_MapEventObj place = Place();
    if (touchIcon)
        touchIcon->setActive(place.touch_mark != 0 && place.event_play == 0);
}

void HVEventObjectScript::EventObjEffActive(bool shown)
{
    if (effect)
        effect->setActive(shown);
}

Ref<Object> HVEventObjectScript::GetHudTarget()
{
    if (!hudTarget)
    {
        hudTarget = &world().create("HudTarget", &object());
        if (const auto boxes = object().getBelow<HitBox>(); !boxes.empty())
        {
            const HitBox& box = *boxes.front();
            const vec3 top = box.centre + vec3(0, box.size.y / 2, 0);
            hudTarget->setPosition(box.object().worldPosition() + top - object().worldPosition());
        }
    }
    return hudTarget;
}

void HVEventObjectScript::TreasureBoxOpen()
{
    DBSend_GetTreasureReward(Place().object_id, eventObjIndex, eventObjAllData.find(eventObjIndex).reward_index, this);
}

const LayoutClasses eventObjectClass{classOf<HVEventObjectScript>};

void HVEventObjectScript::describe(Class<HVEventObjectScript> c)
{
    c.fields<&HVEventObjectScript::touchIcon, &HVEventObjectScript::effect>();
}

} // namespace quillhaven
