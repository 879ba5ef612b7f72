#include "server/social/guest_book.h"

#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class GuestBooks : public ServerTest
{
protected:
    GuestBooks() : owner(signIn(beNew()).at(0)), ownersKey(sessionKey), visitor(signIn(beNew("another")).at(0)) {}

    void beOwner() { std::swap(sessionKey, ownersKey); }
    int64_t write(const std::string& text, int answered = 0)
    {
        ask("bbswrite", {owner, visitor, answered, answered != 0, text});
        return reply.at("retcd");
    }
    Json notes() { return ask("bbsinfo", {owner, 1}).at(3); }
    void leave(int64_t who)
    {
        std::string socialId;
        server.change(who, [&](Account& account) { socialId = account.socialId; });
        leaveForGood(who, socialId);
    }

    int64_t owner;
    std::string ownersKey; // of whoever doesn't ask
    int64_t visitor;
};

TEST_F(GuestBooks, OnlyWritersAndOwnersTearNotesOut)
{
    EXPECT_EQ(write("Hello"), 0);
    EXPECT_NE(write(""), 0);
    EXPECT_NE(write(std::string(401, 'x')), 0);
    const Json rows = notes();
    ASSERT_EQ(rows.size(), 3u) << "two neighbours were there before";
    EXPECT_EQ(rows[0][5], "Hello");

    ask("bbsdel", {owner, rows[1][0], 0});
    EXPECT_NE(reply.at("retcd"), 0) << "a neighbour's";
    ask("bbsdel", {owner, rows[0][0], 0});
    EXPECT_EQ(notes().size(), 2u);
    beOwner();
    ask("bbsdel", {owner, rows[1][0], 0});
    EXPECT_EQ(notes().size(), 1u);
}

TEST_F(GuestBooks, TheBlockedWriteNoMore)
{
    beOwner();
    ask("bbsban", {owner, visitor});
    beOwner();
    EXPECT_NE(write("Hello"), 0);
    beOwner();
    EXPECT_EQ(ask("bbsbanlist", {owner, 0}).size(), 1u);
    EXPECT_EQ(ask("bbsbanlist", {owner, visitor}).size(), 0u);
    beOwner();
    EXPECT_EQ(write("Hello"), 0);
}

TEST_F(GuestBooks, KnowNothingOfWhoHasLeftForGood)
{
    write("Hello");
    EXPECT_EQ(notes().size(), 3u);
    leave(visitor);
    beOwner();
    EXPECT_EQ(notes().size(), 2u);
    leave(owner);

    visitor = signIn(beNew("a third"))[0];
    EXPECT_TRUE(notes().empty());
    EXPECT_NE(write("Is anybody there?"), 0);
}

TEST_F(GuestBooks, SendNobodyToATownThatIsGone)
{
    const Note answer{.writer = 100, .text = "Hello", .time = toText(utcNow())};
    server.change(visitor, [&](Account& reader) { reader.part<GuestBook>().letters[1] = {owner, answer}; });
    EXPECT_EQ(ask("bbsaddlist").size(), 1u);
    beOwner();
    leave(owner);
    beOwner();
    EXPECT_EQ(ask("bbsaddlist").size(), 0u);
}

TEST_F(GuestBooks, NeighboursLookInAndOldNotesGo)
{
    write("Hello");
    setUtcNow(utcNow() + 24h * 10);
    const size_t after = notes().size();
    EXPECT_GT(after, 15u / 2);
    EXPECT_EQ(notes().size(), after) << "the same at each call";
    setUtcNow(utcNow() + 24h * 25);
    for (int page = 1; page < 8; ++page)
    {
        const Json answer = ask("bbsinfo", {owner, page});
        for (const Json& row : answer.at(3))
            EXPECT_NE(row[5], "Hello");
    }
}

} // namespace
