#include "core/town_news.h"

#include <algorithm>
#include <random>

#include "net/db_send_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

TEST(TownNews, WhatComesFirstIsAskedFor)
{
    for (const TownQuestion& each : TownNews::all())
        for (const std::string_view other : each.after)
            EXPECT_TRUE(std::ranges::any_of(TownNews::all(),
                                            [&](const TownQuestion& one) {
                                                return one.mode == other && one.of != TownOf::Friend &&
                                                       one.onceBuilt <= each.onceBuilt;
                                            }))
                << each.mode << " waits for " << other;
}

struct TownNewsInTown : InTown
{
    TownNewsInTown()
        : InTown([](Account& account) {
              account.level = 20;
              account.materials = {{wheat, 7}, {egg, 2}};
          })
    {}

    // Questions come in the order in which sources are linked, and answers in that of the questions.
    static void shuffle(unsigned seed)
    {
        auto& all = const_cast<std::vector<TownQuestion>&>(TownNews::all());
        std::ranges::shuffle(all, std::mt19937(seed));
    }
};

TEST_F(TownNewsInTown, ComeInAFewTurnsAndInAnyOrder)
{
    for (const unsigned seed : {1, 2})
    {
        SCOPED_TRACE(seed);
        shuffle(seed);
        player.reset();
        player = begin();
        int turns = 0; // between two frames the game hears all that it has asked for
        const auto isOpen = [&] {
            turns += player->game.http.busy();
            return isTownPlayed();
        };
        player->waitUntil(isOpen, 60, "the town");
        EXPECT_LE(turns, 12);
        player->wait(1);
        expectAgreement();
        EXPECT_EQ(takeReports(), std::vector<std::string>{});
    }
}

TEST_F(TownNewsInTown, WhatHasEndedKeepsNobodyWaiting)
{
    for (const char* mode : {"mybank", "inninfo", "minigameinfo"})
        server.faults.play(returnCode(offerEnded), mode, 1);
    player.reset();
    player = begin();
    player->waitUntil(isTownPlayed, 60, "the town");
}

} // namespace
