#include "server/guild/chatter.h"

#include <gtest/gtest.h>

#include "server/game_tables.h"

using namespace quillhaven;

namespace
{

const Folder chatTables("content/tables");

class GuildChatter : public testing::Test
{
protected:
    GuildChatter()
    {
        setUtcNow(readInstant("261224100000"));
        joinGuild(player, standingGuilds(chatTables).front());
        letMembersTalk(player, chatTables);
    }

    void hear(eChatType kind, const std::string& data)
    {
        hearPlayer(player, chatTables, {.who = player.guid, .data = data, .kind = int(kind)});
    }

    void pass(Duration time)
    {
        setUtcNow(utcNow() + time);
        letMembersTalk(player, chatTables);
    }

    const std::vector<GuildLine>& lines() { return player.part<GuildChat>().lines; }

    Account player{.guid = 1001, .nickname = "Robin"};
};

TEST_F(GuildChatter, WelcomesAnswersAndMisses)
{
    const size_t before = lines().size();
    EXPECT_GT(before, 0u) << "they talk, whoever comes";
    hear(eChatType::ENTER_GUILD, "Robin");
    pass(4s);
    ASSERT_EQ(lines().size(), before + 1) << "typing takes a while";
    pass(1s);
    ASSERT_EQ(lines().size(), before + 2);
    EXPECT_NE(lines().back().who, player.guid);

    hear(eChatType::NORMAL, "Hello!");
    hear(eChatType::NORMAL, "Is anybody there?");
    pass(5s);
    EXPECT_EQ(lines().size(), before + 5) << "one answer to both";
    pass(5s);
    EXPECT_EQ(lines().size(), before + 5);

    const int64_t leaving = player.part<Guild>().members.back();
    sendAway(player.part<Guild>(), leaving);
    hear(eChatType::TRADE_HELP_DELETE, std::to_string(leaving));
    EXPECT_EQ(lines().back().kind, int(eChatType::EXIT_GUILD));
    pass(5s);
    const std::string name = findNeighbour(leaving, chatTables)->name.eng;
    EXPECT_NE(lines().back().data.find(name), std::string::npos) << lines().back().data;
}

TEST_F(GuildChatter, OnlyTakesWhatPlayersMaySay)
{
    const size_t before = lines().size();
    hear(eChatType::RAID_START, "");
    hear(eChatType(-1), "");
    hear(eChatType::NORMAL, std::string(10'000, 'a'));
    EXPECT_EQ(lines().size(), before);
}

TEST_F(GuildChatter, GoesOnForDaysWithoutRepeatingItself)
{
    std::map<int64_t, std::string> last;
    std::set<int> kinds;
    int64_t heard = 0;
    for (int hours = 0; hours < 24 * 8; hours += 4)
    {
        pass(4h);
        for (const GuildLine& line : lines())
        {
            if (line.number <= heard)
                continue;
            heard = line.number;
            kinds.insert(line.kind);
            if (line.kind == int(eChatType::NORMAL))
                EXPECT_NE(std::exchange(last[line.who], line.data), line.data);
        }
    }
    EXPECT_EQ(last.size(), player.part<Guild>().members.size()) << "everybody has spoken";
    for (const eChatType kind : {eChatType::MARATHON_COMPETITION, eChatType::ROWING_COMPETITION,
                                 eChatType::COMPETITION_OFF, eChatType::RAID_START, eChatType::RAID_END})
        EXPECT_TRUE(kinds.contains(int(kind))) << int(kind);
}

// Each has their own words, in both languages.
TEST(GuildTalk, IsWrittenForEverybody)
{
    std::set<std::string> words;
    std::set<int64_t> people;
    for (const Json& row : tableRows(chatTables, "server/guild_talk.json", "members"))
    {
        people.insert(row.at("who").get<int64_t>());
        for (const char* kind : {"welcome", "answers", "chat"})
            for (const Json& text : row.at(kind))
                for (const char* language : {"eng", "kor"})
                    EXPECT_TRUE(words.insert(text.at(language)).second) << text;
    }
    for (const Neighbour& who : neighbours(chatTables))
        EXPECT_TRUE(people.contains(who.guid)) << who.name.eng;
}

} // namespace
