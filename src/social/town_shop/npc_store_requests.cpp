#include "social/town_shop/npc_store_requests.h"

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/status_check_requests.h"
#include "net/told_cost.h"
#include "social/market/told_time.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void ReadTime(const Answer& told, Instant& time, Duration& left)
{
    const std::string text = told.AsText();
    time = text.empty() ? Instant() : readInstant(text);
    left = text.empty() ? Duration() : time - GameTimeManager::Instance()->g_ServerTime;
}

namespace
{

s_NpcShopAd ReadAd(const Answer& offer)
{
    return {Number(offer[0]), offer[1].AsText(),
            offer[1].AsText().empty() ? Instant() : readInstant(offer[1].AsText())};
}

// [slot, material, count, price kind, price, discounted, sold, …]; the last value is the discount in percent.
s_NpcShopSlotMtrlInfo ReadSlot(const Answer& line)
{
    const auto number = [&](size_t place) { return Number(line[place]); };
    return {.slotNum = number(0),
            .mtrlNum = number(1),
            .mtrlCount = number(2),
            .priceType = number(3),
            .price = number(4),
            .discountType = number(5),
            .sellState = number(6),
            .discountValue = number(line.size() - 1)};
}

void ReadSlots(const Answer& renewal, const Answer& lines)
{
    NpcShop& shop = My<NpcShop>();
    if (!renewal.AsText().empty())
    {
        ReadTime(renewal, shop.slotRefleshTime, shop.slotRefleshTimeSpan);
        AddLocalPushDataForPushType(NPCSHOP_RESETPRODUCT, shop.slotRefleshTime, "");
    }
    shop.npcShopSlotMtrlInfoAllData.clear();
    for (const Answer& line : lines)
    {
        const s_NpcShopSlotMtrlInfo slot = ReadSlot(line);
        shop.npcShopSlotMtrlInfoAllData.try_emplace(slot.slotNum, slot);
    }
    SaleShopItemChk();
    if (const auto screen = FindOpenScreen<UINpcShop>())
        screen->RefreshSlot();
}

void ReadRest(const Answer& told)
{
    NpcShop& shop = My<NpcShop>();
    ReadTime(told, shop.dealerEmployNextBuyTime, shop.dealerEmployNextBuyTimeSpan);
    if (shop.dealerEmployNextBuyTime.isSet())
        AddLocalPushDataForPushType(NPCSHOP_DEALER, shop.dealerEmployNextBuyTime, "");
}

void ReadTerms(const Answer& terms)
{
    NpcShop& shop = My<NpcShop>();
    shop.basicSlotCount = Number(terms[0]);
    shop.maxSlotCount = Number(terms[1]);
    for (size_t i = 0; i < std::min(terms[2].size(), shop.npcShopSlotPrice.size()); ++i)
        shop.npcShopSlotPrice[i] = Number(terms[2][i]);
    shop.npcShopEmployDealerInfoList.clear();
    for (const Answer& dealer : terms[6])
        shop.npcShopEmployDealerInfoList.push_back({Number(dealer[0]), Number(dealer[1]), Number(dealer[2])});
}

void TellOfNewGoods(bool areNew)
{
    const bool areSeen = IsOpen(e_UiPanel_NpcShop);
    if (areSeen)
        DBSend_UIStatusCheck(StatusKind::NpcShop, false, 0, false);
    if (areSeen || areNew)
        SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::NewGoods, !areSeen, false);
}

// --- The answers

void DBCallBack_GetNpcStore(const Answer& answer)
{
    const Answer& data = answer["data"];
    const Answer &mine = data[1], &videos = data[2];
    NpcShop& shop = My<NpcShop>();
    ReadTerms(data[0]);
    TellOfNewGoods(mine[6].AsInt() > 0);
    shop.npcShopDealerNum = Number(mine[2]);
    if (shop.npcShopDealerNum == 0)
        SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::NoDealer, 1, false);
    ReadTime(mine[3], shop.dealerEmployEndTime, shop.dealerEmployEndTimeSpan);
    ReadRest(mine[4]);
    ReadSlots(mine[1], mine[5]);
    if (!videos[0].empty())
        shop.npcShopRefreshAd = ReadAd(videos[0]);
    if (!videos[1].empty())
        shop.npcShopDealerAd = ReadAd(videos[1]);
}

void DBCallBack_GetNpcStoreRefresh(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (!data[2].empty())
        My<NpcShop>().npcShopRefreshAd = ReadAd(data[2]);
    CorrectCash(answer["pong"][1].AsInt(), answer);
    if (data.empty())
        return DBSend_GetNpcStore(); // which tells the goods
    ReadSlots(data[0], data[1]);
}

void DBCallBack_GetNpcStoreExpandSlot(const Answer& answer)
{
    const Answer& told = answer["data"][2];
    if (told.empty())
        return DBSend_GetNpcStore();
    const s_NpcShopSlotMtrlInfo slot = ReadSlot(told);
    My<NpcShop>().npcShopSlotMtrlInfoAllData.try_emplace(slot.slotNum, slot);
    SaleShopItemChk();
}

void DBCallBack_GetNpcStoreHireDealer(const Answer& answer)
{
    const Answer& end = answer["data"][2];
    if (end.AsText().empty())
        return;
    ReadTime(end, My<NpcShop>().dealerEmployEndTime, My<NpcShop>().dealerEmployEndTimeSpan);
    TutorialManager::Instance()->TutorialNextStep("NpcEmployConfirm"_lesson);
}

void DBCallBack_GetNpcStoreFindDealerItem(const Answer& answer)
{
    auto& offers = My<NpcShop>().npcShopMtrlSearchInfoList;
    offers.clear();
    for (const Answer& offer : answer["data"])
        offers.push_back({Number(offer[0]), Number(offer[1]), Number(offer[2])});
}

void DBCallBack_GetNpcStoreBuyDealerItem(const Answer& answer)
{
    if (answer["data"][3].AsText().empty())
        return;
    ReadRest(answer["data"][3]);
    TutorialManager::Instance()->TutorialNextStep("SearchMtrlClick1"_lesson);
}

void DBCallBack_AdRewardDealer(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (!data[0].AsText().empty())
        ReadRest(data[0]);
    My<NpcShop>().npcShopDealerAd = ReadAd(data[1]);
}

} // namespace

const ServerModes npcStoreModes{
    {"npcstore", Script::npcstore, DBCallBack_GetNpcStore},
    {"npcstorerefresh", Script::npcstore, DBCallBack_GetNpcStoreRefresh},
    {"npcstorebuyslotitem", Script::npcstore},
    {"npcstoreexpandslot", Script::npcstore, DBCallBack_GetNpcStoreExpandSlot},
    {"npcstorehiredealer", Script::npcstore, DBCallBack_GetNpcStoreHireDealer},
    {"npcstorefinddealeritem", Script::npcstore, DBCallBack_GetNpcStoreFindDealerItem},
    {"npcstorebuydealeritem", Script::npcstore, DBCallBack_GetNpcStoreBuyDealerItem},
    {"adrewarddealer", Script::npcstore, DBCallBack_AdRewardDealer},
};

// --- The requests

void DBSend_GetNpcStore(bool netLock)
{
    My<NpcShop>().asked = GameTimeManager::Instance()->g_ServerTime;
    My<NpcShop>().asking = Send("npcstore", {UserDataManager::Instance()->UserLevel()}, {.netLock = netLock}).Request();
}

void DBSend_GetNpcStoreRefresh(bool adState, int price)
{
    PostDataMaker data{UserDataManager::Instance()->UserLevel()};
    if (adState)
        data.Add(My<NpcShop>().npcShopRefreshAd.adTimeStr);
    My<NpcShop>().asking = Send("npcstorerefresh", data, {.ping = {price}}).Request();
}

void DBSend_GetNpcStoreBuySlotItem(int slot)
{
    SendInTurn("npcstorebuyslotitem", {slot});
}

PendingAnswer DBSend_GetNpcStoreExpandSlot()
{
    return Send("npcstoreexpandslot");
}

void DBSend_GetNpcStoreHireDealer(int dealer)
{
    SendInTurn("npcstorehiredealer", {dealer, int(IsLed())});
}

PendingAnswer DBSend_GetNpcStoreFindDealerItem(int material)
{
    return Send("npcstorefinddealeritem", {material});
}

PendingAnswer DBSend_GetNpcStoreBuyDealerItem(int offer)
{
    const s_NpcShopMtrlSearchInfo& found = My<NpcShop>().npcShopMtrlSearchInfoList.at(size_t(offer));
    const int price = IsLed() ? 0 : found.mtrlPrice;
    return SendInTurn("npcstorebuydealeritem",
                      {found.mtrlNum, found.mtrlCount, price, std::vector<PostValue>{My<NpcShop>().npcShopDealerNum}});
}

void DBSend_AdRewardDealer()
{
    Send("adrewarddealer", {My<NpcShop>().npcShopDealerAd.adTimeStr});
}

} // namespace quillhaven
