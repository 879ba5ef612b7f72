// A picture that runs past a window, such as the track below a runner. The picture repeats itself after what the window
// doesn't show.
#pragma once

#include "core/game.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class UvAnimation_UI : public Component
{
public:
    float xSpeedA = 0;   // of the picture's width, a second
    float window = 0.5f; // the same

    void AnimationPlay() { isRunning = true; }
    void AnimationStop() { isRunning = false; }

    void on_update() override;

    static void describe(Class<UvAnimation_UI>);

private:
    bool isRunning = true;
    float offset = 0;
};

} // namespace quillhaven
