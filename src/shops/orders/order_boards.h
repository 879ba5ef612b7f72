// The boards of the dragon, the elephants and the whale: which stand in the town, and their times. What they want
// stands in FieldUnitManager.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/next_question.h"
#include "core/session.h"
#include "engine/time_values.h"

namespace quillhaven
{

// A friend who has delivered something for the player.
struct s_helpFriendInfo
{
    std::string helpFriendPhoto, helpFriendNickName;
    int helpFriendLevel = 0;
    int64_t helpFriendUserId = 0;
    int helpFriendShopNum = 0; // the board
};

struct OrderBoards
{
    int dragonShopNum = 0; // 0: there is no dragon
    int dragonshop_level = 0;
    int dragonShopAdValue = 0, dragonShopAdCount = 0; // cash for a video, and how many are left today

    std::array<int, 3> elephantShopNum{}; // the boards with orders
    std::array<std::string, 3> elephantShopRefreshTime;
    int elephantShopOrderSaveCount = 0;

    bool areKnown = false; // the server has told of those in the town that is shown

    int whaleShopNum = 0;       // 0: there is no whale
    Running wishing;            // its next wishes are being asked for
    NextQuestion nextWishes;    // and may be asked for again
    bool deliveryState = false; // it is on its way,
    bool whaleActive = false;   // or the player has heard that it is back
    std::string whaleShopRefreshTimeStart;
    Instant whaleRefreshTimeDate, whaleDeliveryWaitTimeDate; // when it wants something else, and when it is back
    Duration whaleRefreshTimeSpan, whaleDeliveryWaitTimeSpan;

    std::vector<s_helpFriendInfo> elephantHelpFriendInfoList, whaleHelpFriendInfoList;
    std::array<bool, 4> socialShopHelpState{}; // of the friend whose town is shown: help is wanted at their boards
};

} // namespace quillhaven
