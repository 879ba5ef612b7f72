// What the server is told for the player's card.
#pragma once

#include <string_view>

#include "engine/canvas.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_SaveUserPhoto(const Texture&);
void DBSend_DeleteUserPhoto();
void DBSend_SaveUserIntro(std::string_view text);

} // namespace quillhaven
