// The three elephants at the side of their board, one above the other. Whose board is shown stands in the middle.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class Countdown;

std::string ElephantPicture(int elephant);
std::string ElephantName(int elephant);
std::string WhereElephantIs(int elephant, bool livesHere); // on its way, or not in the town yet

class ElephantMoveItem : public Component
{
public:
    void StandBeside(int chosen, int elephant);         // at once
    void ElephantMoveItemShift(int former, int chosen); // one place on
    bool IsTweeningPosition() const { return shift.lasts(); }

    static void describe(Class<ElephantMoveItem>);

private:
    void ElephantMoveItemSet();
    void OnClick();
    void ShowTrip();
    Sequence Shift(int former, int chosen);

    int itemIndex = 0;
    Running shift;
    Ref<Sprite> itemTexture;
    Ref<Label> titleLabel, levelLabel;
    Ref<Object> levelLimit, selectObj, timeGroup;
    Ref<Countdown> timeLabel;
};

} // namespace quillhaven
