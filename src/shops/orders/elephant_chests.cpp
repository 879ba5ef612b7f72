#include "shops/orders/elephant_chests.h"

#include "engine/text.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "shops/orders/delivery_requests.h"
#include "shops/orders/order_boards.h"
#include "shops/orders/ui_elephant_shop.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses elephantChestClasses{classOf<ElephantRewardPop>, classOf<ElephantShopRewardBoxAniScript>};

// --- A chest

void ElephantShopRewardBoxAniScript::describe(Class<ElephantShopRewardBoxAniScript> c)
{
    using T = ElephantShopRewardBoxAniScript;
    c.fields<&T::rewardBox, &T::elephantMtrl, &T::itemTexture, &T::mtrlLabel>();
    c.click("moveObj", &T::BoxClick);
}

void ElephantShopRewardBoxAniScript::StartRewardBoxAni(const s_RewardItemData& reward)
{
    rewardItemData = reward;
    IconTextureSetByRewardDate(itemTexture, reward);
    mtrlLabel->text = formatText("X{0}", reward.reward_amount);
    elephantMtrl->setActive(false);
    rewardBox->setActive(true);
    restart(showing, Appear());
}

Sequence ElephantShopRewardBoxAniScript::Appear()
{
    const double fall = PlayClip(*rewardBox, "Treasurebox_down");
    co_await seconds(fall);
    PlayClip(*rewardBox, "Treasurebox_shake");
}

void ElephantShopRewardBoxAniScript::BoxClick()
{
    object().getAbove<ElephantRewardPop>()->Choose(*this);
}

void ElephantShopRewardBoxAniScript::ElephantShopBoxOpen()
{
    restart(showing, Open());
}

Sequence ElephantShopRewardBoxAniScript::Open()
{
    constexpr double opening = 0.9;
    PlayClip(*rewardBox, "Portal_boxOpen");
    co_await seconds(opening);
    rewardBox->setActive(false);
    elephantMtrl->setActive(true);
}

// --- All of them

void ElephantRewardPop::describe(Class<ElephantRewardPop> c)
{
    using T = ElephantRewardPop;
    c.fields<&T::rewardBoxAni, &T::topLabel, &T::bottonLabel, &T::confirmObj, &T::confirmTexture, &T::confirmLabel>();
    c.click("popExitBtn", &T::ExitBtnClick).click("confirmBtn", &T::TakeReward);
    c.click("confirmObj/Cover", &T::TakeReward);
}

void ElephantRewardPop::StartElephantRewardPop(int board, int elephant)
{
    constexpr int titles = 714, notYet = 718, choose = 719, opening = 80, chests = 103;
    const auto sounds = HVSoundManager::Instance();
    sounds->StartSound(opening);
    sounds->StartSound(chests);
    shopNum = board;
    chosen = nullptr;
    object().setActive(true);
    confirmObj->setActive(false);
    topLabel->text = Text(titles + elephant);
    const bool isFull = My<OrderBoards>().elephantShopOrderSaveCount >= boardsForChest;
    bottonLabel->text = Text(isFull ? choose : notYet);
    const auto& rewards = FieldUnitManager::Instance()->elephantshop_DB.at(board).rewardMtrlList;
    for (size_t i = 0; i < rewardBoxAni.size(); ++i)
    {
        rewardBoxAni[i]->object().setActive(i < rewards.size());
        if (i < rewards.size())
            rewardBoxAni[i]->StartRewardBoxAni(rewards[i]);
    }
}

void ElephantRewardPop::Choose(ElephantShopRewardBoxAniScript& chest)
{
    constexpr int lid = 32;
    if (chosen || My<OrderBoards>().elephantShopOrderSaveCount < boardsForChest)
        return;
    chosen = chest;
    HVSoundManager::Instance()->StartSound(lid);
    chest.ElephantShopBoxOpen();
    DBSend_GetNpcShopRewardElephant(shopNum, chest.rewardItemData.rewardKey)
        .Then(callOf(object().getAbove<UIElephantShop>(), &UIElephantShop::ShowGauge));
    presenting = start(Present());
}

Sequence ElephantRewardPop::Present()
{
    constexpr double amazement = 1.3;
    co_await seconds(amazement);
    const s_RewardItemData& reward = chosen->rewardItemData;
    IconTextureSetByRewardDate(confirmTexture, reward);
    confirmLabel->text = formatText("{0} X {1}", IconNameByRewardDate(reward, false), reward.reward_amount);
    confirmObj->setActive(true);
}

// It has been credited with the answer, and only flies. The other chests show what the player has missed.
void ElephantRewardPop::TakeReward()
{
    constexpr int lid = 32;
    PlayClick();
    confirmObj->setActive(false);
    const auto screen = object().getAbove<UIElephantShop>();
    const s_RewardItemData& reward = chosen->rewardItemData;
    const Ref<Object> counter = reward.reward_kind == e_RewardType::Gold   ? screen->goldObj
                                : reward.reward_kind == e_RewardType::Cash ? screen->cashObj
                                                                           : nullptr;
    FlyReward(chosen->object(), reward, true, counter ? counter->worldPosition() : vec3(0));
    HVSoundManager::Instance()->StartSound(lid);
    for (const auto& chest : rewardBoxAni)
        if (chest != chosen && chest->object().active())
            chest->ElephantShopBoxOpen();
}

void ElephantRewardPop::ExitBtnClick()
{
    if (presenting.lasts())
        return;
    if (confirmObj->activeSelf())
        return TakeReward();
    PlayClick();
    object().setActive(false);
}

} // namespace quillhaven
