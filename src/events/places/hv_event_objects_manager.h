// Places in the town where something can be done: the ways to expeditions, a gate to open, a wreck to clear.
#pragma once

#include <deque>

#include "core/singletons.h"
#include "user/records/materials.h"

namespace quillhaven
{

struct s_FieldAniData;

struct s_MapEventObj
{
    int object_id = 0; // the server's; 0: none
    int event_index = 0, event_type = 0;
    int event_play = 0; // 0: not begun; 2: done
    int event_step = 0; // steps that are done
    int event_step_play = 0, touch_mark = 0;
    int pos_x = 0, pos_y = 0, pos_z = 0, angle = 0;

    int build_check = 0;
    int build_time_state = 0;    // 1: something is being built there
    float event_CompletTime = 0; // seconds until that is done; below 0 when it was done before the town loaded
};

class HVEventObjectsManager : public HVSingleton<HVEventObjectsManager>
{
public:
    bool load_EventMapData = false;
    bool create_EventOK = false;
    bool waitDbSendData = false;   // a step is on its way to the server: the next one waits
    bool eventUpdateState = false; // steps are being changed: who talks waits with the end
    std::vector<s_MapEventObj> eventObjMapData;

    s_MapEventObj MapEventObjDataByEventObjID(int eventIndex) const; // an empty one when there is none
    void MapEventObjUpdateByMapEventObjData(const s_MapEventObj&, const std::vector<s_MaterialInven>& useMtrl,
                                            bool isServerUpdate, bool isNetLock);

    void EventInit();                 // forgets what the server has yet to hear
    void UserLevelUpTouchIconCheck(); // marks those that the player's level now opens
    void MakeDirectAddEventUnitData() {}
    void InstanceEventObjects(); // all that the server has listed, but for those that are done
    void ClearAllEventObjets();
    void DeleteAllEventObjets() { ClearAllEventObjets(); }
    void HideAllEventObjGroup(bool hidden);                  // squares show where they stand
    void TimeTaskComplete(int /*index*/) {}                  // the player has paid for what was left of its time
    void EventObjectEventStepComplete(const s_MapEventObj&); // after its last step it can become a building
    Ref<Object> FieldEventObjGroupByEventObjIndex(int eventObject) const; // none: the town has no such place

    // In the little scenes of the town
    void EventObjAniByFieldAniData(const s_FieldAniData&) {}
    void EventObjTouchIconByFieldAniData(const s_FieldAniData&) {}
    void ForceEventObjStepChangeByEventObjIndex(int eventObject, int step);
    void EventObjAddChar(const s_FieldAniData&, const Ref<Object>& /*character*/) {}
    void EventObjMakeEmoti(const s_FieldAniData&) {}
    void EventObjDelEmoti(const s_FieldAniData&) {}

    void on_update() override; // steps go to the server one after the other

private:
    struct Step
    {
        s_MapEventObj place;
        std::vector<s_MaterialInven> useMtrl;
        bool isNetLock = false;
    };

    void Create(const s_MapEventObj&);

    std::deque<Step> sendBuffer;
    Ref<Object> eventObjGroup;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();
