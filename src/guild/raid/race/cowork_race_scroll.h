// The same as lanes of a pool.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class UIPanelGuildCoworkScript;

class CoworkRaceScroll : public Component
{
public:
    void StartCoworkRaceScroll(UIPanelGuildCoworkScript&) {}
};

} // namespace quillhaven
