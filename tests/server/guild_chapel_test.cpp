#include "server/guild/hall.h"
#include "tests/server/server_test.h"

using namespace quillhaven;

namespace
{

class GuildChapel : public ServerTest
{
protected:
    GuildChapel()
    {
        server.change(
            me, [](Account& account) { joinGuild(account, standingGuilds(engine::Folder("content/tables")).front()); });
    }

    const int64_t me = signIn(beNew()).at(0);
};

// The others give, too: until the player does, the good that they were told of may have come together, and the last
// blessing with it.
TEST_F(GuildChapel, TakesWhatItHasAskedFor)
{
    std::set<int> asked;
    for (int day = 0; day < 12; ++day)
    {
        const int material = ask("donateinfo", {me, 1}).at(2).at(0).at(0);
        asked.insert(material);
        setUtcNow(utcNow() + 22h);
        server.change(me, [=](Account& account) { account.materials[material] = 100; });
        ask("donate", {me, 1, 1});
        ASSERT_EQ(reply.value("retcd", -1), 0);
        server.change(me, [=](Account& account) { EXPECT_EQ(account.materials[material], 99) << day; });
    }
    EXPECT_GT(asked.size(), 1u);
}

TEST_F(GuildChapel, GoesOnWhenTheClockWasAhead)
{
    const Instant today = utcNow();
    const auto givers = [this] { return ask("donateinfo", {me, 1}).at(3).size(); };
    setUtcNow(today + 200h);
    EXPECT_GT(givers(), 0u);
    setUtcNow(today);
    EXPECT_EQ(givers(), 0u);
    setUtcNow(today + 48h);
    EXPECT_GT(givers(), 0u);
}

} // namespace
