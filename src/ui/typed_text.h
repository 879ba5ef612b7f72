// What players type: only characters that the game's fonts have, and no forbidden words.
#pragma once

#include <string>
#include <string_view>

#include "core/game.h"

namespace quillhaven
{

std::string CheckInputText(std::string_view); // letters and digits of the scripts that the game knows
std::string CheckInputTextNickName(std::string_view);
std::string CheckInputTextWithSpace(std::string_view); // also spaces and signs, but no line breaks

void AddWordFilterTableForChat(std::string_view word);
void AddWordFilterTableForNickName(std::string_view word);
std::string WordFilteringChat(std::string_view text); // forbidden words are starred out
bool WordFilteringNickName(std::string_view text);    // true: it can be a name

} // namespace quillhaven
