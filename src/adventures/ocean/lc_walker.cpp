/*
 * Moves an object along a route: on_update turns the time of a frame into progress, and Place
 * turns progress into a position and a facing. At an end, the one-way types stop, PINGPONG turns
 * round and LOOP goes back to the start. SetType sets progress and direction together, so that
 * each type begins at the right end.
 */
#include "adventures/ocean/lc_walker.h"

#include "engine/field/field_camera.h"
#include "engine/world.h"

namespace quillhaven
{

void LCWalker::SetType(int mode)
{
    if (mode < ONE_WAY_FOWARD || mode >= COUNT)
        return;
    gWalkerType = eLCWalkerType(mode);
    gIsFoward = gWalkerType != ONE_WAY_BACKWARD;
    gProgress = gIsFoward ? 0 : 1;
}

void LCWalker::on_update()
{
    if (!gSpline || gSpline->CurveCount() < 1)
        return;
    if (gIsDurationTest)
    {
        gProgress = gTestValue;
        Place(true);
    }
    else
        Advance();
}

void LCWalker::Advance()
{
    const float step = float(Time::frame) / gDuration;
    switch (gWalkerType)
    {
    case ONE_WAY_FOWARD:
        if (gProgress >= 1)
            return;
        // May go past 1 by part of a step. The spline takes that as its end, so the walker still
        // arrives exactly, and the check above stops it in the next frame.
        gProgress += step;
        return Place(true);
    case ONE_WAY_BACKWARD:
        if (gProgress <= 0)
            return;
        gProgress -= step;
        return Place(false);
    case PINGPONG:
        gProgress += gIsFoward ? step : -step;
        Turn();
        return Place(gIsFoward);
    case LOOP:
        if (gProgress >= 1)
        {
            // Nothing is placed in this frame, so the walker is seen at the end once more.
            gProgress = 0;
            return;
        }
        gProgress += step;
        return Place(true);
    case COUNT:
        return;
    }
}

void LCWalker::Turn()
{
    if (gProgress > 0 && gProgress < 1)
        return;
    gIsFoward = gProgress <= 0;
    gProgress = gIsFoward ? 0 : 1;
}

void LCWalker::Place(bool isFoward)
{
    const vec3 point = gSpline->GetPoint(gProgress), way = gSpline->GetDirection(gProgress);
    const auto map = gSpline->TopParentTrf();
    // The position is kept relative to the map if there is one, while the point to face stays in
    // the world.
    object().setPosition(map ? point - map->worldPosition() : point);
    if (way != vec3(0))
        face(object(), point + (isFoward ? way : -way));
}

const LayoutClasses lcWalkerClass{classOf<LCWalker>};

void LCWalker::describe(Class<LCWalker> c)
{
    using T = LCWalker;
    c.fields<&T::gWalkerType, &T::gSpline, &T::gDuration, &T::gProgress, &T::gIsFoward, &T::gIsDurationTest,
             &T::gTestValue>();
}

} // namespace quillhaven
