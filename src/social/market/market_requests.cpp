/*
 * Sends the market's requests and files their answers in the player's records. A DBSend_ function
 * sends the name of a mode with its values, and marketModes leads from that name to the callback,
 * which reads the answer by position. What a request gives as ping comes back in the answer's
 * pong, from place 1 on, for callbacks that must know what was asked. Several callbacks ask for
 * socmyshop again, so that the list of the player's wares follows each change. Wares that are
 * bought or withdrawn reach the inventory only once the answer has come.
 */
#include "social/market/market_requests.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "social/friends/social_manager.h"
#include "social/market/market_records.h"
#include "social/market/social_market_manager.h"
#include "social/trade_house/block_trade.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Instant MomentOf(const Answer& value) // "0": none
{
    const std::string text = value.AsText();
    return text == "0" ? Instant() : readInstant(text);
}

// A moment that is not set gives 0, so a refreshTime of 0 can also mean that there is no end at
// all.
float SecondsUntil(Instant moment)
{
    return moment.isSet() ? float(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(moment)) : 0;
}

void CountForQuests(eMissionKind kind, int value, int amount)
{
    QuestManager::Instance()->QuestStateChange(kind, value, amount);
}

// --- The market

s_MarketMapWareData WareOf(const Answer& row)
{
    // The order of the cells is the server's: 2, 14, 5, 300, 1 is slot 2 with 5 pieces of ware 14,
    // on sale for 300 gold altogether.
    return {.slotIndex = Number(row[0]),
            .wareIndex = Number(row[1]),
            .wareCount = Number(row[2]),
            .totalGold = Number(row[3]),
            .wareType = Number(row[4]),
            .nickName = row[5].AsText(),
            .friendGameId = row[6].AsInt()};
}

// What the player pays for has its end, of which they want to hear.
void NoteOwnTimes(const s_UserMarketMapShopData& shop, const Answer& row)
{
    // Entries without an end are passed over. The records have room for one look and one clerk, so
    // of several entries with an end the last one stays.
    for (const Answer& look : row[7])
        if (const Instant end = MomentOf(look[1]); end.isSet())
        {
            My<MarketMaps>().userMarketMapMyShopTimeTaskData = {.shopIndex = shop.shopIndex, .completeTime = end};
            AddLocalPushDataForPushType(MARKET_ENDSKIN, end, toText(shop.shopIndex));
        }
    for (const Answer& clerk : row[8])
        if (const Instant end = MomentOf(clerk[1]); end.isSet())
        {
            My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData = {
                .npcIndex = Number(clerk[0]), .completeTime = end, .mentIndex = Number(clerk[2])};
            AddLocalPushDataForPushType(MARKET_ENDSKIN, end, clerk[0].AsText());
        }
}

s_UserMarketMapShopData ShopOf(const Answer& row)
{
    constexpr int ownWords = 223, othersWords = 355;
    s_UserMarketMapShopData shop{.userGameId = row[0].AsInt(),
                                 .userSocialId = row[1].AsText(),
                                 .shopIndex = Number(row[3]),
                                 .npcIndex = Number(row[4]),
                                 .ment = row[5].AsText(),
                                 .photoUrl = row[6].AsText(),
                                 .slotCount = Number(row[10]),
                                 .name = row[11].AsText(),
                                 .userLevel = Number(row[12])};
    const bool isOwn = shop.userGameId == UserDataManager::Instance()->UserGuid();
    // Words are filled in only where the server sent none, and the player's own stall gets a
    // different line from the others.
    if (shop.ment.empty())
        shop.ment = Text(isOwn ? ownWords : othersWords);
    SocialManager::Instance()->LoadProfileThumbnail(shop.userGameId, shop.photoUrl);
    for (const Answer& look : row[7])
        shop.shopDataList.push_back({.index = Number(look[0]), .refreshTime = SecondsUntil(MomentOf(look[1]))});
    for (const Answer& clerk : row[8])
        shop.employeeDataList.push_back({.index = Number(clerk[0]),
                                         .refreshTime = SecondsUntil(MomentOf(clerk[1])),
                                         .mentIndex = Number(clerk[2])});
    for (const Answer& ware : row[9])
        shop.wareDataList.push_back(WareOf(ware));
    // For the player's own stall only: anybody else's would overwrite the player's rents and
    // announce ends that are not theirs.
    if (isOwn)
        NoteOwnTimes(shop, row);
    return shop;
}

void DBCallBack_GetMarketMapListData(const Answer& answer)
{
    const Answer& data = answer["data"];
    // Without data everything stays as it was, and the market is not opened.
    if (data.empty())
        return;
    const Instant renewal = MomentOf(data[1]), video = MomentOf(data[7]);
    // New stalls are announced only if the town has a market unit and the server has named a
    // moment.
    if (renewal.isSet() && FieldUnitManager::Instance()->GetUnitOfType(FIELD_MARKET))
        AddLocalPushDataForPushType(MARKET_RESETLIST, renewal, "");
    // Both are cleared before the stalls are read, because ShopOf fills them again through
    // NoteOwnTimes. Cleared afterwards, the ends just read would be lost; not cleared at all, a
    // rent that is over would remain.
    My<MarketMaps>().userMarketMapMyShopTimeTaskData = {};
    My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData = {};
    s_UserMarketMapData map{.index = Number(data[0]), .refreshTime = SecondsUntil(renewal)};
    // The server's order is kept, as the first stall in the list is taken for the player's own.
    for (const Answer& shop : data[2])
        map.shopList.push_back(ShopOf(shop));
    // If no moment is named for the next video, the server's present time stands in, so adNextTime
    // is set either way.
    map.marketMapAdInfo = {.adActiveLevel = Number(data[4]),
                           .adCount = Number(data[8]),
                           .adCountAll = Number(data[9]),
                           .adCountStd = Number(data[5]),
                           .adCountAllStd = Number(data[6]),
                           .adNextTime = video.isSet() ? video : GameTimeManager::Instance()->g_ServerTime};
    AddMarketMapData(map);
    TheMarket()->myShopChangeFlag = Number(data[3]);
    // Emptied first, or a bonus that the answer no longer names would live on.
    auto& bonuses = TheMarket()->marketBonusDataDic;
    bonuses = {};
    for (const Answer& bonus : data[11][0])
        bonuses[Number(bonus[0])] = Number(bonus[1]);
    // The pong brings back the openMyShop that DBSend_GetMarketMapListData was given. This call
    // comes last, when the map, the flag and the bonuses are in place.
    TheMarket()->ServerCallbackOpenMarket(map.index, Number(answer["pong"][1]));
}

void DBCallBack_GetUserMarketMap(const Answer& answer)
{
    std::vector<s_UserMarketMapAlramData> maps;
    for (const Answer& row : answer["data"])
    {
        // The reference holds while the row is read, since only the map's own sellAlramData grows
        // until the next round.
        s_UserMarketMapAlramData& map = maps.emplace_back();
        map.mapIndex = Number(row[3]);
        map.refreshTime = SecondsUntil(MomentOf(row[2]));
        for (const Answer& ware : row[4])
            map.sellAlramData.push_back({.mapIndex = map.mapIndex,
                                         .wareIndex = Number(ware[0]),
                                         .wareCount = Number(ware[1]),
                                         .totalGold = Number(ware[2]),
                                         .bonusGold = Number(ware[3]),
                                         .wareType = Number(ware[4]),
                                         .buyUserId = ware[5].AsInt(),
                                         .buyUserName = ware[7].AsText(),
                                         .buyUserPhoto = ware[8].AsText()});
    }
    // An answer without rows leaves the former list alone and starts no check.
    if (maps.empty())
        return;
    My<MarketMaps>().userMarketMapAlramAllData = std::move(maps);
    TheMarket()->MainAlramCheck(false);
}

void DBCallBack_GetMarketInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    My<MarketMaps>().mapMarketInfo = {.shopIndex = Number(data[0]), .npcIndex = Number(data[1])};
}

void DBCallBack_MarketMapBuyAlert(const Answer&)
{
    DBSend_GetUserMarketMap(true);
}

// --- The player's own stall. What these change holds also when its screen has closed meanwhile.

void DBCallBack_GetMarketAddSale(const Answer& answer)
{
    TheMarket()->userMarketSellMtrlAddState = true;
    // The quest goes by the material, which DBSend_GetMarketAddSale put in the ping for this
    // purpose.
    CountForQuests(eMissionKind::MARKET_MAP_REGISTER, Number(answer["pong"][1]), 1);
    DBSend_GetUserMarketMap(true);
}

void DBCallBack_GetMarketDelSale(const Answer& answer)
{
    constexpr int withdrawn = 0;
    const Answer& pong = answer["pong"];
    const int material = Number(pong[1]), count = Number(pong[2]);
    const int fee = GameDataManager::Instance()->goblin_cancel_cash;
    // Asked for whether or not the ware could be withdrawn, so that the list shows what the server
    // now holds.
    DBSend_GetUserMarketMap(true);
    // Only a 0 here takes the fee and gives the ware back: with 14 and 5 in the pong, 5 pieces of
    // material 14 return to the inventory. On any other result neither cash nor inventory changes.
    if (answer["data"][0].AsInt() == withdrawn)
    {
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "재료 구매", material, 1, fee);
        UserDataManager::Instance()->SpendCash(fee);
        InsertMaterialInven(material, count, false);
    }
    // Shown anew only while the market's screen is open, so that a late answer does not bring it
    // back for a player who has left it.
    if (FindOpenPanel(e_UiPanel_MarketMap))
        TheMarket()->OpenMarketMap(TheMarket()->lastOpenMapIndex, OpenMarketOnly);
}

// Serves both the callback, which books the gold, and whoever waits for
// DBSend_GetMarketRewardSale, so the two read the same numbers.
SoldAtStall PaidAtStall(const Answer& answer)
{
    return {Number(answer["data"][0]), Number(answer["data"][1])};
}

void DBCallBack_GetMarketRewardSale(const Answer& answer)
{
    const auto [gold, bonus] = PaidAtStall(answer);
    UserDataManager::Instance()->AddGold(gold + bonus, false); // it counts up as the gold lands
    // The bonus counts for the quest as well: 200 gold with a bonus of 30 adds 230 to the player's
    // gold and 230 to the quest.
    CountForQuests(eMissionKind::MARKET_MAP_SELL_GOLD, 0, gold + bonus);
    DBSend_GetUserMarketMap(true);
}

void DBCallBack_GetMarketBuySlot(const Answer& answer)
{
    // An empty answer leaves the number of places as it is.
    if (!answer["data"].empty())
        TheMarket()->UserMarketSlotChange(Number(answer["data"][0]));
}

// The end of what the player has rented, which the game has only reckoned so far. None is told: it stays so.
Instant EndOfRent(const Answer& data)
{
    const Instant end = MomentOf(data[1]);
    if (end.isSet())
        AddLocalPushDataForPushType(MARKET_ENDSKIN, end, data[0].AsText());
    return end;
}

void DBCallBack_GetMarketShopBuy(const Answer& answer)
{
    const Answer& data = answer["data"];
    // Without data there is nothing to file, and the record keeps what it holds.
    if (!data.empty())
        My<MarketMaps>().userMarketMapMyShopTimeTaskData = {.shopIndex = Number(data[0]),
                                                            .completeTime = EndOfRent(data)};
    TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    CountForQuests(eMissionKind::MARKET_MAP_MARKET_BUY, 0, 1);
}

void DBCallBack_GetMarketNpcBuy(const Answer& answer)
{
    const Answer& data = answer["data"];
    // A clerk's record also takes the line they speak, from place 2, which a look does not have.
    if (!data.empty())
        My<MarketMaps>().userMarketMapMyEmployeeTimeTaskData = {
            .npcIndex = Number(data[0]), .completeTime = EndOfRent(data), .mentIndex = Number(data[2])};
    TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    CountForQuests(eMissionKind::MARKET_MAP_EMPLOY, 0, 1);
}

// --- Somebody else's

void DBCallBack_GetMarketMtrlBuy(const Answer& answer)
{
    // Bought is 0, so the state alone does not prove a purchase, and the data must not be empty
    // either. The values 12, 5, 300, a name and 0 add 5 pieces of material 12 and take 300 gold,
    // while a state of 1, Changed, moves nothing.
    const s_MarketItemBuyValue outcome = OutcomeIn(answer["data"]);
    if (answer["data"].empty() || outcome.itemBuyState != s_MarketItemBuyValue::Bought)
        return;
    InsertMaterialInven(outcome.mtrlNum, outcome.mtrlCount, false);
    UserDataManager::Instance()->SpendGold(outcome.mtrlGold);
    CountForQuests(eMissionKind::MARKET_MAP_BUY, outcome.mtrlNum, 1);
    CountForQuests(eMissionKind::MARKET_MAP_BUY_GOLD, outcome.mtrlNum, outcome.mtrlGold);
}

} // namespace

// Only sorts the cells into fields. The caller has to check for empty data first, as the callback
// above does.
s_MarketItemBuyValue OutcomeIn(const Answer& data)
{
    return {.mtrlNum = Number(data[0]),
            .mtrlCount = Number(data[1]),
            .mtrlGold = Number(data[2]),
            .userNickName = data[3].AsText(),
            .itemBuyState = Number(data[4])};
}

// The names must match those in the Send calls below. A mode without a callback, such as
// socdelalert or socshopment, has nothing to file when its answer comes.
const ServerModes marketModes{
    {"soclist", Script::Order, DBCallBack_GetMarketMapListData},
    {"socmyshop", Script::Order, DBCallBack_GetUserMarketMap},
    {"socscinfo", Script::Order, DBCallBack_GetMarketInfo, {.beginsWith = HostId}},
    {"socbuyeralert", Script::Order, DBCallBack_MarketMapBuyAlert, {.beginsWith = NoId}},
    {"socdelalert", Script::Order},
    {"socaddsale", Script::Order, DBCallBack_GetMarketAddSale},
    {"socdelsale", Script::Order, DBCallBack_GetMarketDelSale},
    {"socrewardsale", Script::Order, DBCallBack_GetMarketRewardSale, {.target = {1, "MarketRewardGold"}}},
    {"socbuyslot", Script::Order, DBCallBack_GetMarketBuySlot},
    {"socshopbuy", Script::Order, DBCallBack_GetMarketShopBuy},
    {"socclerkbuy", Script::Order, DBCallBack_GetMarketNpcBuy},
    {"socclerkment", Script::Order},
    {"socshopment", Script::Order},
    {"socbuy", Script::Order, DBCallBack_GetMarketMtrlBuy, {.target = {1, "MarketItemBuyOk"}}},
};

PendingAnswer DBSend_GetMarketMapListData(int map, int openMyShop, MarketRenewal renewal, int cash)
{
    // Renewal is sent only when the player pays for it. Map 3 renewed for cash sends 3 and 1;
    // without renewal just 3 goes out. The openMyShop never reaches the values: it travels in the
    // ping and decides what happens once the answer is here.
    PostDataMaker data{map};
    if (renewal != NoMarketRenewal)
        data = {map, renewal};
    return Send("soclist", data, {.ping = {openMyShop, cash}});
}

// The wares are asked for under the net lock and belong to the player's own town. The look of the
// building is asked for without the lock, for map 1.
const TownNews marketNews{
    {.mode = "socmyshop", .ask = [] { return DBSend_GetUserMarketMap(true); }, .of = TownOf::Player},
    {.mode = "socscinfo", .ask = [] { return DBSend_GetMarketInfo(1); }}};

PendingAnswer DBSend_GetUserMarketMap(bool netLock)
{
    return Send("socmyshop", {}, {.netLock = netLock});
}

PendingAnswer DBSend_GetMarketInfo(int map, bool netLock)
{
    return Send("socscinfo", {map}, {.netLock = netLock});
}

void DBSend_MarketMapBuyAlert(int64_t buyer, int line, int map, int gold)
{
    // The buyer who is thanked goes first and the player, as the seller, second; swapped, the
    // thanks would be addressed to the player.
    SendInTurn("socbuyeralert", {buyer, UserDataManager::Instance()->UserGuid(), line, map, gold});
}

void DBSend_SocDelAlert(int map)
{
    Send("socdelalert", {map});
}

PendingAnswer DBSend_GetMarketAddSale(int slot, int material, int count, int price, int map)
{
    // The event is recorded as the request goes out, before the server has taken the ware.
    auto values = UserValues();
    values["Mareial_Index"] = material;
    values["Material_Amount"] = count;
    values["Material_Sell_Gold"] = price;
    SendAllAnalyticsCustomEvent("MARKET_PRODUCT_SELL", values);
    return SendInTurn("socaddsale", {slot, material, count, price, map}, {.ping = {material}});
}

PendingAnswer DBSend_GetMarketDelSale(int slot, int material, int count, int map)
{
    // The server gets only the slot and the map. Material and count go into the ping, because the
    // callback needs them to put the ware back into the inventory.
    return Send("socdelsale", {slot, map}, {.ping = {material, count}});
}

// The callback already adds the gold to the player's own. The caller gets the two numbers to show
// them and must not add them again.
Pending<SoldAtStall> DBSend_GetMarketRewardSale(int slot, int map)
{
    return {Send("socrewardsale", {slot, map}), PaidAtStall};
}

void DBSend_GetMarketBuySlot(int map)
{
    constexpr int forCash = 1;
    Send("socbuyslot", {map, forCash});
}

// Takes no payment itself; that is the part of MarketOffer::Pay. The last value tells the server
// whether a lesson is running, which is also what makes a gold price free there.
void DBSend_GetMarketShopBuy(int look, int map)
{
    SendInTurn("socshopbuy", {look, map, int(IsLed())}, {.netLock = false});
}

// The same values in the same order as for a look, with the clerk's index in place of the look's.
void DBSend_GetMarketNpcBuy(int clerk, int map)
{
    SendInTurn("socclerkbuy", {clerk, map, int(IsLed())}, {.netLock = false});
}

// Here the line comes before the map, while DBSend_SetMarketMapMent sends the map first.
void DBSend_SetMarketMapNpcMent(int line, int map)
{
    Send("socclerkment", {line, map}, {.netLock = false});
}

void DBSend_SetMarketMapMent(int map, std::string_view words)
{
    Send("socshopment", {map, words});
}

// No price is sent. The answer names it, and the callback takes that amount; if the seller asks
// for something else by now, the state is Changed.
PendingAnswer DBSend_GetMarketMtrlBuy(int64_t seller, int slot, int material, int map)
{
    return Send("socbuy", {seller, slot, material, map});
}

} // namespace quillhaven
