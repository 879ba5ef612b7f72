// Drawing heroes: for gold, for cash, for a video or for mileage.
#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/animation/animator.h"
#include "engine/text.h"
#include "events/gifts/event_gacha.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/inn_requests.h"
#include "quests/quest_manager.h"
#include "rewards/text_hud.h"
#include "services/ad_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

struct UIPanelHeroHotelScript::DrawKind
{
    e_BuyGachaBtnType type;
    e_GachaPrice currency;
    int count;
    const char* action = ""; // as the tutorial knows it
    size_t levelPlace = 0;   // where the level that it takes stands

    bool IsOfEvent() const { return type >= e_BuyGachaBtnType::EVENT_ONCE; }

    static const DrawKind& Of(e_BuyGachaBtnType type)
    {
        using enum e_BuyGachaBtnType;
        static constexpr DrawKind kinds[] = {
            {GOLD_ONCE, GACHA_GOLD, 1, "GoldOne", 0},
            {GOLD_FIVE, GACHA_GOLD, 5, "GoldTen", 1},
            {CASH_ONCE, GACHA_CASH, 1, "CashOne", 2},
            {CASH_FIVE, GACHA_CASH, 5, "CashTen", 3},
            {MILEAGE, GACHA_MILEAGE, 1},
            {EVENT_ONCE, GACHA_CASH, 1},
            {EVENT_FIVE, GACHA_CASH, 5},
        };
        return *std::ranges::find(kinds, type, &DrawKind::type);
    }
};

namespace
{

void TellSpending(e_GachaPrice currency, int count, int price)
{
    const bool isGold = currency == GACHA_GOLD;
    SendAnalyticsCustomEventSpendCurrency(isGold ? e_RewardType::Gold : e_RewardType::Cash,
                                          isGold ? "일반 뽑기" : "고급 뽑기", count == 1 ? 1 : 2, 0, price);
}

void ReportDraw(e_GachaPrice currency, int count, int price)
{
    const auto quests = QuestManager::Instance();
    const auto kind = currency == GACHA_GOLD ? eMissionKind::INN_GOLD_BUY : eMissionKind::INN_CASH_BUY;
    quests->QuestStateChange(kind, count == 1 ? 1 : 2, 1);
    if (currency == GACHA_GOLD && price > 0)
        quests->QuestStateChange(eMissionKind::INN_GOLD_SPEND, 0, price);
}

} // namespace

// --- The treasure boxes

void UIPanelHeroHotelScript::StartGachaTap()
{
    restart(Co_CoBoxAni, CoGachaBoxAni());
    SetGachaMileage(float(UserDataManager::Instance()->GetGachaMileage()));
    UserAllLabelUpdate();
}

// They fall from above, and now and then something stirs in them.
Sequence UIPanelHeroHotelScript::CoGachaBoxAni()
{
    for (const auto& sparks : boxParticles)
        sparks->setActive(false);
    for (const auto& box : boxes)
    {
        box->forget();
        box->play("Treasurebox_down");
    }
    co_await seconds(0.4);
    for (const auto& sparks : boxParticles)
        sparks->setActive(true);
    co_await seconds(0.9);
    for (const auto& box : boxes)
        box->play("Treasurebox_shake");
}

// --- Prices

GachaPrice UIPanelHeroHotelScript::PriceOf(e_BuyGachaBtnType type) const
{
    using enum e_BuyGachaBtnType;
    const s_UserGachaData& inn = InnManager()->UserGachaData();
    switch (type)
    {
    case GOLD_ONCE:
        return {inn.goldOneCount};
    case GOLD_FIVE:
        return {inn.goldTenCount, inn.goldDiscount};
    case CASH_ONCE:
        return {TutorialManager::Instance()->TutorialState() ? 0 : inn.cashOneCount}; // the first one is a gift
    case CASH_FIVE:
        return {inn.cashTenCount, inn.cashBuyCount == 0 ? inn.fristDiscount : inn.cashDiscount};
    case EVENT_ONCE:
        return {EventGacha().onceDrawCash};
    case EVENT_FIVE:
        return {EventGacha().fiveDrawCash};
    default:
        return {};
    }
}

void UIPanelHeroHotelScript::ShowPrices()
{
    const std::vector<int>& levels = GameDataManager::Instance()->gatchaLevelList;
    const int level = UserDataManager::Instance()->UserLevel();
    for (const auto& button : drawButtons)
    {
        const DrawKind& kind = DrawKind::Of(button->type);
        button->SetPrice(PriceOf(button->type));
        button->Unlock(kind.IsOfEvent() || level >= levels.at(kind.levelPlace));
    }
}

// --- Drawing

void UIPanelHeroHotelScript::AskToDraw(GachaDrawButton& button)
{
    ResetCashCheckBtn();
    PlayClick();
    if (TutorialManager::Instance()->TutorialPassByValue(DrawKind::Of(button.type).action))
        button.Ask(UserDataManager::Instance()->IsGachaMileageFull());
}

void UIPanelHeroHotelScript::Draw(e_BuyGachaBtnType type)
{
    const DrawKind& kind = DrawKind::Of(type);
    const auto tutorial = TutorialManager::Instance();
    const auto user = UserDataManager::Instance();
    ResetCashCheckBtn();
    PlayClick();
    if (drawing.lasts() || !tutorial->TutorialPassByValue(kind.action) || (kind.IsOfEvent() && IsEndTime()))
        return;
    const int price = PriceOf(type).Now();
    const bool isPaid = kind.currency == GACHA_GOLD ? user->SpendGold(price) : user->SpendCash(price);
    if (!isPaid)
        return UiManager::Instance()->CloseUiPanelType(e_UiPanel_HeroHotelRewardEff);
    if (price > 0 && !kind.IsOfEvent())
        TellSpending(kind.currency, kind.count, price);
    SendDraw(kind, price, false);
    if (type == e_BuyGachaBtnType::CASH_FIVE)
        InnManager()->CountCashFive();
}

void UIPanelHeroHotelScript::SendDraw(const DrawKind& kind, int price, bool isFree)
{
    const PendingDraw draw = kind.IsOfEvent() ? DBSend_EventGacha(currentEventGachaIndex, kind.count,
                                                                  EventGacha().remainingCount - kind.count)
                                                    .IfEnded([price] { UserDataManager::Instance()->AddCash(price); })
                                              : DBSend_BuyGacha(kind.currency, kind.count, isFree);
    drawing = start(GachaServerCallBack(draw, kind.type));
    if (*kind.action)
    {
        TutorialManager::Instance()->TutorialNextStep(kind.action);
        ReportDraw(kind.currency, kind.count, price);
    }
    OpenStage(kind);
}

void UIPanelHeroHotelScript::OpenStage(const DrawKind& kind)
{
    enum Boxes
    {
        GoldBox = 1,
        CashBox,
    };
    enum Texts
    {
        FreeHeroAwaits = 1107,
        AddsNoMore = 1995,
    };
    const auto stage = OpenScreen<UIPanelHeroHotelRewardEff>();
    stage->StartUIPanelHeroHotelRewardEff(kind.currency == GACHA_GOLD ? GoldBox : CashBox);
    if (kind.currency == GACHA_CASH && UserDataManager::Instance()->IsGachaMileageFull())
        UiTextHudMulti(&object(), Text(kind.IsOfEvent() ? AddsNoMore : FreeHeroAwaits), {.depth = 6000});
}

Sequence UIPanelHeroHotelScript::GachaServerCallBack(PendingDraw draw, e_BuyGachaBtnType type)
{
    const auto user = UserDataManager::Instance();
    const int64_t mileage = user->GetGachaMileage();
    const std::vector<s_RewardItemData> drawn = co_await draw;
    UserAllLabelUpdate();

    const auto stage = FindOpenScreen<UIPanelHeroHotelRewardEff>();
    if (!stage)
        co_return;
    const std::string priceOfMore = type == e_BuyGachaBtnType::MILEAGE ? "" : toText(PriceOf(type).Now());
    stage->UIPanelHeroHotelRewardData(drawn, type, priceOfMore, int(user->GetGachaMileage() - mileage));
    stage->OkCallbackBool = [screen = Ref(this)](bool) {
        if (screen && screen->gachaTapObj->active())
            screen->restart(screen->Co_CoBoxAni, screen->CoGachaBoxAni());
    };
    stage->OkCallbackInt = [screen = Ref(this)](int added) {
        if (screen && screen->gachaTapObj->active())
            screen->restart(screen->Co_UpdateGachaMileage, screen->CoUpdateGachaMileage(added));
    };
}

// --- Free draws

void UIPanelHeroHotelScript::FreeDrawButton::describe(Class<FreeDrawButton> c)
{
    using T = FreeDrawButton;
    c.fields<&T::btn, &T::readyObj, &T::timeObj, &T::timeLabel, &T::countLabel>();
}

void UIPanelHeroHotelScript::FreeDrawButton::Show(bool isReady, int left, int most, Duration wait) const
{
    btn->setEnabled(isReady && !TutorialManager::Instance()->TutorialState());
    readyObj->setActive(isReady);
    timeObj->setActive(!isReady);
    timeLabel->text = IntSecondToTimeString(int(std::max<int64_t>(wait.wholeSeconds(), 0)));
    countLabel->text = formatText("{0}/{1}", std::max(left, 0), most);
}

void UIPanelHeroHotelScript::ShowFreeDraws()
{
    const s_UserGachaData& inn = InnManager()->UserGachaData();
    const auto clock = GameTimeManager::Instance();
    const auto show = [&](const FreeDrawButton& button, bool isReady, int used, int most, Instant next) {
        const Duration wait = clock->RemainTimeSpanFromSystemDateTime(used < most ? next : inn.resetWaitTime);
        button.Show(isReady, most - used, most, wait);
    };
    show(freeGold, InnManager()->FreeGoldGacha(), inn.goldFreeUseCount, inn.goldFreeMaxCount, inn.goldCuponWaitTime);
    show(freeCash, InnManager()->FreeCashGacha(), inn.cashFreeUseCount, inn.cashFreeMaxCount, inn.cashCuponWaitTime);
}

void UIPanelHeroHotelScript::GoldOneViewBtnClick()
{
    ShowVideo(e_AdRewardType::GoldGacha);
}

void UIPanelHeroHotelScript::CashOneViewBtnClick()
{
    ShowVideo(e_AdRewardType::CashGacha);
}

void UIPanelHeroHotelScript::ShowVideo(e_AdRewardType video)
{
    ResetCashCheckBtn();
    PlayClick();
    AdManager::Instance()->ShowRewardBasedVideo(video);
}

void UIPanelHeroHotelScript::DrawFree(e_BuyGachaBtnType type)
{
    const DrawKind& kind = DrawKind::Of(type);
    const bool isFree = kind.currency == GACHA_GOLD ? InnManager()->FreeGoldGacha() : InnManager()->FreeCashGacha();
    ResetCashCheckBtn();
    if (!object().active()) // closed as the video ended: it stays free
        return;
    if (isFree && !drawing.lasts() && TutorialManager::Instance()->TutorialPassByValue(kind.action))
        SendDraw(kind, 0, true);
}

// --- Mileage

void UIPanelHeroHotelScript::GetGachaMileageReward()
{
    UserDataManager::Instance()->IsGachaMileageFull() ? Draw(e_BuyGachaBtnType::MILEAGE) : ShowInfoPopup();
}

void UIPanelHeroHotelScript::SetGachaMileage(float value)
{
    constexpr float gaugeWidth = 410;
    const auto user = UserDataManager::Instance();
    const bool isFull = int64_t(value) >= user->maxGachaMileage;
    mileageLabel->text = formatText("{0}/{1}", int(value), user->maxGachaMileage);
    mileageGauge->width = int(value / float(user->maxGachaMileage) * gaugeWidth);
    mileageGauge->object().setActive(mileageGauge->width > 0);
    mileageBckObj->setActive(isFull);
    mileageTipObj->setActive(!isFull);
    mileageTweenScale->setEnabled(isFull);
    if (!isFull)
        mileageTweenScale->object().setScale(vec3(1));
}

// Fills the gauge by what a draw has brought.
Sequence UIPanelHeroHotelScript::CoUpdateGachaMileage(int added)
{
    constexpr int steps = 20;
    const int64_t reached = UserDataManager::Instance()->GetGachaMileage();
    const float start = float(std::max<int64_t>(reached - added, 0));
    for (int step = 0; step < steps && added > 0; ++step)
    {
        SetGachaMileage(start + float(reached - start) * float(step) / steps);
        co_await nextFrame();
    }
    SetGachaMileage(float(reached));
}

void UIPanelHeroHotelScript::ShowInfoPopup()
{
    ResetCashCheckBtn();
    PlayClick();
    infoPopupPanel->setActive(true);
    infoTweenScale->replay();
}

void UIPanelHeroHotelScript::CloseInfoPopup()
{
    ResetCashCheckBtn();
    PlayClick();
    infoPopupPanel->setActive(false);
}

} // namespace quillhaven
