// Notices: those that concern this player greet them at the start and stay behind a button of the HUD.
#pragma once

#include "data/notices.h"
#include "data/table.h"

namespace quillhaven
{

extern Table<sNoticePopupData> gPopupNoticeDataList;

// Looks for the notices of the player's level, and from then on once a second which of them it is time for.
void CheckPopupNotice(bool atStart);
void StopPopupNoticeCoroutine();

} // namespace quillhaven
