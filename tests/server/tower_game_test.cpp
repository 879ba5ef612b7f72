/*
 * Checks how a game of building floors is counted, stored and paid. Floors are told by
 * "minigamesave" and paid by "minigamereward"; tower() asks for the state anew each time it is
 * called. The tests open with tower(Plays) for the sake of that request and drop its value.
 */
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class TowerOfBricks : public ServerTest
{
protected:
    TowerOfBricks() { signIn(beNew()); }

    enum // what "minigameinfo" tells, by position
    {
        Plays = 0,
        Level = 2,
        Paid = 3,
        Top = 11,
        InTown = 12,
    };
    Json tower(int what) { return ask("minigameinfo").at(size_t(what)); }
    int64_t codeOf(const std::string& mode, const Json& data)
    {
        ask(mode, data);
        return reply.at("retcd");
    }
};

TEST_F(TowerOfBricks, PaysEachFloorOnceAndNoneThatIsNotBuilt)
{
    tower(Plays);
    ask("minigamesave", {"", 1, 45, 3});
    // A refused list pays nothing of what it names: floors 2 and 1 can still be paid after this
    // one.
    EXPECT_EQ(codeOf("minigamereward", {"", {3, 2, 1}}), Reply::Refused);
    EXPECT_EQ(codeOf("minigamereward", {"", {1, 1}}), Reply::Refused);
    EXPECT_EQ(ask("minigamereward", {"", {2, 1}}).size(), 2u);
    EXPECT_EQ(codeOf("minigamereward", {"", {2}}), Reply::Refused);
    EXPECT_EQ(codeOf("minigamesave", {"", 1, 101, 2}), Reply::Refused) << "a floor of the next level";
    EXPECT_EQ(tower(Paid), 2);
}

TEST_F(TowerOfBricks, CountsAGameOnceThoughItIsToldTwice)
{
    tower(Plays);
    for (const int floor : {2, 14})
        ask("minigamesave", {"", 1, floor, 3});
    // Plays falls as games are played: it is 3 on a new day, and two reports of one game take one.
    EXPECT_EQ(tower(Plays), 2);
    EXPECT_EQ(codeOf("minigamecash", {"", 1, 1}), Reply::Refused) << "the second price comes after the first";
    EXPECT_EQ(codeOf("minigamecash", {"", 1, 0}), Reply::Good);
    ask("minigamesave", {"", 1, 17, 3}); // it went on
    EXPECT_EQ(tower(Plays), 2);
}

TEST_F(TowerOfBricks, KeepsUnpaidFloorsOverNight)
{
    tower(Plays);
    ask("minigamecfloor", {"", 100});
    setUtcNow(utcNow() + 24h);
    EXPECT_EQ(tower(Top), 100);
    EXPECT_EQ(tower(Plays), 3);
    // Paying the fifth floor completes the level, which lets the tower grow from 100 to 101.
    ask("minigamereward", {"", {5, 4, 3, 2, 1}});
    EXPECT_EQ(tower(Level), 2);
    EXPECT_EQ(tower(Top), 101);
    EXPECT_EQ(tower(InTown), 101);
}

} // namespace
