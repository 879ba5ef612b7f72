// Tells that the castle's look has had its time.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CastleSkinToastPopup : public Component
{
public:
    void StartCastleSkinToastPopup();

private:
    Sequence Show();

    Running showing;
};

} // namespace quillhaven
