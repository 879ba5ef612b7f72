// Which part of an island is seen. The player drags and flings it, the walker takes it along, and what they clear may
// lead it elsewhere. It counts in steps on the ground: a tile is `tileStep` wide.
#pragma once

#include "core/game.h"
#include "engine/vectors.h"

namespace quillhaven
{

class CtntCamera
{
public:
    static constexpr float tileStep = 1.26f;

    void Start(vec2 tiles, vec2 place); // how large the island is, and where to look first

    // The player's finger
    void Hold();
    void Drag(vec2 way);
    void Release(); // a quick one flings it

    void Follow(vec2 place);             // the walker, frame by frame, while the player leaves it alone
    void Lead(vec2 place, double speed); // until it is there, the player has no say
    bool IsLed() const { return leadSpeed > 0; }
    void ZoomIn();
    void ZoomBack();
    void Shake();

    void Update();
    vec2 Place() const; // in the middle of the screen
    float Zoom() const;

private:
    vec2 Within(vec2 place) const;

    vec2 middle{0}, most{0}; // of the island, and how far from there it goes
    vec2 look{0}, target{0};
    bool isHeld = false;
    vec2 fling{0};      // its way, as long as its force
    double dragged = 0; // when the finger last moved
    double leadSpeed = 0;

    float size = 0, sizeTarget = 0;
    double zoomTime = 0, shakeEnd = 0;
};

} // namespace quillhaven
