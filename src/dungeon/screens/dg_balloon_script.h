// Over a place in the town that leads to a board: whether something waits there. A touch opens the board.
#pragma once

#include "core/game.h"
#include "dungeon/dungeon_records.h"
#include "engine/classes.h"
#include "engine/ui/follow_target.h"

namespace quillhaven
{

class HVEventObjectScript;

class DGBalloonScript : public Component
{
public:
    int boardIndex = 0, fieldEventObjIndex = 0;

    void FieldHudStartDGBalloon(int board, int eventObj, const Ref<Object>& place);
    void FieldHudChack(); // what waits may have changed
    void OnClickBalloon();

    static void describe(Class<DGBalloonScript>);

private:
    void DGBalloonTypeChange(e_DgNotice);

    Ref<Object> balloonGroup, intoGroup, getItemGroup, helpGroup;
    Ref<UIFollowTargetGapPosition> follow;
};

} // namespace quillhaven
