// What the server is told for the player's card.
#pragma once

#include <string_view>

#include "core/game.h"
#include "engine/canvas.h"

namespace quillhaven
{

void DBSend_SaveUserPhoto(const Texture&);
void DBSend_DeleteUserPhoto();
void DBSend_SaveUserIntro(std::string_view text);

} // namespace quillhaven
