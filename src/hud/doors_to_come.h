// Buttons of the HUD whose screens are still to be made. Until they are, nobody sees these buttons.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct LeadsNowhere : Component
{
    void on_shown() override { object().setActive(false); } // whoever shows it
};

void HideWhatLeadsNowhere(const Object& hud);

} // namespace quillhaven
