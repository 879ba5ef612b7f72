// Notices: those that concern this player greet them at the start and stay behind a button of the HUD.
#pragma once

#include <vector>

#include "core/session.h"
#include "data/notices.h"
#include "data/table.h"
#include "engine/sequence.h"

namespace quillhaven
{

extern Table<sNoticePopupData> gPopupNoticeDataList;

struct PopupNotices
{
    std::vector<int> gPopupNoticeDBIndexList; // that the server wants to be shown
    std::vector<int> known;                   // that needn't greet the player any more
    std::vector<sNoticePopupData> gPopupNoticeTimeDataList, gPopupNoticeShowDataList; // for this player; just now
    Running gCheckPopupNoticeCoroutine;
};

// Looks for the notices of the player's level, and from then on once a second which of them it is time for.
void CheckPopupNotice(bool atStart);

} // namespace quillhaven
