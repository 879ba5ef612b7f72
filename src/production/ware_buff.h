// Room in the storehouse that the player has bought for a while.
#pragma once

namespace quillhaven
{

void CheckWareBuff(); // from now on, what is over no longer counts

} // namespace quillhaven
