// The guild's missions.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelGuildCoworkScript : public Component
{
public:
    Ref<Object> gamePointIconObj; // where medals fly to

    void StartGuildCoworkPanel() {}
};

} // namespace quillhaven
