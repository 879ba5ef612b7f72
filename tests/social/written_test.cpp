#include "server/social/written.h"

#include "server/guild/hall.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

TEST(WrittenText, HasNoSignsThatNobodySees)
{
    const struct
    {
        std::string_view written, read;
    } cases[] = {
        {"Turnips first.", "Turnips first."},
        {"딜리 ♥ 🐄 “Muh”", "딜리 ♥ 🐄 “Muh”"},
        {"two\nlines\tand\x07 a bell", "twolinesand a bell"},
        {"\u202eturned round\u202c", "turned round"},
    };
    for (const auto& [written, read] : cases)
        EXPECT_EQ(readable(written), read);
}

class NamesTest : public ServerTest
{
protected:
    const int64_t me = signIn(beNew()).at(0);
};

TEST_F(NamesTest, AreAsTheGameLetsAnybodyWriteThem)
{
    const std::string far(1'000'000, 'x');
    server.change(me, [](Account& account) { account.gold = 10'000; });
    for (const std::string& none : {std::string(), std::string(" "), std::string("   "), std::string("I !"), far})
    {
        ask("nickswap", {me, none});
        EXPECT_NE(reply.at("retcd"), 0) << none.substr(0, 9);
        ask("createguild", {me, none, 1, 1, 10, "EN", "Hello"});
        EXPECT_NE(reply.at("retcd"), 0) << none.substr(0, 9);
    }
    EXPECT_EQ(ask("nickswap", {me, "Ink\nwell "}).at(0), "Inkwell");

    ask("createguild", {me, "Ink", 1, 1, 10, "EN", far});
    EXPECT_NE(reply.at("retcd"), 0);
    ask("createguild", {me, "Ink", 99, 7, 1'000'000, "EN", "Hello"});
    server.change(me, [&](Account& account) {
        const Guild& guild = account.part<Guild>();
        EXPECT_EQ(account.nickname, "Inkwell");
        EXPECT_EQ((std::array{guild.mark, guild.joinType, guild.joinLevel}), (std::array{7, 2, 100}));
    });
}

} // namespace
