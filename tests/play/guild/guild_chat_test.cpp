#include <thread>

#include "custom/custom_requests.h"
#include "engine/socket_io.h"
#include "guild/chat/chat_item.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "guild/goods/goods_requests.h"
#include "guild/guild_requests.h"
#include "net/envelope.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "quests/mission_requests.h"
#include "tests/play/bad_day.h"
#include "tests/play/in_guild.h"
#include "tests/play/visits.h"

using namespace quillhaven;

namespace
{

class InGuildChat : public InGuild
{
protected:
    InGuildChat()
    {
        otherServer = Servers{server.address(), server.contentAddress(), server.chatAddress()};
        comeIn();
    }
    ~InGuildChat() { otherServer.reset(); }

    void comeIn()
    {
        enter();
        await([] { return chat()->socketConnectState; }, "the chat");
        player->wait(6); // whatever greets the player closes the chat
        closeGreetings();
        tap("uiMoveTween/handle");
    }

    static Ref<SocketIOManager> chat() { return SocketIOManager::Instance(); }
    static ChatScroll& list() { return *chat()->Window()->chatScroll; }
    static float place() { return list().mPanel->clipOffset().y; } // lower where it is newer

    // What the chat's server says comes when it comes: the game's clock can't wait for it.
    void await(const std::function<bool()>& holds, const std::string& awaited)
    {
        constexpr int longest = 30'000; // milliseconds
        for (int waited = 0; !holds(); ++waited)
        {
            ASSERT_LT(waited, longest) << awaited;
            std::this_thread::sleep_for(1ms);
            player->wait(0.01);
        }
    }

    void write(const std::string& text)
    {
        player->tap("gBottomGroupTrf/input");
        player->type(text + '\n');
    }

    // Who asks the guild for a good, of which the player has one.
    Ref<ChatItem> awaitCall()
    {
        tap("Help");
        setUtcNow(utcNow() + 61s);
        const auto isCall = [](const s_chatData& line) { return line.chatKind == eChatType::TRADE; };
        await([=] { return std::ranges::any_of(chat()->chatList, isCall); }, "somebody who asks");
        player->wait(0.5);
        const auto newest = list().mChildren.at(size_t(list().baseCount) - 1)->get<ChatItem>();
        const int good = newest->helpValue.at(0);
        server.change(me, [=](Account& account) { account.materials[good] += 1; });
        InsertMaterialInven(good, 1, true);
        list().ChatItemMaterlRefresh();
        return newest;
    }

    static int timesSaid(const std::string& text)
    {
        return int(std::ranges::count(chat()->chatList, text, &s_chatData::chatData));
    }

    int timesKept(const std::string& text) // by the server
    {
        int count = 0;
        server.change(me, [&](Account& account) {
            count = int(std::ranges::count(account.part<GuildChat>().lines, text, &GuildLine::data));
        });
        return count;
    }
};

TEST_F(InGuildChat, SomebodyAnswers)
{
    write("Hello!");
    await([] { return timesSaid("Hello!") == 1; }, "the player's own words");
    EXPECT_TRUE(player->sees("Hello!"));
    const size_t said = chat()->chatList.size();
    asked("");
    setUtcNow(utcNow() + 6s);
    await([=] { return chat()->chatList.size() > said; }, "an answer");
    player->wait(0.5);
    EXPECT_TRUE(player->sees(chat()->chatList.back().chatNickName));
    EXPECT_EQ(asked("guildchatlist"), 0) << "a line is added to the others";
    show("chat");

    const std::string answer = chat()->chatList.back().chatData;
    comeIn();
    await([=] { return timesSaid(answer) == 1; }, "what was said before");
    EXPECT_EQ(timesSaid("Hello!"), 1);

    player->tap(*world().find("emoticonMainObj")->child(size_t(2)));
    await([] { return chat()->chatList.back().chatKind == eChatType::EMOTICON; }, "a sunflower");
    DBSend_OutGuild();
    await([] { return chat()->guildRequestId == 0; }, "the end");
    EXPECT_FALSE(player->sees("Hello!"));
}

// A neighbour has no session.
TEST_F(InGuildChat, IsClosedToWhoeverLacksTheKey)
{
    for (const int64_t who : {me, quilla})
    {
        const Ref<SocketIo> stranger = chat()->object().add<SocketIo>();
        stranger->connect(server.chatAddress(), {{"userid", who}, {"q", sealRequest("chat", "")}});
        await([=] { return stranger->open() || !stranger->active(); }, "the server's word");
        EXPECT_FALSE(stranger->open()) << who;
    }
}

TEST_F(InGuildChat, LosesNothingWhileItsServerIsAway)
{
    constexpr int breaks = 5; // more than the game mends by itself
    write("Before");
    await([] { return timesSaid("Before") == 1; }, "a line");
    for (int mended = 1; mended <= breaks; ++mended)
    {
        server.chat().goAway();
        write("Is it me?");
        player->wait(60);
        write("Or the line?");
        server.chat().comeBack();
        await([=] { return timesSaid("Or the line?") == mended; }, "the lines");
    }
    for (const auto& [text, times] : {std::pair("Before", 1), {"Is it me?", breaks}, {"Or the line?", breaks}})
    {
        EXPECT_EQ(timesKept(text), times) << text;
        EXPECT_EQ(timesSaid(text), times) << text;
    }
}

// After a while it is looked for every few minutes only, unless somebody speaks.
TEST_F(InGuildChat, IsThereAgainForWhoeverSpeaks)
{
    constexpr double elevenMinutes = 660;
    server.chat().goAway();
    player->wait(elevenMinutes);
    server.chat().comeBack();
    write("Anybody there?");
    await([] { return timesSaid("Anybody there?") == 1; }, "a line");
}

// Its list may count otherwise than its chat.
TEST_F(InGuildChat, IsHeardOnceAtAnotherServer)
{
    const Json list = Json::parse(
        R"([0, [[0, "Bertie", 9, "", 1, -1, 5001, 102], [0, "Fern", 9, "Hens!", 0, -1, 5000, 101]], 5001])");
    server.faults.play({.members = {{"linesCounted", 0}}}, "myguild");
    server.faults.play({.members = {{"data", list}}}, "guildchatlist");
    comeIn();
    EXPECT_EQ(timesSaid(""), 0);
    for (const std::string text : {"Hello!", "Anybody there?"})
    {
        write(text);
        await([=] { return timesSaid(text) == 1; }, text);
        server.chat().goAway();
        player->wait(5);
        server.chat().comeBack();
    }
    EXPECT_EQ(timesKept("Hello!"), 1);
}

TEST_F(InGuildChat, AGoodIsGivenToWhoeverAsksForIt)
{
    const auto newest = awaitCall();
    const int good = newest->helpValue.at(0), given = newest->chatData.chatMtrlCount;
    const int held = MaterialInvenCountByIndex(good);
    const int64_t before = gold();
    show("help");

    player->tap(newest->gHelpBtn->object());
    player->wait(3);
    EXPECT_EQ(MaterialInvenCountByIndex(good), held - 1);
    EXPECT_GT(gold(), before);
    const auto& offers = guild()->guildTradeMemberList;
    EXPECT_TRUE(std::ranges::any_of(offers, [=](const s_TradeMemberData& offer) {
        return offer.mtrlIndex == good && offer.get_mtrlCount > given;
    }));
    expectAgreement();
}

TEST_F(InGuildChat, StaysWithWhoeverReadsBackWhileMembersHelpOneAnother)
{
    constexpr int64_t member = 102;
    constexpr int lines = 6;
    const auto hear = [&](eChatType kind, const std::string& text) {
        server.change(me, [&](Account& account) { say(account, Folder("content/tables"), member, kind, text); });
    };
    const auto gifts = [] {
        const auto call = std::ranges::find(chat()->chatList, "1,5", &s_chatData::chatData);
        return call != chat()->chatList.end() ? call->chatMtrlCount : -1;
    };
    hear(eChatType::TRADE, "1,5");
    for (int line = 0; line < lines; ++line)
        hear(eChatType::NORMAL, "Hens!");
    await([] { return timesSaid("Hens!") == lines; }, "the lines");
    const float newest = place();
    player->drag("chatScrollPanel", vec2(0, 250));
    player->wait(4); // it comes to rest
    const float readAt = place();
    ASSERT_GT(readAt, newest);
    hear(eChatType::TRADE_HELP_DELETE, "1,5,5," + chat()->chatList.back().chatNickName);
    await([=] { return gifts() == 1; }, "a gift");
    EXPECT_EQ(place(), readAt);
    hear(eChatType::TRADE_HELP_DELETE, "1,5,5");
    await([=] { return gifts() == -1; }, "the end of the call");
    EXPECT_EQ(place(), readAt);
    hear(eChatType::NORMAL, "Eggs!");
    await([] { return timesSaid("Eggs!") == 1; }, "another line");
    EXPECT_EQ(place(), readAt);

    asked("");
    server.chat().goAway();
    player->wait(5);
    server.chat().comeBack();
    await([this] { return asked("guildchatlist") > 0; }, "the lines once more");
    player->wait(1);
    EXPECT_EQ(place(), readAt);
}

TEST_F(InGuildChat, TellsWhatAPlayerWithANewNameIsGiven)
{
    constexpr int count = 5;
    const auto own = [this] {
        return std::ranges::find_if(chat()->chatList, [this](const s_chatData& line) {
            return line.chatKind == eChatType::TRADE && line.chatUserId == me;
        });
    };
    DBSend_GuildExchangeAdd(wheat, count);
    await([=] { return own() != chat()->chatList.end(); }, "the call");
    DBSend_SwapNickName("Quincy", false);
    player->wait(1);
    setUtcNow(utcNow() + 3min);
    await([=] { return own()->chatMtrlCount > 0; }, "a gift");

    server.change(me, [](Account& account) { account.nickname = "Quentin"; }); // before the lines are read anew
    comeIn();
    await([=] { return own() != chat()->chatList.end(); }, "the call");
    EXPECT_EQ(own()->chatNickName, "Quentin");
}

TEST_F(InGuildChat, NobodyGivesWhatWasUsedUpMeanwhile)
{
    const auto newest = awaitCall();
    const int good = newest->helpValue.at(0);
    server.change(me, [=](Account& account) { account.materials[good] = 0; });
    DeleteMaterialInven(good, MaterialInvenCountByIndex(good));
    player->tap(newest->gHelpBtn->object());
    player->wait(3);
    EXPECT_FALSE(newest->gHelpBtn->enabled());
    EXPECT_TRUE(takeReports().empty());
    expectAgreement();
}

TEST_F(InGuildChat, IsThereAgainAfterABrokenConnection)
{
    write("Before");
    await([] { return timesSaid("Before") == 1; }, "a line");
    server.faults.play(serverError, "myguild");
    DBSend_GetUserGuildData(GuildDataFor::Town);
    player->waitToSee("Start Menu");
    server.faults.end();
    beginAnew();
    await([] { return chat()->socketConnectState; }, "the chat");
    player->wait(6);
    closeGreetings();
    tap("uiMoveTween/handle");
    player->wait(1);
    EXPECT_TRUE(player->sees("Before"));
    write("After");
    await([] { return timesSaid("After") == 1; }, "another line");
}

TEST_F(InGuildChat, LeadsToWhoeverLacksSomethingForTheWhale)
{
    constexpr int64_t caller = 102; // the guild's master
    server.change(
        me, [=](Account& account) { say(account, Folder("content/tables"), caller, eChatType::WHALE_HELP, "1,4", 2); });
    await([this] { return player->sees("Visit"); }, "the call");
    show("call");
    tap("Visit");
    player->wait(1);
    show("question");
    tap("OK");
    player->waitUntil([] { return IsFriendTown() && isTownPlayed(); }, 60, "the town");
    EXPECT_EQ(StateManager::Instance()->visitfriendData.friendUserId, caller);
}

// --- A member's battle pass has something for everybody, once

class SharesOnABadDay : public OnABadDay<InGuildChat>
{
protected:
    SharesOnABadDay()
    {
        server.change(me, [&](Account& account) {
            for (int lines = 0; lines < 2; ++lines)
                say(account, Folder("content/tables"), account.part<Guild>().members[size_t(lines)],
                    eChatType::BATTLE_PASS, "1");
        });
        await([this] { return player->sees("Collect"); }, "the shares");
    }
};

TEST_P(SharesOnABadDay, AreTakenOnce)
{
    constexpr int share = 300;
    const int64_t before = gold();
    spoil([&] { tap("Collect"); });
    comeIn();
    const int64_t after = gold();
    EXPECT_TRUE(after == before || after == before + share) << after - before;
    while (player->sees("Collect"))
        tap("Collect");
    EXPECT_EQ(gold(), before + 2 * share);
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Taking, SharesOnABadDay, badDaysOf("purchaserewardguild"));

TEST_F(InGuildChat, SharesWaitForWhoeverIsTooYoungForTheSeason)
{
    changeAccount([](Account& account) {
        const Folder tables("content/tables");
        const int64_t member = account.part<Guild>().members[0];
        account.level = 10;
        for (int line = 0; line < 8; ++line) // more than the window shows
            say(account, tables, member, eChatType::NORMAL, "Hens!");
        say(account, tables, member, eChatType::BATTLE_PASS, "1");
    });
    comeIn();
    await([] { return timesSaid("1") == 1; }, "the share");
    EXPECT_FALSE(player->sees("Collect"));
    player->wait(2);
    EXPECT_EQ(timesSaid("1"), 1);
    tap("uiMoveTween/handle");
    const float newest = place();

    server.change(me, [](Account& account) { account.level = 11; });
    UserDataManager::Instance()->UserLevel() = 11;
    DBSend_MyBattle();
    player->wait(1);
    tap("uiMoveTween/handle");
    EXPECT_TRUE(player->sees("Collect"));
    EXPECT_LT(place(), newest);
}

} // namespace
