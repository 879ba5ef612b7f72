// The mark over a building that tells what a decoration beside it brings.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "town/map/field_unit.h"

namespace quillhaven
{

class BuildBuff : public Component
{
public:
    void BuildBuffSet(const FieldUnit&, const std::string& /*icon*/, const std::string& /*text*/) {}
    void BuildBuffStart() {} // rises, fades and goes
};

} // namespace quillhaven
