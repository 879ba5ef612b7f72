// A page of the guide that explains a screen.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UITutorialExplain : public Component
{
public:
    void StartUITutorialExplain(int /*page*/, int /*background*/) {}
};

} // namespace quillhaven
