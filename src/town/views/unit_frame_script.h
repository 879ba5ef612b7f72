// Holds the model of a unit, and tilts it as the player carries it from cell to cell.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class unit_frame_script : public Component
{
public:
    void Tilt(int columns, int rows); // it has gone so far: -1, 0 or 1
    void ResetModelRotate();          // it stands still, and upright

private:
    Sequence Rock(vec3 tilt);
    float Turn() const;

    Running rocking;
};

} // namespace quillhaven
