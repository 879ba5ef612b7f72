// The training hall.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelTrainingMainScript : public Component
{
public:
    void ShowHeroTab(bool) {}
    void ShowHeroBTab(bool) {}
    void ShowHeroAllTab(bool) {}
};

} // namespace quillhaven
