// How strong the chosen heroes are, beside what their stage asks for. The blessing of a guild gives them a start.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class StagePowerGauge : public Component
{
public:
    int gGuildPlusAtt = 0; // what the blessing adds

    void Begin(int stagePoint);       // nobody is chosen yet: the blessing enters
    void SliderChack(int heroPoints); // all of them together

    static void describe(Class<StagePowerGauge>);

private:
    void SetMarks();
    void ShowShare(float share);
    Sequence SliderAni(float target);
    Sequence CoGuildPlus();

    int stagePoint = 0;
    Ref<Sprite> progressSprite;
    Ref<Label> progressLabel, stageHalfAttackLabel, stageFullAttackLabel;
    Ref<Object> progressArrowTr;
    Ref<Label> gGuildPlusLabel;
    Ref<Object> gGuildPlusEffectStartTrf, gGuildPlusEffectObj, gGuildPlusEndEffectObj;
    Running Co_SliderAni, gGuildPlusCoroutine;
};

} // namespace quillhaven
