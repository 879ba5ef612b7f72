// Notices that open by themselves.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

template <class Record>
class Columns;

struct sNoticePopupData
{
    int index = 0;      // its place, too
    int alwaysShow = 0; // 0: always; else only when the server asks for it
    int type = 0;
    int missionLink = 0, missionValue = 0; // where its button leads
    int packageIdx = 0, billingIdx = 0;    // a package that it praises; 0: none
    int discount = 0;
    std::string uiBGTexName, titleStr, explain1Str, explain2Str;
    int minLV = 0, maxLV = 0; // of the player
    Instant startTime, endTime;
    std::string extLinkUrl;

    static void columns(Columns<sNoticePopupData>&);
};

} // namespace quillhaven
