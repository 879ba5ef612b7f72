// The inn, where heroes look for work.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelHeroHotelScript : public Component
{
public:
    void StartHeroHotel(int /*hero*/) {} // -1: none in particular
};

} // namespace quillhaven
