// Somebody who hammers around a building site, or cleans up around what was found in the town: every few seconds from
// another side.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVHammerCitizenScript : public Component
{
public:
    std::function<void()> CitizenAniEnd; // all is clean

    // As far from its middle, in cells. From all sides, or with an index from 1 only from that one.
    void SetAniTarget(const Ref<Object>& site, float distans, int angleIndex);
    void EventObjCleaningAni(const Ref<Object>& found, float distans, int angleIndex, double playTime);
    void EditMovePosition(float distans, int angleIndex);
    void ChangePosition();

    void HannerBuildAniEnd(); // the building is finished: rests beside it
    void HannerAniEnd() { object().destroy(); }

    static void describe(Class<HVHammerCitizenScript>);

private:
    void Begin(const Ref<Object>& target, bool hammers);
    void ShowTools(bool);
    void TurnTo(vec3 place);
    Sequence Work();
    Sequence Clean(double playTime);

    Ref<Object> ToolObj, WorkEffect, hammerTargetObj;
    float distance = 0;
    int side = 0;
    int phase = 2; // rings to stand on, one within the other
    Running work, cleaning;
};

} // namespace quillhaven
