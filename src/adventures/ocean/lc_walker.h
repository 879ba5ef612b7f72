// Whoever follows a route: a ship, a gull, a whale.
#pragma once

#include "adventures/ocean/lc_spline.h"

namespace quillhaven
{

class LCWalker : public Component
{
public:
    enum eLCWalkerType
    {
        ONE_WAY_FOWARD,
        ONE_WAY_BACKWARD,
        PINGPONG,
        LOOP,
        COUNT
    };

    eLCWalkerType gWalkerType = ONE_WAY_FOWARD;
    Ref<LCSpline> gSpline; // none: it rests
    float gDuration = 1;   // in seconds, from one end to the other
    float gProgress = 0;   // from 0 to 1
    bool gIsFoward = true;
    bool gIsDurationTest = false; // it is held at the next value, to see how it lies there
    float gTestValue = 0;

    void SetType(int mode); // begins anew; an unknown mode changes nothing
    void SetSpline(Ref<LCSpline> route) { gSpline = route; }
    void SetDuration(float seconds) { gDuration = seconds; }

    void on_update() override;

    static void describe(Class<LCWalker>);

private:
    void Advance();
    void Turn();
    void Place(bool isFoward);
};

} // namespace quillhaven
