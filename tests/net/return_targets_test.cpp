#include <gtest/gtest.h>

#include "adventures/continent/continent_requests.h"
#include "buildings/upgrades/upgrade_requests.h"
#include "custom/custom_requests.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/stamina_requests.h"
#include "events/places/event_object_requests.h"
#include "guild/chat/chat_requests.h"
#include "guild/goods/goods_requests.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/ranks/rank_requests.h"
#include "heroes/hero_requests.h"
#include "net/db_callback_manager.h"
#include "net/server_modes.h"
#include "production/product_requests.h"
#include "production/slot_requests.h"
#include "quests/mission_requests.h"
#include "quests/quest_requests.h"
#include "shops/cash_swaps.h"
#include "shops/fixed_charge_requests.h"
#include "shops/orders/dragon_order_requests.h"
#include "shops/orders/whale_shop_item.h"
#include "social/friends/care_requests.h"
#include "social/friends/social_gifts.h"
#include "social/guest_book/guest_book_requests.h"
#include "social/mail/mail_requests.h"
#include "social/market/market_requests.h"
#include "tests/user/asked_server.h"
#include "town/units/field_unit.h"
#include "town/units/material_requests.h"
#include "town/units/save_activity_requests.h"

namespace
{

using namespace quillhaven;

TEST(DBCallBackManager, TakesOneTargetOutAndItsNumberGoesOutAgain)
{
    Runtime game({});
    const auto targets = DBCallBackManager::Instance();
    const auto numbers = GuidManager::Instance();
    numbers->Init();
    for (const char* method : {"Open", "Close"})
        targets->Add_RPC_DATA({.rt_check_id = numbers->GetNetLocalGuid(), .rt_FuncName = method});
    EXPECT_EQ(targets->Get_RPC_DATA(2).rt_FuncName, "Close");
    EXPECT_EQ(targets->Get_RPC_DATA(2).rt_check_id, 0);
    EXPECT_EQ(targets->_rpc_data.size(), 1u);
    EXPECT_EQ(numbers->GetNetLocalGuid(), 2);
    EXPECT_EQ(numbers->GetNetLocalGuid(), 3);
}

// The mode and what comes back with its answer, behind the request's own number.
std::string lastPing(AskedServer& server)
{
    const std::vector<std::string> asked = server.asked();
    if (asked.empty())
        return "nothing";
    std::string line = asked.back().substr(0, asked.back().find(' '));
    const Json ping = Json::parse(server.lastPings.back());
    for (size_t i = 1; i < ping.size(); ++i)
    {
        const std::string value = ping[i].get<std::string>();
        line += ' ' + (value.find('/') == 4 && value.find('f') == value.npos ? "time" : value);
    }
    return line;
}

// Who waits is number 1, as nobody else does.
TEST(Request, NamesWhoWaitsWhereTheServerExpectsIt)
{
    constexpr int sessionKeyRefused = 6; // so that no answer changes anything

    Runtime game({});
    AskedServer server(sessionKeyRefused);
    DBSendManager::Instance()->isFBSate = true;
    FieldUnit oven, bakery;
    oven.unit_type = FIELD_FACTORY_V1;
    bakery.unit_type = FIELD_FACTORY_V3;
    for (FieldUnit* unit : {&oven, &bakery})
    {
        unit->guid = "7";
        unit->pMtrlData.fill({.material_index = 5});
    }
    const std::vector<std::pair<std::string, std::function<void()>>> requests{
        {"continentinfo 1", [] { DBSend_ContinentInfo(); }},
        {"continentmtrlbuyinfo 1", [] { DBSend_ContinentMtrlBuyInfo(); }},
        {"continentmtrlbuyinfo 0", [] { ServerModes::find<&ServerMode::name>("startstage")->answered({}); }},
        {"buymtrlcontinent 1", [] { DBSend_BuyMtrlContinent(5, 1); }},
        {"removeobject time 1", [] { DBSend_RemoveObject({}, {}); }},
        {"funitlevelup 0", [&] { DBSend_Get_FunitLevelUp(oven); }},
        {"funitlevelup 1", [&] { DBSend_Get_FunitLevelUp(oven, true); }},
        {"treasurereward 1", [] { DBSend_GetTreasureReward(1, 2, 3); }},
        {"guildchatlist 1", [] { DBSend_GuildChatList(); }},
        {"purchaserewardguild 1 9", [] { DBSend_GuildChatBattlePassReward({.chatUserId = 9}); }},
        {"guildexchangeaccept 1", [] { DBSend_GuildExchaneAccept({}); }},
        {"guildexchangecollect 1", [] { DBSend_GuildExchangeCollect(); }},
        {"guildmissionpick 1 4 0", [] { DBSend_GuildMissionPick(4, MissionPick::Take); }},
        {"guildmissionrewardcollect 1", [] { DBSend_GuildMissionRewardCollect(2); }},
        {"guildmrank 1", [] { DBSend_GuildMemberRank(true); }},
        {"guildmrank 0", [] { DBSend_GuildMemberRank(false); }},
        {"buyhero 1", [] { DBSend_GetBuyHero(1, 2); }},
        {"buyhero 0", [] { DBSend_GetBuyHeroEvent({.kind = 1}); }},
        {"herolock 1", [] { DBSend_GetLockHero(1, 1); }},
        {"sellhero 1", [] { DBSend_GetSellHero(1); }},
        {"heropointup 1", [] { DBSend_SetHeroPointUP({}); }},
        {"herogradeup 1", [] { DBSend_SetHeroGradeUP(1, 2); }},
        {"heromixup 1",
         [] {
             DBSend_SetHeroMixUP({1, 2});
         }},
        {"expandslot 1", [] { DBSend_SetExpandSlot(EXPAND_HERO, true); }},
        {"setprodtask 1", [&] { DBSend_Get_SetProdTask(0, oven); }},
        {"collectprodtask 0 0", [&] { DBSend_Get_CollectProdTask(2, oven); }},
        {"collectprodtask 1 2", [&] { DBSend_Get_CollectProdTask(2, bakery); }},
        {"instantprodtask 1 30", [&] { DBSend_SetInstantProdTask(0, oven, 30, 0); }},
        {"setprodmanager 1", [] { DBSend_Get_SetProdManager("7", 1, 2); }},
        {"unlockslot 1 7", [] { DBSend_Set_UnlockSlot("7", 2); }},
        {"daymission 0", [] { DBSend_DayMission(0); }},
        {"daymission 1", [] { DBSend_DayMission(1, true); }},
        {"mybattle 0", [] { DBSend_MyBattle(); }},
        {"mybattle 1", [] { DBSend_MyBattle(true); }},
        {"missionclear 1 2", [] { DBSend_MissionClear(2, 3); }},
        {"missionrefresh 1 2", [] { DBSend_MissionRefresh(2, 3, 0); }},
        {"rewardpick 1", [] { DBSend_RewardPick(1, 2); }},
        {"rewardpickre 1", [] { DBSend_RewardPickRe(); }},
        {"questreward 1", [] { DBSend_GetQuestReward(5); }},
        {"npcshoprewardone 1 1",
         [] { DBSend_GetNpcShopRewardOne(world().create("Row").add<WhaleShopItem>(), {.couponUse = 1}); }},
        {"npcshophelp 1", [] { DBSend_GetNpcShopHelp(world().create("Row").add<WhaleShopItem>(), 1); }},
        {"npcshopreward 1", [] { DBSend_GetNpcShopReward(1, 2); }},
        {"npcaddorder 0", [] { DBSend_GetNpcAddOrder(1); }},
        {"npcaddorder 1", [] { DBSend_GetNpcAddOrder(1, forCash); }},
        {"npcrewardorder 1 3", [] { DBSend_GetNpcRewardOrder(3); }},
        {"npcdelorder 1", [] { DBSend_GetNpcDelOrder(3, 4); }},
        {"unexpectcnt 1", [] { DBSend_FriendUnexpectCnt(9, 1); }},
        {"mycarereward 1", [] { DBSend_GetFriendMyCareReward(9, 1); }},
        {"spgift 1 9", [] { DBSend_SendSocialGift(9); }},
        {"helpreturnpost 1 9", [] { DBSend_HelpReturnPost(9); }},
        {"spgiftget 1", [] { DBSend_GetSocialGiftReward(9); }},
        {"buymtrl 1", [] { DBSend_Get_BuyMtrl(1, {}); }},
        {"mtrlsell 1 5 2", [] { DBSend_Get_SellMtrl(5, 2); }},
        {"stageeventreward 1 1 3", [] { DBSend_GetStageEventReward(1, 2, 3, 4); }},
        {"instantdone 2 0 1 3 0", [] { DBSend_GetInstantdoneStage(1, 3, false, eCouponItem(2)); }},
        {"buystamina 1 -1", [] { DBSend_GetStaminaOffers(); }},
        {"buystamina 1 2", [] { DBSend_Get_BuyStamina(2); }},
        {"swapcashforsp 1", [] { DBSend_GetSwapCashForSp(5); }},
        {"mpackreward 1 3", [] { DBSend_FixedChargeReward(3); }},
        {"socrewardsale 1", [] { DBSend_GetMarketRewardSale(1, 1); }},
        {"socbuy 1", [] { DBSend_GetMarketMtrlBuy(9, 1, 5, 1); }},
        {"postboxlist 1", [] { DBSend_GetPostBoxList(); }},
        {"communitylist 1", [] { DBSend_PostCommuntyList(); }},
        {"bbsaddlist 1", [] { DBSend_PostNoticeList(); }},
        {"communityread 1 3", [] { DBSend_PostCommunityRead({.confirmNotice = sPostNoticeData::news}, true); }},
        {"bbsreadyn 0 4", [] { DBSend_PostNoticeRead({.confirmNotice = sPostNoticeData::answer}, false); }},
        {"postboxreward 1 0 0", [] { DBSend_PostBoxRead(6); }},
        {"postboxreward 2 3 0 6",
         [] {
             DBSend_GetPostBoxReward(
                 {.postNum = 6, .postRewardList = {{e_RewardType::Building, 1, 1}, {e_RewardType::Character, 2, 1}}});
         }},
        {"postboxreward 2 0 1 6",
         [] {
             DBSend_GetPostBoxReward({.postNum = 6, .postRewardList = {{e_RewardType::Summon, 1, 1}}});
         }},
        {"bbswrite 1", [] { DBSend_Write_GuestBook(5, "Hello"); }},
        {"bbsdel 1", [] { DBSend_Delete_GuestBook(5, true); }},
        {"bbsban 0", [] { DBSend_Block_GuestBook(9, false); }},
        {"stagelist HV_<3 1 0 3", [] { DBSend_GetUserDungeonBoardData(3, true, false, true); }},
        {"charlist 3 0 0", [] { DBSend_GetUserCustomData(false, CallForNewCharacter); }},
        {"saveactivity time 0", [] { DBSend_Get_SaveActivity(e_SaveActivityType::CARE); }},
        {"saveactivity time 1", [] { DBSend_Get_SaveActivity(e_SaveActivityType::CONV); }},
    };
    for (const auto& [ping, send] : requests)
    {
        send();
        EXPECT_EQ(lastPing(server), ping);
        for (int i = 0; i < 3; ++i)
            game.frame(0.1);
    }
    EXPECT_TRUE(DBCallBackManager::Instance()->_rpc_data.empty());
}

} // namespace
