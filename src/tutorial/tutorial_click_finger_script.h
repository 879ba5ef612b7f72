// A hand that taps, again and again, or only the ring that spreads from there. While the player reads something else,
// it can't be seen.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class TutorialClickFingerScript : public Component
{
public:
    // From the right side, 2: 1 from the left, 3 and 4 from above.
    void StartTutorialClickFinger(int direction_type, bool isRingOnly);
    void StartTutorialClickFingerDepth(int _depth, int direction_type);
    void StopTutorialClickFinger();

    void on_late_update() override;
    static void describe(Class<TutorialClickFingerScript>);

private:
    void Start(int direction_type, bool isRingOnly);
    void ShowRing(bool again);
    void Turn(double time, float from, float to);
    Sequence ClickFingerAni(int direction_type);

    Ref<Object> body, fingerSprite, effSprite;
    Running tapping;
};

} // namespace quillhaven
