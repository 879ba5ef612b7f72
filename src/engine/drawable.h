// What can be seen. Each frame the renderer walks the tree, collects what the cameras draw, and draws it in order:
// sorting layer, render queue, panel, depth, nearness; the tree's own order decides between equals.
#pragma once

#include "engine/camera.h"
#include "engine/canvas.h"

namespace engine
{

// What a drawable needs to draw itself, with what it inherits from above.
struct Brush
{
    Canvas& canvas;
    const Camera& camera;
    glm::mat4 worldToPixels; // of the camera
    float alpha = 1;
    Rect clip; // in pixels; the canvas is cut to it already
};

class Drawable : public Component
{
public:
    int queue = 0; // a render queue of its own, whatever its kind and panel; 0: none

    virtual void draw(Brush&) = 0;
    virtual int renderQueue() const { return queue; }      // 0: that of its panel, or 3000 without one
    virtual int depthInQueue() const;                      // standard: that of the widget on which it hangs
    virtual float distance() const;                        // between equals, the farther one is drawn first
    virtual float ownAlpha() const { return 1; }           // also fades what lies below
    virtual std::string* pictureName() { return nullptr; } // where it has one: clips change it
};

// Settles the panels' render queues of this frame. Touches need them, too: a frame that isn't drawn leaves it to the
// first that asks.
void arrangeWorld();
void arrangeWhenAsked();
void beArranged(); // it is asked now
// Arranges and draws everything that the cameras see, one over the other.
void drawWorld(Canvas&, const std::vector<Ref<Camera>>& = shownCameras());

} // namespace engine
