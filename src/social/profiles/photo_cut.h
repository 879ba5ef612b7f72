// A picture under a frame of fixed size, and how both move. Places count from the screen's middle, in units of the UI.
#pragma once

#include "core/game.h"
#include "engine/vectors.h"

namespace quillhaven
{

struct PhotoCut
{
    vec2 frameSize{0}, screen{0}; // the frame stays on the screen, which ends so far from its middle
    vec2 image{0};                // in pixels
    vec2 startSize{0}, size{0};   // of the shown picture, before it was turned
    vec2 frame{0}, picture{0};    // their middles
    int quarterTurns = 0;         // clockwise

    void Begin(vec2 image, vec2 frameSize, vec2 screen);

    // The frame never leaves the picture: along an edge it slides.
    void MoveFrame(vec2 way);
    void MovePicture(vec2 way);
    void Resize(float change); // two fingers are so much farther apart, in pixels
    void Turn();

private:
    vec2 HalfOf(vec2 pictureSize) const; // as it lies now
};

} // namespace quillhaven
