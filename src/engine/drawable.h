// What can be seen. Each frame the renderer walks the tree, collects what each camera draws, and draws it in order:
// sorting layer, render queue, depth, nearness; the tree's own order decides between equals.
#pragma once

#include <optional>

#include "engine/camera.h"
#include "engine/canvas.h"

namespace engine
{

class Panel;

// What a drawable needs to draw itself, with what it inherits from above.
struct Brush
{
    Canvas& canvas;
    const Camera& camera;
    float alpha = 1;
    std::optional<Rect> clip; // in pixels
};

class Drawable : public Component
{
public:
    virtual void draw(Brush&) = 0;

    // Outside panels. Below a panel its queue counts, plus `queueOffset`.
    virtual int renderQueue() const { return 3000; }
    virtual int depthInQueue() const { return 0; }
    virtual float ownAlpha() const { return 1; } // also fades what lies below
};

// Draws everything that the cameras see. Also settles the panels' render queues of this frame.
void drawWorld(Canvas&);

} // namespace engine
