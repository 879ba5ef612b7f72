// A panel groups widgets: they are drawn in one go, fade together and can be cut off at a rectangle, beyond which they
// can't be touched either.
#pragma once

#include "engine/drawable.h"

namespace engine
{

// The top of the 2D UI. Its units: 1920 × 1080 fit inside the window, whatever its shape.
class UIRoot : public Component
{
public:
    int manualWidth = 1920, manualHeight = 1080;

    float unitsPerPixel() const;
    vec2 visibleSize() const; // in units; more than the manual size on one side unless the window has its shape

    void on_create() override; // scales the object so that the UI camera sees the units

    static void describe(Class<UIRoot>);
};

class Panel : public Component
{
public:
    enum class Queue
    {
        Automatic,
        StartAt,
        Explicit
    };

    int depth = 0;
    float alpha = 1;
    std::string sortingLayer = "Default"; // or "UI", above it
    Queue queueMode = Queue::Automatic;
    int startingRenderQueue = 3000; // an automatic panel's is set anew each frame
    int order = 0; // among those shown, also set anew: by depth, then the farther first, then as in the tree

    bool clips = false;
    vec2 clipCentre{0, 0}, clipSize{0, 0};
    std::function<void(Panel&)> onClipMove;

    vec2 clipOffset() const { return clipOffset_; }
    void setClipOffset(vec2); // tells `onClipMove`
    Rect clipRegion() const;  // in the panel's own units
    Rect clipPixels() const;  // the same on the screen
    // World corners of the region, or of the screen when nothing is cut: 0 bottom-left, 1 top-left, 2 top-right, 3
    // bottom-right.
    std::array<vec3, 4> worldCorners() const;

    static void describe(Class<Panel>);

private:
    vec2 clipOffset_{0, 0};
};

Ref<Panel> panelOf(const Object&); // the nearest active one, on the object or above

} // namespace engine
