// The faces on the HUD.
#pragma once

namespace quillhaven
{

void SetUIMainUserProfile(int profileIndex);   // the player's own
void SetUIMainFriendProfile(int profileIndex); // of the friend whose town is visited

} // namespace quillhaven
