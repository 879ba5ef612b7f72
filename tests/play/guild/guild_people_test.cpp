#include "guild/guild_requests.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_master_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/people/ui_panel_guild_search_script.h"
#include "tests/play/bad_day.h"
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
        if (player->sees("The guilds are racing!")) // which they hear once
            tap("Find a guild");
        player->wait(1);
    }

    static const Object& rowOf(int64_t member)
    {
        for (const auto& row : OpenScreen<UIPanelGuildMemberScript>()->object().getBelow<GuildMemberVItem>())
            if (row->Shown().userid == member)
                return row->object();
        throw std::runtime_error("no such member");
    }

    void type(const std::string& field, const std::string& text)
    {
        tap(field);
        player->game.input.type(text);
        player->wait(0.2);
    }
};

TEST_F(InGuild, MembersWereHereWhenTheyLastDidSomething)
{
    const auto seen = [this] {
        DBSend_GuildMList();
        player->wait(1);
        std::map<int64_t, std::string> words;
        for (const s_GuildMListData& member : guild()->guildMListData)
            words[member.userid] = member.connectDay;
        return words;
    };
    const int64_t somebody = seen().begin()->first;
    server.change(me,
                  [=](Account& account) { account.part<Guild>().deeds[somebody].last = toText(utcNow() - 7 * 3600s); });
    EXPECT_EQ(seen()[somebody], "7h ago");
    server.change(me, [=](Account& account) {
        say(account, Folder("content/tables"), somebody, eChatType::NORMAL, "Soup is ready!");
    });
    EXPECT_EQ(seen()[somebody], "just now");
}

TEST_F(InGuild, WhoeverDoesMostIsAskedToLeadOnce)
{
    const auto grade = [this] { return GuildGrade(guild()->userGuildData.userGrade); };
    changeAccount([](Account& account) {
        Guild& own = account.part<Guild>();
        own.joined = toText(utcNow() - 8 * 24h);
        own.seen = toText(utcNow() - 2min);
        own.deeds[account.guid].helps = 500;
    });
    enter();
    player->waitToSee("The guild is yours to lead", 30);
    show("guild_new_master");
    tap("To the hall");
    EXPECT_EQ(grade(), GuildGrade::Master);

    changeAccount([](Account& account) { std::swap(account.part<Guild>().master, account.part<Guild>().subMaster); });
    setUtcNow(utcNow() + 2min);
    enter();
    EXPECT_EQ(grade(), GuildGrade::SubMaster) << "who has given it up";
}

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
    tap("gMyGuildHistoryBtn");
    player->wait(1);
    show("guild_medals");
    EXPECT_EQ(guild()->gHistoryDataList.size(), 5u);
    tap("gExitBtn");
    tap("guildOutBtn");
    EXPECT_TRUE(player->sees("You could join again after 10m 0s."));
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    closeAll();
    enterHouse();
    tap("joinBtn");
    EXPECT_TRUE(player->sees("You can join again in"));
    closeAll();

    // Others think about it.
    pass(11min);
    enterHouse();
    const auto slate = OpenScreen<UIPanelGuildSearchScript>()->object().getBelow<GuildSearchPrefabScript>().at(3);
    player->tap(*slate->object().child("joinBtn"));
    player->wait(0.5);
    tap("button");
    EXPECT_TRUE(player->sees("They will think about it."));
    closeAll();
    pass(2min);
    player->waitToSee("They have let you in!", 70);
    closeAll();
    enterHouse();
    EXPECT_EQ(guild()->userGuildData.guildIndex, slateClub);
    server.change(me, [](Account& account) {
        EXPECT_EQ(account.part<GuildChat>().lines.back().kind, int(eChatType::ENTER_GUILD)) << "the others know";
    });
}

TEST_F(WithoutGuild, FoundOneAndLeadIt)
{
    constexpr int joinAGuild = 905;
    takeOn(joinAGuild);
    const int64_t before = gold();
    enterHouse();
    tap("guildMakeBtn");
    type("guildMakeObj/input", "Fullhouse");
    tap("guildMakeObj/searchBtn");
    EXPECT_TRUE(player->sees("That name is taken."));
    player->pressBack();
    player->wait(1);
    type("guildMakeObj/input", "s");
    tap("guildMakeObj/searchBtn");
    show("guild_make");
    tap("goldBtn");
    player->wait(1);
    show("guild_made");
    EXPECT_EQ(gold(), before - 1000);
    EXPECT_EQ(guild()->userGuildData.userGrade, int(GuildGrade::Master));
    EXPECT_EQ(doneFor(joinAGuild), 1);
    closeAll();

    // Somebody knocks.
    pass(2min);
    enterHouse();
    tap("memberListBtn");
    player->wait(1);
    ASSERT_EQ(guild()->guildMListData.size(), 3u);
    tap("approveBtn");
    player->wait(1);
    ASSERT_EQ(guild()->userGuildData.guildMember, 2);
    const int64_t newcomer = guild()->guildMListData.back().userid;
    player->tap(rowOf(newcomer));
    player->wait(0.5);
    show("guild_member_actions");
    tap("gradeUpBtn");
    show("guild_promotion");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(guild()->guildMListData.back().usergrade, int(GuildGrade::SubMaster));
    player->tap(rowOf(newcomer));
    player->wait(0.5);
    tap("dropBtn");
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildMember, 1);
    closeAll();

    enterHouse();
    tap("councilBtn");
    player->wait(1);
    player->tap(OpenScreen<UIPanelGuildMasterScript>()->object().getBelow<Toggle>().at(1)->object());
    player->wait(1);
    show("guild_log");
    EXPECT_TRUE(player->sees("has founded the guild."));
    closeAll();
    expectAgreement();
}

TEST_F(WithoutGuild, HandOutPlacesUntilTheirOwnIsGone)
{
    constexpr size_t members = 3, deputy = 1, member = 2; // tabs and buttons
    changeAccount([](Account& account) { foundGuild(account, {.name = "Ink", .members = {102, 103}}); });
    enter();
    enterHouse();
    tap("councilBtn");
    const auto council = OpenScreen<UIPanelGuildMasterScript>();
    const auto buttonOf = [&](int64_t who, const std::string& button) {
        const auto& shown = guild()->guildUserRankAllData;
        const auto place = std::ranges::find(shown, who, &s_GuildListData::id) - shown.begin();
        return council->object().getBelow<GuildMasterListPrefabScript>().at(size_t(place))->object().child(button);
    };
    const auto touch = [&](int64_t who, const std::string& button) {
        player->tap(*buttonOf(who, button));
        player->wait(0.5);
    };
    const auto give = [&](int64_t who, size_t place) {
        touch(who, "okBtn");
        player->tap(*world().find("gradeButton")->child(place));
        player->wait(0.5);
        tap("OK");
        player->wait(1);
    };
    player->tap(council->object().getBelow<Toggle>().at(members)->object());
    player->wait(1);
    touch(103, "cancleBtn");
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->guildUserRankAllData.size(), 2u);

    give(me, deputy);
    server.change(me, [this](Account& account) {
        EXPECT_EQ(account.part<Guild>().master, 102);
        EXPECT_EQ(account.part<Guild>().subMaster, me);
    });
    EXPECT_FALSE(buttonOf(102, "cancleBtn")->get<Button>()->enabled()) << "nobody expels the master";
    give(me, member);
    EXPECT_FALSE(FindOpenPanel(e_UiPanel_GuildMaster));
    EXPECT_FALSE(world().find("councilBtn"));
}

TEST_F(WithoutGuild, LeaveTheirOwnAndEarnItBack)
{
    constexpr int64_t deputy = 103;
    changeAccount([](Account& account) {
        foundGuild(account, {.name = "Ink", .joinLevel = 40, .subMaster = deputy, .members = {102, deputy, 104}});
    });
    enter();
    enterHouse();
    tap("guildOutBtn");
    show("guild_master_leaves");
    EXPECT_TRUE(player->sees("Whoever stays will lead the guild."));
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildIndex, 0);
    server.change(me, [](Account& account) {
        foundGuild(account, {.name = "Quill"});
        EXPECT_NE(account.part<Guild>().number, account.guid) << "that is the other one's";
        leaveGuild(account, Folder("content/tables"));
    });

    pass(21min);
    enterHouse();
    show("guild_former_own");
    EXPECT_TRUE(player->sees("Ink"));
    EXPECT_TRUE(player->sees(findNeighbour(deputy, Folder("content/tables"))->name.eng)) << "leads it";
    EXPECT_FALSE(player->sees("Quill")) << "nobody is there";
    tap("joinBtn");
    tap("button");
    player->wait(1);
    EXPECT_EQ(guild()->userGuildData.guildName, "Ink");
    EXPECT_EQ(guild()->userGuildData.guildMember, 4);
    EXPECT_FALSE(guild()->userGuildData.IsLed());

    changeAccount([=](Account& account) {
        Guild& own = account.part<Guild>();
        EXPECT_EQ(own.master, deputy);
        own.joined = toText(utcNow() - 8 * 24h);
        own.seen = toText(utcNow() - 2min);
        own.deeds[account.guid].helps = 500;
    });
    enter();
    EXPECT_EQ(guild()->userGuildData.userGrade, int(GuildGrade::Master));
}

TEST_F(WithoutGuild, TakeTheirNoticeDown)
{
    changeAccount([](Account& account) { foundGuild(account, {.name = "Ink", .notice = "Soup at six"}); });
    enter();
    enterHouse();
    EXPECT_TRUE(player->sees("Soup at six"));
    tap("inputInfo");
    player->type(std::string(11, '\b'));
    tap("memberListBtn");
    player->wait(1);
    player->pressBack();
    player->wait(1);
    tap("infoSendBtn");
    EXPECT_TRUE(player->sees("Saved."));
    server.change(me, [](Account& account) { EXPECT_EQ(account.part<Guild>().notice, ""); });
}

TEST_F(InGuild, IsCalledWhatItIsCalledByWhoeverHasLeftItInAnotherLanguage)
{
    server.change(me, [](Account& account) {
        const Folder tables("content/tables");
        account.language = "KO";
        leaveGuild(account, tables);
        EXPECT_EQ(findGuildAround(account, earlyBirds, tables)->name.kor,
                  findStandingGuild(earlyBirds, tables)->name.kor);
    });
}

TEST_F(InGuild, SpeaksTheLanguageOfWhoeverChangesTheirs)
{
    const StandingGuild& birds = *findStandingGuild(earlyBirds, Folder("content/tables"));
    const s_UserGuildData& known = guild()->userGuildData;
    server.change(me, [](Account& account) { account.language = "KO"; });
    DBSend_GetUserGuildData(GuildDataFor::Town);
    player->wait(1);
    EXPECT_EQ(known.guildName, birds.name.kor);
    EXPECT_EQ(known.guildNotice, birds.notice.kor);

    server.change(me, [](Account& account) {
        account.language = "EN";
        account.part<Guild>().notice = "Soup!";
    });
    DBSend_GetUserGuildData(GuildDataFor::Town);
    player->wait(1);
    EXPECT_EQ(known.guildName, birds.name.eng);
    EXPECT_EQ(known.guildNotice, "Soup!");
}

using FoundingOnABadDay = OnABadDay<WithoutGuild>;
TEST_P(FoundingOnABadDay, CostsWhatItCosts)
{
    const int64_t before = gold();
    enterHouse();
    tap("guildMakeBtn");
    type("guildMakeObj/input", "Ink");
    tap("guildMakeObj/searchBtn");
    spoil([&] { tap("goldBtn"); });
    enter();
    EXPECT_EQ(gold(), before - (guild()->userGuildData.guildIndex != 0 ? 1000 : 0));
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Asking, FoundingOnABadDay, badDaysOf("createguild"));

} // namespace
