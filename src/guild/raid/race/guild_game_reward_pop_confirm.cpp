#include "guild/raid/race/guild_game_reward_pop_confirm.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses raceBoxRewardClass{classOf<GuildGameRewardPopConfirm>};

void GuildGameRewardPopConfirm::describe(Class<GuildGameRewardPopConfirm> c)
{
    using T = GuildGameRewardPopConfirm;
    c.fields<&T::itemTexture, &T::itemLabel, &T::tweenScale>();
    c.click("blockObj", &T::ExitBtnClick).click("confirmObj", &T::ExitBtnClick);
}

void GuildGameRewardPopConfirm::StartGuildGameRewardPopConfirm(const s_RewardItemData& reward)
{
    rewardItemData = reward;
    IconTextureSetByRewardDate(itemTexture, reward);
    itemLabel->text = formatText("{0}X{1}", IconNameByRewardDate(reward, false), reward.reward_amount);
    object().setActive(true);
    tweenScale->replay();
}

void GuildGameRewardPopConfirm::ExitBtnClick()
{
    doGuided("ExitButton"_lesson, [this] {
        const e_RewardType kind = rewardItemData.reward_kind;
        PlayClick();
        SendAnalyticsCustomEventGetCurrency(kind, "길드 보상", 0, 0, rewardItemData.reward_amount);
        if (FliesToHud(kind))
            FlyReward(Ref<Object>(itemTexture->object()), rewardItemData, true, GetBezierCurveEndWorldPosition(kind));
        object().setActive(false);
    });
}

} // namespace quillhaven
