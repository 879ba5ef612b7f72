// Small things that turn up in the player's town and bring something when they are touched: some at once for who has
// been away, and then one after the other.
#pragma once

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_TouchPlayItem;

bool IsBuiltOver(vec3 place);

class TouchPlayManager : public NamedManager<TouchPlayManager>
{
public:
    static constexpr const char* objectName = "TouchPlayManager";

    Instant Complete_DateTime; // when the player took the last one, as the server tells

    void Init_TouchPlay() { isTimeKnown = false; }
    void ComputePassTime() { isTimeKnown = true; } // the server has told
    void StartTouchPlayWork(bool visiting);
    void ResetAllTouchPlay(); // the player leaves the town

private:
    Sequence UpdateHomeTouchPlayWork();
    bool CreateTouchPlayObject(); // false: there is nothing left, or no room for it
    std::vector<const s_TouchPlayItem*> NotOnMap() const;
    void MakeRoomForBuildings(); // nothing stays beneath them
    int CountOnMap() const;

    bool isTimeKnown = false;
    Ref<Object> touchPlayGroup; // all that is there
    Running touchplay_coroutine;
};

} // namespace quillhaven
