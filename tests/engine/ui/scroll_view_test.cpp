/*
 * Plays a finger and a mouse wheel against a vertical list in a window of 300 by 300 units and
 * checks where the content comes to lie. Scrolling moves the list object itself, while the panel's
 * clip offset runs the opposite way and keeps the window in place. The place is therefore the
 * list's own position: 0 shows the first row, and larger y shows later ones. The second fixture
 * puts a WrapList on the rows, which shows a long list with a small pool of objects.
 */
#include "engine/ui/drag_item.h"
#include "engine/ui/sprite.h"
#include "engine/ui/wrap_content.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

using Movement = ScrollView::Movement;

class ScrollTest : public TouchScreen
{
protected:
    // Rows of 100 units, the first at the window's upper end.
    void addRows(int count)
    {
        // The window reaches from -150 to 150. Row 0 at y = 100 covers 50 to 150, row 1 lies in
        // the middle, and three rows fill the window. Ten rows are 1000 units high, so the place
        // can run from 0 to 1000 - 300 = 700.
        for (int i = 0; i < count; ++i)
        {
            Object& row = world().create("row", rows);
            row.setPosition({0, 100 - 100 * i, 0});
            row.add<Sprite>();
            row.add<TouchArea>();
            row.add<ScrollDrag>();
        }
    }

    // The finger stays where it came to.
    void drag(vec2 from, vec2 to, int steps = 10)
    {
        // The last step has a share of exactly 1 and so ends on the target. Fewer steps over the
        // same way make each move longer, which is how the tests below get a fling.
        press(from);
        for (int i = 1; i <= steps; ++i)
            move(glm::mix(from, to, float(i) / float(steps)));
    }

    vec2 place() const { return vec2(list->position()); }

    // Members are initialised in the order of declaration: the rows, the view and the panel are
    // looked up in this list, so it has to stay above them.
    const Ref<Object> list = add(R"({
        "name": "List", "Panel": {"clips": true, "clipSize": [300, 300]}, "ScrollView": {"movement": "Vertical"},
        "children": [{"name": "Rows"}]})");
    const Ref<Object> rows = list->child("Rows");
    ScrollView& view = *list->get<ScrollView>();
    Panel& panel = *list->get<Panel>();
};

void expectNear(vec2 found, vec2 expected)
{
    EXPECT_NEAR(found.x, expected.x, 0.01);
    EXPECT_NEAR(found.y, expected.y, 0.01);
}

TEST_F(ScrollTest, ADragMovesTheContentBehindItsWindow)
{
    addRows(10);
    // The finger goes (60, 90) each time, and the movement decides what is left of it. Custom
    // multiplies by its factors: 60 * 0.5 = 30 and 90 * -1 = -90.
    const struct
    {
        Movement movement;
        vec2 way;
    } cases[] = {
        {Movement::Vertical, {0, 90}},
        {Movement::Horizontal, {60, 0}},
        {Movement::Free, {60, 90}},
        {Movement::Custom, {30, -90}},
    };
    view.customMovement = {0.5, -1};
    // Otherwise the content would spring back into its range after the release, and the final
    // place would not show the drag alone.
    view.restrictWithinPanel = false;
    for (const auto& [movement, way] : cases)
    {
        const vec3 corner = panel.worldCorners()[0];
        const vec2 before = place();
        view.movement = movement;
        drag({0, -60}, {60, 30});
        expectNear(place() - before, way);
        expectNear(panel.clipOffset(), -place());
        expectNear(vec2(panel.worldCorners()[0]), vec2(corner));
        player.wait(1); // held still, it stays
        release({60, 30});
        player.wait(1);
        expectNear(place() - before, way);
        // Moves are relative, so this difference brings the list back to where the case began.
        view.move(before - place());
    }
}

TEST_F(ScrollTest, TheWheelTurnsTheListUnderThePointer)
{
    addRows(10);
    const auto turn = [&](vec2 pointer, float notches) {
        move(pointer);
        player.game.input.turnWheel(notches);
        player.wait(2);
        return place().y;
    };
    // The window ends at x = 150, so a pointer at 400 turns nothing.
    EXPECT_EQ(turn({400, 0}, -3), 0); // beside it
    const float below = turn({0, 0}, -3);
    EXPECT_GT(below, 100);
    EXPECT_LT(turn({0, 0}, 1), below);
    // Far more notches than the list has room for end at its limits, 0 and 700.
    expectNear({0, turn({0, 0}, 20)}, {0, 0});
    expectNear({0, turn({0, 0}, -50)}, {0, 700});
}

TEST_F(ScrollTest, ReleasedContentSpringsBackUntilItFillsTheWindow)
{
    addRows(10);
    drag({0, 100}, {0, -100});
    release({0, -100});
    player.wait(2);
    expectNear(place(), {0, 0});

    // From 690 the finger pulls 200 further, well past 700, and the spring has to bring the
    // content back to that end.
    view.move({0, 690});
    drag({0, -100}, {0, 100}, 3); // a fling beyond the other end
    release({0, 100});
    player.wait(2);
    expectNear(place(), {0, 700});
}

TEST_F(ScrollTest, AFlingGoesOnUntilItFadesOrIsTouched)
{
    // A hundred rows put the end at 9700, too far away to stop the fling before the touch does.
    addRows(100);
    drag({0, -100}, {0, 100}, 6);
    const float released = place().y;
    release({0, 100});
    EXPECT_GT(glm::length(view.momentum()), 0.05);
    player.wait(0.15);
    const float gliding = place().y;
    EXPECT_GT(gliding, released + 100);
    press({0, 0});
    player.wait(0.15);
    EXPECT_EQ(view.momentum(), vec2(0, 0));
    EXPECT_EQ(place().y, gliding);
    release({0, 0});

    drag({0, -100}, {0, 100}, 6);
    release({0, 100});
    player.wait(3);
    EXPECT_EQ(view.momentum(), vec2(0, 0));
}

TEST_F(ScrollTest, ATouchThatStopsAFlingIsNoClick)
{
    addRows(100);
    int clicks = 0;
    // Every row listens, since it depends on the glide which of them lies under the finger.
    for (const auto& row : rows->children())
        listenTo(*row).onClick = {[&](Object&) { ++clicks; }};
    drag({0, -100}, {0, 100}, 6);
    release({0, 100});
    tap({0, 0});
    EXPECT_EQ(clicks, 0);
    tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, TellsWhenADragBeginsAndEnds)
{
    addRows(10);
    std::string told;
    view.onDragStart = [&] { told += "start,"; };
    view.onDragEnd = [&] { told += "end,"; };
    tap({0, 0});
    EXPECT_EQ(told, "");
    drag({0, 0}, {0, 90});
    EXPECT_EQ(told, "start,");
    release({0, 90});
    EXPECT_EQ(told, "start,end,");
}

TEST_F(ScrollTest, ARowCanBeCarriedOutOfIt)
{
    addRows(10);
    list->setParent(add(R"({"name": "Screen"})"));
    // Row 1 lies at y = 0, under the finger. The wait of 0.2 s outlasts its delay of 0.1 s, so the
    // moves that follow carry the row and leave the list where it is.
    rows->child(1)->add<DragItem>().pressAndHoldDelay = 0.1f;
    press({0, 0});
    player.wait(0.2);
    move({0, 50});
    move({0, 100});
    expectNear(place(), {0, 0});
    release({0, 100});
    view.move({0, -50});
    view.drag({0, 10}); // no finger holds it any more
    expectNear(place(), {0, -50});
}

TEST_F(ScrollTest, InputCanBeSwitchedOffForTheViewOrARow)
{
    addRows(10);
    view.setEnabled(false);
    drag({0, 0}, {0, 90});
    release({0, 90});
    view.setEnabled(true);
    // The ScrollDrag of one row is off now while the view is on again: a drag begun on row 1 does
    // nothing, and one begun on row 0 at y = 100 still scrolls.
    rows->child(1)->get<ScrollDrag>()->setEnabled(false);
    drag({0, 0}, {0, 90});
    release({0, 90});
    player.wait(0.15);
    expectNear(place(), {0, 0});
    drag({0, 100}, {0, 190});
    expectNear(place(), {0, 90});
}

TEST_F(ScrollTest, TheWholeWindowCanTakeDrags)
{
    addRows(2);
    // The rows reach only from -50 to 50 across, so a finger at x = 140 needs a ScrollDrag on the
    // list itself. Two drags of 50 add up to 100, and the pause before the release leaves no
    // momentum to add more.
    list->add<ScrollDrag>();
    view.restrictWithinPanel = false;
    drag({140, -140}, {140, -90}); // beside and below the rows
    player.wait(1);
    release({140, -90});
    drag({140, -140}, {140, -90});
    expectNear(place(), {0, 100});
}

TEST_F(ScrollTest, SpringsToAPlaceAndTellsTheEnd)
{
    addRows(10);
    int ends = 0;
    view.setEnabled(false); // only keeps fingers off
    view.springTo({0, 400}, 20, [&] { ++ends; });
    player.wait(0.03);
    EXPECT_GT(place().y, 0);
    EXPECT_LT(place().y, 399);
    player.wait(1);
    // Compared exactly: the spring must land on its target and not merely come close, and it calls
    // back once.
    EXPECT_EQ(place(), vec2(0, 400));
    EXPECT_EQ(panel.clipOffset(), vec2(0, -400));
    EXPECT_EQ(ends, 1);

    view.setEnabled(true);
    view.springTo({0, 0}, 6, [&] { ++ends; });
    player.wait(0.03);
    // A finger breaks the spring off. The list stays short of its target, and the callback is not
    // made, so the count remains 1.
    press({0, 0});
    player.wait(2);
    EXPECT_GT(place().y, 100);
    EXPECT_EQ(ends, 1);
}

TEST_F(ScrollTest, ResetShowsTheBeginningOfTheContent)
{
    // Two rows leave 300 - 200 = 100 units free: the centre pivot lowers them by half of that, the
    // bottom pivot by all of it. Ten rows overflow, and a bottom pivot shows their end at 700.
    const struct
    {
        int rows;
        Pivot pivot;
        float place;
    } cases[] = {
        {2, Pivot::Top, 0},  {2, Pivot::Center, -50},      {2, Pivot::Bottom, -100},
        {10, Pivot::Top, 0}, {10, Pivot::BottomLeft, 700},
    };
    for (const auto& [count, pivot, expected] : cases)
    {
        rows->destroyChildren();
        addRows(count);
        view.contentPivot = pivot;
        view.move({0, 33});
        view.resetPosition();
        expectNear(place(), {0, expected});
    }
}

class WrapTest : public ScrollTest
{
protected:
    // Index 0 sits at the origin of the rows' parent and index k at 100 * k above it, so the
    // parent goes to the window's upper end. Later items have negative indices.
    WrapTest() { rows->setPosition({0, 100, 0}); }

    WrapList& begin(int pool, int minIndex)
    {
        addRows(pool);
        WrapList& wrap = rows->add<WrapList>();
        wrap.minIndex = minIndex;
        // The name carries the index, and shown() reads it back from there.
        wrap.onInitializeItem = [this](Object& row, int, int index) {
            row.name = std::to_string(index);
            ++fillings;
        };
        player.wait(0.01);
        return wrap;
    }

    // What the shown rows were filled with, from above.
    std::vector<int> shown() const
    {
        std::vector<int> indices;
        for (const auto& row : rows->children())
            if (row->active())
                indices.push_back(std::stoi(row->name));
        // A reused row keeps its place among the children, so their order says nothing. The
        // greatest index lies highest and comes first.
        std::sort(indices.rbegin(), indices.rend());
        return indices;
    }

    int fillings = 0;
};

using Indices = std::vector<int>;

TEST_F(WrapTest, AFewRowsShowALongList)
{
    begin(6, -9);
    EXPECT_EQ(shown(), (Indices{0, -1, -2, -3}));
    fillings = 0;
    drag({0, -100}, {0, 150});
    EXPECT_EQ(shown(), (Indices{-2, -3, -4, -5}));
    // The content has moved by 250, yet one row was filled anew; the other five of the pool keep
    // their index.
    EXPECT_EQ(fillings, 1);
    EXPECT_FALSE(view.restrictWithinPanel);
    release({0, 150});

    view.move({0, 750 - place().y}); // past the last row, by more than the pool's length
    EXPECT_EQ(shown(), (Indices{-7, -8, -9}));
    EXPECT_TRUE(view.restrictWithinPanel);
    drag({0, 0}, {0, 50});
    release({0, 50});
    player.wait(2);
    expectNear(place(), {0, 700});

    rows->get<WrapList>()->SortBasedOnScrollMovement();
    view.resetPosition();
    expectNear(place(), {0, 0});
    EXPECT_EQ(shown(), (Indices{0, -1, -2, -3}));
}

TEST_F(WrapTest, CanBeFilledBeforeItsScreenUnfolds)
{
    const auto screen = add(R"({"name": "Screen"})");
    list->setParent(screen);
    // A scale of 0 can't be undone by division, so filling and resetting must work without turning
    // world places back into local ones.
    screen->setScale({0, 0, 1});
    begin(6, -9);
    view.move({0, 33});
    view.resetPosition();
    screen->setScale({1, 1, 1});
    expectNear(place(), {0, 0});
    EXPECT_EQ(shown(), (Indices{0, -1, -2, -3}));
}

TEST_F(WrapTest, EqualBoundsMeanNone)
{
    begin(6, 0);
    view.move({0, -5000});
    // Without bounds the indices also grow upwards. The window's middle is 5000 above the list's
    // origin and 4900 above index 0, which makes 49, with two rows on either side.
    EXPECT_EQ(shown(), (Indices{51, 50, 49, 48, 47}));
}

TEST_F(WrapTest, TheRowUnderTheFingerStaysWhateverHappens)
{
    begin(14, -13);
    drag({0, 100}, {0, 500});
    // At 400 the window's middle is at index -5, so -3 to -7 are in reach. Row 0 is far above but
    // held by the finger, and it must stay active.
    EXPECT_EQ(shown(), (Indices{0, -3, -4, -5, -6, -7}));
}

TEST_F(WrapTest, SwitchedOffItLeavesTheRows)
{
    begin(6, -9).setEnabled(false);
    view.move({0, 500});
    EXPECT_EQ(shown(), (Indices{0, -1, -2, -3}));
}

TEST_F(WrapTest, WithoutAScrollViewOrASizeItLeavesTheRows)
{
    const auto lone = add(R"({"name": "Lone", "WrapList": {}, "children": [{"name": "row", "position": [7, 0, 0]}]})");
    // The first filling has already happened with a proper size; only the move afterwards meets
    // the 0.
    begin(3, -9).itemSize = 0;
    view.move({0, 500});
    EXPECT_EQ(lone->child(0)->position(), vec3(7, 0, 0));
    EXPECT_EQ(shown(), (Indices{0, -1, -2}));
}

TEST_F(ScrollTest, ComesToRestWithARowInTheMiddle)
{
    std::vector<Ref<Object>> rested;
    addRows(10);
    view.rows = rows;
    view.onRest = [&](Object& row) { rested.push_back(row); };
    // At place 0 row 1 is in the middle, hence the 1 added: place 100 gives row 2.
    const auto middle = [&] { return int(std::lround(place().y / 100)) + 1; };

    drag({0, -60}, {0, 70});
    player.wait(1); // held still, it stays
    EXPECT_TRUE(rested.empty());
    release({0, 70});
    player.wait(2);
    // The finger left the list at 130, and the nearest place with a row in the middle is 100.
    expectNear(place(), {0, 100});
    EXPECT_EQ(rested, std::vector{rows->child(size_t(2))});

    drag({0, -100}, {0, 100}, 3); // a fling goes on first
    release({0, 100});
    player.wait(3);
    // The finger alone brings the list from 100 to 300, which is row 4, so a greater number proves
    // that the fling carried on.
    EXPECT_GT(middle(), 4);
    expectNear(place(), {0, std::round(place().y / 100) * 100});

    view.centreOn(vec2(0, 100));
    player.wait(2);
    // Centring the first row needs a place below 0, outside the range that keeps the window
    // filled.
    expectNear(place(), {0, -100}); // the first one
}

} // namespace
