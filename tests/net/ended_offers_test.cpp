// What the game has booked before it was answered, and the server says that it is over.
#include "core/session.h"
#include "net/db_send_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

Sequence tearDown(int castle)
{
    const PostDataMaker which{castle};
    co_await Send("castledel", which);
}

using EndedOffers = InTown;

TEST_F(EndedOffers, AreUndoneByWhoeverBookedThem)
{
    expectRefused("addfriend");
    const std::pair<std::string, const char*> judgedByAll{"castledel", "That has just ended"},
        withCodesOfItsOwn{"addfriend", "They have moved away"};
    for (const auto& [mode, told] : {judgedByAll, withCodesOfItsOwn})
    {
        SCOPED_TRACE(mode);
        int booked = 1;
        server.faults.play(returnCode(offerEnded), mode, 1);
        SendInTurn(mode, {1}).IfEnded([&booked] { --booked; });
        player->waitToSee(told);
        EXPECT_EQ(booked, 0);
        closeAll();
        server.faults.play(returnCode(0), mode, 1);
        SendInTurn(mode, {1}).IfEnded([&booked] { --booked; });
        player->wait(1);
        EXPECT_EQ(booked, 0);
    }
}

TEST_F(EndedOffers, KeepNobodyWaiting)
{
    server.faults.play(returnCode(offerEnded), "castledel", 1);
    const Running waiting = WithSession().start(tearDown(1));
    EXPECT_TRUE(waiting.lasts());
    player->waitToSee("That has just ended");
    EXPECT_FALSE(waiting.lasts());
}

} // namespace
