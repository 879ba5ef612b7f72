// The order board of the whale.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UIWhaleShop : public Component
{
public:
    void StartUIWhaleShop(const FieldUnit& /*board*/) {}
};

} // namespace quillhaven
