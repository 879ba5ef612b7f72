/*
 * Shows one offer of the guild's trade and carries out what the player can do with it. itemSet
 * copies an offer and goes by useMyOrder: another member's is shown with its good, counts and
 * name, the player's own by its order_state. Actions start in ActionUserOrderState for the own
 * request and in Give for another's; they open popups or run sequences that wait for the server
 * and then redraw. on_update and the end of the countdown bring the own item back in step with the
 * guild manager's record.
 */
#include "guild/goods/member_trade_item.h"

#include "engine/ui/button.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/trade_gifts.h"
#include "guild/goods/ui_panel_guild_trade_popup_script.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "guild/hv_guild_manager.h"
#include "guild/time_left.h"
#include "production/storehouse/ui_popup_ware.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/held_count.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses memberTradeItemClass{classOf<MemberTradeItem>};

void MemberTradeItem::describe(Class<MemberTradeItem> c)
{
    using T = MemberTradeItem;
    c.fields<&T::memberObj, &T::userObj, &T::startOrderObj, &T::runOrderObj, &T::EndOrderObj, &T::itemSprite,
             &T::useritemSprite, &T::itemGetCount, &T::itemAskCount, &T::memberName, &T::useritemGetCount,
             &T::useritemAskCount, &T::userAskTimeLabel>();
}

void MemberTradeItem::on_create()
{
    userAskTimeLabel->onEnd = {callOf(this, &MemberTradeItem::WaitIsOver)};
    if (const auto button = object().get<Button>())
        button->onClick = {callOf(this, &MemberTradeItem::ItemClick)};
}

void MemberTradeItem::on_update()
{
    const s_TradeMemberData& own = HVGuildManager::Instance()->userTradeOwnerData;
    // tradeMemberData is a copy and does not follow the manager's record, so the two are compared
    // each frame. Only the count is looked at; WaitIsOver and Collect redraw after a change of
    // state.
    if (tradeMemberData.useMyOrder != 0 && tradeMemberData.get_mtrlCount != own.get_mtrlCount)
        itemSet(own);
}

void MemberTradeItem::ItemClick()
{
    object().getAbove<UIPanelGuildTradeScript>()->SelectMemberItem(*this);
}

// --- What it shows

void MemberTradeItem::itemSet(const s_TradeMemberData& offer)
{
    tradeMemberData = offer;
    const bool isOwn = offer.useMyOrder != 0;
    userObj->setActive(isOwn);
    memberObj->setActive(!isOwn);
    if (isOwn)
        return UpdateUserTradeState();
    ShowGood(*itemSprite, *itemGetCount, *itemAskCount);
    memberName->text = offer.username;
}

void MemberTradeItem::ShowGood(TextureView& icon, Label& given, Label& asked) const
{
    const s_TradeMemberData& offer = tradeMemberData;
    IconTextureSetByRewardDate(icon, {.reward_kind = e_RewardType::Mater, .reward_value = offer.mtrlIndex});
    given.text = std::to_string(offer.get_mtrlCount);
    MarkShort(given, offer.get_mtrlCount < offer.mtrlCount);
    asked.text = "/" + std::to_string(offer.mtrlCount);
}

void MemberTradeItem::UpdateUserTradeState()
{
    using enum TradeState;
    // Unknown belongs to none of the three groups, so all of them stay hidden until the state is
    // known.
    const auto state = TradeState(tradeMemberData.order_state);
    const bool isRunning = state == Open || state == Full;
    startOrderObj->setActive(state == None);
    runOrderObj->setActive(isRunning);
    EndOrderObj->setActive(state == Collected);
    if (isRunning)
    {
        ShowGood(*useritemSprite, *useritemGetCount, *useritemAskCount);
        // Called while Open as well, with false, so that a pulse from an earlier full request does
        // not carry on.
        Pulse(useritemSprite->object(), state == Full);
    }
    if (state == Collected)
        userAskTimeLabel->CountTo(HVGuildManager::Instance()->myOrderCompletTime, TimeLeftText);
}

void MemberTradeItem::WaitIsOver()
{
    const auto guild = HVGuildManager::Instance();
    // Has to come before itemSet: it turns Collected into None once the wait is over, and only
    // then does the item offer a new request.
    guild->UpdateTradeOwnerData();
    itemSet(guild->userTradeOwnerData);
}

// --- The player's own

void MemberTradeItem::ActionUserOrderState()
{
    using enum TradeState;
    switch (TradeState(tradeMemberData.order_state))
    {
    case None:
        return AskForGood();
    case Open:
        return OfferChange();
    case Full:
        start(Collect());
        return;
    // Collected has to wait for its countdown, and Unknown has nothing to act on yet.
    default:
        return;
    }
}

void MemberTradeItem::AskForGood()
{
    const auto popup = OpenScreen<UIPopupWare>();
    popup->object().setPosition({0, 0, -1000});
    popup->StartGuildTradeUIPopupWare();
    popup->UIPopupWareCallback = callOf(this, &MemberTradeItem::UIPopupWareCallback);
}

void MemberTradeItem::UIPopupWareCallback(const s_RewardItemData& chosen)
{
    // For a material, reward_value is its index and reward_amount the count asked for.
    DBSend_GuildExchangeAdd(chosen.reward_value, chosen.reward_amount);
}

void MemberTradeItem::OfferChange()
{
    const auto popup = OpenScreen<UIPanelGuildTradePopupScript>();
    popup->StartUIPanelGuildTradePopup(PriceOfNewWish());
    popup->OkbtnClickCallBack = callOf(this, &MemberTradeItem::ChangeTrade);
}

void MemberTradeItem::ChangeTrade()
{
    // Worked out again on confirming, so that the check and the request go by the price of this
    // moment and not by the one the popup showed.
    const int price = PriceOfNewWish();
    // A price of 0 passes even without any cash and is then sent as unpaid.
    if (UserDataManager::Instance()->GetCash() < price)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
    DBSend_GuildExchangeCancel(price > 0);
}

Sequence MemberTradeItem::Collect()
{
    const s_RewardItemData good = co_await DBSend_GuildExchangeCollect();
    // An amount of 0 or less means that nothing was collected, so the item stays as it is.
    if (good.reward_amount <= 0)
        co_return;
    // Starts from the picture while the item still shows the request; itemSet may then switch to
    // another group.
    FlyReward(useritemSprite->object(), good, true);
    itemSet(HVGuildManager::Instance()->userTradeOwnerData);
}

// --- That of another member

void MemberTradeItem::Give()
{
    constexpr int helpedEnough = 2505;
    // The count is of help the player may still give, so below 1 the refusal comes without asking
    // the server.
    if (HVGuildManager::Instance()->userGuildData.userTradeHelpCnt < 1)
        return Refuse(helpedEnough);
    start(GiveOne());
}

Sequence MemberTradeItem::GiveOne()
{
    const s_TradeAcceptData gift = co_await DBSend_GuildExchaneAccept(tradeMemberData);
    // Any code but 0 is a refusal: no gift is shown and the count stays.
    if (gift.retun_code != 0)
        co_return Refuse(gift.retun_code);
    ShowTradeGift(gift, itemSprite->object());
    // Raises the copy held here by the one good given, so 4 of 10 becomes 5 of 10 without the list
    // being asked for again.
    ++tradeMemberData.get_mtrlCount;
    itemSet(tradeMemberData);
}

void MemberTradeItem::Refuse(int code)
{
    // The list is started anew once the message is answered, because a refusal can mean that the
    // offer shown is out of date.
    Ask({.text = WhyGiftIsRefused(code)}).then(callOf(this, &MemberTradeItem::UpdateTradeList));
}

void MemberTradeItem::UpdateTradeList()
{
    OpenScreen<UIPanelGuildTradeScript>()->StartGuildTradePanel({});
}

} // namespace quillhaven
