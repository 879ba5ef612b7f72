// Places in the town where something can be done: the ways to expeditions, a gate to open, a wreck to clear.
#pragma once

#include <deque>

#include "core/singletons.h"
#include "data/reward_item.h"
#include "engine/time_values.h"
#include "user/records/materials.h"

namespace quillhaven
{

struct s_EventObjData;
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
    Instant end;                 // the same, as a time of the server's clock
};

bool IsBefore(const s_EventObjData& place); // another one must be done first

class HVEventObjectsManager : public HVSingleton<HVEventObjectsManager>
{
public:
    bool load_EventMapData = false;
    bool create_EventOK = false;
    bool waitDbSendData = false;         // a step is on its way to the server: the next one waits
    bool firstWorkCheckTestMode = false; // a developer plays: no place waits for another
    bool eventUpdateState = false;       // steps are being changed: who talks waits with the end
    std::vector<s_MapEventObj> eventObjMapData;

    s_MapEventObj MapEventObjDataByEventObjID(int eventIndex) const; // an empty one when there is none
    void MapEventObjUpdateByMapEventObjData(const s_MapEventObj&, const std::vector<s_MaterialInven>& useMtrl,
                                            bool isServerUpdate, bool isNetLock);

    void EventInit();                 // forgets what the server has yet to hear
    void UserLevelUpTouchIconCheck(); // marks those that the player's level now opens
    void MakeDirectAddEventUnitData();
    void HoldGround();           // for all that the server has listed: what looks for a place finds another one
    void InstanceEventObjects(); // all that the server has listed, but for those of which nothing is left
    void ShowNewPlaces();        // those of which it has told since
    void ClearAllEventObjets();
    void DeleteAllEventObjets() { ClearAllEventObjets(); }
    void HideAllEventObjGroup(bool hidden);                  // squares show where they stand
    void EventObjectEventStepComplete(const s_MapEventObj&); // after its last step it can become a building
    Ref<Object> FieldEventObjGroupByEventObjIndex(int eventObject) const; // none: the town has no such place

    // --- Places with a story, see place_story.h

    void PlayStep(int eventObject);         // the player has what the next one takes
    void StepIsKept(bool bringsPlace);      // the server has agreed to the last change
    void TimeTaskComplete(int eventObject); // the player has agreed to pay for what is left of its time
    void EndStory(int eventObject);         // and what comes of it begins
    std::vector<int> FindBlueprints();      // the building shop has those whose story is over; returns the new ones

    // --- In the little scenes of the town: the first value names the place

    void EventObjAniByFieldAniData(const s_FieldAniData&);
    void EventObjTouchIconByFieldAniData(const s_FieldAniData&);
    void ForceEventObjStepChangeByEventObjIndex(int eventObject, int step);
    void EventObjAddChar(const s_FieldAniData&, const Ref<Object>& character);
    void EventObjMakeEmoti(const s_FieldAniData&);
    void EventObjDelEmoti(const s_FieldAniData&);

    void on_update() override; // steps go to the server one after the other

private:
    struct Step
    {
        s_MapEventObj place;
        std::vector<s_MaterialInven> useMtrl;
        bool isNetLock = false;
        bool isPlayed = false; // it belongs to a story: it has its price, and brings what its row says
        s_MapEventObj made;    // what comes of it; an empty record for nothing
    };

    void Keep(const s_MapEventObj&);
    void Create(const s_MapEventObj&);
    void Remove(const s_MapEventObj&); // its ground is free again

    std::deque<Step> sendBuffer;
    Step awaited; // that the server is thinking about
    Ref<Object> eventObjGroup;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::HVEventObjectsManager>();
