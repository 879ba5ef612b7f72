// The player goes shopping: finds buildings, places them in the town, and sells what they no longer need.
#include "buildings/shop/building_item.h"
#include "buildings/shop/building_item_field_citizen.h"
#include "buildings/shop/ui_building.h"
#include "buildings/upgrades/ui_merge.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "dungeon/dungeon_tables.h"
#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "engine/text.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_tables.h"
#include "quests/levels/level_requests.h"
#include "quests/levels/new_contents.h"
#include "server/quests/lessons.h"
#include "tests/play/in_town.h"
#include "town/editing/field_build_grid.h"
#include "town/editing/placing_requests.h"
#include "town/units/save_activity_requests.h"
#include "town/units/shop_tabs.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

// Shops against the local server. store() and finish() take shortcuts past touches and waiting, so
// that a test can put away or complete whatever it has placed.
class BuildingShop : public InTown
{
protected:
    static Ref<UIBuilding> shop() { return FindOpenScreen<UIBuilding>(); }

    // Selects the unit directly instead of by a long press. The selection must be set before
    // ActiveReposition(), which is told nothing about the unit. At the end the editing is left
    // again.
    void store(const FieldUnitPtr& unit)
    {
        const auto input = FieldInputManager::Instance();
        input->selectObj.fieldUnitObject = PartOf<FieldUnitObject>(unit);
        input->ActiveReposition();
        player->wait(0.5);
        tap("Buttons/storage");
        tap("exit");
    }

    // Does nothing if no building of this kind is under construction, so it can be called after
    // any purchase.
    void finish(int kind)
    {
        if (const FieldUnitPtr site = town()->GetUnitBuildStateByIndex(kind))
        {
            // One second past the end of the work, so that the site counts as due before it is
            // completed.
            setUtcNow(site->CompletTime + 1s);
            player->wait(1);
            const auto user = UserDataManager::Instance();
            const int64_t people = user->GetPopulationLimit();
            site->CompleteBuilding(false);
            player->wait(1);
            const auto isSettled = [&] { return site->pro_state <= PRODUCT_STATE_COMPLET; };
            player->waitUntil(isSettled, 60, "the end of the work, or a dragon that flies in");
            // Restores the limit noted above: if it was 30 and is 26 now, this adds 4.
            user->AddPopulationLimit(people - user->GetPopulationLimit()); // the next house needs room, too
        }
    }

    // Raises the unit until it has no further level. An assertion that fails here leaves just this
    // method, so the caller has to ask HasFatalFailure() before it goes on.
    void raiseToHighestLevel(const FieldUnitPtr& unit)
    {
        ASSERT_TRUE(unit);
        while (unit->IsUpgrage())
        {
            // Copied before the upgrade, to check afterwards that the level rose by exactly one.
            // That check also ends the loop if an upgrade has no effect.
            const int level = unit->level;
            // A merging building has a screen of its own, and one more question to confirm.
            const bool takesHouseIn = unit->unit_type == FIELD_MERGE;
            if (takesHouseIn)
                OpenScreen<UIMerge>()->UIMergeStart(unit, true);
            else
                OpenScreen<UIUpgrade>()->UIUpgradeStart(unit, true);
            player->wait(0.5);
            tap("UpgradeBtn");
            if (takesHouseIn)
                player->tap("okBtn");
            waitForNewLevel("OK");
            tap("OK");
            player->wait(1);
            ASSERT_EQ(unit->level, level + 1);
        }
    }
};

// Counts what stands in the town. What has been put away is counted by BuildingInvenCount()
// instead.
int count(int kind)
{
    return FieldUnitManager::Instance()->PlacedUnitCountByIndex(kind);
}

TEST_F(BuildingShop, ExplainsVisitorsWhereTheyAre)
{
    constexpr size_t aboutVisitors = 16;
    changeAccount([](Account& account) {
        account.level = 9;
        // Puts one lesson back among the pending ones, so that the shop has something left to
        // explain.
        account.part<Lessons>().pending[aboutVisitors] = Lessons::all[aboutVisitors];
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == 1)
                unit.level = 3;
    });
    enter();
    OpenScreen<UIBuilding>()->StartUIBuilding();
    shop()->InitTabCastleSkin();
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain)) << "the castle's looks are there";
    // The same open shop changes its category, and now the explanation has to come.
    shop()->MenuCategoryClick(CATEGORY_CASTLE);
    player->waitToSee("This many visitors");
}

TEST_F(BuildingShop, SellsFlowersRoadsAndHouses)
{
    constexpr int tulips = 65, dirtRoad = 50, cottage = 20;
    const int64_t wealth = gold();
    const int flowers = count(tulips), roads = count(dirtRoad), houses = count(cottage);
    lookAt({22, 45});

    tap("MenuOpen/Build");
    tap("Decorations");
    tap("Tulips");
    ASSERT_TRUE(held());
    EXPECT_TRUE(player->sees("Tap where it shall stand"));
    EXPECT_TRUE(shop()->closeLockState);
    placeHeld();
    EXPECT_EQ(count(tulips), flowers + 1);
    EXPECT_EQ(gold(), wealth - 10);

    // It comes back as it was left, with what has changed.
    tap("Buttons/cancel");
    EXPECT_FALSE(shop()->closeLockState);
    EXPECT_TRUE(player->sees(formatText("{0}/100", flowers + 1)));
    tap("Roads");
    tap("Dirt road");
    placeHeld();
    // The next piece of road is in hand as soon as the first is laid, so the shop isn't needed in
    // between.
    placeHeld();
    tap("Buttons/cancel");
    EXPECT_EQ(count(dirtRoad), roads + 2);
    player->pressBack();

    tap("Houses");
    tap("Cottage");
    placeHeld();
    EXPECT_EQ(count(cottage), houses + 1);
    // 10 for tulips, twice 2 for road and 50 for the cottage, 64 in all.
    EXPECT_EQ(gold(), wealth - 10 - 2 * 2 - 50);
    // One request for the tulips and two for the road. The cottage has been paid for, but its own
    // request is still to come.
    EXPECT_EQ(asked("verifybuild"), 3) << "the house waits for the player";
    player->waitUntil([] { return !shop(); });
    EXPECT_TRUE(StateManager::Instance()->IsTownQuiet());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Where the server is slow, and where it is quick; but flowers are laid as quickly as they are paid for.
TEST_F(BuildingShop, SellsOneToADoubleClick)
{
    constexpr int fountain = 70, tulips = 65;
    const struct
    {
        int kind;
        bool isSlow;
        int sold;
    } cases[] = {{fountain, true, 1}, {tulips, true, 1}, {fountain, false, 1}, {tulips, false, 2}};
    for (const auto& [kind, isSlow, sold] : cases)
    {
        SCOPED_TRACE(testing::Message() << kind << (isSlow ? " at a slow server" : ""));
        // Each case starts in a new town, so what an earlier case has placed or paid doesn't count
        // here.
        forget();
        enter();
        changeAccount([](Account& account) { account.level = 7; });
        enter();
        const int before = count(kind);
        lookAt({13, 45}); // a meadow
        tap("MenuOpen/Build");
        shop()->ActiveTab(_fieldUnitShop_DB.find(kind));
        player->wait(0.5);
        tap(_fieldUnitShop_DB.find(kind).name);
        // The fault begins after the shop has opened, and touches nothing but requests to place.
        if (isSlow)
            server.faults.play(silence, "place");
        player->tap("Buttons/ok");
        // So short a pause that at a slow server the second tap comes before any answer to the
        // first, and must not buy again. At a quick one tulips are ready for it, and the fountain
        // isn't.
        player->wait(0.15);
        player->tap("Buttons/ok");
        // Lifted before the wait, so that the count below is taken with a server that answers
        // again.
        server.faults.end();
        player->wait(1);
        EXPECT_EQ(count(kind), before + sold);
        closeAll();
    }
}

// Cherry trees and rabbits' houses, which level 8 brings, come from elsewhere.
TEST_F(BuildingShop, MarksWhatItShows)
{
    // Makes the news of one level known and looks for the mark on the decorations. The category
    // serves as the index of its child in the menu, so the order of both must match. The mark is
    // read before the shop closes.
    const auto isDecorationNew = [&](int level) {
        town()->LevelUpBuildingNameInfoList(level);
        tap("MenuOpen/Build");
        const bool isNew =
            shop()->object().child("body/firstMenu")->child(size_t(CATEGORY_DECO))->child("newMark")->active();
        closeAll();
        return isNew;
    };
    EXPECT_FALSE(isDecorationNew(8));
    EXPECT_TRUE(isDecorationNew(9));
}

TEST_F(BuildingShop, LocksNothingThatStandsInTheTown)
{
    tap("MenuOpen/Build");
    // The row of kind 5 serves to find the tab that is checked.
    shop()->ActiveTab(_fieldUnitShop_DB.find(5));
    player->wait(0.5);
    show("public");
    // A lock is fine on a kind that the town doesn't have. It is wrong as soon as one of them
    // stands there.
    for (const auto& row : shop()->object().getBelow<BuildingItem>())
        EXPECT_FALSE(count(row->key) > 0 && row->object().child("itemObj/lockInfo")->active()) << row->key;
}

// Beside the last house, and the shop leaves the whole window, whatever its shape.
TEST_F(BuildingShop, HandsABuildingOverWhereThereIsRoom)
{
    constexpr int cottage = 20;
    const auto view = [] { return FieldInputManager::Instance()->GetCurWorldCenter(); };
    for (const auto& [width, height] : {std::pair(1920, 1080), std::pair(720, 1280)})
    {
        SCOPED_TRACE(width);
        // The second window shape needs a new town, or the first cottage would stand in the way.
        forget();
        enter();
        player->resize(width, height);
        lookAt({12, 40}); // in the middle of the town
        player->wait(0.5);
        // Copied before the shop opens, as a building in hand may move the view.
        const vec3 before = view();
        const int houses = count(cottage);
        tap("MenuOpen/Build");
        tap("Houses");
        tap("Cottage");
        ASSERT_TRUE(held());
        show("cottage" + std::to_string(width));
        EXPECT_FALSE(FieldBuildGrid::Instance()->is_crash_area);
        if (width > height) // else it is too narrow for all of the house
            EXPECT_EQ(view(), before);
        // Confirmed without any drag, so the building must have been handed over on free ground.
        tap("Buttons/ok");
        EXPECT_EQ(count(cottage), houses + 1);
    }
}

TEST_F(BuildingShop, StaysBelowAWindowThatIsPulledTall)
{
    constexpr int cottage = 20;
    player->resize(1920, 1080);
    lookAt({12, 40});
    player->wait(0.5);
    const int houses = count(cottage);
    tap("MenuOpen/Build");
    tap("Houses");
    tap("Cottage");
    // The window changes its shape while the cottage is in hand. The ok button has to remain where
    // a tap can reach it, and the cottage has to remain placeable.
    player->resize(500, 1300);
    player->wait(0.5);
    show("pulled");
    tap("Buttons/ok");
    EXPECT_EQ(count(cottage), houses + 1);
}

TEST_F(BuildingShop, TakesDiamondsForMissingFriendship)
{
    constexpr int statue = 73;
    // Friendship points first, cash second, as one pair, so that both are compared at once.
    const auto money = [] {
        const auto user = UserDataManager::Instance();
        return std::pair(user->GetSocialPoint(), user->GetCash());
    };
    // Fixed before anything is bought: cash pays for the missing points and falls by 3, and the
    // points come to 50.
    const std::pair<int64_t, int64_t> after{50, money().second - 3};
    UserDataManager::Instance()->UserLevel() = 7;
    // The level was changed in the game alone, so the list of what may be built has to be told of
    // it.
    town()->LevelUpBuildingNameList(7, true);
    tap("MenuOpen/Build");
    shop()->ActiveTab(_fieldUnitShop_DB.find(statue));
    player->wait(0.5);
    const auto priceColor = [] {
        for (const auto& row : shop()->object().getBelow<BuildingItem>())
            if (row->key == statue)
                return row->object().child("itemObj/priceInfo/price")->get<Label>()->color;
        return Color();
    };
    // The colour of a price that can't be paid. After the exchange the same label has to look
    // different.
    const Color lacking = priceColor();
    tap("Statue of friends");
    tap("okBtn");
    EXPECT_EQ(money(), after);
    EXPECT_NE(priceColor(), lacking);
    // The first tap led to the exchange, and this one hands over the statue. It is never placed,
    // so the points are still there after the new start.
    tap("Statue of friends");
    EXPECT_TRUE(held());
    enter();
    EXPECT_EQ(money(), after);
}

TEST_F(BuildingShop, OpensABuildingAtItsLevel)
{
    constexpr int kitchen = 14, school = 80;
    for (const auto& [kind, needed] : {std::pair(school, 4), {kitchen, 6}})
        for (const int level : {needed - 1, needed})
        {
            SCOPED_TRACE(level);
            changeAccount([=](Account& account) { account.level = level; });
            enter();
            tap("MenuOpen/Build");
            shop()->ActiveTab(_fieldUnitShop_DB.find(kind));
            player->wait(0.5);
            for (const auto& row : shop()->object().getBelow<BuildingItem>())
                if (row->key == kind)
                    EXPECT_EQ(row->object().child("itemObj/lockInfo")->active() ||
                                  row->object().child("itemObj/lockInfo2")->active(),
                              level < needed);
            closeAll();
        }
}

// Who can't have something is told why, and pays nothing.
TEST_F(BuildingShop, TellsWhatIsMissing)
{
    constexpr int kitchen = 14, cottage = 20, farmhouse = 21, henHouse = 42, school = 80;
    const auto user = UserDataManager::Instance();
    // Gives access to the live row of the shop's table, so a change stays for the cases that
    // follow.
    const auto offer = [](int kind) { return _fieldUnitShop_DB.change(kind); };
    const int64_t wealth = gold();
    const struct
    {
        const char* name;
        int kind;
        std::function<void()> prepare;
        const char* answer; // on the screen; the row itself tells the rest
    } cases[] = {
        {"too young for a kitchen", kitchen, [] {}, "Lv.6"},
        {"too young for a fourth farmhouse", farmhouse, [] {}, "3/3"},
        {"too young for a school", school, [] {}, "Your level is too low for this building yet."},
        {"a small castle", cottage, [&] { offer(cottage)->castle_lv = 2; }, "Your castle is too small"},
        {"no workers", cottage, [&] { offer(cottage)->castle_lv = 0, offer(cottage)->pop_need = 90; }, "People needed"},
        {"no room", cottage, [&] { offer(cottage)->pop_need = 0, user->AddPopulationLimit(10); },
         "Room is missing for"},
        {"no gold", cottage, [&] { user->AddPopulationLimit(-10), offer(cottage)->build_gold_arr = {5000}; }, "gold"},
        {"sold out", cottage, [&] { offer(cottage)->buildMaxCount = 3; }, "3/3"},
        {"a blueprint", cottage, [&] { offer(cottage)->silhouette = 0; }, "Find its blueprint"},
        {"too young for a second hen house", henHouse,
         [&] { user->UserLevel() = 3, town()->LevelUpBuildingNameList(3, true); }, "Lv.9"},
    };
    for (const auto& [name, kind, prepare, answer] : cases)
    {
        SCOPED_TRACE(name);
        // Runs before the shop opens, so that the rows are filled from the changed table.
        prepare();
        tap("MenuOpen/Build");
        shop()->ActiveTab(*offer(kind));
        player->wait(0.5);
        tap(offer(kind)->name);
        EXPECT_TRUE(player->sees(answer)) << testing::PrintToString(player->texts());
        EXPECT_EQ(held(), nullptr);
        closeAll();
    }
    // Checked once for all cases, since none of them may cost anything.
    EXPECT_EQ(gold(), wealth);
}

TEST_F(BuildingShop, PlacesWhatIsStoredForNothingOrSellsIt)
{
    constexpr int fountain = 70, worth = 125;
    const int64_t wealth = gold();
    // Puts the one fountain away and opens the shop's storage. It needs a fountain in the town and
    // an empty storage, which is why the first one is placed again before the second call.
    const auto storeFountain = [&] {
        store(town()->FieldUnitByIndex(fountain));
        EXPECT_EQ(BuildingInvenCountByUnitIndex(fountain), 1);
        tap("MenuOpen/Build");
        tap("Decorations");
        tap("Storage");
    };
    storeFountain();
    tap("Fountain");
    placeHeld();
    EXPECT_EQ(count(fountain), 1);
    EXPECT_EQ(BuildingInvenCount(), 0);
    closeAll();

    storeFountain();
    tap("filterObj");
    tap("Plants");
    // The filter hides the fountain, and has to be set back before the fountain can be sold.
    EXPECT_FALSE(player->sees("Fountain"));
    tap("filterObj");
    tap("Everything");
    tap("sellBtn");
    tap("okBtn");
    EXPECT_EQ(BuildingInvenCount(), 0);
    // Compared with the gold from the very start, so it also shows that placing the stored
    // fountain was free.
    EXPECT_EQ(gold(), wealth + worth);
    EXPECT_TRUE(player->sees(toText(wealth + worth)));
    enter();
    EXPECT_EQ(gold(), wealth + worth);
    // After a new start the fountain is neither in the town nor in the storage, so the server has
    // forgotten it as well.
    EXPECT_EQ(count(fountain) + BuildingInvenCount(), 0);
}

// Who lays the last one with many quick presses touches nothing in the town.
TEST_F(BuildingShop, IsInTheWayOfPressesThatCameTooLateForOk)
{
    constexpr int fountain = 70;
    store(town()->FieldUnitByIndex(fountain));
    tap("MenuOpen/Build");
    tap("Decorations");
    tap("Storage");
    tap("Fountain");
    // Taken while the button is still there, because its place can't be asked for once the bar has
    // gone.
    const vec2 ok = pixelOf(*world().find("FieldEditUI")->child("Bottom/bottomBar/Buttons/ok"));
    player->tap("Buttons/ok");
    player->wait(0.3); // the buttons have gone, and the shop hasn't come yet
    // Something has to lie on top at this pixel, or a late press would go through to the town.
    EXPECT_TRUE(touchEvents().topmostAt(ok));
}

TEST_F(BuildingShop, SellsOneOfAKindAtATime)
{
    constexpr int tulips = 65, pieces = 8;
    changeAccount([](Account& account) {
        for (int i = 0; i < pieces; ++i)
            account.town.stored[account.town.nextGuid++] = tulips;
    });
    enter();
    const int64_t wealth = gold(), worth = _fieldUnitShop_DB.find(tulips).sellgold;
    tap("MenuOpen/Build");
    tap("Decorations");
    tap("Storage");
    tap("sellBtn");
    tap("okBtn");
    player->wait(1);
    // The first round checks the game after the sale, and the second what the server tells a game
    // that starts anew. Seven of the eight pieces must be left both times.
    for (int time = 0; time < 2; ++time)
    {
        EXPECT_EQ(BuildingInvenCount(), pieces - 1);
        EXPECT_EQ(gold(), wealth + worth);
        enter();
    }
}

TEST_F(BuildingShop, ListsVisitorsByWhatThePlayerCanDoForThem)
{
    constexpr int gardener = 1, baker = 2, captain = 3;
    // Given in another order than the shop should show, so the expected order can't come about by
    // chance. The server isn't told of these visitors.
    CitizenManager::Instance()->myAllVipList = {
        {.vip_index = captain},
        {.vip_index = gardener, .newState = true},
        {.vip_guid = 7, .vip_index = baker, .vip_grade = 1, .vip_get_count = 5, .is_Create = true},
    };
    UserDataManager::Instance()->UserLevel() = 3;
    tap("MenuOpen/Build");
    tap("Visitors and looks");
    tap("vipCitizenToggle");
    const auto rows = shop()->object().getBelow<BuildingItem>();
    std::vector<int> order;
    for (const auto& row : rows)
        order.push_back(row->key);
    EXPECT_EQ(order, (std::vector{baker, gardener, captain}));
    for (const char* text : {"3/3", "200", "Castle Lv.2"}) // to be promoted, on offer, not here yet
        EXPECT_TRUE(player->sees(text)) << text;
    // The gardener came with newState set, and is noted as new once the list has been shown.
    EXPECT_TRUE(CitizenManager::Instance()->newMarkList.contains(gardener));

    // The feast over, there is another way to go.
    s_VipData promoted = CitizenManager::Instance()->myAllVipList.back();
    promoted.vip_grade = 2;
    CitizenManager::Instance()->myAllVipList.back() = promoted;
    rows.front()->fieldCitizenInfo->StartUpgrade(promoted);
    player->wait(1);
    // Five are there. The first grade asked for three and showed 3/3, while the next asks for
    // eight.
    EXPECT_TRUE(player->sees("5/8"));
}

// Whatever is for sale can be bought and raised, and what its table says can be put away and placed again.
TEST_F(BuildingShop, KeepsItsWordForEachRow)
{
    constexpr int highest = 20;
    server.welcomeDevelopers(true);
    // Both gains are collected first, and the call after them sends them together.
    Add_SaveActivity_List(e_RewardType::Gold, 1'000'000, 0);
    Add_SaveActivity_List(e_RewardType::SocialPoint, 1000, 0);
    DBSend_Get_SaveActivity(e_SaveActivityType::NONE, {});
    DBSend_Get_UserTestLevelUp(highest);
    player->wait(1);
    // Opens the areas and gives 100 of every material, so that neither ground nor goods stop the
    // upgrades.
    changeAccount([](Account& account) {
        account.clearAreas = {1, 2, 3, 4, 5, 6};
        for (const s_Material& material : materialAllData)
            account.materials[material.material_index] = 100;
    });
    enter();
    // Set after entering, because a new game would take the castle's level from the server again.
    town()->GetUnitOfType(FIELD_CASTLE)->level = 2;
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
    {
        // Passes over what can't be bought now: rows that aren't for sale, buildings out of
        // season, kinds that have reached their number, and those whose blueprint is missing.
        if (offer.shop == 0 || (offer.unit_att_type == SeasonBuildings && !offer.IsSeasonOpen()) ||
            !town()->MayBuildAnother(offer.unit_index) || offer.silhouette == 0)
            continue;
        SCOPED_TRACE(offer.name);
        const int kind = offer.unit_index, before = count(kind);
        // Price and money are noted before the purchase, and the money is of the kind in which
        // this row is paid.
        const UnitPrice price = PriceOf(offer);
        const int64_t money = OwnedMoney(price.kind);
        tap("MenuOpen/Build");
        shop()->ActiveTab(offer);
        player->wait(1);
        tap(offer.name);
        ASSERT_TRUE(held());
        placeHeld();
        closeAll();
        EXPECT_EQ(count(kind), before + 1);
        EXPECT_EQ(OwnedMoney(price.kind), money - price.amount);

        finish(kind);
        // Most of what follows a purchase depends on the table: where upgrading is 1, the finished
        // building is raised as far as it goes.
        if (const FieldUnitPtr built = town()->CompletedFieldUnitByIndex(kind); _fieldUnit_DB.find(kind).upgrading == 1)
            raiseToHighestLevel(built);
        // Failed assertions in placeHeld() and raiseToHighestLevel() end just those methods.
        // Without this the loop would go on to the next row with a town in an unknown state.
        if (HasFatalFailure())
            return;

        const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(kind).unit_type;
        // The rest of the loop is for decorations and walls, which are put away and placed again.
        if (type != FIELD_DECO && type != FIELD_WALL && type != FIELD_JOIN_DECO)
            continue;
        store(town()->FieldUnitByIndex(kind));
        EXPECT_EQ(count(kind), before);
        tap("MenuOpen/Build");
        shop()->ActiveTab(offer);
        player->wait(1);
        tap(offer.name);
        placeHeld();
        closeAll();
        EXPECT_EQ(count(kind), before + 1);
        // The same sum as after the purchase, so placing it from the storage has cost nothing.
        EXPECT_EQ(OwnedMoney(price.kind), money - price.amount);
    }
    // Counted before the new start, to compare the town as the game has built it with the town as
    // the server knows it.
    const int all = town()->HaveUnitCountAll();
    enter();
    EXPECT_EQ(town()->HaveUnitCountAll(), all);
}

} // namespace
