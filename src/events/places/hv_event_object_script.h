// A place in the town where something can be done: see hv_event_objects_manager.h.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"

namespace quillhaven
{

struct s_EventObjData;
struct s_MapEventObj;

class HVEventObjectScript : public Component
{
public:
    int eventObjIndex = 0, eventObjType = 0, userEventObjID = 0;
    Ref<Object> touchIcon; // over it; none while there is nothing to do

    void StartEventObject(const s_EventObjData&, const s_MapEventObj&);

    // Begins what can be done here, or tells how long it still takes, or from which level on it can be done.
    void EventObjectTouch(int fogValue, bool playsSound);
    void ShowTouchIcon(); // until it is touched

    void EventObjEffActive(bool shown); // it shines: somebody is at work there
    Ref<Object> GetHudTarget();         // over it, where balloons hang

    void TreasureBoxOpen();
    void BoxOpenServerCallback(const std::vector<s_RewardItemData>&) {}

    static void describe(Class<HVEventObjectScript>);

private:
    s_MapEventObj Place() const; // as the server knows it

    Ref<Object> effect, hudTarget;
};

} // namespace quillhaven
