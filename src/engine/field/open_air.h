// A picture of the open air on a screen. It shows the season as the town does, see town_dress.h.
#pragma once

#include "engine/ui/sprite.h"

namespace engine
{

class OpenAir : public Sprite
{
public:
    void draw(Brush&) override;

    static void describe(Class<OpenAir>);
};

} // namespace engine
