// The building shop.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIBuilding : public Component
{
public:
    void StartUIBuilding() {}
    void BuildingMenuActiveMove(bool /*shown*/, float /*delay*/) {} // makes way while the player places something
    void BuildingExit() {}
    void MenuCategoryClick(int /*category*/) {}
    void ShowSkins() {} // as if the player had touched their tab
};

} // namespace quillhaven
