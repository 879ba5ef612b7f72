#include "guild/raid/raid_reward_tab.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_requests.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/guild_raid_reward_box.h"
#include "net/reward_answers.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "rewards/text_hud.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses raidRewardTabClass{classOf<RaidRewardTab>};

void RaidRewardTab::describe(Class<RaidRewardTab> c)
{
    using T = RaidRewardTab;
    c.field<&T::gRaidRewardBoxList>(12);
    c.fields<&T::gRewardExistCheckObj, &T::gRewardEmphasisObj, &T::gRewardItemObj, &T::gRewardEffObj,
             &T::gRemainKeyLabel, &T::gRewardLabel, &T::gRewardTex>();
    c.click("gRewardOkBtn", &T::RewardOkBtnClick).click("gRewardBackBtn", &T::RewardOkBtnClick);
}

void RaidRewardTab::Begin()
{
    for (const auto& part : {gRewardExistCheckObj, gRewardEmphasisObj, gRewardItemObj, gRewardEffObj})
        part->setActive(false);
    for (const auto& box : gRaidRewardBoxList)
    {
        box->SetRaidUI(*object().getAbove<UIPanelGuildRaid>());
        box->object().setActive(false);
    }
    gRemainKeyLabel->text = "";
    gOpenRewardBox = nullptr;
    start(CallBackStartRewardTab());
}

Sequence RaidRewardTab::CallBackStartRewardTab()
{
    co_await DBSend_GuildRaidFinalReward();
    const auto& boxes = HVGuildManager::Instance()->gGuildRaidRewardData.rewardBoxDataList;
    gRewardExistCheckObj->setActive(boxes.empty());
    for (size_t i = 0; i < gRaidRewardBoxList.size(); ++i)
    {
        gRaidRewardBoxList[i]->object().setActive(i < boxes.size());
        if (i < boxes.size())
            gRaidRewardBoxList[i]->SetRewardBox(boxes[i]);
    }
    ShowKeys();
}

void RaidRewardTab::ShowKeys()
{
    const sGuildRaidRewardData& rewards = HVGuildManager::Instance()->gGuildRaidRewardData;
    gRemainKeyLabel->text = formatText("{0}/{1}", rewards.remainKeyCount, rewards.totalKeyCount);
}

void RaidRewardTab::OpenBox(GuildRaidRewardBox& box)
{
    constexpr int noKeys = 1126;
    if (HVGuildManager::Instance()->gGuildRaidRewardData.remainKeyCount <= 0)
        return UiTextHudSort(box.object(), Text(noKeys), {.fontSize = 50, .depth = 6000});
    if (box.IsOpened || gOpenRewardBox) // one after the other
        return;
    gOpenRewardBox = box;
    start(CallBackRewardBoxClick());
}

// What is in it belongs to the player by then.
Sequence RaidRewardTab::CallBackRewardBoxClick()
{
    const auto forget = [tab = Ref(this)] { // its key is gone, and what it opens has come by post
        if (tab)
            tab->gOpenRewardBox = nullptr;
    };
    const PendingAnswer find = DBSend_GuildRaidFinalRewardPick(gOpenRewardBox->BoxIdx).IfEnded(forget);
    const Answer answer = co_await find;
    const auto box = std::exchange(gOpenRewardBox, nullptr);
    if (!box)
        co_return;
    const s_RewardItemData reward = gRewardItemData = RewardIn(answer["data"][1]);
    box->OpenBox();
    HVGuildManager::Instance()->OpenRewardBox(box->BoxIdx);
    ShowKeys();
    gRewardEmphasisObj->setWorldPosition(box->object().worldPosition());
    gRewardLabel->text = formatText("{0}X{1}", IconNameByRewardDate(reward, false), reward.reward_amount);
    IconTextureSetByRewardDate(gRewardTex, reward);
    for (const auto& part : {gRewardEmphasisObj, gRewardItemObj, gRewardEffObj})
        part->setActive(true);
}

void RaidRewardTab::RewardOkBtnClick()
{
    PlayClick();
    for (const auto& part : {gRewardEmphasisObj, gRewardItemObj, gRewardEffObj})
        part->setActive(false);
    FlyReward(gRewardTex->object(), gRewardItemData, true);
}

} // namespace quillhaven
