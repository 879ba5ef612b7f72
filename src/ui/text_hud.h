// Texts that rise over a thing and fade.
// The feature itself is still to come.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

inline void UiTextHudDepthWaitTime(const Ref<Object>& /*over*/, const std::string& /*text*/, double /*delay*/)
{}

} // namespace quillhaven
