// What the server is asked about the fog.
#pragma once

#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

PendingAnswer DBSend_GetFieldFog_User();
void DBCallBack_GetFieldFog_User(const Answer&);
void DBSend_SetFieldFogState(int area, int cash_type); // with the list of materials as its price
void DBCallBack_SetFieldFogState(const Answer&);

} // namespace quillhaven
