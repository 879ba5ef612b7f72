#include "events/gifts/ui_panel_roulette.h"

#include <algorithm>
#include <cmath>

#include "core/session.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "events/gifts/gift_card.h"
#include "events/gifts/gift_requests.h"
#include "rewards/reward_flights.h"
#include "services/ad_manager.h"
#include "town/views/unit_taps.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/countdown.h"
#include "user/records/roulette.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const s_UserRoulretteData& Wheel()
{
    return My<s_UserRoulretteData>();
}

bool DoesWheelRest()
{
    return Wheel().isTold && Wheel().rewardItemList.empty();
}

int CashPrice() // of the next turn
{
    return Wheel().CashPrice(Wheel().roulretteCashUseCount);
}

int StarPrice()
{
    return Wheel().starPrice.empty() ? 0 : Wheel().starPrice.front();
}

void FlyPrize(const Ref<Object>& from, s_RewardItemData prize)
{
    if (prize.reward_kind == e_RewardType::RouletteStar)
        prize.reward_kind = e_RewardType::Gold;
    if (prize.reward_kind != e_RewardType::None)
        FlyReward(from, prize, true, GetBezierCurveEndWorldPosition(prize.reward_kind));
}

} // namespace

const GameScreen<UIPanelRoulette> rouletteScreen{e_UiPanel_Roulette, "UIPanelRoulette"};

const UnitTaps rouletteTaps{
    {FIELD_ROULETTE, [](const FieldUnitPtr&) { OpenScreen<UIPanelRoulette>()->StartUIPanelRoulette(); }}};

void UIPanelRoulette::describe(Class<UIPanelRoulette> c)
{
    using T = UIPanelRoulette;
    c.fields<&T::wheel, &T::slots, &T::spinBtn, &T::paidTurns, &T::videoBtn, &T::cashBtn, &T::starBtn, &T::cashLabel,
             &T::starPriceLabel, &T::starLabel, &T::potLabel, &T::nextLabel>();
    c.click("exitBtn", &T::ExitBtnClick).click("spinBtn", &T::SpinBtnClick).click("videoBtn", &T::VideoBtnClick);
    c.click("cashBtn", &T::CashBtnClick).click("starBtn", &T::StarBtnClick);
}

void UIPanelRoulette::StartUIPanelRoulette()
{
    constexpr int opening = 32;
    prize = {}; // it may have been left as it turned
    RotationTween::begin(*wheel, 0, vec3(0));
    cashBtn->Ask(false);
    ShowWheel();
    if (!DoesWheelRest())
        HVSoundManager::Instance()->StartSound(opening);
}

// It is empty until the server has told of it.
void UIPanelRoulette::ShowWheel()
{
    constexpr int rests = 79119;
    const s_UserRoulretteData& data = Wheel();
    if (DoesWheelRest())
    {
        ExitBtnClick();
        return ShowMessage(Text(rests));
    }
    const bool isFree = data.roulretteUseCount > 0;
    for (size_t i = 0; i < slots.size(); ++i)
        if (i < data.rewardItemList.size())
            slots[i]->ShowGift(data.rewardItemList[i]);
    spinBtn->setActive(isFree);
    paidTurns->setActive(data.isTold && !isFree);
    videoBtn->setEnabled(data.adViewability > 0);
    cashLabel->text = toText(CashPrice());
    starBtn->setEnabled(data.roulretteStarCount >= StarPrice());
    starPriceLabel->text = toText(StarPrice());
    starLabel->text = toText(data.roulretteStarCount);
    potLabel->text = toText(data.roulretteStarTotalGold);
    nextLabel->onEnd = {[this] { restart(nextDay, AskForNextDay()); }};
    if (data.rouletteResetTime.isSet())
        nextLabel->CountTo(data.rouletteResetTime);
}

Sequence UIPanelRoulette::AskForNextDay()
{
    const auto mayAsk = [this, end = Wheel().rouletteResetTime] { return newDay.MayLeave(end); };
    co_await until(mayAsk);
    DBSend_RouletteInfo();
}

// --- How to get a turn

void UIPanelRoulette::SpinBtnClick()
{
    if (turning.lasts())
        return;
    PlayClick();
    turning = start(TakeTurn(PendingAnswer::Here()));
}

void UIPanelRoulette::VideoBtnClick()
{
    if (turning.lasts())
        return;
    PlayClick();
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::Roulette);
}

void UIPanelRoulette::ServerViewMoreCallback()
{
    turning = start(TakeTurn(DBSend_RouletteVideo()));
}

void UIPanelRoulette::CashBtnClick()
{
    if (turning.lasts())
        return;
    PlayClick();
    if (UserDataManager::Instance()->GetCash() < CashPrice())
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    if (!cashBtn->Press())
        return;
    turning = start(TakeTurn(DBSend_RouletteCash(e_RewardType::Cash)));
}

void UIPanelRoulette::StarBtnClick()
{
    if (turning.lasts())
        return;
    PlayClick();
    turning = start(TakeTurn(DBSend_RouletteCash(e_RewardType::RouletteStar)));
}

// --- The turn

Sequence UIPanelRoulette::TakeTurn(PendingAnswer gained)
{
    co_await gained;
    const RouletteTurn turn = co_await DBSend_RouletteReward();
    co_await Spin(turn);
}

Sequence UIPanelRoulette::Spin(RouletteTurn turn)
{
    constexpr double lasts = 4.5, looks = 0.6;
    constexpr int rounds = 6, whirr = 132, fanfare = 9;
    const Keys<float> gently{{0, 0}, {1, 1}};
    const float toSlot = 360.0f * float(turn.slot) / float(slots.size());
    prize = turn.prize;
    cashBtn->Ask(false);
    HVSoundManager::Instance()->StartSound(whirr);
    wheel->setAngles({0, 0, std::fmod(wheel->angles().z, 360.0f)});
    RotationTween::begin(*wheel, lasts, {0, 0, toSlot - 360.0f * rounds}).curve = gently;
    co_await seconds(lasts);
    HVSoundManager::Instance()->StartSound(fanfare);
    co_await seconds(looks);
    prize = {};
    ShowWheel();
    OpenScreen<UIPanelRouletteReward>()->StartRouletteReward(turn.prize);
}

// Who doesn't wait for the wheel sees what it has given all the same.
void UIPanelRoulette::Close()
{
    turning.stop();
    FlyPrize(wheel, std::exchange(prize, {}));
    GuidedScreen::Close();
}

// --- What it gives

const GameScreen<UIPanelRouletteReward> rouletteRewardScreen{e_UiPanel_RouletteReward, "UIPanelRouletteReward"};

void UIPanelRouletteReward::describe(Class<UIPanelRouletteReward> c)
{
    using T = UIPanelRouletteReward;
    c.fields<&T::item, &T::nameLabel>();
    c.click("okBtn", &T::ExitBtnClick);
}

void UIPanelRouletteReward::StartRouletteReward(const s_RewardItemData& won)
{
    constexpr int yours = 79104, star = 79105;
    reward = won;
    item->ShowGift(won);
    nameLabel->text = Text(won.reward_kind == e_RewardType::RouletteStar ? star : yours);
}

void UIPanelRouletteReward::ExitBtnClick()
{
    FlyPrize(item->object(), std::exchange(reward, {}));
    HVUIPanelInterface::ExitBtnClick();
}

} // namespace quillhaven
