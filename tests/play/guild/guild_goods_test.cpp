// What members of a guild ask one another for, and the storehouse of all. PICTURES=/tmp ./test GoodsOfGuild keeps
// pictures there.
#include "data/cash_prices.h"
#include "engine/layout.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/guild_donation_prefab_script.h"
#include "guild/goods/guild_friend_popup_script.h"
#include "guild/goods/guild_inven_lists.h"
#include "guild/goods/member_trade_item.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "guild/guild_requests.h"
#include "production/storehouse/hero_items.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_popup_ware.h"
#include "server/heroes/heroes.h"
#include "server/social/mailbox.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "town/views/unit_taps.h"

namespace
{

using namespace quillhaven;

class GoodsOfGuild : public InGuild
{
protected:
    // On both sides, as if it had always been there.
    void stock(int material, int count)
    {
        server.change(me, [=](Account& account) { account.materials[material] += count; });
        InsertMaterialInven(material, count, true);
    }

    void openTrade()
    {
        OpenScreen<UIPanelGuildTradeScript>()->StartGuildTradePanel({});
        player->wait(1);
    }

    static std::vector<Ref<MemberTradeItem>> offers()
    {
        return FindOpenPanel(e_UiPanel_GuildTrade)->getBelow<MemberTradeItem>();
    }

    void touch(const Component& item)
    {
        player->tap(item.object());
        player->wait(0.7);
    }

    static TradeState ownState() { return TradeState(guild()->userTradeOwnerData.order_state); }

    void pickWheat(int count)
    {
        for (const auto& ware : FindScreen<UIPopupWare>()->object().getBelow<WareItem>())
            if (ware->wareMtrlInven.material_Inven_Index == wheat)
                touch(*ware);
        while (std::ranges::count(player->texts(), "X" + std::to_string(count)) == 0)
            tap("mtrlCountMinus");
        show("guild-pick-" + std::to_string(count));
        tap("sellBtn");
        player->wait(1);
    }

    void askForWheat(int count)
    {
        openTrade();
        touch(*offers().front());
        pickWheat(count);
    }

    // That of the first member, who can be helped.
    s_TradeMemberData chooseOffer()
    {
        openTrade();
        const s_TradeMemberData asked = offers().at(1)->tradeMemberData;
        if (MaterialInvenCountByIndex(asked.mtrlIndex) == 0)
            stock(asked.mtrlIndex, 1);
        touch(*offers().at(1));
        return asked;
    }

    void openStorehouse()
    {
        DBSend_GuildWareHouse();
        player->wait(1);
    }

    int inStorehouse(e_RewardType kind, int value)
    {
        int count = 0;
        for (const s_RewardItemData& line : guild()->guildInvenMaterialAllData)
            if (line.reward_kind == kind && line.reward_value == value)
                count += line.reward_amount;
        return count;
    }
};

TEST_F(GoodsOfGuild, AreAskedForAndComeWhenTimePasses)
{
    const int had = MaterialInvenCountByIndex(wheat);
    askForWheat(3);
    EXPECT_EQ(ownState(), TradeState::Open);
    EXPECT_TRUE(player->sees("/3"));
    show("guild-trade");

    touch(*offers().front()); // it is new: changing it costs diamonds
    show("guild-trade-change");
    tap("button");
    player->wait(1);
    EXPECT_EQ(ownState(), TradeState::None);
    EXPECT_LT(UserDataManager::Instance()->GetCash(), 1000);
    expectAgreement();

    closeAll();
    AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
    player->waitToSee("Swap counter");
    tap("Swap counter");
    player->wait(1);
    touch(*offers().front());
    pickWheat(3);
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(player->sees("For you")) << "the floor tells of it";
    show("guild-floor-trade");

    pass(10min);
    enter();
    player->wait(1);
    show("guild-helped");
    ASSERT_TRUE(IsOpen(e_UiPanel_GuildFriendPopup));
    player->pressBack();
    EXPECT_TRUE(IsOpen(e_UiPanel_GuildFriendPopup)) << "the goods still fly";
    player->wait(3);
    EXPECT_TRUE(player->sees("x3"));
    closeAll();
    guild()->UpdateMyData(1);
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_GuildFriendPopup)) << "the player knows";

    openTrade();
    EXPECT_EQ(ownState(), TradeState::Full);
    for (int touches = 0; touches < 2; ++touches)
        touch(*offers().front());
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), had + 3);
    EXPECT_EQ(ownState(), TradeState::Collected);
    EXPECT_TRUE(player->sees("Ask again in"));
    show("guild-trade-wait");
    pass(31min);
    EXPECT_EQ(ownState(), TradeState::None);
    EXPECT_FALSE(player->sees("Ask again in"));
    enter();
    EXPECT_EQ(ownState(), TradeState::None);
    expectAgreement();
}

TEST_F(GoodsOfGuild, CanBeChangedByWhoeverWaitsWithTheQuestionOpen)
{
    changeAccount([](Account& account) { account.cash = 0; });
    enter();
    askForWheat(3);
    touch(*offers().front());
    pass(61min); // it was too dear, and is free now
    tap("button");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupLackGoldCash));
    expectAgreement();
}

// The counter may not have heard yet of what the others have given.
TEST_F(GoodsOfGuild, AreNeverLostOnceTheyHaveCome)
{
    const int had = MaterialInvenCountByIndex(wheat);
    const int64_t cash = UserDataManager::Instance()->GetCash();
    const auto bring = [this](int count) {
        server.change(me, [=](Account& account) {
            std::string& known = account.parts.at("guildExchange").text;
            Json changed = Json::parse(known);
            changed["own"]["given"] = count;
            known = changed.dump();
        });
    };
    askForWheat(3);
    bring(3);
    touch(*offers().front());
    tap("button");
    player->wait(1);
    EXPECT_EQ(ownState(), TradeState::Full);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash);
    touch(*offers().front());
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), had + 3);

    pass(31min);
    askForWheat(3);
    bring(2);
    touch(*offers().front());
    tap("button");
    player->wait(1);
    EXPECT_EQ(ownState(), TradeState::None);
    expectAgreement();
    server.change(me, [](Account& account) {
        const Json two = {{e_RewardType::Mater, wheat, 2}};
        EXPECT_TRUE(std::ranges::any_of(account.part<Mailbox>().letters,
                                        [&](const auto& letter) { return letter.second.goods == two; }));
    });
}

TEST_F(GoodsOfGuild, AreGivenToOthers)
{
    const auto user = UserDataManager::Instance();
    const int64_t gold = user->GetGold(), exp = user->UserExp();
    const s_TradeMemberData asked = chooseOffer();
    const int held = MaterialInvenCountByIndex(asked.mtrlIndex);
    EXPECT_EQ(offers().size(), 5u) << "four members ask for something, too";
    show("guild-trade-give");
    tap("mtrlGiveBtn");
    show("guild-trade-given");
    player->wait(3);
    EXPECT_EQ(MaterialInvenCountByIndex(asked.mtrlIndex), held - 1);
    EXPECT_EQ(offers().at(1)->tradeMemberData.get_mtrlCount, asked.get_mtrlCount + 1);
    EXPECT_GT(user->GetGold(), gold);
    EXPECT_GT(user->UserExp(), exp);
    EXPECT_EQ(guild()->userGuildData.userTradeHelpCnt, 9);
    expectAgreement();

    // Others may be faster, or have changed their mind; and nobody can help all day.
    const struct
    {
        const char *part, *member, *told;
        int value;
    } refusals[] = {{"guildHelps", "given", "Put your feet up", 10},
                    {"guildExchange", "given", "Somebody was faster", 10},
                    {"guildExchange", "since", "no longer ask", 7}};
    for (const auto& [part, member, told, value] : refusals)
    {
        pass(3min);
        chooseOffer();
        server.change(me, [part = part, member = member, value = value](Account& account) {
            std::string& known = account.parts.at(part).text;
            Json changed = Json::parse(known);
            if (changed.contains(member))
                changed[member] = value;
            else
                for (Json& wish : changed["wishes"])
                    wish[1][member] = value;
            known = changed.dump();
        });
        tap("mtrlGiveBtn");
        EXPECT_TRUE(player->sees(told)) << part << ": " << member;
        tap("OK");
        player->wait(1);
    }
    expectAgreement();
}

TEST_F(GoodsOfGuild, LieInTheStorehouseOfAll)
{
    constexpr int shield = 1;
    stock(wheat, 10);
    server.change(me, [](Account& account) { account.part<Heroes>().weapons = {shield}; });
    AddAccessoryInvenList(shield, 1);
    openStorehouse();
    show("guild-storehouse");
    ASSERT_FALSE(guild()->guildInvenMaterialAllData.empty()) << "members have brought something";

    const int held = MaterialInvenCountByIndex(wheat), lay = inStorehouse(e_RewardType::Mater, wheat);
    tap("donateBtn");
    pickWheat(4);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held - 4);
    EXPECT_EQ(inStorehouse(e_RewardType::Mater, wheat), lay + 4);
    for (const auto& item : FindOpenPanel(e_UiPanel_GuildInven)->getBelow<GuildInvenMaterialPrefabScript>())
        if (item->itemData.reward_value == wheat)
            touch(*item);
    tap("plusBtn");
    show("guild-storehouse-take");
    tap("okBtn");
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held - 2);
    EXPECT_EQ(inStorehouse(e_RewardType::Mater, wheat), lay + 2);

    const auto& gear = My<HeroItems>().userAccessoryInvenList;
    tap("Gear");
    tap("donateBtn");
    touch(*FindOpenPanel(e_UiPanel_GuildDonationAccessory)->getBelow<GuildInvenAccessoryPrefabScript>().front());
    show("guild-gear");
    tap("sellBtnObj");
    EXPECT_TRUE(gear.empty());
    player->pressBack();
    player->wait(0.5);
    touch(*FindOpenPanel(e_UiPanel_GuildInven)->getBelow<GuildInvenAccessoryPrefabScript>().front());
    show("guild-storehouse-gear");
    tap("getBtn");
    EXPECT_EQ(gear.size(), 1u);
    expectAgreement();

    openStorehouse();
    EXPECT_EQ(inStorehouse(e_RewardType::Mater, wheat), lay + 2);
    EXPECT_EQ(inStorehouse(e_RewardType::Accessory, shield), 0);
}

TEST_F(GoodsOfGuild, AreNotThereAnewForWhoeverLeavesAndComesBack)
{
    openStorehouse();
    touch(*FindOpenPanel(e_UiPanel_GuildInven)->getBelow<GuildInvenMaterialPrefabScript>().front());
    tap("okBtn");
    const auto left = guild()->guildInvenMaterialAllData;
    ASSERT_FALSE(left.empty());
    closeAll();
    DBSend_OutGuild();
    player->wait(1);
    pass(11min);
    changeAccount(
        [](Account& account) { joinGuild(account, *findStandingGuild(earlyBirds, Folder("content/tables"))); });
    enter();
    openStorehouse();
    EXPECT_EQ(guild()->guildInvenMaterialAllData, left);
}

TEST_F(GoodsOfGuild, BelongToTheGuildAlsoIfTheNextIsFoundedInTheSameSecond)
{
    openStorehouse();
    ASSERT_FALSE(guild()->guildInvenMaterialAllData.empty());
    changeAccount([](Account& account) {
        leaveGuild(account, Folder("content/tables"));
        foundGuild(account, {.name = "Ink"});
    });
    enter();
    openStorehouse();
    EXPECT_TRUE(guild()->guildInvenMaterialAllData.empty());
}

TEST_F(GoodsOfGuild, StayWithWhoeverFindsTheStorehouseFull)
{
    constexpr int most = 100, shield = 1;
    server.change(me, [](Account& account) { account.part<Heroes>().weapons = {shield}; });
    AddAccessoryInvenList(shield, 1);
    openStorehouse();
    int room = most;
    for (const s_RewardItemData& line : guild()->guildInvenMaterialAllData)
        room -= line.reward_amount;
    server.change(me, [=](Account& account) { account.materials[wheat] += room - 2; });
    DBSend_PutGuildWareHouseItem(
        {.reward_kind = e_RewardType::Mater, .reward_value = wheat, .reward_amount = room - 2});
    player->wait(1);
    stock(wheat, 20);
    openStorehouse();

    tap("donateBtn");
    pickWheat(1);
    tap("Gear");
    tap("donateBtn");
    touch(*FindOpenPanel(e_UiPanel_GuildDonationAccessory)->getBelow<GuildInvenAccessoryPrefabScript>().front());
    tap("sellBtnObj");
    EXPECT_FALSE(IsOpen(e_UiPanel_GuildDonationAccessory));
    EXPECT_TRUE(player->sees("100/100"));
    tap("donateBtn");
    EXPECT_TRUE(player->sees("storehouse is full"));
    expectAgreement();
}

TEST_F(GoodsOfGuild, CanBeGivenAnewFromMidnightOn)
{
    setUtcNow(readInstant("270301235900"));
    enter();
    guild()->UpdateMyHelpCount(0);
    openTrade();
    pass(2min);
    player->wait(60);
    EXPECT_EQ(guild()->userGuildData.userTradeHelpCnt, 10);
}

// Nothing leads to these yet.
TEST_F(GoodsOfGuild, HaveDoorsThatAreStillShut)
{
    OpenScreen<UIPanelGuildDonationSubScript>()->StartUIPanelGuildDonationSub("The Early Birds", "500", "5");
    show("guild-gold-thanks");
    closeAll();
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_GuildTradeMeberHelp);
    player->wait(0.5);
    show("guild-helping-hands");
    closeAll();

    const int64_t had = gold();
    const auto popup = instantiate(HVGuildManager::donationPrefab, UiManager::Instance()->GetUiRoot2D());
    guild()->SetUiGuildDonation(popup);
    popup->get<GuildDonationPrefabScript>()->FirstSliderSet(int(GuildFloor::Trade));
    player->wait(0.5);
    show("guild-gold");
    popup->call("DonationBtnClick");
    player->wait(0.5);
    EXPECT_EQ(gold(), had - 5'050);
    guild()->SetUiGuildDonation({});
    expectAgreement();
}

// Whatever the server says and whenever the game ends, all of it in one town.
class GoodsOfGuildOnABadDay : public OnABadDay<GoodsOfGuild>
{
protected:
    void fail(const char* mode, const Purse& change, const std::function<void()>& act)
    {
        SCOPED_TRACE(mode);
        const Purse before = purse();
        day.mode = mode;
        spoil(act);
        player.reset(); // they begin with a new game
        enter();
        expectAllOrNothing(before, before + change);
    }
};

TEST_P(GoodsOfGuildOnABadDay, AreNeitherLostNorDoubled)
{
    stock(wheat, 20);
    const auto held = [] { return MaterialInvenCountByIndex(wheat); };
    const int had = held();

    fail("guildexchangeadd", {}, [&] { askForWheat(1); });
    if (ownState() == TradeState::None)
        askForWheat(1);
    constexpr int anHour = 3600;
    fail("guildexchangecancel", {.cash = -Get_Instant_Cash3(anHour)}, [&] {
        openTrade();
        touch(*offers().front());
        player->tap("button");
    });
    if (ownState() == TradeState::None)
        askForWheat(1);
    pass(10min);
    guild()->UpdateMyData(0);
    player->wait(1);
    fail("guildexchangecollect", {.materials = {{wheat, 1}}}, [&] {
        openTrade();
        player->tap(offers().front()->object());
    });
    EXPECT_EQ(held(), had + (ownState() == TradeState::Collected));

    const s_Material& asked = materialAllData.find(chooseOffer().mtrlIndex);
    fail("guildexchangeaccept",
         {.gold = 10 + asked.max_cost, .exp = 5 + asked.material_xp, .materials = {{asked.material_index, -1}}},
         [&] { player->tap("mtrlGiveBtn"); });

    const auto all = [&] {
        openStorehouse();
        return held() + inStorehouse(e_RewardType::Mater, wheat);
    };
    const int together = all();
    fail("putguildwarehouseitem", {.materials = {{wheat, -2}}}, [&] {
        tap("donateBtn");
        pickWheat(2);
    });
    EXPECT_EQ(all(), together);
    openStorehouse();
    const s_RewardItemData first =
        FindOpenPanel(e_UiPanel_GuildInven)->getBelow<GuildInvenMaterialPrefabScript>().front()->itemData;
    fail("getguildwarehouseitem", {.materials = {{first.reward_value, 1}}}, [&] {
        touch(*FindOpenPanel(e_UiPanel_GuildInven)->getBelow<GuildInvenMaterialPrefabScript>().front());
        player->tap("okBtn");
    });
    EXPECT_EQ(all(), together);
}

INSTANTIATE_TEST_SUITE_P(Asking, GoodsOfGuildOnABadDay, badDaysOf());

} // namespace
