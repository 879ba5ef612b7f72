#include "guild/raid/race/guild_game_reward_pop.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/race/guild_game_reward_pop_confirm.h"
#include "rewards/reward_icons.h"
#include "rewards/text_hud.h"
#include "town/people/char_ani_controller.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses raceBoxClasses{classOf<GuildGameRewardPop>, classOf<GuildGameRewardBoxAniScript>};

// --- A box

void GuildGameRewardBoxAniScript::describe(Class<GuildGameRewardBoxAniScript> c)
{
    using T = GuildGameRewardBoxAniScript;
    c.fields<&T::rewardBox, &T::boxAniObj, &T::mtrlLabel, &T::itemTexture>();
    c.click("moveObj", &T::BoxClick);
}

void GuildGameRewardBoxAniScript::StartRewardBoxAni(GuildGameRewardPop& board, const s_CoworkGameRewardData& box)
{
    const s_RewardItemData& reward = box.cmr_RewardItemData;
    rewardPop = Ref<GuildGameRewardPop>(board);
    gameRewardItemData = box;
    opanState = reward.rewardKey != 0;
    IconTextureSetByRewardDate(itemTexture, reward);
    mtrlLabel->text = formatText("{0}X{1}", IconNameByRewardDate(reward, false), reward.reward_amount);
    Show(opanState);
}

void GuildGameRewardBoxAniScript::Show(bool isOpen)
{
    rewardBox->setActive(!isOpen);
    boxAniObj->setActive(isOpen);
}

void GuildGameRewardBoxAniScript::BoxClick()
{
    constexpr int noKeys = 1126, lid = 32;
    const auto guild = HVGuildManager::Instance();
    if (!guild->IsRestCoworkRewardItem())
        return UiTextHudMulti(Ref<Object>(object()), Text(noKeys), {.depth = 6000});
    if (opanState || rewardPop->IsOpening() || guild->IsGuildMissionCalculating(true))
        return;
    opanState = true;
    HVSoundManager::Instance()->StartSound(lid);
    PlayClip(*rewardBox, "Portal_boxOpen");
    rewardPop->Burst(object());
    start(Open());
}

// The server keeps it.
void GuildGameRewardBoxAniScript::StayClosed()
{
    opanState = false;
    PlayClip(*rewardBox, "Treasurebox_shake");
}

Sequence GuildGameRewardBoxAniScript::Open()
{
    const auto stayClosed = callOf(this, &GuildGameRewardBoxAniScript::StayClosed);
    const int box = co_await DBSend_GuildMissionRewardCollect(gameRewardItemData.cmr_Index).IfEnded(stayClosed);
    if (box == closedBox)
        co_return StayClosed();
    const auto& boxes = HVGuildManager::Instance()->coworkMissionRewardList;
    const auto won = std::ranges::find(boxes, box, &s_CoworkGameRewardData::cmr_Index);
    if (won != boxes.end())
        gameRewardItemData = *won;
    co_await seconds(0.9);
    StartRewardBoxAni(*rewardPop, gameRewardItemData);
    rewardPop->UpdateRewardInfo();
    rewardPop->ShowWon(object(), gameRewardItemData.cmr_RewardItemData);
}

// --- All of them

void GuildGameRewardPop::describe(Class<GuildGameRewardPop> c)
{
    using T = GuildGameRewardPop;
    c.fields<&T::rewardBoxAni, &T::rewardCountLabel, &T::rewardNoneLabel, &T::effBoom, &T::selectRewardGroup>();
}

void GuildGameRewardPop::StartRewardPop(UIPanelGuildCoworkScript& screen)
{
    guildCoworkScript = Ref<UIPanelGuildCoworkScript>(screen);
    UpdateRewardInfo();
    for (const auto& box : rewardBoxAni)
        box->object().setActive(false);
    for (const auto& part : {rewardNoneLabel, effBoom, selectRewardGroup})
        part->setActive(false);
    if (!HVGuildManager::Instance()->IsGuildMissionCalculating(true))
        restart(loading, Load());
}

Sequence GuildGameRewardPop::Load()
{
    guildCoworkScript->SetLoadingObjState(true);
    co_await DBSend_GuildMissionReward();
    guildCoworkScript->SetLoadingObjState(false);
    UpdateRewardBoxGroup();
}

void GuildGameRewardPop::UpdateRewardBoxGroup()
{
    const auto& rewards = HVGuildManager::Instance()->coworkMissionRewardList;
    UpdateRewardInfo();
    for (size_t i = 0; i < rewardBoxAni.size(); ++i)
    {
        rewardBoxAni[i]->object().setActive(i < rewards.size());
        if (i < rewards.size())
            rewardBoxAni[i]->StartRewardBoxAni(*this, rewards[i]);
    }
    rewardNoneLabel->setActive(rewards.empty());
}

void GuildGameRewardPop::UpdateRewardInfo()
{
    const s_GuildMissionData& race = HVGuildManager::Instance()->coworkMissionData;
    rewardCountLabel->text =
        formatText("{0}/{1}", race.gm_TotalRewardCnt - race.gm_takenRewardCnt, race.gm_TotalRewardCnt);
}

bool GuildGameRewardPop::IsOpening() const
{
    return std::ranges::any_of(rewardBoxAni, [](const auto& box) { return box->IsOpening(); });
}

void GuildGameRewardPop::Burst(const Object& box)
{
    effBoom->setActive(false);
    effBoom->setWorldPosition(box.worldPosition());
    effBoom->setActive(true);
}

void GuildGameRewardPop::ShowWon(const Object& box, const s_RewardItemData& reward)
{
    selectRewardGroup->setWorldPosition(box.worldPosition());
    selectRewardGroup->setActive(true);
    guildCoworkScript->gRewardPopConfirm->StartGuildGameRewardPopConfirm(reward);
}

} // namespace quillhaven
