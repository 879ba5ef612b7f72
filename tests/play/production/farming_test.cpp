// Fields under the player's finger, against the local server: sown and harvested in sweeps, and never for nothing or
// twice.
#include "core/state_manager.h"
#include "engine/field/cells.h"
#include "engine/field/field_sprite.h"
#include "engine/pictures.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/ui_product_drag.h"
#include "tests/core/noted_calls.h"
#include "tests/play/bad_day.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

// Plays farming as a finger on the screen and compares three views of the outcome: the units of
// the town, the requests the server received, and what is loaded after entering again. The fixture
// keeps one row of wheat fields in view. Most gestures come in two parts: a tap opens the tools
// beside a field, and after a wait a sweep carries one over the fields. Since the places are
// computed from the current camera, they have to be asked for after the camera has moved, not
// before.
class Farming : public InTown
{
protected:
    Farming() { lookAround(); }

    // The town, from the logo on, with the camera over the wheat.
    void enter()
    {
        // The fields are collected again after entering, so that a test reads the units of the
        // town now shown and not those gathered before.
        InTown::enter();
        lookAround();
    }

    void lookAround()
    {
        fields = FieldUnitManager::Instance()->GetProductUnitListByIndex(39);
        // A field at 11 stays, one at 12 goes.
        std::erase_if(fields, [this](const FieldUnitPtr& field) { return field->pos_x > fieldsOfWheat; });
        // The first field always equals its own row, so it is never erased and front() stays the
        // same while the others are compared with it. At least one field has to be left here, as
        // front() is read again below.
        std::erase_if(fields, [this](const FieldUnitPtr& field) { return field->pos_z != fields.front()->pos_z; });
        world().findTagged("LookObject")->setWorldPosition(fields.front()->cur_Prefab->worldPosition());
        // The camera gets time to follow before any place on the screen is computed.
        player->wait(0.2);
        // Requests made while entering are dropped, so that a test counts just those it causes
        // itself.
        server.takeReceived();
    }

    static vec2 placeOf(const FieldUnit& unit) // on the screen
    {
        // The cast selects the child by position, since child() also takes names.
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
    }

    void tap(const FieldUnit& unit) { sweep(*player, {placeOf(unit)}); }

    vec2 placeOfItem(size_t place)
    {
        const auto items = UiManager::Instance()->GetUIProductDrag()->child("productDrag");
        const Object& item = *items->child(place);
        // A tool is drawn by the camera of its own layer, so the main camera would give a wrong
        // place for it.
        return cameraOfLayer(item.layer)->worldToScreen(item.worldPosition());
    }

    // Opens the tools with a tap, then sweeps from the first field to the second. The sweep starts
    // on the field itself, while sow() has to pick up its item first.
    void harvest()
    {
        tap(*fields[0]);
        player->wait(1);
        sweep(*player, {placeOf(*fields[0]), placeOf(*fields[1])});
    }

    void sow()
    {
        tap(*fields[0]);
        player->wait(1);
        sweep(*player, {placeOfItem(0), placeOf(*fields[0]), placeOf(*fields[1])});
    }

    // Goes by the material alone, so ripe and unripe crops count alike. An emptied field holds 0
    // and is not counted.
    int growing(int material) const
    {
        return int(std::ranges::count_if(
            fields, [=](const FieldUnitPtr& field) { return field->pMtrlData[0].material_index == material; }));
    }

    static constexpr int fieldsOfWheat = 11; // their last column
    std::vector<FieldUnitPtr> fields;
};

// Follows one crop through its whole round: harvest, sowing, entering again, ripening and the next
// harvest.
TEST_F(Farming, IsASweepToHarvestAndASweepToSow)
{
    const auto experience = [] { return UserDataManager::Instance()->GetExp(); };
    ASSERT_EQ(growing(wheat), 2);
    const int before = MaterialInvenCountByIndex(wheat);
    const int64_t exp = experience();
    ASSERT_GT(before, 0);

    harvest();
    EXPECT_EQ(growing(wheat), 0);
    EXPECT_EQ(fields[0]->cur_farm_index, 0);
    // Each of the two fields gives two wheat and one point of experience: 2 * 2 = 4 and 2 * 1 = 2.
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 4);
    EXPECT_EQ(experience(), exp + 2);
    // Two fields in one sweep make a single request, and so does the sowing below.
    EXPECT_EQ(asked("collectprodtaskfield"), 1);
    EXPECT_FALSE(UiManager::Instance()->GetUIProductDragState());

    sow();
    EXPECT_EQ(growing(wheat), 2);
    EXPECT_EQ(fields[1]->cur_farm_index, 401);
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_START);
    EXPECT_EQ(asked("setprodtaskfield"), 1);
    player->wait(1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_EQ(growing(wheat), 2);
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_START);
    // Still the amount from after the harvest: sowing wheat takes none of it out of the stock.
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 4);
    EXPECT_EQ(experience(), exp + 2);

    setUtcNow(utcNow() + 61s);
    player->wait(0.2);
    // The state changes from START to NONE once the crop is ripe, and only then can the next
    // harvest bring four more.
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_NONE);
    harvest();
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 8);
}

// For gold by their button, and for diamonds when they are dragged onto a field.
TEST_F(Farming, SellsSeedsThatAreMissing)
{
    constexpr int corn = 2, price = 8, diamonds = 1;
    // The account is changed first and then entered, so that the game loads the new level and the
    // empty stock of corn.
    changeAccount([&](Account& account) {
        account.level = 2;
        account.materials[corn] = 0;
    });
    enter();
    harvest();
    const auto money = [] {
        const auto user = UserDataManager::Instance();
        return std::pair(user->GetGold(), user->GetCash());
    };
    // Read after the harvest, so that the comparisons below concern the purchase alone.
    const auto [gold, cash] = money();
    tap(*fields[0]);
    player->wait(1);
    show("seeds");
    EXPECT_TRUE(player->sees(std::to_string(price)));
    // Item 1 is the corn. The sweep ends on one field, so one seed is missing and one diamond is
    // the price.
    sweep(*player, {placeOfItem(1), placeOf(*fields[0])});
    player->wait(1);
    show("seeds_dragged");
    player->tap("okBtn");
    player->wait(1);
    EXPECT_EQ(growing(corn), 1);
    // The gold stays as it was, although a price in gold was shown: dragging chose the diamonds.
    EXPECT_EQ(money(), std::pair(gold, cash - diamonds));
    enter();
    EXPECT_EQ(growing(corn), 1);
    EXPECT_EQ(money(), std::pair(gold, cash - diamonds));
}

// A sweep has an effect only from the tapped field on. Coming to the other field first harvests
// nothing, and once the tapped one has been reached, the other follows.
TEST_F(Farming, BeginsAtTheTappedField)
{
    const auto isRipe = [this](size_t field) { return fields[field]->pMtrlData[0].material_index == wheat; };
    // The cell diagonally next to the second field, from where that field can be reached without
    // crossing the first.
    const vec2 behind = mainCamera()->worldToScreen(cellCentre({fields[1]->pos_x + 1, fields[1]->pos_z - 1}));
    tap(*fields[0]);
    player->wait(1);
    const vec2 tool = placeOfItem(0);
    sweep(*player, {tool, tool - vec2(0, 30)}); // over no field: the tool waits again
    EXPECT_EQ(placeOfItem(0), tool);
    // Goes round the tapped field: sideways at a distance of 100 pixels from the tool, then to the
    // cell behind, then onto the second field.
    sweep(*player, {tool, vec2(behind.x, tool.y - 100), behind, placeOf(*fields[1])});
    EXPECT_TRUE(isRipe(0) && isRipe(1));

    tap(*fields[1]); // with the sickle beside the other one
    EXPECT_TRUE(isRipe(0) && isRipe(1));
    player->wait(1);
    // The same approach from behind, but now the second field is the tapped one, so both are
    // harvested.
    sweep(*player, {placeOfItem(0), behind, placeOf(*fields[1]), placeOf(*fields[0])});
    EXPECT_FALSE(isRipe(0) || isRipe(1));
}

// Also for a field in the corner of the screen, from near and far, and in a narrow window: the town follows.
TEST_F(Farming, HasItsToolsAtTheFieldAndOnTheScreen)
{
    const auto panel = UiManager::Instance()->GetUIProductDragScrt();
    const auto look = world().findTagged("LookObject");
    const auto placeOfPanel = [&] {
        return cameraOfLayer(panel->object().layer)->worldToScreen(panel->object().worldPosition());
    };
    for (const auto& [width, height] : {std::pair(1920, 1080), std::pair(720, 1280)})
        for (const float distance : {1.f, 1.8f})
        {
            SCOPED_TRACE(testing::Message() << width << " pixels, " << distance);
            player->resize(width, height);
            FieldInputManager::Instance()->ZoomDistance(distance);
            player->wait(1);
            // The ground under a point a fifth across and a quarter down the screen, which is
            // (384, 270) at 1920 by 1080. Moving the camera's target by the distance from there to
            // the field brings the field to that point.
            const auto corner = groundHit(mainCamera()->screenRay(screenSize() * vec2(0.2f, 0.25f)));
            look->setWorldPosition(look->worldPosition() + fields[0]->cur_Prefab->worldPosition() - *corner);
            player->wait(0.2);
            tap(*fields[0]);
            player->wait(0.3);
            ASSERT_TRUE(panel->object().active());
            show("tools" + std::to_string(width) + (distance > 1 ? "far" : "near"));
            // The tools have to be on the screen soon after the tap. That they also lie within two
            // pixels of the field is expected only after the town has had three seconds to follow.
            EXPECT_TRUE((Rect{{0, 0}, screenSize()}.contains(placeOfItem(0))));
            player->wait(3);
            EXPECT_LT(glm::distance(placeOfPanel(), placeOf(*panel->fieldUnit)), 2);
            // Closes the tools, so that the tap of the next round opens them anew.
            panel->ProductDragDelete();
        }
}

// There are more crops than fit beside a field.
TEST_F(Farming, OffersCropsInPages)
{
    constexpr int level = 14;
    changeAccount([](Account& account) { account.level = level; });
    enter();
    harvest();
    const auto offers = [](const std::string& crop) {
        const auto shown = UiManager::Instance()->GetUIProductDrag()->child("productDrag")->getBelow<Sprite>();
        return std::ranges::any_of(shown, [&](const auto& each) { return each->spriteName == crop; });
    };
    // The first round leaves the second page open, and the second round expects the tools to start
    // with the first page again.
    for (int time = 0; time < 2; ++time)
    {
        tap(*fields[0]);
        player->wait(1);
        show("first page");
        EXPECT_TRUE(offers("wheat"));
        player->tap("FarmPageInfo");
        show("second page");
        EXPECT_FALSE(offers("wheat"));
        EXPECT_TRUE(offers("eggplant"));
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragDelete();
    }
}

TEST_F(Farming, PicksApplesIntoABasket)
{
    constexpr int orchard = 10, apple = 41;
    changeAccount([](Account& account) {
        // The assignment returns the unit stored in the account, so the product below is added
        // there and not to a copy. The key and the guid have to agree.
        TownUnit& trees = account.town.units[9000] = {.guid = 9000, .kind = orchard, .x = 24, .z = 32, .slots = 1};
        trees.products[1] = {apple, toText(utcNow() - 60s), 0, 1, 4};
    });
    enter();
    const FieldUnitPtr trees = town()->FieldUnitByIndex(orchard);
    lookAt({trees->pos_x, trees->pos_z});
    player->wait(0.5);
    sweep(*player, {mainCamera()->worldToScreen(cellCentre({trees->pos_x, trees->pos_z}) + vec3(0, 1, 0))}); // a crown
    player->wait(1);
    show("basket");
    const Sprite& tool = *UiManager::Instance()->GetUIProductDrag()->child("productDrag")->getBelow<Sprite>().at(1);
    EXPECT_TRUE(pictures().find(tool.atlas, tool.spriteName)) << "an empty tool: " << tool.spriteName;
    sweep(*player, {placeOfItem(0), placeOf(*trees)});
    EXPECT_GT(MaterialInvenCountByIndex(apple), 0);
}

TEST_F(Farming, MeetsPlantsWhereTheyAreSeen)
{
    // Measures how many pixels one step across the view takes at the plant's foot, and goes up by
    // 85 percent of the plant's height in that measure. With a height of 1 and 100 pixels a step,
    // the point lies 85 pixels above the foot. One sprite with pieces has to exist.
    const auto topOf = [](const FieldUnit& field) { // of the farthest plant
        const auto plants = field.cur_Prefab->getBelow<FieldSprite>();
        const auto ripe = std::ranges::find_if(plants, [](const auto& sprite) { return !sprite->pieces.empty(); });
        const vec3 foot = cellCorner({field.pos_x, field.pos_z}) + vec3(0.25f, 0, -0.25f);
        const vec3 right = glm::normalize(vec3(1, 0, 1));
        const float unit = glm::distance(mainCamera()->worldToScreen(foot), mainCamera()->worldToScreen(foot + right));
        return mainCamera()->worldToScreen(foot) - vec2(0, 0.85f * (*ripe)->height * unit);
    };
    sweep(*player, {topOf(*fields[0])});
    player->wait(1);
    ASSERT_TRUE(UiManager::Instance()->GetUIProductDragState());
    sweep(*player, {placeOfItem(0), topOf(*fields[0]), topOf(*fields[1])});
    EXPECT_EQ(growing(wheat), 0);
}

TEST_F(Farming, SeedsTakeTheFingerWhereTheSickleDid)
{
    const FieldUnit& field = *fields[0];
    const vec3 beyondItsFarEdge = cellCorner({field.pos_x, field.pos_z}) + vec3(1, 0, 0.3f);
    // The same gestures meet ripe wheat in the first round and the emptied fields in the second,
    // where seeds are offered instead of the sickle.
    for (const int left : {wheat, 0})
    {
        sweep(*player, {mainCamera()->worldToScreen(beyondItsFarEdge)});
        player->wait(1);
        EXPECT_TRUE(UiManager::Instance()->GetUIProductDragState()) << "of " << left;
        sweep(*player, {placeOf(*fields[0]), placeOf(*fields[1])});
        player->wait(1);
    }
}

// The game tells of each field as the finger passes, the server books them all at once.
TEST_F(Farming, AHarvestCountsOnceForAQuest)
{
    constexpr int harvestWheat = 1;
    for (const BadDay& day : {BadDay{"collectprodtaskfield", "good", {}, BadDay::Late},
                              BadDay{"collectprodtaskfield", "unanswered", silence, BadDay::Popup}})
    {
        SCOPED_TRACE(day.name);
        forget();
        enter();
        takeOn(harvestWheat);
        lookAround();
        spoil(day, *player, server, [this] { harvest(); });
        if (day.ending == BadDay::Popup)
            beginAnew();
        // Two fields with two wheat each. Entering again must not add the same harvest a second
        // time.
        EXPECT_EQ(doneFor(harvestWheat), 4);
        enter();
        EXPECT_EQ(doneFor(harvestWheat), 4);
    }
}

TEST_F(Farming, AWorkshopTakesWhatIsDroppedOnItsRoof)
{
    const FieldUnitPtr sawmill = town()->GetUnitOfType(FIELD_FACTORY_V1);
    ASSERT_TRUE(sawmill);
    lookAt({sawmill->pos_x, sawmill->pos_z});
    player->wait(0.2);
    // The roof is a point 1.5 above the place that is tapped, so the drop does not land on the
    // foot of the building.
    const vec2 foot = placeOf(*sawmill), roof = mainCamera()->worldToScreen(
                                             sawmill->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 1.5f, 0));
    sweep(*player, {foot});
    player->wait(1);
    show("sawmill");
    sweep(*player, {placeOfItem(0), roof});
    EXPECT_GT(sawmill->pMtrlData[0].material_index, 0);
}

using FarmingOnABadDay = OnABadDay<Farming>;

// Whatever the server says and whenever the game ends: a crop is still on its field or in the storehouse, and both
// sides know which.
TEST_P(FarmingOnABadDay, LosesAndDoublesNothing)
{
    const bool sows = day.mode == "setprodtaskfield";
    // What there is in total: the stock and the two wheat on each of the two fields, counted
    // before anything is harvested.
    const int all = MaterialInvenCountByIndex(wheat) + 4;
    if (sows)
        harvest();
    player->wait(1);
    spoil([&] { sows ? sow() : harvest(); });
    enter();

    // After a harvest that was not booked, two fields still hold wheat: the stock is 4 short, 2 *
    // 2 makes up for it, and experience 0 + 2 gives 2. After a booked one it is all in the stock.
    // When sowing, the harvest came before, so a sown field adds nothing to the total.
    const int onFields = sows ? 0 : growing(wheat);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat) + 2 * onFields, all);
    EXPECT_EQ(UserDataManager::Instance()->GetExp() + onFields, 2);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 1000);

    // The server takes what the game does next.
    setUtcNow(utcNow() + 61s);
    player->wait(0.5);
    // Either outcome is allowed above, so the next step follows from what the fields hold now.
    growing(wheat) > 0 ? harvest() : sow();
    player->wait(1);
    EXPECT_FALSE(player->sees("OK"));
}

INSTANTIATE_TEST_SUITE_P(Asking, FarmingOnABadDay, badDaysOf("collectprodtaskfield", "setprodtaskfield"));

TEST_F(Farming, WhoGoesAwayIsCalledWhenTheWheatIsRipe)
{
    constexpr int crops = 100;
    std::map<int, Notification> calls;
    const auto leaveAndReturn = [&] {
        player->game.services.notifications = std::make_unique<NotedCalls>(calls);
        player->game.world.tellPause(true);
        // Copied before the return, because coming back clears the calls. If none was noted, this
        // yields an empty one and the comparison of messages fails.
        const Notification call = calls[crops];
        player->game.world.tellPause(false);
        player->game.world.tellFocus(true);
        return call;
    };
    UserDataManager::Instance()->SetNightPushTerms(true); // whenever this is played
    harvest();
    sow();
    player->wait(1);
    const Notification call = leaveAndReturn();
    EXPECT_EQ(call.message, "Your goods are ready. Somebody ought to taste them!");
    EXPECT_GT(call.delay, 0);
    EXPECT_TRUE(calls.empty()) << "the player can see it now";

    enter(); // it still grows
    // The call is made again from the loaded town, without a new sowing.
    EXPECT_EQ(leaveAndReturn().message, call.message);
}

} // namespace
