// A place in the town where something can be done: see hv_event_objects_manager.h.
// The feature itself is still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/object.h"

namespace quillhaven
{

class HVEventObjectScript : public Component
{
public:
    int eventObjIndex = 0, eventObjType = 0;

    void EventObjectTouch(int /*fogValue*/, bool /*playsSound*/) {} // begins it, or tells what it takes
    void BoxOpenServerCallback(const std::vector<s_RewardItemData>&) {}
};

} // namespace quillhaven
