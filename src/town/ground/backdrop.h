// What lies behind the town's island: clouds by day, stars at night.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/field/sky.h"

namespace quillhaven
{

// Stays so far before the town's camera that everything else hides it. Where the town fills the screen, nobody draws
// it.
class LookCameraBG : public Component
{
public:
    void on_start() override;
    void on_late_update() override;

private:
    std::vector<Ref<Drawable>> pictures;
    Ref<Sky> sky;
};

// Moves by as the player looks around: the nearer layer faster, and all of it up as the town's near end comes in sight.
class ScrollBG : public Component
{
public:
    Ref<Object> LookObject, Layer2, Layer3;

    void on_late_update() override;

    static void describe(Class<ScrollBG>);
};

} // namespace quillhaven
