// Somebody else's stall.
#include "core/analytics.h"
#include "core/lessons.h"
#include "custom/custom_requests.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "production/storehouse/ware_info.h"
#include "rewards/reward_flights.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_market_item_buy_popup.h"
#include "social/market/ui_panel_market_map.h"
#include "social/market/ui_social_shop_mtrl_sell.h"
#include "social/trade_house/block_trade.h"
#include "town/people/char_ani_controller.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// `position` is the stall's place in the map's shopList, from which ShowNext counts on. Open has
// to come first: it sets mapShopData and employeeData, which the later steps read.
void UISocialShopMtrlSell::StartSocialShopMtrlBuy(const s_UserMarketMapShopData& shop, int position)
{
    mNowShopIndex = position;
    Open(SOCIALSHOP_BUY, shop);
    restart(asking, AskForClothes(shop.userGameId));
    ShowSeller();
    shopMent->text = shop.ment;
    FriendMarketModelSet();
}

Sequence UISocialShopMtrlSell::AskForClothes(int64_t seller)
{
    // The wait comes before the request, and Close stops this sequence, so a stall that is closed
    // at once doesn't ask for the clothes.
    co_await seconds(0.3);
    DBSend_GetUserCustomData(false, CallForTown, seller);
}

void UISocialShopMtrlSell::ShowSeller()
{
    constexpr int nameOfHouse = 1139;
    const int64_t seller = mapShopData.userGameId;
    const auto friends = SocialManager::Instance();
    const std::string known = friends->GetFBFriendName(friends->GetFBPlatformIDByFriendUserID(seller));
    // The house has a fixed title. For others, the name known from the player's friends goes
    // before the one that came with the stall.
    friendShopTitle->text = seller == theHouse ? Text(nameOfHouse) : known.empty() ? mapShopData.name : known;
    userPhotoTexture->texture = GetProfileTexture(seller, userPhotoTexture, mapShopData.photoUrl);
}

void UISocialShopMtrlSell::FriendMarketModelSet()
{
    // Without a clerk nobody calls out. The list is tested as well, because front() of an empty
    // one is undefined.
    if (employeeData.index == 0 || mapShopData.employeeDataList.empty())
        return;
    const s_MarketMapMentData& line = marketMapMentAllData.find(mapShopData.employeeDataList.front().mentIndex);
    restart(callingOut, CallOut(line.ani, line.ani_time));
}

// `line`: a model, the kind of what it does, and that itself.
Sequence UISocialShopMtrlSell::CallOut(std::string line, double time)
{
    // "girl_idle_wave_2" gives kind 5 and what 10, hence the type "idle" and the name "wave_2";
    // later underscores stay in the name. Where an underscore is missing, find returns npos, and
    // npos + 1 wraps to 0, which the next test catches.
    const size_t kind = line.find('_') + 1, what = line.find('_', kind) + 1;
    if (kind == 0 || what == 0)
        co_return;
    const std::string aniType = line.substr(kind, what - 1 - kind), aniName = line.substr(what);
    for (;;)
    {
        // Looked up anew on each turn, since the model may have been taken away or replaced during
        // the wait.
        if (const auto clerk = charParent->childCount() > 0 ? charParent->child(size_t(0)) : nullptr)
            ControllerOf(*clerk).CharAniStartByModelType(aniType, aniName, false);
        // At least a second, so that a row with time 0 doesn't start its animation over without a
        // pause.
        co_await seconds(std::max(time, 1.0));
    }
}

// --- Buying

bool UISocialShopMtrlSell::HasRoomFor(int count)
{
    constexpr int noStorehouse = 34, isFull = 35;
    // With a popup already open, the press counts as refused and doesn't open another.
    if (IsOpen(e_UiPanel_HVPopup))
        return false;
    const bool hasStorehouse = bool(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE));
    // A led player is let through without a count of the free room, but still needs a storehouse.
    // Otherwise 4 free places refuse 5 wares.
    if (hasStorehouse && (IsLed() || WareMaterialRestCount() >= count))
        return true;
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    if (hasStorehouse)
    {
        // A full storehouse can be enlarged from the popup's ok button; without a storehouse there
        // is only the message.
        popup->PopupWareVolume(Text(isFull));
        popup->OkBtnCallback = callOf(this, &UISocialShopMtrlSell::WareUpgrade);
    }
    else
        popup->HVPopupSetting(Text(noStorehouse));
    return false;
}

void UISocialShopMtrlSell::Buy(Ref<SocialShopMtrlSellItem> slot)
{
    constexpr int coins = 128;
    const s_MarketMapWareData& ware = slot->marketMapWareData;
    const auto tutorial = TutorialManager::Instance();
    const std::string action = "MarketFriendShopSlot"_lesson + std::to_string(slot->slotIdex);
    // The room is tested last because HasRoomFor may open a popup, which a refused lesson, an
    // empty slot or a sold one must not do.
    if (!tutorial->TutorialPassByValue(action) || ware.wareIndex == 0 || ware.wareType == WareSold ||
        !HasRoomFor(ware.wareCount))
        return;
    if (UserDataManager::Instance()->GetGold() < ware.totalGold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    auto values = UserValues();
    values["Mareial_Type"] = mapShopData.userGameId == theHouse ? 1 : 2;
    values["Mareial_Index"] = ware.wareIndex;
    values["Material_Amount"] = ware.wareCount;
    values["Material_Sell_Gold"] = ware.totalGold;
    SendAllAnalyticsCustomEvent("MARKET_PRODUCT_BUY", values);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Gold, "마켓 재료 구입", ware.wareIndex, 1, ware.totalGold);
    HVSoundManager::Instance()->StartSound(coins);
    // The ware's number goes along with the slot's, so the request says what the player saw there
    // and not just where.
    start(WaitForWare(mapShopData.userGameId, slot->slotIdex, ware.wareIndex));
    // The lesson moves on as soon as the request is under way; it doesn't wait for the outcome.
    tutorial->TutorialNextStep(action);
}

// Takes plain numbers, not the slot itself, so they still name the stall that was asked when the
// screen has moved on to another.
Sequence UISocialShopMtrlSell::WaitForWare(int64_t seller, int slot, int material)
{
    const Answer answer = co_await DBSend_GetMarketMtrlBuy(seller, slot, material, TheMarket()->lastOpenMapIndex);
    const bool isHere = mapShopData.userGameId == seller; // else the player is at another stall by now
    // A slot number means something only within its own stall: slot 3 of the last one would
    // otherwise change slot 3 of the one now shown.
    if (isHere && !answer["data"].empty())
        MarketItemBuyOk(slot, OutcomeIn(answer["data"]));
}

// What was bought is the player's already.
void UISocialShopMtrlSell::MarketItemBuyOk(int slot, const s_MarketItemBuyValue& outcome)
{
    const auto item = SlotOf(slot);
    if (outcome.itemBuyState == s_MarketItemBuyValue::Bought)
    {
        // The record is changed even where the slot is no longer on screen; only the flight and
        // the slot's new look need the item.
        TheMarket()->UserMarketSaleStateChange(slot, WareSold);
        if (!item)
            return;
        // Begun before the slot changes, as it starts from the icon in it.
        FlyReward(
            item->sellItemIcon->object(),
            {.reward_kind = e_RewardType::Mater, .reward_value = outcome.mtrlNum, .reward_amount = outcome.mtrlCount});
        return item->buyItemStateChange();
    }
    // A copy, as the outcome is const here and the callback below runs after this method has
    // returned.
    s_MarketItemBuyValue told = outcome;
    if (told.itemBuyState == s_MarketItemBuyValue::Gone)
        told.userNickName = friendShopTitle->text;
    const auto popup = OpenScreen<UIMarketItemBuyPopup>(e_UiPanel_MarketPopup);
    popup->UIMarketItemBuyStatePopupStart(told);
    // The popup may outlast the stall, so the callback tests its Ref first. The slot goes along as
    // a number and is looked up again in MarketItemBuyFail.
    popup->OkBtnClickCallback = [stall = Ref(this), slot, told] {
        if (stall)
            stall->MarketItemBuyFail(slot, told);
    };
}

// The slot shows how things are.
void UISocialShopMtrlSell::MarketItemBuyFail(int slot, s_MarketItemBuyValue outcome)
{
    const auto item = SlotOf(slot);
    if (!item)
        return;
    // Changed puts the new ware, count and price into the slot, SoldOut marks it as sold, and Gone
    // empties it. Each case alters the market's record along with what is on screen, so the two
    // stay alike.
    switch (outcome.itemBuyState)
    {
    case s_MarketItemBuyValue::Changed:
        TheMarket()->UserMarketSaleChange(slot, outcome.mtrlNum, outcome.mtrlCount, outcome.mtrlGold);
        return item->buyItemSaleChange(outcome.mtrlNum, outcome.mtrlCount, outcome.mtrlGold);
    case s_MarketItemBuyValue::SoldOut:
        TheMarket()->UserMarketSaleStateChange(slot, WareSold);
        return item->buyItemStateChange();
    case s_MarketItemBuyValue::Gone:
        TheMarket()->UserMarketSaleDelete(slot);
        TheMarket()->marketMapWareMtrlAllData.erase(slot);
        return item->itemRemove();
    default:
        return;
    }
}

void UISocialShopMtrlSell::WareUpgrade()
{
    GameDataManager::Instance()->storageFieldUnit->WareUpgrade();
}

// --- The next one. The player's own is the first, and left out.

void UISocialShopMtrlSell::ShowNext(int way)
{
    const auto shops = GetMarketMapDataByMapIndex(TheMarket()->lastOpenMapIndex).shopList;
    const int last = int(shops.size()) - 1;
    // The list holds the player's own stall at most, so there is nowhere to turn.
    if (last < 1)
        return;
    PlayClick();
    // With 5 entries, last is 4: forward from 4 gives 5 and so 1, back from 1 gives 0 and so 4.
    // Place 0 is never reached.
    const int next = mNowShopIndex + way, position = next > last ? 1 : next < 1 ? last : next;
    // The manager learns the new place and its row before the stall is filled, so that both point
    // at the stall about to be shown.
    TheMarket()->mapShopArrayIndex = position;
    if (const auto market = FindScreen<UIPanelMarketMap>())
        TheMarket()->marketMapShopPrefab = market->RowAt(position);
    object().get<PopupMotion>()->Open();
    StartSocialShopMtrlBuy(shops[size_t(position)], position);
}

} // namespace quillhaven
