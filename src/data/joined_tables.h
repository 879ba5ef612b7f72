// Tables to which every feature adds. Each is a folder of the content, in which a feature has a file of its own:
//
//     content/texts/heroes.json     "21900": {"eng": "Bran", "kor": "브란"}
//     content/sounds/town.json      "5": {"soundFileName": "Harvest"}
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/game.h"
#include "engine/files.h"

namespace quillhaven
{

inline constexpr std::string_view joinedTables[] = {"LanguageData", "SoundData"};

// The rows as the game reads them; none when it is another table or the content has none.
std::optional<std::string> readJoinedTable(const Folder& content, std::string_view table, const std::string& language);

} // namespace quillhaven
