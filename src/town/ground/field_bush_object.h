// The woods over a block of the map that the player has not opened yet.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class FieldBushObject : public Component
{
public:
    int bush_arae_index = 0; // the area to which the block belongs

    void ChangeShader(bool isLit); // what of it is named "bush"; the light pulses

private:
    Sequence Glow();
    void Light(float share);

    Running glow;
};

} // namespace quillhaven
