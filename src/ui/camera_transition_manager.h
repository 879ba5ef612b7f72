// Covers the whole view with a colour, a sliding panel or a grid that fills cell by cell, and uncovers it again. While
// it does, nothing can be touched. The place to change what lies below is its callbacks; set them before the start.
#pragma once

#include <functional>

#include "core/singletons.h"

namespace engine
{
class Camera;
}

namespace quillhaven
{

class CameraTransGrid;

enum class eTransitionType
{
    NONE,
    BLACK,
    WHITE,
    WHOLE_COLOR_FADE,
    MOVE_LEFT, // comes in from the right, and leaves there
    MOVE_RIGHT,
    MOVE_UP,
    MOVE_DOWN,
    MOVE_FADE,
    QUAD,
};

class CameraTransitionManager : public HVSingleton<CameraTransitionManager>
{
public:
    using FinishCall = std::function<void()>;

    FinishCall gStartFinishCallBack, gStayFinishCallBack,
        gEndFinishCallBack; // all is covered; still; no more. Once each

    // In seconds. A start stops what runs; the types without a look of their own do nothing.
    void StartTransition(eTransitionType, float inTime, float outTime, float stayTime);
    void StartOneTransition(bool fadeIn, eTransitionType, float time); // only to black or white, or only back

    bool IsTransitioning() const { return running.lasts(); }

    void on_create() override;

private:
    Sequence Transition(eTransitionType, float inTime, float outTime, float stayTime);
    Sequence OneTransition(bool fadeIn, eTransitionType, float time);
    Sequence Cover(eTransitionType, float time);
    Sequence Uncover(eTransitionType, float time);
    void Begin(eTransitionType);
    void Show(eTransitionType, float covered, bool leaves);
    void ShowCells(int first, int last);
    void End();

    Running running;
    Ref<Camera> gTransitionCamera;
    Ref<CameraTransGrid> gCameraTransGrid;
    vec3 inView{0}; // where the grid covers all
};

} // namespace quillhaven
