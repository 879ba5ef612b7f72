// A town that has grown for years, in a game whose tables have grown, too.
#pragma once

#include "engine/answer.h"
#include "engine/runtime.h"

class GrownTown
{
public:
    explicit GrownTown(int units, int roadsBelow = 0); // the latter in one piece, at the map's lower edge

    void enter();
    void clear();
    void look(); // at its middle, from as far as the camera goes

    engine::Runtime game;

private:
    engine::Answer told_;
};
