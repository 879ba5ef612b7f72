// Shows a model in a screen from all sides: a drag turns it, the wheel brings it closer. Disabled, it does neither.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class OrbitCamera : public Touchable
{
public:
    void on_drag(vec2) override;
    void on_update() override;

    static void describe(Class<OrbitCamera>);

private:
    Ref<Object> lens, table; // one leans towards the viewer, the other turns upon it
};

} // namespace quillhaven
