// Over a place in the town that leads to a board: whether something waits there.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class DGBalloonScript : public Component
{
public:
    int boardIndex = 0, fieldEventObjIndex = 0;

    void FieldHudStartDGBalloon(int board, int eventObj, const Ref<Object>& /*place*/)
    {
        boardIndex = board;
        fieldEventObjIndex = eventObj;
    }
    void FieldHudChack() {} // what waits may have changed

    static void describe(Class<DGBalloonScript>) {}
};

} // namespace quillhaven
