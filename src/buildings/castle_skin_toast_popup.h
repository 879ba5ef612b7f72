// Tells that the castle's look has had its time.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CastleSkinToastPopup : public Component
{
public:
    void StartCastleSkinToastPopup() {}
};

} // namespace quillhaven
