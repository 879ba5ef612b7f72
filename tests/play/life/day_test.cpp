// Days in the town, as a player spends them. The first one: fields, shopping, building, arranging, crafts and a larger
// storehouse. The later ones: hens, trade, new looks, a larger castle, tools and a manor. The next morning all stands
// as it was left.
#include "buildings/town_skin_manager.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "data/game_data_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "production/storehouse/ui_ware.h"
#include "tests/play/last_second.h"
#include "town/editing/field_build_grid.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

// Kinds of units by their unit_index in the town. Sawmill follows Store and so is 8. The enum is a
// plain one, so that its names pass as the int that first() and count() take.
enum Unit
{
    Store = 7,
    Sawmill,
    Cottage = 20,
    Manor = 23,
    Field = 39,
    HenHouse = 42,
    DirtRoad = 50,
    Tulips = 65,
    Fountain = 70,
};

// Hands and eyes for a long day. The steps of a test build on each other: what one of them earns,
// places or leaves open is what the next one finds, so moving a step means checking the sums after
// it.
class Day : public InTown
{
protected:
    void pass(Duration time)
    {
        // The clock jumps first, and the second of play after it lets the game notice.
        setUtcNow(utcNow() + time);
        player->wait(1);
    }

    // Empty when none of the kind stands in the town, which is how the tests ask whether something
    // has gone.
    static FieldUnitPtr first(int kind) { return town()->FieldUnitByIndex(kind); }
    static int count(int kind) { return town()->PlacedUnitCountByIndex(kind); }
    static int64_t people() { return UserDataManager::Instance()->GetPopulationLimit(); }

    static vec2 placeOf(const FieldUnit& unit)
    {
        // Aims a little above the ground. The result holds only for the camera as it stands, so it
        // is worked out anew after every move.
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.2f, 0));
    }

    static vec2 placeOfProduct()
    {
        // The first product in the tray, which has to be out already: a touch on the field or
        // workshop comes before.
        return pixelOf(*UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0)));
    }

    void touch(const FieldUnit& unit)
    {
        sweep(*player, {placeOf(unit)});
        player->wait(1);
    }

    void buy(const char* group, const char* offer)
    {
        tap("MenuOpen/Build");
        tap(group);
        tap(offer);
    }

    void visit(const FieldUnitPtr& unit)
    {
        // The camera needs its half second to come to rest, since touch works out the unit's place
        // on the screen from it.
        lookAt({unit->pos_x, unit->pos_z});
        player->wait(0.5);
        touch(*unit);
    }

    // Some days later, with what the town has earned meanwhile
    void reach(int level)
    {
        // The account is changed on the server, so the game knows of it only after entering again.
        // Units are looked up afresh afterwards instead of using pointers from before.
        changeAccount([level](Account& account) {
            account.level = level;
            account.gold += 1000;
        });
        enter();
    }

    // The gauge goes by the server's clock, which runs on while the game is played fast.
    void waitForGauge()
    {
        player->wait(3);
        setUtcNow(utcNow() + 3s);
    }

    // All that the next morning must find again.
    Json state() const
    {
        const auto user = UserDataManager::Instance();
        Json units = Json::array();
        for (const FieldUnitPtr& unit : town()->_fieldUnitList)
            units.push_back({unit->unit_index, unit->pos_x, unit->pos_z, unit->rotate_y, unit->level,
                             unit->pMtrlData[0].material_index});
        // The town may list its units in another order after loading, so they are sorted before
        // two states are compared.
        std::sort(units.begin(), units.end());
        return {units,
                gold(),
                user->GetCash(),
                user->GetExp(),
                people(),
                GameDataManager::Instance()->materialAllInvenData.size(),
                MaterialInvenCountByIndex(wheat),
                MaterialInvenCountByIndex(wood),
                MaterialInvenCountByIndex(egg),
                MaterialInvenCountByIndex(hammer),
                BuildingInvenCount(),
                GameDataManager::Instance()->UserStorageMax};
    }
};

TEST_F(Day, EndsWithATownThatStaysAsItIs)
{
    // The wheat is ripe.
    const auto fields = town()->GetProductUnitListByIndex(Field);
    // Both are references into the list above, which therefore has to outlive them.
    const FieldUnitPtr &left = fields[0], &right = fields[1];
    const int wheatBefore = MaterialInvenCountByIndex(wheat);
    // One cell beside the left field, so that its neighbour is in view as well and one sweep can
    // reach both.
    lookAt({left->pos_x + 1, left->pos_z});
    player->wait(0.5);
    touch(*left);
    show("01-harvest");
    sweep(*player, {placeOf(*left), placeOf(*right)});
    show("01-harvested");
    // Two wheat from each of the two fields.
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), wheatBefore + 4);
    touch(*left);
    show("02-sowing");
    sweep(*player, {placeOfProduct(), placeOf(*left), placeOf(*right)});
    player->wait(1);
    show("02-sown");
    // The right field is the last on the way, so wheat there means that the sweep got to its end.
    EXPECT_EQ(right->pMtrlData[0].material_index, wheat);

    // It grows at once for whoever can't wait.
    const int64_t cash = UserDataManager::Instance()->GetCash();
    touch(*left);
    show("03-growing");
    tap("CompleteButton");
    tap("CompleteButton");
    // Only the touched field was paid for: it has no time left, while its neighbour, sown by the
    // same sweep, still grows.
    EXPECT_EQ(left->pMtrlData[0].MtrlTimeSpan(), Duration());
    EXPECT_GT(right->pMtrlData[0].MtrlTimeSpan(), Duration());
    EXPECT_LT(UserDataManager::Instance()->GetCash(), cash);

    // Flowers, a piece of road, a house. Its people move in once it is done.
    const int64_t wealth = gold(), peopleBefore = people();
    lookAt({22, 45});
    buy("Decorations", "Tulips");
    show("03-tulips");
    placeHeld();
    show("03-next");
    // Placing one piece puts the next into the hand. That is why the road below is bought once and
    // placed three times, and why cancel has to end it before something else is chosen.
    tap("Buttons/cancel");
    tap("Roads");
    tap("Dirt road");
    for (int piece = 0; piece < 3; ++piece)
        placeHeld();
    show("04-road");
    tap("Buttons/cancel");
    closeAll();
    buy("Houses", "Cottage");
    placeHeld();
    // Tulips for 10, three pieces of road for 2 each and the cottage for 50: 66 gold in all.
    EXPECT_EQ(gold(), wealth - 10 - 3 * 2 - 50);
    const FieldUnitPtr site = town()->GetUnitBuildStateByIndex(Cottage);
    // The site is used right below, so the test can't go on without it.
    ASSERT_TRUE(site);
    lookAt({site->pos_x, site->pos_z});
    player->wait(1);
    show("06-site");
    pass(25s);
    show("06-done");
    tap("BuildOK_HV_Ver/Button");
    show("06-house");
    player->wait(1);
    EXPECT_EQ(people(), peopleBefore + 4);

    // The storehouse finds a better place, the fountain goes and comes back, and a piece of road goes into storage.
    const FieldUnitPtr storehouse = first(Store);
    // Kept as a copy, because the unit's own position changes with the move.
    const Cell before{storehouse->pos_x, storehouse->pos_z};
    pickUp(storehouse);
    show("07-held");
    tap("Buttons/rotate");
    dragHeld({before.column, before.row + 6});
    show("07-moved");
    tap("Buttons/ok");
    // Turning must not shift it: only the six rows of the drag count. The turn itself is compared
    // in the morning, as state() keeps rotate_y.
    EXPECT_EQ((Cell{storehouse->pos_x, storehouse->pos_z}), (Cell{before.column, before.row + 6}));
    pickUp(first(Fountain));
    tap("Buttons/storage");
    tap("exit");
    EXPECT_FALSE(first(Fountain));
    buy("Decorations", "Storage");
    show("08-storage");
    tap("Fountain");
    placeHeld();
    closeAll();
    EXPECT_TRUE(first(Fountain));
    // Coming back from storage takes the fountain out of it, so nothing may be left there.
    EXPECT_EQ(BuildingInvenCount(), 0);
    const int roads = count(DirtRoad);
    // Roads are found by their cell; this one lies at column 3, row 33.
    pickUp(town()->_fieldRoadList.find(cellKey(3, 33)));
    show("09-road");
    tap("Buttons/delete");
    // Something is still in the hand after the tap, so cancel has to follow before the pieces are
    // counted.
    EXPECT_TRUE(held());
    tap("Buttons/cancel");
    EXPECT_EQ(count(DirtRoad), roads - 1);

    // The sawmill saws.
    const FieldUnitPtr mill = first(Sawmill);
    const int woodBefore = MaterialInvenCountByIndex(wood);
    lookAt({mill->pos_x, mill->pos_z});
    player->wait(0.5);
    touch(*mill);
    show("10-sawmill");
    sweep(*player, {placeOfProduct(), placeOf(*mill)});
    player->wait(1);
    EXPECT_EQ(mill->pMtrlData[0].material_index, wood);
    show("10-sawing");
    // An hour is enough for the sawmill. The wood isn't in stock by itself then: the touch below
    // collects it.
    pass(3600s);
    show("10-sawn");
    touch(*mill);
    show("10-wood");
    EXPECT_GT(MaterialInvenCountByIndex(wood), woodBefore);

    // And the storehouse grows.
    reach(3);
    OpenScreen<UIUpgrade>()->UIUpgradeStart(first(Store), true);
    player->wait(1);
    show("11-upgrade");
    tap("UpgradeBtn");
    tap("okBtn"); // buys the missing wood
    player->wait(0.5);
    show("11-curtain");
    player->wait(2.5);
    // With the 0.5 and 2.5 seconds above, the gauge has had three seconds of play; now the clock
    // follows, as in waitForGauge, which would leave no room for the picture in between.
    pass(3s);
    player->waitToSee("Level up!", 20);
    show("11-level");
    tap("okBtn");
    player->wait(1);

    const Json evening = state();
    enter();
    // Entering loads the town from the server again, so whatever the game had shown without the
    // server booking it would differ here.
    EXPECT_EQ(state(), evening);
    show("12-morning");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Day, LetsTheTownGrow)
{
    // What the fields gave is sown again, and grows at once for whoever can't wait.
    const auto fields = town()->GetProductUnitListByIndex(Field);
    const FieldUnitPtr &left = fields[0], &right = fields[1];
    const int wheatBefore = MaterialInvenCountByIndex(wheat);
    lookAt({left->pos_x + 1, left->pos_z});
    player->wait(0.5);
    // Clears what the server has received so far, so that the requests counted below are those of
    // this sweep and the next.
    server.takeReceived();
    touch(*left);
    sweep(*player, {placeOf(*left), placeOf(*right)});
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), wheatBefore + 4);
    // Two fields, but one request: a sweep is sent as a whole.
    EXPECT_EQ(asked("collectprodtaskfield"), 1);
    touch(*left);
    sweep(*player, {placeOfProduct(), placeOf(*left), placeOf(*right)});
    player->wait(1);
    EXPECT_EQ(asked("setprodtaskfield"), 1);
    touch(*left);
    tap("CompleteButton");
    tap("CompleteButton");
    EXPECT_EQ(left->pMtrlData[0].MtrlTimeSpan(), Duration());
    EXPECT_GT(right->pMtrlData[0].MtrlTimeSpan(), Duration());

    // A house for those who don't want to wait, either.
    const int64_t peopleBefore = people();
    lookAt({20, 45});
    buy("Houses", "Cottage");
    show("grow-04-house");
    placeHeld();
    player->wait(1);
    show("grow-04-site");
    tap("CompleteButton");
    tap("CompleteButton");
    tap("BuildOK_HV_Ver/Button");
    player->wait(1);
    EXPECT_EQ(people(), peopleBefore + 4);

    // Hens lay eggs for wheat.
    reach(3);
    const FieldUnitPtr hens = first(HenHouse);
    visit(hens);
    const auto barn = UiManager::Instance()->GetUiPanelArr(e_UiPanel_ProductV2);
    const auto nest = [&](size_t number) { return pixelOf(*barn->child("slotGroup")->child(number)); };
    show("grow-05-hens");
    // From the feed over the nests in one drag, from the first to the third.
    sweep(*player, {pixelOf(*barn->child("Store/baseItem")), nest(0), nest(2)});
    show("grow-05-fed");
    sweep(*player, {nest(0)});
    show("grow-05-offer");
    tap("cashCheckBtn");
    tap("cashCompleteBtn");
    tap("Hen house");
    sweep(*player, {nest(0)});
    show("grow-05-egg");
    // Three nests were on the way, but only the first was hurried along, so there is one egg.
    EXPECT_EQ(MaterialInvenCountByIndex(egg), 1);
    tap("slotAddCheck");
    show("grow-05-slot");
    tap("slotAddComplete");
    EXPECT_EQ(hens->product_slot_count, 4);
    closeAll();

    // The storehouse sells, and grows.
    const int wheatLeft = MaterialInvenCountByIndex(wheat);
    visit(first(Store));
    show("grow-06-storehouse");
    // The cells can't be told apart by name, so the one with wheat gets a name that tap can find.
    for (const auto& cell : FindOpenScreen<UIWare>()->object().getBelow<WareItem>())
        if (cell->wareMtrlInven.material_Inven_Index == wheat)
            cell->object().name = "Wheat";
    tap("Wheat");
    show("grow-06-wheat");
    tap("sellBtn");
    EXPECT_LT(MaterialInvenCountByIndex(wheat), wheatLeft);
    tap("upgradeBtn");
    player->wait(1);
    show("grow-07-upgrade");
    tap("UpgradeBtn");
    show("grow-07-wood");
    tap("okBtn");
    waitForGauge();
    player->waitToSee("Level up!", 20);
    show("grow-07-level");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(GameDataManager::Instance()->UserStorageMax, 140);

    // Cottages in the snow, for an afternoon.
    const auto looks = [] { return first(Cottage)->cur_skin_index; };
    const auto waitForChange = [&] {
        waitForGauge();
        // The gauge's end isn't the end of the change: the manager's flag falls when the new look
        // is on, and only then may the skin be compared.
        player->waitUntil([] { return !TownSkinManager::Instance()->isChangeCastleSkin; });
        player->wait(3);
    };
    const auto openLooks = [&] {
        closeAll(); // perhaps a level's reward
        // The last tap is on the switch to the looks here, not on something to be placed.
        buy("Visitors and looks", "skinToggle");
        tap("Snow");
    };
    openLooks();
    show("grow-08-looks");
    tap("Cottage in the snow");
    show("grow-08-tried");
    tap("Buttons/ok");
    waitForChange();
    EXPECT_NE(looks(), 0);
    openLooks();
    tap("Take off");
    waitForChange();
    EXPECT_EQ(looks(), 0);

    // The castle grows, and its story goes on. At the workbench nails become a hammer.
    reach(5);
    // Found by its type, as the castle has no number among the units above.
    visit(town()->GetUnitOfType(FIELD_CASTLE));
    show("grow-09-castle");
    tap("UpgradeBtn");
    tap("okBtn");
    waitForGauge();
    // Story, talk and level come one after the other, and each is waited for by its text, since a
    // tap too early would find nothing.
    player->waitToSee("The first neighbours", 20);
    player->wait(0.7);
    show("grow-09-story");
    player->waitToSee("Skip", 20);
    player->wait(0.5);
    show("grow-09-talk");
    tap("Skip");
    player->waitToSee("The castle has grown!", 20);
    player->wait(0.7);
    show("grow-09-level");
    tap("okBtn");
    closeAll();
    UiManager::Instance()->GetUiMainScript()->UIPanelCraft();
    player->wait(1);
    show("grow-09-workbench");
    tap("makeBtn");
    show("grow-09-hammer");
    tap("blockObj");
    closeAll();
    EXPECT_EQ(MaterialInvenCountByIndex(hammer), 1);

    // The manor takes a house in, with its people.
    reach(8);
    // Counted after entering at level 8 and before the manor is placed, so that both comparisons
    // below are about the manor alone.
    const int64_t neighbours = people();
    lookAt({20, 45});
    buy("Houses", "Manor");
    placeHeld();
    player->wait(1);
    tap("CompleteButton");
    tap("CompleteButton");
    visit(first(Manor)); // it is finished
    player->wait(1);
    const int houses = count(Cottage);
    // A finished manor brings nobody by itself.
    EXPECT_EQ(people(), neighbours);
    visit(first(Manor));
    show("grow-10-manor");
    tap("UpgradeBtn");
    tap("okBtn");
    waitForGauge();
    player->waitToSee("Level up!", 20);
    show("grow-10-level");
    tap("okBtn");
    player->wait(1);
    // The upgrade takes one cottage away, yet the number of people stays: the manor now houses
    // those who lived there.
    EXPECT_EQ(count(Cottage), houses - 1);
    EXPECT_EQ(people(), neighbours);

    const Json evening = state();
    enter();
    EXPECT_EQ(state(), evening);
    show("grow-11-morning");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// What is ripe on the player's clock is theirs, and is reaped once.
using RipeningFields = AtTheMoment<Day>;

TEST_P(RipeningFields, AreReapedFromTheMomentOn)
{
    const auto fields = town()->GetProductUnitListByIndex(Field);
    const FieldUnitPtr &left = fields[0], &right = fields[1];
    // Used twice: first to clear the wheat that is ripe from the start, then as the act at the
    // moment under test.
    const auto reap = [&] {
        touch(*left);
        sweep(*player, {placeOf(*left), placeOf(*right)});
    };
    setUtcNow(utcNow());
    lookAt({left->pos_x + 1, left->pos_z});
    player->wait(0.5);
    reap();
    touch(*left);
    sweep(*player, {placeOfProduct(), placeOf(*left), placeOf(*right)});
    player->wait(1);
    const Purse before = purse(), after = before + Purse{.exp = 2, .materials = {{wheat, 4}}};
    // The moment is the game's present time plus what the right field still needs, worked out
    // before press moves any clock.
    press(GameTimeManager::Instance()->g_ServerTime + right->pMtrlData[0].MtrlTimeSpan(), reap);
    expectAllOrNothing(before, after);
    // The game's clock alone decides. Two seconds after on the server but one before in the game
    // brings nothing; one second before on the server but one after in the game brings all 4 wheat
    // and 2 experience.
    EXPECT_EQ(purse() == after, GetParam().game >= 0s);
}

INSTANTIATE_TEST_SUITE_P(Seconds, RipeningFields, lastSeconds);

} // namespace
