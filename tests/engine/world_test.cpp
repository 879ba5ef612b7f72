#include <gtest/gtest.h>

#include <cmath>

#include "engine/classes.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

std::vector<std::string> calls;

struct Witness : Component
{
    void note(std::string hook) { calls.push_back(object().name + "." + hook); }

    void on_create() override { note("create"); }
    void on_start() override { note("start"); }
    void on_shown() override { note("shown"); }
    void on_hidden() override { note("hidden"); }
    void on_update() override { note("update"); }
    void on_destroy() override { note("destroy"); }
};

struct HidesItself : Witness
{
    void on_create() override
    {
        Witness::on_create();
        object().setActive(false);
    }
};

struct DestroysItself : Witness
{
    void on_create() override { object().destroy(); }
};

// Runs a step of its own when it is hidden, as by its end.
struct Parting : Witness
{
    std::function<void()> last;

    void on_hidden() override
    {
        Witness::on_hidden();
        std::exchange(last, [] {})();
    }
};

struct Faulty : Component
{
    Ref<Object> missing;

    void on_update() override { missing->setActive(true); }
};

class WorldTest : public testing::Test
{
protected:
    WorldTest() { calls.clear(); }

    std::vector<std::string> frame()
    {
        game.frame(0.1);
        return std::exchange(calls, {});
    }

    Runtime game{{.scenes = {"first", "second"}, .contentFolder = "tests/engine/content"}};
};

using Calls = std::vector<std::string>;

TEST_F(WorldTest, AComponentLivesInOrder)
{
    Object& house = world().create("house");
    house.add<Witness>();
    EXPECT_EQ(std::exchange(calls, {}), (Calls{"house.create", "house.shown"}));
    EXPECT_EQ(frame(), (Calls{"house.start", "house.update"}));

    Object& street = world().create("street");
    house.setParent(street);
    street.setActive(false);
    EXPECT_EQ(frame(), (Calls{"house.hidden"}));
    street.setActive(true);
    EXPECT_EQ(frame(), (Calls{"house.shown", "house.update"}));
    house.get<Witness>()->setEnabled(false);
    EXPECT_EQ(frame(), (Calls{"house.hidden"}));
    street.destroy();
    EXPECT_EQ(frame(), (Calls{"house.destroy"}));
}

TEST_F(WorldTest, WhatIsHiddenAtItsMakingIsCreatedButNotStarted)
{
    Object& popup = world().create("popup");
    popup.add<HidesItself>();
    EXPECT_EQ(frame(), (Calls{"popup.create"}));
    popup.setActive(true);
    EXPECT_EQ(frame(), (Calls{"popup.shown", "popup.start", "popup.update"}));
}

TEST_F(WorldTest, WhatComesLateInAFrameStartsBeforeItIsDrawn)
{
    Witness& keeper = world().create("keeper").add<Witness>();
    keeper.later(0, [] { world().create("popup").add<Witness>(); });
    EXPECT_EQ(frame(), (Calls{"keeper.create", "keeper.shown", "keeper.start", "keeper.update", "popup.create",
                              "popup.shown", "popup.start"}));
}

TEST_F(WorldTest, ADestroyedObjectIsGoneAtOnceForEverybody)
{
    Object& town = world().create("town");
    const Ref<Object> tree = world().create("tree", town);
    const Ref<Witness> witness = tree->add<Witness>();
    tree->destroy();
    EXPECT_FALSE(tree || witness || world().find("tree") || world().first<Witness>());
    EXPECT_EQ(town.childCount(), 0u);

    const Ref<Component> own = world().create("own").add<DestroysItself>();
    EXPECT_FALSE(own);

    const Ref<Object> late = world().create("late");
    late->destroyAfter(0.15);
    frame();
    EXPECT_TRUE(late);
    frame();
    EXPECT_FALSE(late);
}

TEST_F(WorldTest, HooksMayDestroyAndMoveWhatIsBeingDestroyed)
{
    Object& street = world().create("street");
    Object& house = world().create("house", street);
    const Ref<Object> cat = world().create("cat", house);
    cat->add<Witness>();
    Ref<Object> late;
    house.add<Parting>().last = [&] {
        cat->setParent({});
        late = world().create("late", house);
        street.destroy();
    };
    calls.clear();
    house.destroy();
    EXPECT_EQ(std::exchange(calls, {}), (Calls{"house.hidden", "house.destroy"}));
    EXPECT_TRUE(cat);
    EXPECT_FALSE(late || world().find("street"));

    const auto gone = world().create("below a lost one", house).life();
    EXPECT_FALSE(gone.lasts());
    EXPECT_EQ(frame(), (Calls{"cat.start", "cat.update"}));
}

TEST_F(WorldTest, WhatSurvivesASceneMayDestroyTheHouseItComesFrom)
{
    struct Heir : Component
    {
        Ref<Object> house;
        void on_create() override { house->destroy(); }
    };
    Object& house = world().create("house", {}, false);
    const Ref<Object> heir = world().create("heir", house);
    heir->survive();
    heir->add<Heir>().house = house;
    world().loadScene(0);
    frame();
    EXPECT_TRUE(heir && !world().find("house"));
}

TEST_F(WorldTest, WhatDiesLaterMayCondemnOthers)
{
    const Ref<Object> heir = world().create("heir");
    for (int i = 0; i < 9; ++i)
    {
        Object& elder = world().create("elder");
        elder.add<Parting>().last = [&] { heir->destroyAfter(0.1); };
        elder.destroyAfter(0);
    }
    frame();
    EXPECT_TRUE(heir && !world().find("elder"));
    frame();
    EXPECT_FALSE(heir);
}

TEST_F(WorldTest, ManagersThatCallEachOtherAtTheirEndDoNotKeepTheGameOpen)
{
    struct Undying : Component
    {
        void on_destroy() override { world().create("again").add<Undying>(); }
    };
    world().create("first").add<Undying>();
    world().clear();
    EXPECT_TRUE(world().roots().empty());
}

TEST_F(WorldTest, AFaultEndsOnlyTheCallbackItHappensIn)
{
    world().create("first").add<Faulty>();
    world().create("second").add<Witness>();
    takeReports();
    EXPECT_EQ(frame(), (Calls{"second.create", "second.shown", "second.start", "second.update"}));
    ASSERT_EQ(takeReports().size(), 1u);
}

TEST_F(WorldTest, SearchesFindHiddenComponentsButOnlyActiveObjects)
{
    Object& ring = world().create("ring");
    ring.tag = "FieldTouchRing";
    ring.add<Witness>();
    EXPECT_EQ(world().findTagged("FieldTouchRing"), Ref(ring));
    ring.setActive(false);
    EXPECT_FALSE(world().find("ring") || world().findTagged("FieldTouchRing"));
    EXPECT_TRUE(world().first<Witness>());
}

TEST_F(WorldTest, MovingToAnotherParentCanKeepThePlaceInTheWorld)
{
    Object& hand = world().create("hand");
    hand.setPosition({10, 2, 0});
    hand.setAngles({0, 90, 0});
    hand.setScale({-2, 2, 2});
    Object& cup = world().create("cup");
    cup.setPosition({1, 2, 3});
    cup.setAngles({0, 30, 0});

    cup.setParent(hand);
    const auto near = [](vec3 a, vec3 b) { return glm::length(a - b) < 1e-4f; };
    EXPECT_TRUE(near(cup.worldPosition(), {1, 2, 3}));
    EXPECT_TRUE(near(cup.toWorld({0, 0, 1}) - cup.worldPosition(), {0.5f, 0, std::sqrt(3.f) / 2}));
    cup.setParent({}, false);
    EXPECT_FALSE(near(cup.worldPosition(), {1, 2, 3}));

    cup.setParent(hand);
    hand.setParent(cup); // below itself: refused
    EXPECT_FALSE(hand.parent());
}

TEST_F(WorldTest, ASceneReplacesAllThatIsNotMarkedToSurvive)
{
    const Ref<Object> manager = world().create("manager");
    manager->survive();
    const Ref<Object> popup = world().create("popup", manager);
    const Ref<Object> tree = world().create("tree");
    const Ref<Object> rescued = world().create("rescued", tree);
    rescued->survive();

    const auto load = world().loadScene("second");
    EXPECT_FALSE(load->done());
    frame();
    EXPECT_TRUE(load->done());
    EXPECT_EQ(world().activeScene(), 1);
    EXPECT_TRUE(manager && popup && rescued && !tree);
    EXPECT_TRUE(world().find("Lamp")); // from the scene's layout

    popup->setParent({});
    const auto overtaken = world().loadScene(1);
    world().loadScene(0);
    frame();
    EXPECT_TRUE(overtaken->done());
    EXPECT_EQ(world().activeScene(), 0);
    EXPECT_TRUE(manager && !popup && !world().find("Lamp"));
}

TEST_F(WorldTest, WhatAHiddenThingDestroysHearsThatItIsHidden)
{
    Object &screen = world().create("screen"), &hero = world().create("hero", screen);
    screen.add<Parting>().last = [&hero] { hero.destroy(); };
    hero.add<Witness>();
    frame();
    screen.setActive(false);
    EXPECT_EQ(frame(), (Calls{"screen.hidden", "hero.hidden", "hero.destroy"}));
}

} // namespace
