// Tells the player of something that can't be played on with.
#pragma once

#include <functional>
#include <string>

#include "core/game.h"

namespace quillhaven
{

void ShowErrorPopup(const std::string& button, const std::string& message, std::function<void()> closed);

} // namespace quillhaven
