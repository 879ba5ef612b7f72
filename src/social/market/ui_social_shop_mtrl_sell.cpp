/*
 * Runs a stall's screen in two kinds: the player's own, where wares are put up, withdrawn and paid
 * out, and somebody else's, where they are bought. Open fills what both share from a copy of the
 * stall's data, and SellMtrlAdd leads a pressed slot to the step for its kind and state. Answers
 * are awaited in sequences, and slots are found again by number where they may have changed
 * meanwhile. While the player's own stall is open, the market calls MyShopTimer, which fills the
 * stall anew when its look or its clerk runs out.
 */
#include "social/market/ui_social_shop_mtrl_sell.h"

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "production/storehouse/ui_popup_ware.h"
#include "rewards/reward_flights.h"
#include "shops/hv_cash_popup.h"
#include "social/friends/profile_pictures.h"
#include "social/market/market_records.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/stall_models.h"
#include "social/market/ui_market_manager.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_panel_market_map_ment.h"
#include "social/profiles/ui_panel_user_info.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/typed_text.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Look 1 has no end: MyShopTimer counts down only the looks above it. The standard words count as
// none of the player's own, so they pulse and aren't sent.
constexpr int plainLook = 1, standardWords = 223;

Duration TimeUntil(Instant end)
{
    return GameTimeManager::Instance()->RemainTimeSpanFromSystemDateTime(end);
}

std::string TimeLeft(Instant end)
{
    constexpr int left = 264;
    return IntTimeSpanToTimeStringForLab(TimeUntil(end), Text(left), false);
}

} // namespace

// One class stands behind both screens; socialShopKind, set in Open, tells them apart.
const GameScreen<UISocialShopMtrlSell> userMarketScreen{e_UiPanel_UserMarket, "UIPanelUserMarket", {.z = -3500}};
const GameScreen<UISocialShopMtrlSell> friendMarketScreen{e_UiPanel_FriendMarket, "UIPanelFriendMarket", {.z = -3500}};

void UISocialShopMtrlSell::describe(Class<UISocialShopMtrlSell> c)
{
    using T = UISocialShopMtrlSell;
    c.fields<&T::scroll, &T::charParent, &T::shopParent, &T::goldbonusIcon, &T::adverbonusIcon, &T::goldbonusLabel,
             &T::adverbonusILabel, &T::slotAddTimeLabel, &T::goldAddTimeLabel, &T::inputLengthLabel, &T::shopMent,
             &T::friendShopTitle, &T::goldLabel, &T::cashLabel, &T::input, &T::inputIcon, &T::shopManagerButton,
             &T::clerkLineBtn, &T::userPhotoTexture, &T::mLeftArrow, &T::mRightArrow>();
    c.click("exitBtn", &T::ExitBtnClick).click("guideBtn", &T::GuideBtnClick).lesson();
    c.click("photoArea", &T::PhotoAreaClick).click("clerkLineBtn", &T::MarketNpcMentEdit);
    c.click("shopManagerButton", &T::MarketManagerOpen).lesson("MarketMyShopManagement");
    c.click("mLeftArrow", &T::ArrowLeftClick).lesson().click("mRightArrow", &T::ArrowRightClick).lesson();
}

void UISocialShopMtrlSell::on_create()
{
    input->onChange = {[this] { InputText(); }};
    input->onSubmit = {[this] { InputOkClick(); }};
}

// Serves the first opening, the turn to the next stall and the refill after something has run out.
// The kind and the data must be set before ShowSlots, and employeeData before ShowClerk, since
// these work from them.
void UISocialShopMtrlSell::Open(SOCIALSHOP_KIND kind, const s_UserMarketMapShopData& shop)
{
    socialShopKind = kind;
    mapShopData = shop;
    // The sequence moves the clerk's model, which is about to be replaced.
    callingOut.stop();
    ShowMoneyOn(goldLabel, cashLabel);
    ShowStall(shopParent, shop.shopIndex);
    employeeData = marketMapEmployeeAllData.find(shop.npcIndex);
    ShowClerk(charParent, employeeData);
    ShowSlots();
}

void UISocialShopMtrlSell::ShowSlots()
{
    // The places that this look adds, the same number that UserMarketModelSet shows after the plus
    // sign.
    const int ofLook = marketMapShopAllData.find(mapShopData.shopIndex).slot;
    if (socialShopKind == SOCIALSHOP_SELL)
        scroll->StartSocialShopMtrlSellScroll(mapShopData, ofLook);
    else
        scroll->StartSocialShopMtrlBuyScroll(mapShopData, ofLook);
}

// Gives an empty Ref when no item has that number, as may happen when an answer comes late;
// callers test for it.
Ref<SocialShopMtrlSellItem> UISocialShopMtrlSell::SlotOf(int slot) const
{
    for (const auto& item : scroll->object().getBelow<SocialShopMtrlSellItem>())
        if (item->slotIdex == slot)
            return item;
    return {};
}

// At somebody else's stall each press is a try to buy. At the player's own, the state decides:
// sold pays out, on sale asks about withdrawal, and anything else, such as an empty slot, offers a
// sale.
void UISocialShopMtrlSell::SellMtrlAdd(Ref<SocialShopMtrlSellItem> slot)
{
    if (socialShopKind == SOCIALSHOP_BUY)
        return Buy(slot);
    PlayClick();
    const int state = slot->marketMapWareData.wareType;
    if (state == WareSold)
        Collect(slot);
    else if (state == WareOnSale)
        AskWithdrawal(slot);
    else
        OfferSale(slot);
}

// --- The player's own stall

void UISocialShopMtrlSell::StartSocialShopMtrlSell(const s_UserMarketMapShopData& shop)
{
    Open(SOCIALSHOP_SELL, shop);
    startShopIndex = shop.shopIndex;
    startNpcIndex = shop.npcIndex;
    inputText = shop.ment;
    input->setValue(shop.ment);
    ShowLength();
    friendShopTitle->text = shop.name;
    userPhotoTexture->texture = GetProfileTexture(UserDataManager::Instance()->ProfileIndex(), shop.userGameId);
    // Bare means the plain look and no clerk. The manager's button pulses only then, and only
    // while there is something left to teach.
    const bool isBare = shop.shopIndex == plainLook && shop.npcIndex == 0;
    Pulse(*inputIcon, inputText.empty() || inputText == Text(standardWords));
    Pulse(*shopManagerButton, TutorialManager::Instance()->HasYetToTeach(0) && isBare);
    UserMarketModelSet();
    // The market keeps this callback and may call it when the stall is gone, hence the Ref and its
    // test.
    if (const auto market = FindScreen<UIPanelMarketMap>())
        market->myShopTimerCallback = [stall = Ref(this)] {
            if (stall)
                stall->MyShopTimer();
        };
    // Called once by hand, so the times are there at once and not only after the first second.
    MyShopTimer();
}

// Reads mapShopData and employeeData, so it has to follow Open. A look that adds 2 places shows
// "+2"; one that adds none hides its icon.
void UISocialShopMtrlSell::UserMarketModelSet()
{
    constexpr int bonus = 6, slots = 274;
    const int added = marketMapShopAllData.find(mapShopData.shopIndex).slot;
    for (const auto& part : {goldbonusIcon, clerkLineBtn})
        part->setActive(employeeData.index > 0);
    goldbonusLabel->text = Text(bonus) + toText(employeeData.goldbonus) + "%";
    adverbonusIcon->setActive(added > 0);
    adverbonusILabel->text = formatText("{0} +{1}", Text(slots), added);
}

// Draws only the slots again; the models and the words the player may be typing are left alone.
void UISocialShopMtrlSell::MySocialShopSlotReset(const s_UserMarketMapShopData& shop)
{
    mapShopData = shop;
    ShowSlots();
}

void UISocialShopMtrlSell::MyShopTimer()
{
    const Instant lookEnds = My<MarketMaps>().userMarketMapMyShopTimeTaskData.completeTime,
                  clerkEnds = My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData.completeTime;
    // Look 1 and clerk 0 are what stays when nothing is hired, so neither is timed.
    const bool hasLook = mapShopData.shopIndex > plainLook, hasClerk = mapShopData.npcIndex > 0;
    if (hasLook)
        slotAddTimeLabel->text = TimeLeft(lookEnds);
    if (hasClerk)
        goldAddTimeLabel->text = TimeLeft(clerkEnds);
    // Both are judged before either is ended, so a look and a clerk that run out in the same
    // second are both ended and the stall is filled once.
    const bool isLookOver = hasLook && TimeUntil(lookEnds) <= Duration(),
               isClerkOver = hasClerk && TimeUntil(clerkEnds) <= Duration();
    if (isLookOver)
        TheMarket()->EndMyShopLook();
    if (isClerkOver)
        TheMarket()->EndMyShopClerk();
    if (!isLookOver && !isClerkOver)
        return;
    // The data is fetched after the calls above, since this screen's own copy still holds the old
    // look and clerk.
    Open(SOCIALSHOP_SELL, TheMarket()->GetMyShopData());
    UserMarketModelSet();
}

void UISocialShopMtrlSell::OfferSale(Ref<SocialShopMtrlSellItem> slot)
{
    if (TutorialManager::Instance()->TutorialPassByValue("MarketMyShopSlot"_lesson + std::to_string(slot->slotIdex)))
        OpenScreen<UIPopupWare>()->StartUIPopupWare(slot);
}

void UISocialShopMtrlSell::AskWithdrawal(Ref<SocialShopMtrlSellItem> slot)
{
    doGuided("MarketMyShopSellCancel"_lesson + std::to_string(slot->slotIdex), [&] {
        // A copy, because the popup's answer comes later, when the slot may hold something else.
        const s_MarketMapWareData ware = slot->marketMapWareData;
        DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(FIELD_MARKET);
        const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
        popup->StartCashPopupSellMtrlCancel(GameDataManager::Instance()->goblin_cancel_cash, ware.wareIndex,
                                            ware.wareCount, ware.slotIndex);
        popup->OkBtnClickCallback = [stall = Ref(this), ware](const std::any&) {
            // The request goes out even if the stall has closed behind the popup; only showing its
            // result needs the stall.
            const PendingAnswer answer =
                DBSend_GetMarketDelSale(ware.slotIndex, ware.wareIndex, ware.wareCount, TheMarket()->lastOpenMapIndex);
            if (stall)
                stall->start(stall->Withdraw(ware.slotIndex, answer));
        };
    });
}

Sequence UISocialShopMtrlSell::Withdraw(int slot, PendingAnswer pending)
{
    constexpr int withdrawn = 0;
    const Answer answer = co_await pending;
    // Any other number leaves the ware on sale and the slot as it is.
    if (answer["data"][0].AsInt() == withdrawn)
        SellMtrlCancelOK(slot);
}

void UISocialShopMtrlSell::SellMtrlCancelOK(int slot)
{
    // The ware stands in two records besides the slot on screen. Both are cleared even if the slot
    // isn't shown any more.
    TheMarket()->UserMarketSaleDelete(slot);
    TheMarket()->marketMapWareMtrlAllData.erase(slot);
    if (const auto item = SlotOf(slot))
        item->itemRemove();
}

void UISocialShopMtrlSell::Collect(Ref<SocialShopMtrlSellItem> slot)
{
    const int number = slot->slotIdex;
    doGuided("MarketMyShopSellOk"_lesson + std::to_string(number), [&] {
        // The slot is emptied right after the request has been started, without waiting for its
        // answer, so it can't be collected twice. The sequence that waits only lets the gold fly.
        start(MarketRewardGold(DBSend_GetMarketRewardSale(number, TheMarket()->lastOpenMapIndex), slot->object()));
        TheMarket()->UserMarketSaleDelete(number);
        TheMarket()->marketMapWareMtrlAllData.erase(number);
        slot->itemRemove();
    });
}

// The pay flies first and the bonus 1.5 seconds later, so the player sees two amounts; a bonus of
// 0 has no flight.
Sequence UISocialShopMtrlSell::MarketRewardGold(Pending<SoldAtStall> paid, Ref<Object> from)
{
    const auto [gold, bonus] = co_await paid;
    const auto fly = [=, this](int amount) {
        FlyReward(from, {.reward_kind = e_RewardType::Gold, .reward_amount = amount}, true,
                  goldLabel->object().worldPosition());
    };
    fly(gold);
    co_await seconds(1.5);
    if (bonus > 0)
        fly(bonus);
}

// --- What stands over it

void UISocialShopMtrlSell::ShowLength()
{
    constexpr int most = 20;
    // Counted in UTF-16 units, not bytes: a Korean syllable is 1 here, though it takes 3 bytes in
    // UTF-8.
    inputLengthLabel->text = formatText("{0}/{1}", int(toUtf16(input->value()).size()), most);
}

void UISocialShopMtrlSell::InputText()
{
    // An empty field is left empty while typing, so the player can clear it; the standard words
    // return only with InputOkClick.
    if (!input->value().empty())
        input->setValue(CheckInputTextWithSpace(input->value()));
    Pulse(*inputIcon, input->value() == Text(standardWords));
    ShowLength();
}

void UISocialShopMtrlSell::InputOkClick()
{
    if (input->value().empty())
        input->setValue(Text(standardWords));
    const bool isStandard = input->value() == Text(standardWords);
    Pulse(*inputIcon, isStandard);
    // Standard or unchanged words send nothing. For a cleared field this means the standard words
    // are shown but not sent.
    if (isStandard || input->value() == inputText)
        return;
    // The filtered words are what is kept, shown, recorded and sent, so all of these agree, and
    // the next comparison is made with them.
    inputText = WordFilteringChat(input->value());
    input->setValue(inputText);
    TheMarket()->UserMarketMentChange(inputText);
    DBSend_SetMarketMapMent(TheMarket()->lastOpenMapIndex, inputText);
}

void UISocialShopMtrlSell::MarketNpcMentEdit()
{
    PlayClick();
    OpenScreen<UIPanelMarketMapMent>()->StartUIPanelMarketMapMent(
        My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData.mentIndex);
}

void UISocialShopMtrlSell::MarketManagerOpen()
{
    const auto tutorial = TutorialManager::Instance();
    PlayClick();
    const auto market = FindScreen<UIPanelMarketMap>();
    // Stops the timer, which would otherwise go on and might fill this stall anew behind the
    // manager's screen.
    if (market)
        market->myShopTimerCallback = nullptr;
    const bool isBare = mapShopData.shopIndex == plainLook && mapShopData.npcIndex == 0;
    OpenScreen<UIMarketManager>()->StartUIMarketManager(market, false);
    const auto& lessons = GameDataManager::Instance()->tutorialActiveStep;
    // The lesson starts only where no other is running, the stall is bare and the first step isn't
    // 0. By then the manager's screen is open, and the step is set before TutorialStart.
    if (!tutorial->TutorialState() && tutorial->HasYetToTeach(0) && isBare && lessons.front() != 0)
    {
        tutorial->tutorialStep = lessons.front();
        tutorial->TutorialStart(true);
    }
}

// --- Of both

void UISocialShopMtrlSell::PhotoAreaClick()
{
    PlayClick();
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(mapShopData.userGameId, false);
}

void UISocialShopMtrlSell::GuideBtnClick()
{
    constexpr int page = 107;
    PlayClick();
    OpenGuide(page);
}

// Stops both sequences and takes the timer out of the market. Open had turned the money display to
// this screen's labels, so the market has to claim it back with ShowMoney.
void UISocialShopMtrlSell::Close()
{
    callingOut.stop();
    asking.stop();
    if (const auto market = FindOpenScreen<UIPanelMarketMap>())
    {
        market->myShopTimerCallback = nullptr;
        market->ShowMoney();
        market->LetScroll();
    }
    GuidedScreen::Close();
}

} // namespace quillhaven
