// How strong the chosen heroes are beside what earns the best grade. The grade changes as the bar passes its marks.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class RaidGradeGauge : public Component
{
public:
    void Begin(int fullValue); // nobody is chosen yet
    void Lead(int attack);
    bool IsMoving() const { return move.lasts(); }

    static void describe(Class<RaidGradeGauge>);

private:
    void SetAttackGradeProgress(float fill, int attack);
    void ShowGrade(int grade);
    Sequence CoCheckAttackGrade(int attack);

    int fullValue = 1, shownGrade = 0;
    Running move;
    Ref<Sprite> gAttackSprite;
    Ref<Object> gAttackArrow, gGradeObj, gNoGradeObj;
    Ref<Label> gRatioLabel, gSeventyLabel, gEndLabel, gGradeLabel;
    Ref<Sprite> gGradeBox, gGradeSprite;
};

} // namespace quillhaven
