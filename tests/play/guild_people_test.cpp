#include "guild/people/ui_panel_guild_make_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/ui_panel_guild_main_script.h"
#include "tests/play/in_guild.h"
#include "town/views/unit_taps.h"

using namespace quillhaven;

namespace
{

struct WithoutGuild : InGuild
{
    WithoutGuild() : InGuild(0) {}

    void enterHouse()
    {
        AnswerTap(town()->GetUnitOfType(FIELD_GUILD));
        player->wait(1);
    }

    void type(const std::string& field, const std::string& text)
    {
        tap(field);
        player->game.input.type(text);
        player->wait(0.2);
    }
};

TEST_F(WithoutGuild, JoinAndLeave)
{
    enterHouse();
    EXPECT_TRUE(player->sees("The Early Birds"));
    show("guild_search");
    tap("joinBtn");
    show("guild_join_popup");
    tap("button");
    player->wait(1);
    EXPECT_TRUE(player->sees("Welcome! A chair is yours."));
    EXPECT_EQ(guild()->userGuildData.guildIndex, earlyBirds);
    closeAll();

    enterHouse();
    tap("memberListBtn");
    player->wait(1);
    show("guild_members");
    EXPECT_EQ(guild()->guildMListData.size(), 13u);
    closeAll();

    enterHouse();
    tap("guildOutBtn");
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    closeAll();
    enterHouse();
    tap("joinBtn");
    EXPECT_TRUE(player->sees("You can join again in 9 min"));
}

TEST_F(WithoutGuild, FoundOneAndLeadIt)
{
    const int64_t before = gold();
    enterHouse();
    tap("guildMakeBtn");
    type("guildMakeObj/input", "Ink");
    tap("guildMakeObj/searchBtn");
    player->wait(1);
    show("guild_make");
    tap("goldBtn");
    player->wait(1);
    show("guild_made");
    EXPECT_EQ(gold(), before - 1000);
    EXPECT_EQ(guild()->userGuildData.userGrade, int(GuildGrade::Master));
    closeAll();

    pass(2min);
    enterHouse();
    tap("memberListBtn");
    player->wait(1);
    ASSERT_EQ(guild()->guildMListData.size(), 3u);
    tap("approveBtn");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildMember, 2);
    show("guild_askers");
    closeAll();
    enterHouse();
    tap("councilBtn");
    player->wait(1);
    show("guild_council");
    closeAll();
    expectAgreement();
}

} // namespace
