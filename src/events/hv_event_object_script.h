// A place in the town where something can be done: see hv_event_objects_manager.h.
// Its steps are still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"

namespace quillhaven
{

struct s_MapEventObj;

class HVEventObjectScript : public Component
{
public:
    int eventObjIndex = 0, eventObjType = 0;
    Ref<Object> touchIcon; // over it; none while there is nothing to do

    void EventObjectTouch(int fogValue, bool playsSound); // begins it, or tells how long it still takes

    void EventObjEffActive(bool /*shown*/) {}       // it shines: somebody is at work there
    Ref<Object> GetHudTarget() { return object(); } // over it, where balloons hang

    void TreasureBoxOpen();
    void BoxOpenServerCallback(const std::vector<s_RewardItemData>&) {}

private:
    s_MapEventObj Place() const; // as the server knows it
};

} // namespace quillhaven
