// Room in the storehouse that the player has bought for a while.
#pragma once

namespace quillhaven
{

void DBSend_CheckWareBuff(int type);
void CheckWareBuff(); // from now on, what is over no longer counts

} // namespace quillhaven
