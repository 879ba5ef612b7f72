// Keeps a widget over something in the world.
#pragma once

#include "engine/camera.h"

namespace engine
{

class UIFollowTargetGapPosition : public Component
{
public:
    std::function<void(bool)> onChange; // told when the target comes into view, and when it leaves it

    Ref<Object> target;
    vec3 targetGapPos{0, 0, 0};       // from the target, in the world
    float headroom = 0;               // so far it stays below the view's upper edge, in units of its parent
    float footroom = 0;               // and so far above the lower one
    Ref<Camera> gameCamera, uiCamera; // where none is given: those that draw the target and the widget
    bool disableIfInvisible = true;   // hides the children while the target is out of view
    bool destroyWithTarget = true;    // a widget that starts without a target ends; else it only stops following

    bool isVisible() const { return visible_ == true; }

    void on_start() override;
    void on_late_update() override;

    static void describe(Class<UIFollowTargetGapPosition>);

private:
    void showChildren(bool);

    std::optional<bool> visible_; // none: not told yet
};

} // namespace engine
