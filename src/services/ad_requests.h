// What the server is asked and told about videos and offers.
#pragma once

#include <string_view>

#include "net/pending_answer.h"
#include "services/ad_reward_type.h"

namespace quillhaven
{

enum class e_AdStatus
{
    Shown,
    Left,     // before its end
    Rewarded, // its screen is about to ask for the reward
    Watched,
};
void DBSend_AdStatus(e_AdRewardType, e_AdStatus);

// Credits what the video brings; `extra` says of what, where there is a choice.
PendingAnswer DBSend_AdReward(e_AdRewardType, int extra = 0);

PendingAnswer DBSend_NoAdsInfo(std::string_view iapID); // which subscriptions run; `iapID`: of the package just bought

void DBSend_DailyADInfo(int renewalType); // the day's gifts; 1: new ones are due
void DBSend_DailyADReward(int place);

PendingAnswer DBSend_GetOfferWallAlert(int type); // when the house of offers opens again
void DBSend_GetOfferWallReward(int amount);

} // namespace quillhaven
