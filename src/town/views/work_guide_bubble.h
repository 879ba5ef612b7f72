// Hangs over a building and tells what the player could do next. A touch leads there.
#pragma once

#include "engine/ui/sprite.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class WorkGuideBubble : public Component
{
public:
    enum State
    {
        Ended,
        Balloon,
        Arrow, // beside the HUD's button for the shop
        Touched,
    };

    int guideWorkState = Ended;
    int workGuideValueState = 0; // the suggestion
    int targetUnitIndex = 0;     // what it wants to have built
    FieldUnitPtr targetUnit;

    void StartWorkGuideBubble(const FieldUnitPtr& over, int suggestion, int toBuild = 0);
    void WorkGuideOnClick();
    void WorkBubbleClick(bool isDone = false); // with `true` the player has found the way alone
    void WorkBubbleEnd(bool isOver);           // else there will be another suggestion

    static void describe(Class<WorkGuideBubble>);

private:
    Sequence EmoticonAni();

    Ref<Sprite> workGuideTex;
    Ref<Object> aniBgOne, aniBgTwo, aniBgThree;
    Running coEmoticonAni;
};

Ref<WorkGuideBubble> ShownWorkGuide();                // as a balloon; none while there is no suggestion
bool TouchWorkGuideOver(const FieldUnitPtr&);         // as if the player had touched it; false: none hangs there
Ref<WorkGuideBubble> WorkGuideOver(const FieldUnit&); // also while the town is edited and hides it

} // namespace quillhaven
