#include "guild/ranks/ui_panel_guild_raid_participate_reward.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidParticipateReward> guildRaidParticipateScreen{
    e_UiPanel_GuildRaidParticipateReward, "UIPanelGuildRaidParticipateReward", {.z = -1000}};
const LayoutClasses guildRaidParticipateRewardClass{classOf<GuildRaidParticipateReward>};

// --- A step

void GuildRaidParticipateReward::describe(Class<GuildRaidParticipateReward> c)
{
    using T = GuildRaidParticipateReward;
    c.fields<&T::gCheckObj, &T::gAcceptObj, &T::gAcceptBtn, &T::gRewardTex, &T::gAmountLabel, &T::gStepLabel>();
    c.click("gAcceptBtn", &T::ClickItem);
}

void GuildRaidParticipateReward::SetItem(int step, const s_RewardItemData& reward, int needed, bool isAccepted)
{
    gDataIdx = step;
    gIsCheckReward = !isAccepted && HVGuildManager::Instance()->gPersonalParticipatePoint >= needed;
    gCheckObj->setActive(gIsCheckReward);
    gAcceptObj->setActive(isAccepted);
    gAcceptBtn->setEnabled(gIsCheckReward);
    IconTextureSetByRewardDate(gRewardTex, reward);
    Pulse(gRewardTex->object(), gIsCheckReward);
    gAmountLabel->text = toText(reward.reward_amount);
    gStepLabel->text = toText(needed);
}

void GuildRaidParticipateReward::ClickItem()
{
    if (!gIsCheckReward)
        return;
    PlayClick();
    object().getAbove<UIPanelGuildRaidParticipateReward>()->AccpetReward(gDataIdx);
}

// --- The screen

void UIPanelGuildRaidParticipateReward::describe(Class<UIPanelGuildRaidParticipateReward> c)
{
    using T = UIPanelGuildRaidParticipateReward;
    c.fields<&T::gParticipateRewardList, &T::gProgressSlider>();
    c.click("gExitBtn", &T::ExitBtnClick);
}

void UIPanelGuildRaidParticipateReward::StartUI()
{
    ShowSteps();
}

void UIPanelGuildRaidParticipateReward::ShowSteps()
{
    const auto guild = HVGuildManager::Instance();
    const sGuildRaidParticipateRewardData& steps = guild->gGuildRaidParticipateRewardData;
    gProgressSlider->setValue(ShareOfSteps(guild->gPersonalParticipatePoint, steps.stepPointList));
    for (size_t i = 0; i < gParticipateRewardList.size(); ++i)
    {
        const bool isThere = i < steps.stepPointList.size();
        gParticipateRewardList[i]->object().setActive(isThere);
        if (isThere)
            gParticipateRewardList[i]->SetItem(int(i), steps.rewardDataList[i], steps.stepPointList[i],
                                               steps.rewardAcceptList[i] == 1);
    }
}

void UIPanelGuildRaidParticipateReward::AccpetReward(int step)
{
    const auto guild = HVGuildManager::Instance();
    if (guild->RaidNextStartTimeCheck())
        return Leave(true);
    start(TakeReward(guild->gGuildRaidParticipateRewardData.stepPointList[size_t(step)]));
}

Sequence UIPanelGuildRaidParticipateReward::TakeReward(int stepPoints)
{
    const auto reward = co_await DBSend_GuildRaidParticipateReward(stepPoints);
    if (!reward)
        co_return;
    ShowSteps();
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartGuildRaidParticipateReward({*reward});
    popup->PanelCloseCallback = [this, reward = *reward] {
        FlyReward(Ref<Object>(object()), reward, true, GetBezierCurveEndWorldPosition(reward.reward_kind));
    };
}

void UIPanelGuildRaidParticipateReward::ExitBtnClick()
{
    PlayClick();
    Leave(HVGuildManager::Instance()->RaidNextStartTimeCheck());
}

void UIPanelGuildRaidParticipateReward::Leave(bool isForceMoveToField)
{
    Close();
    if (const auto raid = FindOpenScreen<UIPanelGuildRaid>())
        raid->SetParticipateRewardData(isForceMoveToField);
}

float ShareOfSteps(int points, const std::vector<int>& steps)
{
    constexpr float step = 0.2f, some = 0.1f;
    if (points <= 0)
        return 0;
    const auto passed = std::ranges::count_if(steps, [points](int needed) { return needed < points; });
    if (std::ranges::count(steps, points))
        return float(passed + 1) * step;
    return size_t(passed) == steps.size() && passed > 0 ? 1 : float(passed) * step + some;
}

} // namespace quillhaven
