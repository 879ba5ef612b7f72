// A player's life in a guild, from the first knock to the farewell. PICTURES=/tmp ./test GuildLife keeps pictures
// there.
#include "guild/chat/socket_io_manager.h"
#include "guild/goods/member_trade_item.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/raid/race/guild_game_reward_pop.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/guild_raid_reward_box.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ware_item.h"
#include "server/guild/missions.h"
#include "server/guild/raids.h"
#include "server/heroes/heroes.h"
#include "tests/play/in_guild.h"
#include "tests/play/visits.h"
#include "town/views/unit_taps.h"

using namespace quillhaven;

namespace
{

class GuildLife : public InGuild
{
protected:
    GuildLife() : InGuild(0)
    {
        otherServer = Servers{server.address(), server.contentAddress(), server.chatAddress()};
        change([](Account& account) {
            account.level = 9;
            account.materials[wheat] = 5;
            for (const int guard : {1, 1, 1, 7})
                account.part<Heroes>().add(guard, 2, true);
        });
    }
    ~GuildLife() { otherServer.reset(); }

    void change(const std::function<void(Account&)>& grow)
    {
        changeAccount(grow);
        enter();
        closeGreetings();
    }

    void step(const std::string& name) { show(std::to_string(++steps) + " " + name); }

    void enterHouse()
    {
        closeAll();
        AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
        player->wait(2);
    }

    void enterFloor(const std::string& name)
    {
        enterHouse();
        tap(name);
        player->wait(2);
    }

    // What the chat's server says comes when it comes: the game's clock can't wait for it.
    void awaitLine(const std::function<bool(const s_chatData&)>& isIt, const std::string& awaited)
    {
        for (int waited = 0; std::ranges::none_of(SocketIOManager::Instance()->chatList, isIt); ++waited)
        {
            if (waited == 30'000)
                throw std::runtime_error("nobody has said " + awaited);
            std::this_thread::sleep_for(1ms);
            player->wait(0.01);
        }
    }

    void harvestWheat() // two fields under one finger
    {
        auto fields = town()->GetProductUnitListByIndex(39);
        std::erase_if(fields, [](const FieldUnitPtr& field) { return field->pMtrlData[0].material_index != wheat; });
        lookAt({fields[0]->pos_x, fields[0]->pos_z});
        player->wait(0.5);
        const auto placeOf = [](const FieldUnit& unit) {
            return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
        };
        sweep(*player, {placeOf(*fields[0])});
        player->wait(1);
        sweep(*player, {placeOf(*fields[0]), placeOf(*fields[1])});
        player->wait(1);
    }

    void touchRow(const Component& row)
    {
        player->tap(row.object());
        player->wait(1);
    }

    int steps = 0;
};

TEST_F(GuildLife, GoesWellFromTheFirstKnockToTheFarewell)
{
    const auto isFromMember = [this](const s_chatData& line) { return line.chatUserId != 0 && line.chatUserId != me; };
    enterHouse();
    EXPECT_TRUE(player->sees("The guilds are racing!"));
    tap("Find a guild");
    player->wait(1);
    step("guilds");
    tap("joinBtn");
    tap("button");
    player->waitToSee("Welcome! A chair is yours.");
    step("joined");
    awaitLine([this](const s_chatData& line) { return line.chatUserId == me; }, "the player's first words");
    pass(6s);
    awaitLine(isFromMember, "a greeting");

    enterHouse();
    step("the hall");
    EXPECT_TRUE(player->sees("Kettle's on"));
    tap("memberListBtn");
    player->wait(1);
    EXPECT_EQ(guild()->guildMListData.size(), 13u);
    step("members");
    touchRow(*FindOpenPanel(e_UiPanel_GuildMemberList)->getBelow<GuildMemberVItem>().at(0));
    tap("visitBtn");
    tap("button");
    player->waitUntil(isTownPlayed, 30, "a member's town");
    player->wait(2);
    listen();
    step("a visit");
    comeHome(*player);

    enterFloor("Swap counter");
    const auto offers = [] { return FindOpenPanel(e_UiPanel_GuildTrade)->getBelow<MemberTradeItem>(); };
    touchRow(*offers().front());
    for (const auto& ware : FindOpenPanel(e_UiPanel_PopupWare)->getBelow<WareItem>())
        if (ware->wareMtrlInven.material_Inven_Index == wheat)
            touchRow(*ware);
    while (!player->sees("X3"))
        tap("mtrlCountMinus");
    tap("sellBtn");
    player->wait(1);
    step("a wish");
    const s_TradeMemberData asked = offers().at(1)->tradeMemberData;
    server.change(me, [&](Account& account) { ++account.materials[asked.mtrlIndex]; });
    InsertMaterialInven(asked.mtrlIndex, 1, true);
    touchRow(*offers().at(1));
    const int64_t before = gold();
    tap("mtrlGiveBtn");
    player->wait(2);
    step("a gift");
    EXPECT_GT(gold(), before);
    pass(10min);
    enterHouse();
    player->waitToSee("Look who has helped!");
    player->wait(4);
    step("helpers");
    player->pressBack();
    player->wait(0.5);
    tap("Swap counter");
    player->wait(1);
    const int held = MaterialInvenCountByIndex(wheat);
    touchRow(*offers().front());
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 3);
    step("granted");

    enterFloor("Wishing chapel");
    tap("gDonationBtn");
    player->wait(1);
    step("the chapel");
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), held + 2);

    enterFloor("Marathon");
    tap("Board1/First");
    tap("missionBtnObj");
    player->wait(1);
    step("a mission");
    closeAll();
    harvestWheat();
    step("counted");
    EXPECT_TRUE(player->sees("4/24"));

    enterFloor("Raid gate");
    tap("Forest troll");
    tap("To the fight");
    tap("Send heroes");
    tap("Choose for me");
    player->wait(2);
    tap("Charge!");
    player->wait(3);
    step("a fight");
    tap("End it now");
    tap("End it now");
    tap("Yes, end it");
    player->wait(2);
    const auto isTrollHurt = [] {
        const sGuildRaidStageServerData& troll = guild()->GetRaidStageServerData(1);
        return troll.remainHP < troll.maxHP;
    };
    EXPECT_TRUE(isTrollHurt());
    closeAll();

    tap("uiMoveTween/handle");
    player->tap("gBottomGroupTrf/input");
    player->type("Hello!\n");
    awaitLine([](const s_chatData& line) { return line.chatData == "Hello!"; }, "hello");
    const int64_t said = SocketIOManager::Instance()->chatList.back().chatIdx;
    pass(6s);
    awaitLine([&](const s_chatData& line) { return line.chatIdx > said && isFromMember(line); }, "an answer");
    player->wait(1);
    step("the chat");

    change([](Account& account) { ofGuild<GuildRace>(account).scores[account.guid].done = 5; });
    expectAgreement();
    EXPECT_TRUE(player->sees("4/24"));
    enterFloor("Raid gate");
    EXPECT_TRUE(isTrollHurt());

    pass(72h + 2min);
    enter();
    closeGreetings();
    enterFloor("Rowing");
    tap("rewardTab");
    player->wait(1);
    touchRow(*FindOpenPanel(e_UiPanel_GuildCowork)->getBelow<GuildGameRewardBoxAniScript>().at(0));
    player->waitToSee("You've won");
    step("a box of the race");
    enterFloor("Raid gate");
    touchRow(*FindOpenPanel(e_UiPanel_GuildRaid)->getBelow<GuildRaidRewardBox>().at(0));
    step("a box of the raid");
    tap("Thank you!");
    closeAll();
    expectAgreement();

    enterHouse();
    tap("guildOutBtn");
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    enterHouse();
    tap("joinBtn");
    player->wait(1);
    step("a farewell");
    EXPECT_TRUE(player->sees("You can join again in"));
}

} // namespace
