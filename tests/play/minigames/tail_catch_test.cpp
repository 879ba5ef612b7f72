// Follow the leader, played by somebody who always takes the shortest free way to the next friend.
#include <deque>

#include "engine/random.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/tail_catch_tables.h"
#include "minigames/tailcatch/tail_catch.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/in_mini_game.h"
#include "town/people/figures.h"

namespace
{

using namespace quillhaven;
using Way = TailCatch::Direction;
using Spot = TailCatch::Cell;

class TailCatching : public InMiniGame
{
protected:
    static constexpr int chase = 5;

    TailCatching() : InMiniGame(chase, 0) {}

    static Ref<TailCatch> game() { return world().first<TailCatch>(); }

    void play(int step, const std::vector<eMiniItem>& items = {})
    {
        events()->CurrentMiniGameStep = step;
        choose(items);
        engine::seedRandom(uint64_t(step));
        enterGame();
    }

    void swipe(Way way)
    {
        const vec2 from{640, 360}, direction = TailCatch::WayOf(way) * vec2(60, -60);
        auto& input = player->game.input;
        input.press(leftButton, from);
        player->wait(0.01);
        input.move(leftButton, from + direction);
        player->wait(0.01);
        input.release(leftButton, from + direction);
        player->wait(0.01);
    }

    // Towards the nearest friend; without a way to anybody, wherever it is free.
    static Way next()
    {
        constexpr Way ways[]{Way::Up, Way::Down, Way::Left, Way::Right};
        std::deque<std::pair<Spot, Way>> open;
        std::vector<Spot> seen;
        const auto look = [&](Spot from, std::optional<Way> first) {
            for (const Way way : ways)
            {
                const Spot to = from + Spot(TailCatch::WayOf(way));
                if (std::ranges::count(seen, to) || !game()->CanStepTo(to))
                    continue;
                seen.push_back(to);
                open.emplace_back(to, first.value_or(way));
            }
        };
        look(game()->Snake().front(), {});
        const Way any = open.empty() ? game()->Heading() : open.front().second;
        for (; !open.empty(); open.pop_front())
        {
            const auto [at, first] = open.front();
            for (const auto& friendly : game()->Standing())
                if (friendly.blockIdx == at)
                    return first;
            look(at, first);
        }
        return any;
    }

    void goOn()
    {
        const auto isMet = [](const auto& friendly) { return friendly.blockIdx == game()->Snake().front(); };
        if (game()->IsNear() && std::ranges::none_of(game()->Standing(), isMet) && next() != game()->Heading())
            swipe(next());
        player->wait(0.02);
    }

    static Way leaderLooks()
    {
        const auto figure = game()->object().getBelow<FigurePart>().front()->object().parent();
        const vec3 ahead = figure->angles();
        return TailCatch::DirectionOf({std::sin(glm::radians(ahead.y)), std::cos(glm::radians(ahead.y))});
    }

    void playToTheEnd()
    {
        while (!game()->IsOver())
            goOn();
    }
};

TEST_F(TailCatching, LastsUntilTheTimeIsUpOrSomebodyFalls)
{
    play(1);
    show("start");
    EXPECT_EQ(leaderLooks(), game()->Heading()) << "before they set out";
    player->waitToSee("Swipe", 10);
    player->wait(0.2);
    show("swipe");
    playToTheEnd();
    EXPECT_GT(game()->Snake().size(), 4u);
    player->wait(0.7);
    show("fallen");
    confirmResult();
    EXPECT_GE(events()->CurrentMiniGameRankPoint, 40);
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();

    play(6, {eMiniItem::TAIL_CUT, eMiniItem::TIME_PLUS, eMiniItem::DOUBLE_CLOVER});
    player->waitUntil([] { return game()->IsRunning(); }, 20, "the start");
    while (game()->Snake().size() < 5 && !game()->IsOver())
        goOn();
    show("long");
    ASSERT_FALSE(game()->IsOver());
    tap("tailCutBtn");
    player->waitUntil([] { return game()->Snake().size() < 5; }, 1, "the others to leave");
    playToTheEnd();
    confirmResult();
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::TIME_PLUS).itemHaveCount, 0);
}

// Time passes for them, too: they can't begin again for ever.
TEST_F(TailCatching, EndsForWhoIsStillLearning)
{
    play(1);
    player->waitToSee("Swipe", 10);
    player->waitUntil([] { return game()->IsOver(); }, tailCatchDataList.first().gameTime + 5, "the end");
    confirmResult();
}

TEST_F(TailCatching, GoesOnAfterTheLastPrize)
{
    comeBackAfterTheLastPrize();
    const int before = events()->CurrentMiniGameRankPoint;
    play(events()->CurrentMiniGameStep, {eMiniItem::TAIL_CUT, eMiniItem::DOUBLE_CLOVER});
    player->wait(1.2);
    show("double clover");
    player->waitUntil([] { return game()->IsRunning(); }, 20, "the start");
    EXPECT_EQ(world().find("clovers")->child("icon")->get<Sprite>()->spriteName, "item_clover");
    show("after the last prize");
    playToTheEnd();
    player->tap("tailCutBtn"); // too late
    confirmResult();
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::TAIL_CUT).itemHaveCount, 1);
    EXPECT_GT(events()->CurrentMiniGameRankPoint, before);
    expectAgreement();
}

} // namespace
