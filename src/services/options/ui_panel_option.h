// The settings.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelOption : public Component
{
public:
    void StartOption() {}
    void UpdateButtonState() {}
};

} // namespace quillhaven
