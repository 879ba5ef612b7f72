// The models of characters, as layouts from which each place makes its own; none where there is none.
#pragma once

#include "core/game.h"
#include "engine/layout.h"

namespace quillhaven
{

LayoutPtr GetCharacterPrefabByCharIndex(int charIndex); // as the player has dressed it
LayoutPtr GetCharacterPrefabByModelName(const std::string& modelName);
LayoutPtr GetCharacterPrefabByUserCharIndex(int userCharIndex); // of a hero that the player has

std::string GetCharacterThumb(int charIndex); // the portrait, of those whom a player has dressed as they are now

} // namespace quillhaven
