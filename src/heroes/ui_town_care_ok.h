// Tells that a work in the town is done.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITownCareOK : public Component
{
public:
    void StartUITownCareOK(int /*work*/) {}
    void AchieveOKExit() { object().setActive(false); }
};

} // namespace quillhaven
