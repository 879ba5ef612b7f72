// Where new players make their character.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelCreateChar : public Component
{
public:
    void StartUIPanelCreateChar() {}
    void UpdateAccountBtnState() {}
};

} // namespace quillhaven
