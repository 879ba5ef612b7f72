// Places of the town with a story, as they are played.
#include "buildings/shop/ui_building.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"
#include "town/ground/tilemaps_info.h"
#include "ui/field_hud.h"

namespace
{

using namespace quillhaven;

constexpr int gate = 1, well = 3, boat = 4, cart = 5, stone = 32, saw = 802;

class PlaceStories : public InTown
{
protected:
    PlaceStories()
        : InTown([](Account& account) {
              account.level = 12;
              account.gold = 5000;
              for (const int material : {wood, stone, saw})
                  account.materials[material] = 3;
          })
    {
        closeAll();
    }

    static Ref<HVEventObjectScript> place(int event)
    {
        const auto object = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(event);
        return object ? object->get<HVEventObjectScript>() : nullptr;
    }
    static s_MapEventObj stateOf(int event)
    {
        return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(event);
    }

    void touch(int event)
    {
        lookAt(cellUnder(place(event)->object().child("Holder")->worldPosition()));
        player->wait(1);
        const HitBox& box = *place(event)->object().getBelow<HitBox>().front();
        sweep(*player, {mainCamera()->worldToScreen(box.object().worldPosition() + box.centre)});
    }

    void showStep(int event, const std::string& name)
    {
        lookAt(cellUnder(place(event)->object().child("Holder")->worldPosition()));
        player->wait(1);
        show(name + std::to_string(stateOf(event).event_step));
    }

    void agree(int event) // to a step that needs no material
    {
        touch(event);
        show("asks" + std::to_string(event));
        tap("EventStepBalloon/okBtn");
        player->wait(5);
    }

    void bring(int event)
    {
        touch(event);
        show("drag" + std::to_string(event));
        player->drag("HVDragItemBalloon/itemTexture", "HVDragItemBalloon/moveUiTarget");
        EXPECT_TRUE(world().find("HVProductFallItem")) << "the material falls into place";
        show("falls" + std::to_string(event));
        player->wait(5);
    }

    void takeGift() // after a look at what has become of the place, where there is one
    {
        const auto isGiven = [] { return IsOpen(e_UiPanel_DGReward); };
        player->waitUntil([&] { return isGiven() || IsOpen(e_UiPanel_ViewObj); }, 15, "the gift");
        if (IsOpen(e_UiPanel_ViewObj))
        {
            const Object& flights = *GetFieldHudGroup(e_FieldBalloonGroup::FieldItemDropHUD);
            player->wait(5);
            show("viewer");
            EXPECT_EQ(flights.childCount(), 1) << "the treasure waits until the player can see it";
            tap("backImg");
            show("treasure");
            player->wait(3);
            EXPECT_EQ(flights.childCount(), 0);
            listen();
        }
        player->waitUntil(isGiven, 10, "the gift");
        player->wait(2);
        show("gift");
    }
};

TEST_F(PlaceStories, TheGateOpensAndACartComes)
{
    EXPECT_FALSE(place(cart));
    showStep(gate, "gate");
    agree(gate);
    showStep(gate, "gate");
    const int64_t before = gold();
    agree(gate);
    takeGift();
    EXPECT_EQ(gold(), before - 50 + 200);
    showStep(gate, "gate");
    tap("slot1/itemGroup/itemTexture");
    tap("invenBtn");
    player->waitUntil([] { return bool(place(cart)); }, 10, "the cart");
    showStep(cart, "cart");
    expectAgreement();

    bring(cart);
    showStep(cart, "cart");
    bring(cart);
    showStep(cart, "cart");
    agree(cart);
    takeGift();
    enter();
    EXPECT_EQ(stateOf(gate).event_play, 2);
    EXPECT_EQ(stateOf(cart).event_step, 3);
    expectAgreement();
}

TEST_F(PlaceStories, EndWithALookAtThePlaceAndAWord)
{
    agree(gate);
    agree(gate);
    player->waitUntil([] { return IsOpen(e_UiPanel_ViewObj); }, 15, "the open gate");
    player->wait(5);
    EXPECT_TRUE(player->sees(eventObjAllData.find(gate).end_comment));
    tap("backImg");
    player->waitUntil([] { return IsOpen(e_UiPanel_Conv); }, 10, "who has a word to say");
    listen();
    player->waitUntil([] { return IsOpen(e_UiPanel_DGReward); }, 10, "the gift");
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

TEST_F(PlaceStories, AskNoLongerOnceThePlayerTurnsToSomebody)
{
    touch(gate);
    EXPECT_TRUE(world().find("EventStepBalloon"));
    const auto archer = world().find("C_person_archer_woman");
    lookAt(cellUnder(archer->worldPosition()));
    sweep(*player, {mainCamera()->worldToScreen(archer->worldPosition() + vec3(0, 0.5f, 0))});
    EXPECT_FALSE(world().find("EventStepBalloon"));
}

TEST_F(PlaceStories, TalkBeforeDuringAndAfterAStep)
{
    const int word = eventObjAllData.find(gate).comp_conv;
    s_EventObjStepDataSub& step = eventObjStepData.change(gate)->eventObjStepDataSub.front();
    step.conv_start = step.conv_ing = step.conv_end = word;
    touch(gate);
    tap("EventStepBalloon/okBtn");
    const auto hear = [this](const char* when) {
        player->waitUntil([] { return IsOpen(e_UiPanel_Conv); }, 5, when);
        listen();
    };
    hear("before");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_Conv));
    place(gate)->EventObjectTouch(FOG_CLEAR, false);
    hear("during");
    hear("after");
}

TEST_F(PlaceStories, TheWellIsDugAndTheBoatFloats)
{
    showStep(boat, "boat");
    bring(boat);
    showStep(boat, "boat");
    agree(boat);
    showStep(boat, "boat");
    takeGift();
    const auto heroes = [] { return My<HeroList>().userHeroAllData.size(); };
    const size_t before = heroes();
    tap("slot2/itemGroup/itemTexture");
    tap("townSkinBtn");
    player->wait(1);
    EXPECT_EQ(heroes(), before + 1);
    expectAgreement();

    enter();
    EXPECT_EQ(heroes(), before + 1) << "the hero stays";
    closeAll();
    const size_t fountains = size_t(town()->PlacedUnitCountByIndex(fountain));
    showStep(well, "well");
    bring(well);
    showStep(well, "well");
    agree(well);
    touch(well);
    show("well-works");
    const int64_t cash = UserDataManager::Instance()->GetCash();
    tap("20");
    show("well-price");
    tap("okBtn");
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), cash - 20);
    takeGift();
    tap("slot1/itemGroup/itemTexture");
    tap("invenBtn");
    player->wait(2);
    EXPECT_FALSE(place(well));
    EXPECT_EQ(size_t(town()->PlacedUnitCountByIndex(fountain)), fountains + 1);
    enter();
    EXPECT_EQ(size_t(town()->PlacedUnitCountByIndex(fountain)), fountains + 1);
    expectAgreement();
}

TEST_F(PlaceStories, TheBoatHidesABlueprint)
{
    constexpr int pond = 86;
    const auto choosePond = [&] {
        tap("MenuOpen/Build");
        FindOpenScreen<UIBuilding>()->ActiveTab(_fieldUnitShop_DB.find(pond));
        player->wait(0.5);
        show("pond");
        tap("Boat pond");
    };
    choosePond();
    EXPECT_FALSE(held());
    EXPECT_TRUE(player->sees("Its blueprint is in this boat."));
    player->wait(2);
    show("where");

    bring(boat);
    agree(boat);
    takeGift();
    tap("slot1/itemGroup/itemTexture");
    tap("townSkinBtn");
    player->wait(1);
    show("found");
    enter();
    closeAll();
    const int64_t wealth = gold();
    choosePond();
    ASSERT_TRUE(held());
    placeHeld();
    EXPECT_EQ(town()->PlacedUnitCountByIndex(pond), 1);
    EXPECT_EQ(gold(), wealth - 900);
    player->wait(2);
    show("pond-stands");
    expectAgreement();
}

// Of the last step there is only the treasure left, and with it the gift.
class PlaceGifts : public PlaceStories
{
protected:
    void reachGift(
        int event, int steps, const Change& change = [](Account&) {})
    {
        changeAccount([&](Account& account) {
            Json places = Json::parse(account.parts["places"].text);
            auto& rows = places["rows"];
            if (event == cart) // which the gate brings forth
                rows.push_back({cart, {cart, cart, 0, 21, 0, 30, 0, "", 0, 0, 0, 0, 0}});
            for (Json& row : rows)
                if (row[0] == gate || row[0] == event)
                {
                    row[1][8] = row[0] == event ? steps : 2;
                    row[1][10] = row[0] == event ? 1 : 2;
                }
            account.parts["places"].text = places.dump();
            change(account);
        });
        enter();
        closeGreetings();
        touch(event);
        takeGift();
    }

    size_t fountains() // in the town and in storage
    {
        size_t count = 0;
        server.change(me, [&](Account& account) {
            const auto& [units, stored, next] = account.town;
            count = size_t(std::ranges::count(units, fountain, [](const auto& unit) { return unit.second.kind; }) +
                           std::ranges::count(stored, fountain, [](const auto& unit) { return unit.second; }));
        });
        return count;
    }
};

using PlaceGiftsOnABadDay = OnABadDay<PlaceGifts>;

// Whoever ends the game while they hold it over the town, or as it is put down, finds it there again, or at the place.
TEST_P(PlaceGiftsOnABadDay, AreGivenOnce)
{
    reachGift(gate, 2);
    const size_t before = fountains();
    tap("slot1/itemGroup/itemTexture");
    tap("builtBtn");
    if (day.mode.empty())
        player->wait(1); // still in hand
    else
        spoil([this] { placeHeld(); });
    enter();
    closeGreetings();
    if (stateOf(gate).event_play != 2)
    {
        touch(gate);
        player->waitUntil([] { return stateOf(gate).event_play == 2 || IsOpen(e_UiPanel_ViewObj); }, 20, "the gate");
        for (int looks = 0; looks < 5 && IsOpen(e_UiPanel_ViewObj); ++looks)
        {
            player->wait(5);
            tap("backImg");
            player->wait(3);
        }
        listen();
        player->wait(3);
        if (IsOpen(e_UiPanel_DGReward))
        {
            tap("slot1/itemGroup/itemTexture");
            tap("builtBtn");
            placeHeld();
        }
        player->waitUntil([] { return stateOf(gate).event_play == 2; }, 20, "the end of its story");
    }
    player->wait(2);
    EXPECT_EQ(fountains(), before + 1);
    expectAgreement();
}

INSTANTIATE_TEST_SUITE_P(Placing, PlaceGiftsOnABadDay, badDaysOf("place"));
INSTANTIATE_TEST_SUITE_P(Trying, PlaceGiftsOnABadDay,
                         testing::Values(BadDay{.name = "ended", .ending = BadDay::Killed}));

TEST_F(PlaceGifts, AreWorthSomethingToWhoeverHasThem)
{
    constexpr int price = 30; // diamonds, of the first look
    reachGift(cart, 3, [](Account& account) { account.parts["townSkins"].text = R"({"owned": [1], "worn": []})"; });
    show("owned-look");
    const Purse before = purse();
    tap("slot1/itemGroup/itemTexture");
    tap("townSkinBtn");
    player->waitUntil([] { return stateOf(cart).event_play == 2; }, 10, "the end of its story");
    EXPECT_EQ(purse(), before + Purse{.cash = price});
    expectAgreement();
}

using PlaceStoriesOnABadDay = OnABadDay<PlaceStories>;

TEST_P(PlaceStoriesOnABadDay, CostAndBringTheSameOnBothSides)
{
    touch(boat);
    const Purse before = purse();
    spoil([&] {
        player->drag("HVDragItemBalloon/itemTexture", "HVDragItemBalloon/moveUiTarget");
        player->wait(day.ending == BadDay::Popup ? 0 : 0.3);
    });
    enter();
    expectAllOrNothing(before, before + Purse{.materials = {{saw, -1}}});
    EXPECT_EQ(stateOf(boat).event_step, 3 - MaterialInvenCountByIndex(saw));
}

INSTANTIATE_TEST_SUITE_P(Asking, PlaceStoriesOnABadDay, badDaysOf("updatestep"));

} // namespace
