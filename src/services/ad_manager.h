// Videos that bring a reward, and the offers to play without them.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

// What a video brings.
enum class e_AdRewardType
{
    DailyAd = 12,
    FriendCare = 14,
};

class AdManager : public HVSingleton<AdManager>
{
public:
    bool IsWaitAdState = true; // no video is under way

    int DailyAdUserLevel = 5;           // from which there is a gift for a video each day
    bool DailyAdFirstPopupState = true; // its screen explains it first
    Instant dailyAdDelayTime;           // when there is the next one
    bool IsExceededLimit() const { return false; }
    s_RewardItemData GetCurrentDailyAdRewardItemData() const { return {}; }
    void ShowRewardBasedVideo(e_AdRewardType) {}

    int GetEndTimeByNoAdsPackageDataIndex(int /*package*/) const { return 0; } // seconds that are left of it

    void Init();
    void ClearNoAdsDataForRestart() {}
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::AdManager>();
