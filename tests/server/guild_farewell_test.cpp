#include "server/guild/raids.h"
#include "server/social/mailbox.h"
#include "tests/server/server_test.h"

using namespace quillhaven;

namespace
{

class GuildFarewellTest : public ServerTest
{
protected:
    const int64_t me = signIn(beNew()).at(0);
};

TEST_F(GuildFarewellTest, WhatWaitedInTheGuildComesByPost)
{
    constexpr int wheat = 1, asked = 3, welcome = 77001;
    const int guild = standingGuilds(engine::Folder("content/tables")).front().number;
    server.change(
        me, [](Account& account) { joinGuild(account, standingGuilds(engine::Folder("content/tables")).front()); });
    ask("guildexchangeadd", {me, guild, wheat, asked});
    setUtcNow(utcNow() + 3h);
    ask("raidjoinreward", {me, guild, 0}); // the raid has begun
    server.change(me, [](Account& account) {
        Raid& raid = ofGuild<Raid>(account);
        raid.stages.front().isOwed = true;
        raid.result.keys = 2;
    });
    ask("outguild", {me, guild});
    ASSERT_EQ(reply.at("retcd"), Reply::Good);
    server.change(me, [=](Account& account) {
        Json goods = Json::array();
        for (const auto& [number, letter] : account.part<Mailbox>().letters)
            if (letter.title < welcome)
                goods.push_back(letter.goods);
        EXPECT_EQ(goods.size(), 4u) << "with a share in a member's pass: " << goods;
        EXPECT_EQ(std::ranges::count(goods, Json::array({{e_RewardType::Mater, wheat, asked}})), 1) << goods;
    });
}

} // namespace
