// A message with one button.
// The feature itself is still to come.
#pragma once

#include <string_view>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPopupOne : public Component
{
public:
    void DeleteCastleSkin(std::string_view /*message*/) {}
};

} // namespace quillhaven
