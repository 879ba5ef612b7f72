/*
 * Sends presses, moves and releases through the touch system and compares the events that objects
 * receive, in their exact order. A witness is a touchable object whose listeners write each event
 * to a shared log, which take() returns and empties; the distances of drags are summed apart from
 * it. The tests cover clicks, long presses, drags, which object lies on top, and what happens when
 * objects vanish, appear or change in the middle of a touch.
 */
#include "engine/ui/touch_events.h"

#include "engine/ui/leaving.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "tests/engine/ui/touch_screen.h"

namespace
{

using namespace engine;

using Events = std::vector<std::string>;

class TouchEventsTest : public TouchScreen
{
protected:
    Ref<Object> addWitness(const std::string& name, vec2 at, const std::string& more = "")
    {
        const auto object = addArea(name, at, more);
        // Makes a handler that logs the object's name and the event, and ignores further
        // arguments. The text is captured by copy, as the parameter is gone by the time the event
        // comes.
        const auto note = [this](const std::string& event) {
            return [this, event](Object& object, auto&&...) { events.push_back(object.name + " " + event); };
        };
        TouchListener& listener = listenTo(*object);
        listener.onPress = {[this](Object& object, bool pressed) {
            events.push_back(object.name + (pressed ? " pressed" : " released"));
        }};
        listener.onClick = {note("clicked")};
        listener.onLongPress = {note("held")};
        listener.onDragStart = {note("drag starts")};
        // Summed and not logged, so the event lists don't depend on the number of moves.
        listener.onDrag = {[this](Object&, vec2 delta) { way += delta; }};
        listener.onDragOver = {
            [this](Object& object, Object& dragged) { events.push_back(dragged.name + " over " + object.name); }};
        listener.onDrop = {
            [this](Object& object, Object& dropped) { events.push_back(dropped.name + " dropped on " + object.name); }};
        listener.onDragEnd = {note("drag ends")};
        return object;
    }

    Events take() { return std::exchange(events, {}); }

    Events events;
    vec2 way{0, 0};
};

TEST_F(TouchEventsTest, AClickIsAPressReleasedOnTheSameObject)
{
    addWitness("a", {0, 0});
    addWitness("b", {200, 0});
    // An area is 100 units wide, so 49 is inside and 51 outside.
    tap({49, 49});
    EXPECT_EQ(take(), (Events{"a pressed", "a released", "a clicked"}));
    tap({51, 0});
    EXPECT_EQ(take(), Events{});
    press({40, 0});
    EXPECT_EQ(touchEvents().activeTouches(), 1);
    // At 55 the finger has left the area: the release is still told to the pressed object, but
    // there is no click.
    release({55, 0});
    EXPECT_EQ(take(), (Events{"a pressed", "a released"}));
    EXPECT_EQ(touchEvents().activeTouches(), 0);
}

TEST_F(TouchEventsTest, ALongPressIsToldOnceAndIsNoClick)
{
    addWitness("a", {0, 0});
    press({0, 0});
    player.wait(0.45);
    EXPECT_EQ(take(), Events{"a pressed"});
    player.wait(1);
    release({0, 0});
    EXPECT_EQ(take(), (Events{"a held", "a released"}));
}

TEST_F(TouchEventsTest, WhoPressesSlowlyClicksWhereNothingElseIsMeant)
{
    int clicks = 0;
    // Nobody listens for a long press here, so even after 2 s the release counts as a click. A
    // witness, which does listen, gets no click after being held.
    listenTo(*addArea("a", {0, 0})).onClick = {[&clicks](Object&) { ++clicks; }};
    press({0, 0});
    player.wait(2);
    release({0, 0});
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchEventsTest, ADragBeginsPast20PixelsAndTellsTheWholeWay)
{
    addWitness("a", {0, 0});
    addWitness("b", {200, 0});
    press({0, 0});
    move({20, 0});
    EXPECT_EQ(take(), Events{"a pressed"});
    // One pixel past the limit. The object dragged is also the first one it is told to be over.
    move({21, 0});
    EXPECT_EQ(take(), (Events{"a drag starts", "a over a"}));
    move({120, 10});
    move({190, 10});
    move({200, 10});
    EXPECT_EQ(take(), Events{"a over b"});
    // The 21 units moved before and at the start of the drag are included.
    EXPECT_EQ(way, vec2(200, 10));
    release({200, 10});
    EXPECT_EQ(take(), (Events{"a released", "a dropped on b", "a drag ends"}));
}

TEST_F(TouchEventsTest, TheTopmostAreaGetsTheTouch)
{
    // The last column tells whether the first panel made gets the touch. With nothing set the
    // later one wins; each further case sets a rule against a weaker one. Panel depth 1, for
    // example, beats a widget depth of 5.
    const struct
    {
        const char *why, *panelA, *widgetA, *panelB, *widgetB;
        bool first;
    } cases[] = {
        {"later in the tree", "", "", "", "", false},
        {"panel before widget depth", "", "\"depth\": 1", "", "", false},
        {"panel depth before widget depth", "\"depth\": 1", "", "", "\"depth\": 5", true},
        {"sorting layer before panel depth", "\"sortingLayer\": \"UI\"", "", "\"depth\": 1", "", true},
        {"fixed queue", "\"queueMode\": \"StartAt\", \"startingRenderQueue\": 4000", "", "\"depth\": 9", "", true},
        {"transparent", "\"depth\": 1, \"alpha\": 0", "", "", "", false},
        {"widget transparent", "\"depth\": 1", "\"color\": \"ffffff00\"", "", "", false},
        {"cut off", "\"depth\": 1, \"clips\": true, \"clipCentre\": [100, 0], \"clipSize\": [50, 50]", "", "", "",
         false},
    };
    for (const auto& [why, panelA, widgetA, panelB, widgetB, first] : cases)
    {
        const auto make = [&](const std::string& panel, const std::string& widget) {
            return add(R"({"name": "Panel", "Panel": {)" + panel + R"(}, "children": [
                {"name": "Area", "Sprite": {)" +
                       widget + R"(}, "TouchArea": {}}]})");
        };
        const auto a = make(panelA, widgetA), b = make(panelB, widgetB);
        player.wait(0.01);
        EXPECT_EQ(touchEvents().topmostAt(pixel({0, 0})), (first ? a : b)->child("Area")) << why;
        a->destroy();
        b->destroy();
    }
    const auto deeper = addArea("deeper", {0, 0}, R"(, "Sprite": {"depth": 1})");
    addArea("later", {0, 0});
    EXPECT_EQ(touchEvents().topmostAt(pixel({0, 0})), deeper);
}

// Ends its object at one of its events.
struct Fragile : Touchable
{
    // A countdown shared by all objects with this component: 0 strikes at the first event, 2 at
    // the third.
    inline static int eventsLeft = 0;
    inline static bool hidesOnly = false;

    void count()
    {
        // Counting goes on below 0, so just one event strikes, and a negative number afterwards
        // tells that it did.
        if (eventsLeft-- != 0)
            return;
        if (hidesOnly)
            object().setActive(false);
        else
            object().destroy();
    }

    void on_press(bool) override { count(); }
    void on_click() override { count(); }
    void on_drag_start() override { count(); }
    void on_drag(vec2) override { count(); }
    void on_drag_over(Object&) override { count(); }
    void on_drop(Object&) override { count(); }
    void on_drag_end() override { count(); }
};

TEST_F(TouchEventsTest, AnythingMayVanishInTheMiddleOfATouch)
{
    // Runs the same gestures twice over, first destroying the object and then only hiding it.
    for (Fragile::hidesOnly = false;; Fragile::hidesOnly = true)
    {
        int event = 0;
        // Each pass lets the next event strike. The loop ends with the first pass whose gestures
        // are over before the countdown is, which means that every event has had its turn.
        for (bool vanishes = true; vanishes; ++event)
        {
            Fragile::eventsLeft = event;
            const auto a = addWitness("a", {0, 0}), b = addWitness("b", {200, 0});
            a->add<Fragile>();
            b->add<Fragile>();
            press({0, 0});
            move({100, 0});
            move({200, 0});
            release({200, 0});
            tap({200, 0});
            vanishes = Fragile::eventsLeft < 0;
            EXPECT_EQ(touchEvents().activeTouches(), 0);
            // One of the two may be gone already, and its reference then tests as false.
            for (const auto& object : {a, b})
                if (object)
                    object->destroy();
            const Events all = take();
            if (!Fragile::hidesOnly)
                continue;
            // What has begun is ended.
            for (const char* name : {"a", "b"})
                EXPECT_EQ(std::count(all.begin(), all.end(), name + std::string(" pressed")),
                          std::count(all.begin(), all.end(), name + std::string(" released")));
        }
        // Guards against a loop that ends early because hardly any events arrived.
        EXPECT_GT(event, 10);
        if (Fragile::hidesOnly)
            break;
    }
}

TEST_F(TouchEventsTest, AListenerMayReplaceItsList)
{
    const auto object = addArea("a", {0, 0});
    auto& onClick = listenTo(*object).onClick;
    // The first handler replaces the list while it is being run. The old second handler must still
    // get this tap, and the new one gets only the next.
    onClick = {[&](Object&) { onClick = {[&](Object&) { events.push_back("new"); }}; },
               [&](Object&) { events.push_back("old"); }};
    tap({0, 0});
    tap({0, 0});
    EXPECT_EQ(take(), (Events{"old", "new"}));
}

TEST_F(TouchEventsTest, AFaultyListenerKeepsNobodyElseFromTheEvent)
{
    const auto object = addWitness("a", {0, 0});
    auto& onClick = listenTo(*object).onClick;
    // Using an empty reference raises an error. Put at the front, it strikes before the witness's
    // own handler, which must still be called; the error ends up as one report.
    onClick.insert(onClick.begin(), [](Object&) { Ref<Object>()->destroy(); });
    tap({0, 0});
    EXPECT_EQ(take(), (Events{"a pressed", "a released", "a clicked"}));
    EXPECT_EQ(takeReports().size(), 1u);
}

TEST_F(TouchEventsTest, IgnoringTouchesLetsGoOfWhatIsHeld)
{
    addWitness("a", {0, 0});
    press({0, 0});
    touchEvents().ignoreAll = true;
    // The held touch is let go of in the next frame, with a release but no click.
    player.wait(0.01);
    EXPECT_EQ(take(), (Events{"a pressed", "a released"}));
    EXPECT_EQ(touchEvents().activeTouches(), 0);
    press({10, 0}, 5);
    touchEvents().ignoreAll = false;
    release({0, 0});
    release({10, 0}, 5);
    EXPECT_EQ(take(), Events{}); // it began while touches were ignored
    tap({0, 0});
    EXPECT_EQ(take().size(), 3u);
}

TEST_F(TouchEventsTest, NothingComesOfATouchThatIsLetGo)
{
    addWitness("a", {0, 0});
    addWitness("b", {200, 0});
    for (const bool drags : {false, true})
    {
        press({0, 0});
        if (drags)
            move({200, 0});
        // Drops what was told up to here, so that only the consequences of letting go are
        // compared.
        take();
        game.input.letGoOfAll();
        release({200, 0});
        // What was begun is closed, but neither a click nor a drop comes of it, although the
        // finger is over b.
        EXPECT_EQ(take(), drags ? (Events{"a released", "a drag ends"}) : Events{"a released"});
        EXPECT_EQ(touchEvents().activeTouches(), 0);
    }
}

TEST_F(TouchEventsTest, ADoubleClickHitsNothingThatItsFirstHalfHasBroughtUp)
{
    addWitness("opener", {0, 0});
    addWitness("beside", {200, 0});
    const auto popup = add(R"({"name": "Popup", "Panel": {"depth": 1}, "active": false})");
    for (const auto& [name, at] : {std::pair("closer", vec2(0, 0)), {"plus", {0, 200}}})
        addWitness(name, at)->setParent(popup);
    // Opener and closer lie at the same place, and either one shows or hides the popup. Without a
    // guard the second tap of a double click would undo the first.
    for (const auto& button : {root->child("opener"), popup->child("closer")})
        listenTo(*button).onClick.push_back([=](Object&) { popup->setActive(!popup->active()); });

    const auto clicks = [&] {
        Events all = take();
        std::erase_if(all, [](const std::string& event) { return !event.ends_with("clicked"); });
        return all;
    };
    for (const char* first : {"opener clicked", "closer clicked"})
    {
        tap({0, 0});
        // Ten units aside still counts as the same place.
        tap({10, 0});
        EXPECT_EQ(clicks(), Events{first});
        player.wait(0.6);
    }
    tap({0, 0});
    tap({200, 0}); // another place
    EXPECT_EQ(clicks(), (Events{"opener clicked", "beside clicked"}));
    for (int i = 0; i < 5; ++i)
        tap({0, 200}); // what stays can be clicked as fast as anybody likes
    EXPECT_EQ(clicks().size(), 5u);
    tap({0, 0});
    player.wait(0.5);
    tap({0, 0});
    // Half a second is enough for the new object under the finger to take a click.
    EXPECT_EQ(clicks(), (Events{"closer clicked", "opener clicked"}));
}

TEST_F(TouchEventsTest, WhatAClickHasChangedIsSeenBeforeItTakesTheNextOne)
{
    const auto shop = add(R"({"name": "Shop", "Panel": {}})");
    const auto cover = add(R"({"name": "Cover", "Panel": {"depth": 1}, "active": false,
                               "children": [{"name": "Block", "TouchArea": {"size": [4000, 4000]}}]})");
    const auto buy = addWitness("buy", {0, 0}, R"(, "children": [{"name": "price", "Sprite": {}},
                                                                  {"name": "sure?", "Sprite": {}, "active": false}])");
    const auto send = addWitness("send", {200, 0}), leave = addWitness("leave", {0, 200});
    for (const auto& button : {buy, send, leave})
        button->setParent(shop);
    // A click swaps the price for the question. The button itself stays, but it looks different,
    // so a quick second tap must not count as an answer.
    listenTo(*buy).onClick.push_back([](Object& button) {
        for (const auto& part : button.children())
            part->setActive(!part->activeSelf());
    });
    // The cover lies above the shop and is larger than the screen, so it takes the touches meant
    // for the buttons.
    listenTo(*send).onClick.push_back([&](Object&) { cover->setActive(true); });
    listenTo(*leave).onClick.push_back([&](Object&) { shop->add<Leaving>(); });
    const auto clicks = [&] {
        const Events all = take();
        return std::ranges::count_if(all, [](const std::string& event) { return event.ends_with("clicked"); });
    };

    for (int i = 0; i < 2; ++i)
    {
        tap({0, 0});
        tap({10, 0}); // the player has not read the question yet
        EXPECT_EQ(clicks(), 1);
        player.wait(0.5);
    }

    tap({200, 0});
    player.wait(2);
    tap({200, 0}); // the server hasn't answered
    cover->setActive(false);
    tap({200, 0}); // it has, just now
    // Of three taps the first alone clicked: the second met the cover, and the third came too soon
    // after the cover went, though 2 s had passed since the click.
    EXPECT_EQ(clicks(), 1);
    player.wait(0.5);
    tap({200, 0});
    EXPECT_EQ(clicks(), 1);
    cover->setActive(false);

    // The first tap puts a Leaving on the shop. After it no button below the shop clicks, not even
    // after a wait or at another place.
    tap({0, 200});
    tap({0, 200});
    player.wait(0.5);
    tap({0, 200});
    tap({0, 0});
    EXPECT_EQ(clicks(), 1); // nothing in it can be touched any more
}

TEST_F(TouchEventsTest, APanelCanBeTouchedWhereverItShowsSomething)
{
    // The panel's touch area has no size of its own and follows the widgets shown. Bar covers -20
    // to 20 across and Star adds 20 to 40, both between 90 and 110 in height.
    const auto panel = add(R"({"name": "Hud", "Panel": {}, "TouchArea": {}, "children": [
        {"name": "Bar", "position": [0, 100, 0], "Sprite": {"width": 40, "height": 20},
         "children": [{"name": "Star", "position": [30, 0, 0], "Sprite": {"width": 20, "height": 20}}]},
        {"name": "Closed", "active": false, "Sprite": {}},
        {"name": "Faded", "position": [0, -200, 0], "Sprite": {"color": "ffffff00"}},
        {"name": "Button", "position": [15, 100, 0], "Sprite": {"width": 10, "height": 20}, "TouchArea": {}}]})");
    const auto at = [](vec2 place) {
        const auto object = touchEvents().topmostAt(pixel(place));
        return object ? object->name : "";
    };
    player.wait(0.01);
    for (const vec2 place : {vec2(-19, 100), {0, 91}, {39, 109}})
        EXPECT_EQ(at(place), "Hud") << place.x;
    EXPECT_EQ(at({15, 100}), "Button");
    // Just left of the bar, just above the star, on the inactive widget, and on the transparent
    // one.
    for (const vec2 place : {vec2(-21, 100), {30, 115}, {0, 0}, {0, -200}})
        EXPECT_EQ(at(place), "") << place.y;
    panel->get<Panel>()->alpha = 0;
    EXPECT_EQ(at({0, 100}), "");
}

TEST_F(TouchEventsTest, ATouchCanBeHandedOver)
{
    const auto shelf = addWitness("shelf", {0, 0});
    const auto copy = addWitness("copy", {0, 500});
    listenTo(*shelf).onDragStart = {[&](Object&) {
        UiTouch& touch = touchEvents().current();
        // From here on the touch belongs to the copy, though it lies 500 units away from the
        // finger. The shelf is told of no release and no end of the drag.
        touch.pressed = touch.dragged = copy;
    }};
    press({0, 0});
    move({30, 0});
    // Leaves only the last step, from 30 to 40, to be measured.
    way = {0, 0};
    move({40, 0});
    release({40, 0});
    EXPECT_EQ(take(),
              (Events{"shelf pressed", "copy over shelf", "copy released", "copy dropped on shelf", "copy drag ends"}));
    EXPECT_EQ(way, vec2(10, 0));
}

TEST_F(TouchEventsTest, ASceneMayChangeWhileTheFingerIsDown)
{
    addWitness("a", {0, 0});
    press({0, 0});
    // The pressed object is gone with its world, so the move and the release have nobody to go to.
    player.game.world.clear();
    move({100, 0});
    release({100, 0});
    EXPECT_EQ(take(), Events{"a pressed"});
}

} // namespace
