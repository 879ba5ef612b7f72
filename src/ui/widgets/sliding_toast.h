// A notice on the HUD that slides in over the upper edge, rests there for a while, and leaves by itself. It comes once
// the town can be seen and no other notice is in its way; started anew, it comes in anew.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class SlidingToast : public Component
{
public:
    float gUpOffset = 200; // how far above its place it waits
    float gMoveTime = 0.3f, gStayTime = 5;
    Ref<Object> notiAchieve; // the notice that goes first

    void StartToast();
    void StopToast(); // it leaves now

    void on_hidden() override { object().setActive(false); } // with the HUD: nobody would lead it away

    static void describe(Class<SlidingToast>);

protected:
    virtual void Arrive() {}

private:
    Sequence Slide();
    Sequence Leave();
    void Move(float height);

    Running sliding;
};

} // namespace quillhaven
