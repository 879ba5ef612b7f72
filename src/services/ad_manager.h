// Videos that bring a reward, and the subscriptions that bring it without them. A screen offers one with
//
//     AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::Roulette);
//
// and once it was watched, game/ad_rewards.cpp calls that screen, which then asks the server for the reward.
//
// Its sources go by subject: ad_manager.cpp plays the videos, no_ads.cpp knows the subscriptions, and daily_ads.cpp the
// day's gifts.
#pragma once

#include "core/singletons.h"
#include "data/packages.h"
#include "services/ad_reward_type.h"
#include "services/well512.h"

namespace quillhaven
{

class AdManager : public HVSingleton<AdManager>
{
public:
    void Init(); // once a run

    // --- Videos

    void ShowRewardBasedVideo(e_AdRewardType);
    bool IsWaitAdState() const { return adState == WAIT; } // none is under way

    const std::string& GetUniqueAdKey(); // by which the server knows the video
    const std::string& SetUniqueAdKey(); // of the next one

    // --- Subscriptions. What isn't found is all empty.

    bool IsSkipAds(e_AdRewardType) const; // the reward comes without a video
    static const s_NoAdsData& GetNoAdsData(int index);
    static const s_NoAdsPackageData& GetNoAdsPackageData(int index);
    static const s_NoAdsPackageData& GetNoAdsPackageDataByBillingIndex(int);
    static const s_NoAdsPackageData& GetNoAdsPackageDataByNoAdsIndex(int);
    static int GetNoAdsPackageDataIndexByBillingIndex(int);
    static Instant GetEndTimeByNoAdsPackageDataIndex(int);
    static Instant GetEndTimeByNoAdsDataIndex(int);
    static std::vector<const s_NoAdsPackageData*> GetNoAdsPackageDataListForCashStore();

    void UpdateNoAdsData(int index, Instant end, bool createCitizen); // who comes into the town with it
    void ClearNoAdsDataForRestart();

    // --- The day's gifts, one video for each

    std::vector<s_RewardItemData> dailyAdRewardList;
    int DailyAdRewardIndex = 0;                // the next one
    Instant dailyAdDelayTime;                  // when there is a video for it
    Instant dailyAdResetTime;                  // when there are new ones
    int DailyAdUserLevel = 5;                  // from which on there are any
    bool DailyAdFirstPopupState = true;        // the HUD's button opens the screen and plays no video yet
    bool IsInitDailyAdFirstPopupState = false; // the server has told of them in this run
    bool IsDailyAdRewradState = false;         // one is being asked for

    Instant GetDailyAdResetTime() const { return std::max(dailyAdResetTime, dailyAdDelayTime); }
    bool IsExceededLimit() const { return DailyAdRewardIndex >= int(dailyAdRewardList.size()); }
    s_RewardItemData GetCurrentDailyAdRewardItemData() const;
    void StartDailyAdTimeCheck();

    void on_late_update() override;
    void on_pause(bool) override;

private:
    enum e_AdState
    {
        WAIT,
        START,
        END, // it has closed, and the frame ends with what follows from it
    };

    void LoadRewardedAd();
    void OnRewardedAdFailedEvent();
    void OnRewardedAdFailedToDisplayEvent();
    void OnRewardedAdReceivedRewardEvent() { isReward = true; }
    void OnRewardedAdDismissedEvent();
    void FinishVideo();
    Sequence CoWaitRewardBasedVideoClose(e_AdRewardType);
    static void GiveReward(e_AdRewardType); // game/ad_rewards.cpp

    Sequence CoDailyAdTimeCheck();
    Sequence CoDailyAdResetTimeCheck();

    e_AdState adState = WAIT;
    e_AdRewardType adRewardType{}; // of the last video
    bool isReward = false;         // it was watched
    bool isInit = false;
    Well512 well512Random;
    std::string uniqueAdKey;

    Running Co_DailyAdTimeCheck, Co_DailyAdResetTimeCheck;
};

void ShowAdLoadFail(); // there is no video to watch

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::AdManager>();
