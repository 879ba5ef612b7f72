// A hand that drags something, again and again.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

// The places count from the finger's own.
struct DragWay
{
    struct Leg
    {
        vec3 to;
        double time, wait; // seconds; the next leg begins after `wait`
        double fade = 0;   // the hand disappears meanwhile
    };

    double pause = 0; // before each time
    vec3 from;
    std::vector<Leg> legs;
    bool isForAll = false; // also beside the tutorial
};

class TutorialFingerScript : public Component
{
public:
    Ref<Object> baseObj; // without it, the finger goes

    void Start(const Ref<Object>& _baseObj, const DragWay&);

    void on_start() override;
    static void describe(Class<TutorialFingerScript>);

private:
    Sequence Move(DragWay);

    Ref<Sprite> fingerSprite;
};

} // namespace quillhaven
