// The event of the season.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelSeasonEvent : public Component
{
public:
    void StartSeasonEvent() {}
};

} // namespace quillhaven
