// Lets whoever drags a balloon drag the town below it.
#pragma once

#include "engine/classes.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class TownDrag : public Touchable
{
public:
    void on_drag_start() override;
};

} // namespace quillhaven
