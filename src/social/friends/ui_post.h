// The mailbox.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPost : public Component
{
public:
    void StartUIPost() {}
};

} // namespace quillhaven
