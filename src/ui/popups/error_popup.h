// Tells the player what has to be settled before they can play on.
#pragma once

#include <functional>
#include <string>

#include "core/game.h"

namespace quillhaven
{

void ShowErrorPopup(const std::string& button, const std::string& message, std::function<void()> closed);

bool IsErrorPopupOpen(); // it would go with its scene

// Asks, and calls one of the two.
void ShowQuestionPopup(const std::string& yesButton, const std::string& noButton, const std::string& message,
                       std::function<void()> yes, std::function<void()> no);

} // namespace quillhaven
