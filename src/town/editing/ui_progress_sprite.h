// The ring that fills while the player holds a thing of the town. A short touch shows nothing of it; then the ring of
// what can be moved tells how long to hold on.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIProgressSprite : public Component
{
public:
    enum
    {
        Off,
        Touched,
        Held, // now it can be seen
        Complete,
    };
    int workState = Off;

    void Init();
    void On_Touch();
    void Off_Touch();

    void on_update() override;

private:
    void Show(float fill);

    float fillTotal = 0; // seconds in this state
};

} // namespace quillhaven
