#include <cmath>

#include "town/editing/field_input_manager.h"

#include "adventures/animal_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/ui/sprite.h"
#include "events/places/hv_event_object_script.h"
#include "shops/orders/order_boards.h"
#include "tests/ui/screens.h"
#include "town/editing/town_drag.h"
#include "town/ground/field_map_manager.h"
#include "town/scenes/action_cam.h"
#include "town/scenes/town_camera.h"
#include "ui/field_hud.h"
#include "user/records/roulette.h"

namespace
{

using namespace quillhaven;

constexpr int castle = 1, house = 2;
constexpr int rates[] = {30, 60, 144}; // frames a second

// A town of 80 by 80 cells without fog, seen from above its middle, and a finger in it. Pixels from the upper left.
class TownInput : public Screens
{
protected:
    TownInput()
    {
        _fieldUnit_DB.loadText(R"({"fieldunit": [
            {"unit_index": 1, "unit_type": 1, "moving": 1, "build_size_x": 3, "build_size_z": 3},
            {"unit_index": 2, "unit_type": 4, "moving": 1, "build_size_x": 3, "build_size_z": 3}]})");
        const auto map = FieldMapManager::Instance();
        map->CreateFieldMap("fog_area_map_110");
        for (int x = 0; x < 80; ++x)
            for (int z = 0; z < 80; ++z)
                map->Set_Map_ATT_FOG_value(x, z, FOG_CLEAR);
        Object& camera = world().create("Main Camera");
        camera.add<Camera>().main = true;
        view = camera.add<actionCam>();
        look->tag = "LookObject";
        look->setAngles({0, 315, 0});
        view->field_look_object = look;
        town->LoadGameObject();
        lookAt({40, 0, -40});
    }

    void lookAt(vec3 place)
    {
        look->setPosition(place);
        frames(1);
    }

    void frames(int count)
    {
        for (int i = 0; i < count; ++i)
            player.game.frame(1. / rate);
    }
    void wait(double seconds) { frames(int(std::lround(seconds * rate))); }

    void press(vec2 at, TouchId finger = leftButton)
    {
        player.game.input.press(finger, at);
        frames(1);
    }
    void release(vec2 at, TouchId finger = leftButton)
    {
        player.game.input.release(finger, at);
        frames(1);
    }
    void move(vec2 at, TouchId finger = leftButton)
    {
        player.game.input.move(finger, at);
        frames(1);
    }
    // At a steady speed, in pixels a second. `then` is called after each frame.
    vec2 drag(vec2 from, vec2 speed, double seconds, const std::function<void(vec2)>& then = {})
    {
        vec2 at = from;
        for (int i = int(std::lround(seconds * rate)); i > 0; --i)
        {
            move(at += speed / float(rate));
            if (then)
                then(at);
        }
        return at;
    }

    static vec3 groundUnder(vec2 at) { return *groundHit(mainCamera()->screenRay(at)); }

    Ref<FieldUnitObject> build(int index, Cell cell)
    {
        Object& root = world().create("U");
        root.setPosition(cellCorner(cell));
        Ref<Object> part = root;
        for (const char* name : {"Holder", "Model", "unit_base"})
            part = world().create(name, part);
        part->add<HitBox>().size = {3, 3, 3};
        auto& behaviour = root.add<FieldUnitObject>();
        behaviour.fieldUnit = std::make_shared<FieldUnit>();
        behaviour.fieldUnit->unit_index = index;
        behaviour.fieldUnit->pos_x = cell.column;
        behaviour.fieldUnit->pos_z = cell.row;
        behaviour.fieldUnit->cur_Prefab = root;
        return behaviour;
    }

    // Alone in the middle.
    Ref<FieldUnitObject> buildOfType(FIELD_UNIT_TYPE type)
    {
        _fieldUnit_DB.loadText(Json{{"fieldunit", {{{"unit_index", 2}, {"unit_type", type}}}}}.dump());
        const auto building = build(house, {39, 39});
        building->fieldUnit->unit_type = type;
        return building;
    }

    void tap()
    {
        press(middle);
        release(middle);
    }

    void expectFree(const std::string& after)
    {
        SCOPED_TRACE(after);
        EXPECT_FALSE(town->obj_move_flag);
        EXPECT_FALSE(state->activeMainUI);
        EXPECT_FALSE(state->activeInputHoldState());
        EXPECT_EQ(town->selectObj.editMode, e_EditMode::None);
        EXPECT_FALSE(town->selectObj.isPassTouchUp);
        EXPECT_EQ(town->touchRingUI_SC->workState, UIProgressSprite::Off);
        lookAt({40, 0, -40});
        press(middle);
        drag(middle, {300, 0}, 0.3);
        release(middle + vec2(90, 0));
        EXPECT_GT(glm::distance(look->position(), vec3(40, 0, -40)), 1) << "the town can't be dragged any more";
        wait(2);
    }

    const vec2 middle{960, 540};
    int rate = 60;
    Ref<StateManager> state = StateManager::Instance();
    Ref<FieldInputManager> town = FieldInputManager::Instance();
    Ref<Object> look = world().create("LookObject");
    Ref<actionCam> view;
};

TEST_F(TownInput, GroundStaysUnderTheFinger)
{
    for (const auto& [speed, most] : {std::pair{300.f, 3.f}, {1000.f, 9.f}})
        for (const int framesPerSecond : rates)
        {
            rate = framesPerSecond;
            SCOPED_TRACE(testing::Message() << speed << " pixels a second, " << rate << " frames a second");
            lookAt({40, 0, -40});
            const vec3 held = groundUnder(middle + vec2(16, 12)); // where the finger begins to drag
            press(middle);
            float slip = 0;
            const vec2 end = drag(middle, {speed * 0.8f, speed * 0.6f}, 0.5, [&](vec2 at) {
                if (look->position() != vec3(40, 0, -40))
                    slip = std::max(slip, glm::distance(mainCamera()->worldToScreen(held), at));
            });
            EXPECT_LT(slip, most);
            wait(0.3);
            EXPECT_LT(glm::distance(mainCamera()->worldToScreen(held), end), 0.5f);
            release(end);
        }
}

TEST_F(TownInput, TremblingFingerMovesNothing)
{
    const vec3 rest = look->position();
    press(middle);
    move(middle + vec2(20, 0));
    EXPECT_EQ(look->position(), rest);
    move(middle + vec2(21, 0));
    EXPECT_NE(look->position(), rest);
    EXPECT_LT(glm::distance(look->position(), rest), 0.05f); // without a jump
    release(middle);
}

TEST_F(TownInput, SwingGoesOnAsTheFingerMovedAndEnds)
{
    std::vector<float> ways;
    for (const int framesPerSecond : rates)
    {
        rate = framesPerSecond;
        SCOPED_TRACE(rate);
        lookAt({40, 0, -40});
        press(middle);
        vec3 before = look->position(), step{0};
        const vec2 end = drag(middle, {800, 0}, 0.4, [&](vec2) {
            step = look->position() - before;
            before = look->position();
        });
        release(end);
        const vec3 swing = look->position() - before;
        EXPECT_NEAR(glm::length(swing), glm::length(step), 0.15f * glm::length(step));
        wait(1.5);
        ways.push_back(glm::distance(look->position(), before));
        const vec3 rest = look->position();
        wait(0.2);
        EXPECT_EQ(look->position(), rest);
    }
    EXPECT_GT(ways[1], 1);
    EXPECT_NEAR(ways[0], ways[1], 0.1f * ways[1]);
    EXPECT_NEAR(ways[2], ways[1], 0.1f * ways[1]);
}

TEST_F(TownInput, SwingNeedsAMovingFingerAndStopsAtATouch)
{
    press(middle);
    vec2 end = drag(middle, {800, 0}, 0.4);
    wait(0.4);
    vec3 rest = look->position();
    release(end);
    wait(0.5);
    EXPECT_LT(glm::distance(look->position(), rest), 0.05f);

    press(middle);
    release(drag(middle, {800, 0}, 0.4));
    frames(3);
    press(middle);
    rest = look->position();
    wait(0.3);
    EXPECT_EQ(look->position(), rest);
    release(middle);
}

TEST_F(TownInput, WildestSwingEndsSoon)
{
    press(middle);
    release(drag(middle, {0, 9000}, 0.1));
    const vec3 from = look->position();
    wait(1.25);
    const vec3 rest = look->position();
    EXPECT_LT(glm::distance(rest, from), 30);
    wait(0.1);
    EXPECT_EQ(look->position(), rest);
}

TEST_F(TownInput, DraggedBalloonHandsTheFingerToTheTown)
{
    addArea("Balloon", {0, 0})->add<TownDrag>();
    const vec3 rest = look->position();
    press(middle);
    move(middle + vec2(20, 0));
    EXPECT_EQ(look->position(), rest);
    drag(middle + vec2(25, 0), {600, 0}, 0.2);
    EXPECT_GT(glm::distance(look->position(), rest), 1);
    release(middle);
    expectFree("a dragged balloon");
}

TEST_F(TownInput, DragEndsAtTheEdges)
{
    for (const vec2 speed : {vec2(3000, 0), {-3000, 0}, {0, 3000}, {0, -3000}})
    {
        SCOPED_TRACE(testing::Message() << speed.x << ' ' << speed.y);
        lookAt({40, 0, -40});
        for (int i = 0; i < 8; ++i)
        {
            press(middle);
            const vec2 end = drag(middle, speed, 0.3, [&](vec2) {
                const vec3 at = look->position();
                EXPECT_GE(at.x, 0);
                EXPECT_LE(at.x, 80);
                EXPECT_LE(at.z, 0);
                EXPECT_GE(at.z, -80);
                EXPECT_GE(at.x - at.z, 21.99f); // the far corner
            });
            const vec3 edge = look->position();
            release(end);
            if (i == 7)
            {
                wait(0.5);
                EXPECT_EQ(look->position(), edge); // without a swing
            }
        }
    }
}

TEST_F(TownInput, TwoFingersZoomOnceTheyMeanIt)
{
    const vec2 left = middle - vec2(100, 0), right = middle + vec2(100, 0);
    const float from = view->cam_dist;
    press(left, 1);
    press(right, 2);
    move(right + vec2(15, 0), 2);
    EXPECT_EQ(view->cam_dist, from);
    move(right + vec2(16, 0), 2);
    EXPECT_LT(view->cam_dist, from);
    EXPECT_GT(view->cam_dist, from * 0.99f); // without a jump
    move(right + vec2(215, 0), 2);
    EXPECT_NEAR(view->cam_dist, from * 215 / 415, 0.001f);
    move(middle - vec2(90, 0), 2);
    EXPECT_EQ(view->cam_dist, 1.8f);
    move(right + vec2(800, 0), 2);
    EXPECT_EQ(view->cam_dist, 0.5f);

    // The finger that stays doesn't pull the ground along.
    release(right, 2);
    const vec3 rest = look->position();
    move(left + vec2(300, 0), 1);
    frames(5);
    release(left + vec2(300, 0), 1);
    wait(0.5);
    EXPECT_EQ(look->position(), rest);
    expectFree("a pinch");
}

TEST_F(TownInput, WheelZooms)
{
    const auto turn = [&](float notches) {
        player.game.input.turnWheel(notches);
        frames(1);
        return view->cam_dist;
    };
    const float from = view->cam_dist;
    EXPECT_LT(turn(1), from); // away from the player goes into the town
    EXPECT_NEAR(turn(-1), from, 0.001f);
    EXPECT_EQ(turn(-50), 1.8f);
    EXPECT_EQ(turn(50), 0.5f);

    const auto under = addArea("Under the pointer", {0, 0});
    player.game.input.move(leftButton, middle);
    EXPECT_EQ(turn(-50), 0.5f) << "over the HUD";
    under->setParent(GetFieldHudGroup(e_FieldBalloonGroup::EmotionHUD));
    EXPECT_EQ(turn(-50), 1.8f) << "over a balloon";

    state->activeScreenShotState = true;
    EXPECT_EQ(turn(-50), 2.5f);
    view->field_cam_state = false;
    EXPECT_EQ(turn(1), 2.5f);
}

TEST_F(TownInput, ZoomTurnsAboutThePointerAndTheMiddleOfTwoFingers)
{
    const vec2 corner{300, 250};
    const auto wheel = [&](float notches) {
        player.game.input.move(leftButton, corner); // without a button
        player.game.input.turnWheel(notches);
        frames(1);
    };
    const auto pinch = [&](float apart) {
        press(corner - vec2(100, 0), 1);
        press(corner + vec2(100, 0), 2);
        player.game.input.move(1, corner - vec2(apart, 0));
        move(corner + vec2(apart, 0), 2);
        player.game.input.release(1, corner - vec2(apart, 0));
        release(corner + vec2(apart, 0), 2);
    };
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"wheel in", [&] { wheel(5); }},
        {"wheel out", [&] { wheel(-3); }},
        {"fingers apart", [&] { pinch(200); }},
        {"fingers together", [&] { pinch(70); }},
    };
    for (const auto& [name, zoom] : ways)
    {
        lookAt({40, 0, -40});
        const float from = view->cam_dist;
        const vec3 ground = groundUnder(corner);
        zoom();
        EXPECT_GT(std::abs(view->cam_dist - from), 0.1f) << name;
        EXPECT_LT(glm::distance(mainCamera()->worldToScreen(ground), corner), 0.5f) << name;
    }
}

TEST_F(TownInput, SomethingElseMayTakeThePress)
{
    addArea("Button", {0, 0});
    const std::pair<const char*, std::function<void(bool)>> cases[] = {
        {"the HUD",
         [&](bool on) {
             world().find("Button")->setPosition({on ? 0 : 5000, 0, 0});
         }},
        {"the camera's flight",
         [&](bool on) {
             FieldCamMoveToPosition({on ? 60 : 40, 0, on ? -20 : -40});
             wait(on ? 0 : 1);
         }},
        {"the tutorial", [&](bool on) { state->activeForceMoveLockDrag = on; }},
        {"a screen", [&](bool on) { on ? void(open(e_UiPanel_Ware)) : screens->HideAllActiveUiObject(); }},
        {"a screen that has just closed", [&](bool on) { state->nowExitFullUI = on; }},
        {"the loading", [&](bool on) { state->activeLoading = on; }},
        {"what has stopped the scrolling", [&](bool on) { state->activeTouchScroll = !on; }},
    };
    for (const auto& [name, set] : cases)
        set(false);
    for (const auto& [name, set] : cases)
    {
        SCOPED_TRACE(name);
        set(true);
        press(middle);
        set(false);
        const vec3 rest = look->position();
        release(drag(middle, {800, 0}, 0.3));
        wait(0.3);
        EXPECT_EQ(look->position(), rest);
        expectFree(name);
    }
}

TEST_F(TownInput, HeldThingFillsTheRing)
{
    const auto& ring = town->touchRingUI_SC;
    build(house, {39, 39});
    press(middle);
    EXPECT_EQ(ring->workState, UIProgressSprite::Touched);
    EXPECT_EQ(ring->object().get<Sprite>()->color.a, 0);
    wait(0.3);
    EXPECT_EQ(ring->workState, UIProgressSprite::Held);
    EXPECT_EQ(ring->object().get<Sprite>()->color.a, 1);
    wait(0.3);
    EXPECT_TRUE(town->HeldUnit());
    EXPECT_EQ(ring->workState, UIProgressSprite::Off);
    release(middle);
    EXPECT_TRUE(town->HeldUnit()) << "until the player puts it down";
    town->Close_EditUI_CANCEL(0, false);
    expectFree("a long press");
}

TEST_F(TownInput, TapOpensTheBuilding)
{
    build(castle, {39, 39});
    press(middle);
    EXPECT_FALSE(isOpen(e_UiPanel_CastleUpgrade));
    release(middle);
    EXPECT_TRUE(isOpen(e_UiPanel_CastleUpgrade));
}

TEST_F(TownInput, TheInnOpensItsScreen) // and then waits for the server
{
    buildOfType(FIELD_INN);
    tap();
    EXPECT_TRUE(isOpen(e_UiPanel_HeroHotel));
}

TEST_F(TownInput, TheDragonsBoardOpensItsScreen) // and waits, too
{
    buildOfType(FIELD_BOARD);
    tap();
    EXPECT_TRUE(isOpen(e_UiPanel_SellNotice));
}

TEST_F(TownInput, EveryKindOfBuildingOpensItsScreen)
{
    constexpr std::pair<FIELD_UNIT_TYPE, e_UiPanel> kinds[] = {{FIELD_STORAGE, e_UiPanel_Ware},
                                                               {FIELD_CRAFT, e_UiPanel_Crafting},
                                                               {FIELD_TRAINING, e_UiPanel_Training},
                                                               {FIELD_LAB, e_UiPanel_Lab},
                                                               {FIELD_COLLECT, e_UiPanel_HeroCollect},
                                                               {FIELD_MASTERY, e_UiPanel_Mastery},
                                                               {FIELD_WHAEL_BOARD, e_UiPanel_WhaleShop},
                                                               {FIELD_ROULETTE, e_UiPanel_Roulette},
                                                               {FIELD_MERGE, e_UiPanel_Merge},
                                                               {FIELD_EVENT_INFO, e_UiPanel_EventNotice},
                                                               {FIELD_ZOO_HOUSE, e_UiPanel_AnimalUpgrade},
                                                               {FIELD_EXCHANGE, e_UiPanel_ElfExchange}};
    AnimalManager::Instance()->SetUserAnimalData({{.animalFieldUnitIndex = 2, .animalRank = 1}});
    My<s_UserRoulretteData>().rewardItemList = {{e_RewardType::Gold, 0, 10}};

    for (const auto& [type, screen] : kinds)
    {
        SCOPED_TRACE(type);
        const auto building = buildOfType(type);
        tap();
        EXPECT_TRUE(isOpen(screen));
        screens->CloseUiPanelType(screen);
        building->object().destroy();
        wait(0.5);
    }
}

TEST_F(TownInput, InAFriendsTownOnlyTheBoardsOpen)
{
    state->curRunFieldState = RUN_FRIEND_FIELD;
    for (const auto& [type, opens] : {std::pair(FIELD_STORAGE, false), std::pair(FIELD_WHAEL_BOARD, true)})
    {
        SCOPED_TRACE(type);
        const auto building = buildOfType(type);
        My<OrderBoards>().socialShopHelpState[0] = opens;
        tap();
        EXPECT_EQ(isOpen(e_UiPanel_WhaleShop), opens);
        EXPECT_FALSE(isOpen(e_UiPanel_Ware));
        building->object().destroy();
        wait(0.5);
    }
}

TEST_F(TownInput, ScreenTakesTheFingerFromWhatItPressed)
{
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    build(castle, {39, 39});
    press(middle);
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_PopupGamePlayEnd);
    frames(2);
    release(middle);
    EXPECT_FALSE(isOpen(e_UiPanel_CastleUpgrade));
}

// So that the screen finds it.
TEST_F(TownInput, TouchedEventObjectStaysSelectedWhileItsScreenIsOpen)
{
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    Object& chest = world().create("Chest");
    chest.setPosition(cellCorner({39, 39}));
    chest.add<HVEventObjectScript>();
    Ref<Object> part = chest;
    for (const char* name : {"Holder", "Model", "event_chest"})
        part = world().create(name, part);
    part->add<HitBox>().size = {3, 3, 3};

    press(middle);
    release(middle);
    const auto popup = open(e_UiPanel_PopupGamePlayEnd);
    frames(3);
    EXPECT_EQ(town->selectObj.selectObject, Ref(chest));
    state->activeFieldEditState = true; // as a flight to it leaves the town
    town->Clean_SelectObject();
    EXPECT_FALSE(state->activeFieldEditState);
    screens->CloseUiPanelGameObj(popup);
    expectFree("an event object");
}

TEST_F(TownInput, FlightsArriveAtAnyRate)
{
    const struct
    {
        const char* name;
        vec3 place, arrival;
        float speed = 40;
    } cases[] = {
        {"a place", {60, 0, -20}, {60, 0, -20}},
        {"a slow one", {60, 0, -20}, {60, 0, -20}, 5},
        {"without a speed", {60, 0, -20}, {60, 0, -20}, 0},
        {"the far corner", {5, 0, -5}, {11, 0, -11}},
        {"beyond an edge", {-5, 0, -40}, {0, 0, -45}},
        {"beyond the other edge", {85, 0, -40}, {80, 0, -35}},
    };
    for (const auto& [name, place, arrival, speed] : cases)
    {
        std::vector<double> times;
        for (const int framesPerSecond : rates)
        {
            rate = framesPerSecond;
            SCOPED_TRACE(testing::Message() << name << ", " << rate);
            lookAt({40, 0, -40});
            FieldCamScrollSpeed(speed);
            FieldCamMoveToPosition(place, false, 0);
            const double start = Time::game;
            for (int left = 2 * rate; left > 0 && state->activeInputHoldState(); --left)
                frames(1);
            EXPECT_FALSE(state->activeInputHoldState());
            times.push_back(Time::game - start);
            EXPECT_LT(glm::distance(look->position(), arrival), 0.001f);
            EXPECT_EQ(town->scroll_speed, 40);
        }
        EXPECT_NEAR(times[0], times[2], 0.1);
    }
}

TEST_F(TownInput, ZoomGlidesAndReturns)
{
    for (const int framesPerSecond : rates)
    {
        rate = framesPerSecond;
        SCOPED_TRACE(rate);
        const float from = view->cam_dist;
        town->ZoomDistance(0.1f);
        wait(0.1);
        EXPECT_NEAR(view->cam_dist, 0.5f + (from - 0.5f) * 0.2f, 0.06f);
        wait(0.2);
        EXPECT_EQ(view->cam_dist, 0.5f);
        town->ZoomPrevTarget();
        wait(0.3);
        EXPECT_EQ(view->cam_dist, from);
    }
}

TEST_F(TownInput, ShakeEndsWhereItBegan)
{
    for (const float seconds : {0.f, 0.2f})
    {
        const vec3 rest = look->position();
        float farthest = 0;
        town->RunPanCamera(seconds, 1);
        EXPECT_TRUE(state->activeInputHoldState());
        player.waitUntil([&] {
            farthest = std::max(farthest, glm::distance(look->position(), rest));
            return !state->activeInputHoldState();
        });
        EXPECT_EQ(farthest, 0.25f);
        EXPECT_EQ(look->position(), rest);
    }
}

TEST_F(TownInput, EveryReleaseLeavesItFree)
{
    addArea("Button", {-700, 0});
    const vec2 button = middle - vec2(700, 0), ground = middle + vec2(0, 300);
    Ref<FieldUnitObject> home;
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"a tap on the ground", [&] { press(ground), release(ground); }},
        {"a tap on a house", [&] { press(middle), release(middle); }},
        {"a house that goes under the finger",
         [&] {
             press(middle);
             home->object().destroy();
             release(middle);
         }},
        {"a drag that begins on a house",
         [&] {
             press(middle), release(drag(middle, {500, 0}, 0.2));
         }},
        {"a press on the HUD", [&] { press(button), release(button); }},
        {"a press on the HUD that ends in the town",
         [&] {
             press(button), release(drag(button, {900, 0}, 0.5));
         }},
        {"a release far outside the window",
         [&] {
             press(middle), release(drag(middle, {-9000, -5000}, 0.3));
         }},
        {"a window that goes away in the middle of a drag",
         [&] {
             press(middle);
             drag(middle, {500, 0}, 0.2);
             player.game.input.letGoOfAll();
             wait(1.5);
             const vec3 rest = look->position();
             drag(ground, {500, 0}, 0.2);
             EXPECT_LT(glm::distance(look->position(), rest), 0.001f) << "the town follows a mouse without a button";
         }},
        {"two fingers that go at once",
         [&] {
             press(middle, 1), press(ground, 2);
             player.game.input.release(1, middle);
             release(ground, 2);
         }},
        {"two fingers that come at once",
         [&] {
             player.game.input.press(1, middle);
             press(ground, 2);
             release(middle, 1), release(ground, 2);
         }},
        {"a screen that opens under the finger",
         [&] {
             press(middle);
             open(e_UiPanel_Ware);
             frames(2);
             release(middle);
             screens->HideAllActiveUiObject();
         }},
        {"a flight that begins under the finger",
         [&] {
             press(middle);
             FieldCamMoveToPosition({50, 0, -50}, false, 0);
             frames(2);
             release(middle);
             wait(0.5);
         }},
        {"a photograph",
         [&] {
             state->activeScreenShotState = true;
             press(middle), release(middle);
             state->activeScreenShotState = false;
         }},
    };
    for (const auto& [name, end] : ways)
    {
        home = build(house, {39, 39});
        lookAt({40, 0, -40});
        end();
        frames(1);
        if (home)
            home->object().destroy();
        expectFree(name);
    }
}

} // namespace
