/*
 * Plays rewarded videos one at a time and turns a watched one into its reward. adState goes from
 * WAIT to START when a video is shown and to END when it closes; on_late_update then has
 * FinishVideo report the outcome and, if isReward is set, start the short wait before GiveReward.
 * Where a subscription applies, the request goes straight to END and takes the same path without a
 * video. Init has to run first, as it connects the callbacks and starts the loading.
 */
#include "services/ad_manager.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "engine/json.h"
#include "engine/services.h"
#include "engine/text.h"
#include "quests/quest_manager.h"
#include "services/ad_requests.h"
#include "services/ui_panel_ad_load_fail.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void ShowAdLoadFail()
{
    constexpr int noVideo = 1484;
    OpenScreen<UIPanelAdLoadFail>()->StartAdLoadFail(Text(noVideo));
}

void AdManager::Init()
{
    if (std::exchange(isInit, true))
        return;
    SendAllAnalyticsCustomEvent("Ad_Init", OrderedJson::object(), false);
    well512Random = Well512(uint32_t(utcNow().ticks));
    RewardedVideos& videos = *services().rewardedVideos;
    videos.onLoadFailed = callOf(this, &AdManager::OnRewardedAdFailedEvent);
    videos.onShowFailed = callOf(this, &AdManager::OnRewardedAdFailedToDisplayEvent);
    videos.onRewarded = callOf(this, &AdManager::OnRewardedAdReceivedRewardEvent);
    videos.onClosed = callOf(this, &AdManager::OnRewardedAdDismissedEvent);
    videos.start(callOf(this, &AdManager::LoadRewardedAd));
}

void AdManager::LoadRewardedAd()
{
    services().rewardedVideos->load();
}

void AdManager::OnRewardedAdFailedEvent()
{
    // Every failed load leads to another try three seconds later, with no limit on their number.
    constexpr double pause = 3;
    later(pause, callOf(this, &AdManager::LoadRewardedAd));
}

// --- From the offer to the reward

void AdManager::ShowRewardBasedVideo(e_AdRewardType type)
{
    // A request made while another is under way is dropped without a word.
    if (!IsWaitAdState())
        return;
    const bool isSkipped = IsSkipAds(type);
    if (!isSkipped && !services().rewardedVideos->ready())
        return ShowAdLoadFail();
    adRewardType = type;
    // Also clears what the last video left, so that one closed early can't bring the earlier
    // reward.
    isReward = isSkipped;
    adState = isSkipped ? END : START;
    if (isSkipped)
        return;

    OrderedJson values = UserValues();
    values["AD_KIND"] = valueNames<e_AdRewardType>().at(size_t(type));
    SendAllAnalyticsCustomEvent("AD_WATCH", values);
    // Has to come before DBSend_AdStatus, which sends the current key.
    SetUniqueAdKey();
    DBSend_AdStatus(type, e_AdStatus::Shown);
    HVSoundManager::Instance()->AllSoundVolume(0);
    services().rewardedVideos->show();
}

void AdManager::OnRewardedAdFailedToDisplayEvent()
{
    adState = WAIT;
    HVSoundManager::Instance()->AllSoundVolume(1);
    ShowAdLoadFail();
    LoadRewardedAd();
}

void AdManager::OnRewardedAdDismissedEvent()
{
    adState = END;
    HVSoundManager::Instance()->AllSoundVolume(1);
    LoadRewardedAd();
}

void AdManager::on_late_update()
{
    // Deciding late in the frame lets a reward callback that comes after the closing one still
    // count.
    if (adState == END)
        FinishVideo();
}

void AdManager::FinishVideo()
{
    // Leaving END also keeps on_late_update from finishing the same video again.
    adState = isReward ? START : WAIT; // the next one can be asked for once this one has brought its reward
    if (IsOpen(e_UiPanel_ADLoadFail))
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_ADLoadFail);
    DBSend_AdStatus(adRewardType, isReward ? e_AdStatus::Watched : e_AdStatus::Left);
    if (!isReward)
        return;
    DBSend_AdStatus(adRewardType, e_AdStatus::Rewarded);
    start(CoWaitRewardBasedVideoClose(adRewardType));
}

Sequence AdManager::CoWaitRewardBasedVideoClose(e_AdRewardType type)
{
    co_await seconds(0.1);
    // Freed before GiveReward, so the screen it calls can ask for another video.
    adState = WAIT;
    GiveReward(type);
    QuestManager::Instance()->QuestStateChange(eMissionKind::AD, 0, 1);
}

// --- What the server knows it by

const std::string& AdManager::GetUniqueAdKey()
{
    return uniqueAdKey.empty() ? SetUniqueAdKey() : uniqueAdKey;
}

const std::string& AdManager::SetUniqueAdKey()
{
    const std::string number = std::to_string(well512Random.Next() % 10000);
    // Pads the number to four digits: 42 becomes 0042. The remainder is at most 9999, so the
    // padding length can't go negative.
    return uniqueAdKey = toText(localNow()) + std::string(4 - number.size(), '0') + number;
}

// A video may have stopped the game, and never told that it ended.
void AdManager::on_pause(bool paused)
{
    if (paused)
        return;
    if (mixer().volume == 0)
        mixer().volume = 1;
    if (Time::scale == 0)
        GameTimeManager::UnpauseGame();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::AdManager>();
