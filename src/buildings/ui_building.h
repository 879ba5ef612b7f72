// The building shop.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnitShopData_DB;

class UIBuilding : public Component
{
public:
    void StartUIBuilding() {}
    void ActiveTab(const FieldUnitShopData_DB&) {}                  // turns to the offer
    void ActiveTabByAttType(int /*type*/) {}                        // or to all of its kind
    void BuildingMenuActiveMove(bool /*shown*/, float /*delay*/) {} // makes way while the player places something
    void BuildingExit() {}
    void MenuCategoryClick(int /*category*/) {}
    void ShowSkins() {} // as if the player had touched their tab
};

} // namespace quillhaven
