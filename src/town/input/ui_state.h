// The buttons around what is selected in the town.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIState : public Component
{
public:
    void StartUIState() {} // for the selection
    void Upgrade() {}
};

} // namespace quillhaven
