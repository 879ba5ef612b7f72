// The order board of the dragon.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UINotice : public Component
{
public:
    void StartNotice(const FieldUnit& /*board*/) {}
};

} // namespace quillhaven
