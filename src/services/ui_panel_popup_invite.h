// Codes by which players invite one another.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPopupInvite : public Component
{
public:
    void StartPopupInvite() {}
};

} // namespace quillhaven
