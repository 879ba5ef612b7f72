// The order board of an elephant.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UIElephantShop : public Component
{
public:
    void StartUIElephantShop(const FieldUnit& /*board*/) {}
};

} // namespace quillhaven
