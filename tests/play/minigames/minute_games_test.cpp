// The games of a minute, each played by somebody who knows how.
#include "engine/random.h"
#include "minigames/runner/runner_mini_game.h"
#include "minigames/sandwich/sandwich_mini_game.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/in_mini_game.h"

namespace
{

using namespace quillhaven;

class MinuteGames : public InMiniGame
{
protected:
    explicit MinuteGames(int event) : InMiniGame(event) {}

    void begin(const std::string& name)
    {
        events()->EnterMiniGame();
        player->wait(1.5);
        show(name + "_start");
        player->wait(3.5);
    }

    static std::string score() { return world().find("scoreLabel")->get<Label>()->text; }
};

struct SandwichStand : MinuteGames
{
    SandwichStand() : MinuteGames(7) {}

    static Ref<SandwichController> stand() { return world().first<SandwichController>(); }
};

TEST_F(SandwichStand, ServesWhatGuestsAskFor)
{
    const char* const names[] = {"Jam", "Ham", "Vegetables", "Salad"};
    begin("sandwich");
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(events()->gCurrentMiniGame) << "a play that counts is played to its end";
    const auto first = stand()->Order();
    player->tap(std::string("gSandwichController/") + names[(size_t(first[0]) + 1) % 4]);
    player->wait(0.1);
    show("wrong");
    player->wait(1);
    EXPECT_EQ(score(), "0");
    for (int served = 0; served < 5; ++served)
    {
        for (const eSandwichIngredient kind : std::vector(stand()->Order()))
        {
            if (served == 1) // by key
                player->game.input.pressLetter("zxnm"[size_t(kind)]);
            else
                player->tap(std::string("gSandwichController/") + names[size_t(kind)]);
            player->wait(0.15);
        }
        if (served == 0)
            show("served");
        player->wait(0.6);
    }
    EXPECT_EQ(score(), "50");
    player->tap(std::string("gSandwichController/") + names[size_t(stand()->Order()[0])]);
    player->wait(0.2);
    show("sandwich");
    player->waitToSee("Time's up!", 60);
    player->pressBack(); // the result is on its way
    confirmResult();
    EXPECT_EQ(events()->CurrentMiniGameRankPoint, 50);
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();
}

struct CountryRun : MinuteGames
{
    CountryRun() : MinuteGames(6) {}

    static Ref<RunnerPlayer> runner() { return world().first<RunnerPlayer>(); }
    static bool isSomethingInTheWay()
    {
        const auto strip = world().find("gMoveGroupTrf");
        return std::ranges::any_of(strip->children(), [&](const Ref<Object>& ground) {
            const auto obstacle = ground->child("TestObstacle");
            const float away = obstacle ? strip->parent()->toLocal(obstacle->worldPosition()).x : 0;
            return away > 0 && away < 1.6;
        });
    }
    void waitForEnd()
    {
        const auto isOver = [this] { return player->sees("Oh no!") || player->sees("Time's up!"); };
        player->waitUntil(isOver, 65, "the end");
    }
};

TEST_F(CountryRun, EndsWhereTheRunnerStumblesOrTheTimeIsUp)
{
    seedRandom(1); // something is in the way
    begin("run");
    player->wait(0.5);
    show("run");
    waitForEnd(); // nobody jumps
    show("fall");
    confirmResult();
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();

    begin("run");
    player->waitUntil(isSomethingInTheWay, 60, "something in the way");
    player->tap("gRunnerController");
    player->wait(0.5);
    show("jump");
    EXPECT_GT(runner()->Height(), 4);
    player->game.input.pressLetter('q');
    player->wait(0.25);
    EXPECT_GT(runner()->Height(), 7);
    player->tap("gRunnerController"); // there is no third jump
    player->wait(0.2);
    EXPECT_LT(runner()->Height(), 6);
    waitForEnd();
    confirmResult();
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 3);
}

} // namespace
