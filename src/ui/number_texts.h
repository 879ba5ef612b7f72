// Numbers in the texts of tables, and texts that stand for numbers.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/game.h"

namespace quillhaven
{

// "1,2,3": none when anything between the commas is no number.
std::optional<std::vector<int>> ParseStringToIntArray(std::string_view);
std::optional<std::vector<float>> ParseStringToFloatArray(std::string_view);

std::string CountText(int64_t pieces); // "x5"
std::string LevelText(int64_t level);  // "Lv.5", where there is no room for a word

std::string GetSkillInfoText(int skillType, int skillGradeAmount); // what a hero's skill does

// "$" for "USD" or "usd"; "" for a currency that the game does not know.
std::string GetCurrencySymbolByCurrencyCode(std::string currencyCode);

} // namespace quillhaven
