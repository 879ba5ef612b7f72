// Raises a building to its next level.
// The feature itself is still to come.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UIUpgrade : public Component
{
public:
    void UIUpgradeStart(std::shared_ptr<FieldUnit>, int /*is_zoom*/) {}
};

} // namespace quillhaven
