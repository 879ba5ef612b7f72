#include <gtest/gtest.h>

#include "engine/classes.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

using Steps = std::vector<std::string>;

struct Actor : Component
{
    Steps steps;
    Running slot;

    Sequence Walk(std::string name)
    {
        steps.push_back(name + " begins");
        co_await nextFrame();
        steps.push_back(name + " walks");
        co_await seconds(0.25);
        steps.push_back(name + " arrives");
    }

    Sequence Visit()
    {
        co_await Walk("guest");
        const auto open = [this] { return doorOpen; };
        co_await until(open);
        steps.push_back("inside");
    }

    Sequence Stumble()
    {
        co_await nextFrame();
        throw std::runtime_error("a stone");
    }

    Sequence StopMyself()
    {
        slot.stop();
        steps.push_back("goes on to the next wait");
        co_await nextFrame();
        steps.push_back("never");
    }

    Sequence WaitFor(double length, bool real)
    {
        const TimeWait wait(length, real);
        co_await wait;
        steps.push_back(real ? "real" : "game");
    }

    Sequence AtFrameEnd()
    {
        co_await frameEnd();
        steps.push_back("drawn");
    }

    void on_late_update() override { steps.push_back("late"); }

    bool doorOpen = false;
};

class SequenceTest : public testing::Test
{
protected:
    Steps frame(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
            game.frame(0.1);
        Steps steps = std::exchange(actor.steps, {});
        std::erase(steps, "late");
        return steps;
    }

    Runtime game{{}};
    Object& stage = world().create("stage");
    Actor& actor = stage.add<Actor>();
};

TEST_F(SequenceTest, RunsAtOnceToItsFirstWaitAndThenStepByStep)
{
    actor.start(actor.Visit());
    EXPECT_EQ(actor.steps, Steps{"guest begins"});
    frame();
    EXPECT_EQ(frame(2), Steps{}); // 0.2 s after the walk began
    EXPECT_EQ(frame(), Steps{"guest arrives"});
    actor.doorOpen = true;
    EXPECT_EQ(frame(), Steps{"inside"});
    EXPECT_EQ(game.sequences.count(), 0u);
}

TEST_F(SequenceTest, WaitsThatAreOverAtOnceDoNotFillTheStack)
{
    struct Porter : Actor
    {
        Sequence Carry(int sacks)
        {
            const auto open = [this] { return doorOpen; };
            for (int i = 0; i < sacks; ++i)
                co_await until(open);
            steps.push_back("done");
        }
    };
    Porter& porter = stage.add<Porter>();
    porter.doorOpen = true;
    porter.start(porter.Carry(300'000));
    EXPECT_EQ(porter.steps, Steps{"done"});
}

TEST_F(SequenceTest, EndsWithItsObjectForGood)
{
    const auto begin = [this] {
        actor.start(actor.Walk("a"));
        actor.steps.clear();
    };
    begin();
    actor.setEnabled(false); // the component alone: goes on
    EXPECT_EQ(frame(), Steps{"a walks"});
    stage.setActive(false);
    stage.setActive(true);
    EXPECT_EQ(frame(5), Steps{});
    begin();
    stage.destroy();
    EXPECT_EQ(game.sequences.count(), 0u);
    game.frame(0.1);
}

TEST_F(SequenceTest, TheEndOfOneMayDestroyTheOwnerOfAnother)
{
    struct Rival : Actor
    {
        struct Revenge
        {
            Ref<Object> on;
            ~Revenge() { on->destroy(); }
        };
        Sequence Brood(Ref<Object> other)
        {
            const Revenge revenge{other};
            co_await nextFrame();
        }
    };
    Actor& other = world().create("other", stage).add<Actor>();
    Rival& rival = stage.add<Rival>();
    rival.start(rival.Brood(other.object()));
    other.start(other.Walk("other"));
    stage.setActive(false);
    EXPECT_EQ(game.sequences.count(), 0u);
}

TEST_F(SequenceTest, ASlotHoldsOneRun)
{
    actor.restart(actor.slot, actor.Walk("first"));
    actor.restart(actor.slot, actor.Walk("second"));
    EXPECT_EQ(frame(), (Steps{"first begins", "second begins", "second walks"}));
    actor.slot.stop();
    EXPECT_EQ(frame(5), Steps{});
}

TEST_F(SequenceTest, OneThatStopsItselfRunsOnToItsNextWait)
{
    struct Stopper : Actor
    {
        Sequence StopAfterAFrame()
        {
            co_await nextFrame();
            co_await StopMyself();
        }
    };
    Stopper& stopper = stage.add<Stopper>();
    stopper.slot = stopper.start(stopper.StopAfterAFrame());
    game.frame(0.1);
    game.frame(0.1);
    std::erase(stopper.steps, "late");
    EXPECT_EQ(stopper.steps, Steps{"goes on to the next wait"});
    EXPECT_EQ(game.sequences.count(), 0u);
}

TEST_F(SequenceTest, OneThatStopsItsStarterGoesOnAlone)
{
    struct Heir : Actor
    {
        Sequence Follow()
        {
            slot.stop();
            co_await nextFrame();
            steps.push_back("heir");
        }
        Sequence Rule()
        {
            co_await nextFrame();
            start(Follow());
            co_await nextFrame();
            steps.push_back("never");
        }
    };
    Heir& heir = stage.add<Heir>();
    heir.slot = heir.start(heir.Rule());
    for (int i = 0; i < 4; ++i)
        game.frame(0.1);
    std::erase(heir.steps, "late");
    EXPECT_EQ(heir.steps, Steps{"heir"});
    EXPECT_EQ(game.sequences.count(), 0u);
}

TEST_F(SequenceTest, RealTimeGoesOnWhileTheGameStandsStill)
{
    Time::scale = 0;
    actor.start(actor.WaitFor(0.15, false));
    actor.start(actor.WaitFor(0.15, true));
    EXPECT_EQ(frame(5), Steps{"real"});
}

TEST_F(SequenceTest, TheFrameEndComesAfterTheLateSteps)
{
    game.frame(0.1);
    actor.steps.clear();
    actor.start(actor.AtFrameEnd());
    game.frame(0.1);
    EXPECT_EQ(actor.steps, (Steps{"late", "drawn"}));
}

TEST_F(SequenceTest, AFaultEndsOnlyItsOwnSequence)
{
    takeReports();
    actor.start(actor.Stumble());
    actor.later(0, [this] { actor.steps.push_back("unharmed"); });
    EXPECT_EQ(frame(), Steps{"unharmed"});
    EXPECT_EQ(takeReports(), Steps{"Actor's sequence: a stone"});
}

TEST_F(SequenceTest, TheFaultOfAStoppedOneIsNotTakenForAnothers)
{
    struct Leaver : Actor
    {
        Sequence Leave()
        {
            co_await nextFrame();
            slot.stop();
            throw std::runtime_error("slammed the door");
        }
    };
    Leaver& leaver = stage.add<Leaver>();
    leaver.slot = leaver.start(leaver.Leave());
    actor.doorOpen = true;
    actor.start(actor.Visit());
    takeReports();
    frame(5);
    EXPECT_EQ(takeReports(), Steps{"Leaver's sequence: slammed the door"});
    EXPECT_EQ(game.sequences.count(), 0u);
}

TEST_F(SequenceTest, AConditionMayEndItsOwnSequence)
{
    struct Guest : Actor
    {
        Sequence WaitInVain()
        {
            const auto leave = [this] { return object().destroy(), true; };
            co_await nextFrame();
            co_await until(leave);
            co_await nextFrame();
            steps.push_back("never");
        }
    };
    const Ref<Guest> guest = world().create("guest").add<Guest>();
    guest->start(guest->WaitInVain());
    frame(3);
    EXPECT_FALSE(guest);
    EXPECT_EQ(game.sequences.count(), 0u);
}

} // namespace
