/*
 * Checks items that are carried with the finger and dropped on what lies beneath. A test item
 * writes down each hook that is called, and the tests compare these steps after presses, moves and
 * releases. While it is carried the item leaves its parent for a helper object named Carrier,
 * which must be gone when the drag is over.
 */
#include "engine/ui/drag_item.h"

#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

using Steps = std::vector<std::string>;

// Records the hooks in the order of their calls; the surface of a drop may be empty and is then
// written as nothing.
struct Seed : DragItem
{
    Steps steps;

    void OnPress(bool pressed) override { steps.push_back(pressed ? "pressed" : "let go"); }
    void OnDragDropStart() override { steps.push_back("start"); }
    void OnDragDropRelease(Ref<Object> surface) override
    {
        steps.push_back("on " + (surface ? surface->name : "nothing"));
    }
    void OnDragDropEnd(Ref<Object>) override { steps.push_back("end"); }

    static void describe(Class<Seed> c) { c.base<DragItem>(); }
};

class DragItemTest : public TouchScreen
{
protected:
    // The item lies on the Shelf, with the Field 300 units to the side as another place to drop
    // it.
    DragItemTest()
    {
        addArea("Field", {300, 0});
        addArea("Shelf", {0, 0});
        object = addArea("Seed", {0, 0});
        object->setParent(root->child("Shelf"));
        seed = object->add<Seed>();
    }

    // Hands over the steps and empties the list, so that each check sees what came since the last
    // one.
    Steps take() { return std::exchange(seed->steps, {}); }

    Ref<Object> object;
    Ref<Seed> seed;
};

TEST_F(DragItemTest, IsCarriedToWhatLiesUnderTheFinger)
{
    press({0, 0});
    move({100, 0});
    move({310, 5});
    EXPECT_EQ(take(), (Steps{"pressed", "start"}));
    EXPECT_NEAR(glm::distance(root->toLocal(object->worldPosition()), vec3(310, 5, 0)), 0, 0.01f);
    // The touch must find the Field and not the item that hangs at the finger above it.
    EXPECT_EQ(touchEvents().current().current->name, "Field");
    release({310, 5});
    EXPECT_EQ(take(), (Steps{"let go", "on Field", "end"}));
    EXPECT_EQ(object->parent()->name, "Shelf");
    // The drop gives the item back to the Shelf, but the test itself moves it back under the next
    // tap.
    object->setPosition({0, 0, 0});
    tap({0, 0}); // it can be touched again
    EXPECT_EQ(take(), (Steps{"pressed", "let go"}));
    // A tap does not move, so no drag starts and no Carrier is made.
    EXPECT_FALSE(world().find("Carrier"));
}

TEST_F(DragItemTest, SomeTouchesDoNotCount)
{
    press({0, 0}, rightButton);
    release({0, 0}, rightButton);
    seed->interactable = false;
    player.drag("Seed", "Field");
    EXPECT_EQ(take(), Steps{});

    // Init makes the item interactable again, as the next press shows.
    seed->Init();
    press({0, 0}, 1);
    // While the first finger holds the item, a second one is ignored with its press, move and
    // release.
    press({5, 0}, 2);
    move({5, 50}, 2);
    release({5, 50}, 2);
    EXPECT_EQ(take(), Steps{"pressed"});
    release({0, 0}, 1);
    EXPECT_EQ(take(), Steps{"let go"});
}

TEST_F(DragItemTest, ADelayLeavesQuickDragsToTheList)
{
    seed->pressAndHoldDelay = 0.3f;
    player.drag("Seed", "Field");
    EXPECT_EQ(take(), (Steps{"pressed", "let go"}));
    // Held for 0.5 s, longer than the delay of 0.3 s, it starts without a move and drops on the
    // Shelf below it.
    player.hold("Seed", 0.5);
    EXPECT_EQ(take(), (Steps{"pressed", "start", "let go", "on Shelf", "end"}));
}

TEST_F(DragItemTest, CanBeStoppedOrLoseItsHomeOnTheWay)
{
    press({0, 0});
    move({100, 0});
    seed->StopDragging();
    EXPECT_EQ(take(), (Steps{"pressed", "start", "on nothing", "end"}));
    // The finger is still down, but after the stop its moves must not start a second drag.
    move({200, 0});
    release({200, 0});
    EXPECT_EQ(take(), Steps{"let go"});

    object->setPosition({0, 0, 0});
    press({0, 0});
    move({100, 0});
    // The parent to return to disappears during the drag. The item must go with it and not stay
    // behind on the Carrier.
    root->child("Shelf")->destroy();
    release({100, 0});
    player.wait(0.1);
    EXPECT_FALSE(object || world().find("Carrier"));
}

} // namespace
