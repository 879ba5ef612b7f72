// Mills and bakeries: a hero runs them, one product follows the other, and nothing is paid or taken twice.
#include "engine/ui/panel.h"
#include "heroes/user_heroes.h"
#include "production/queues/craft_recipe_row.h"
#include "production/queues/craft_slot_box.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "server/heroes/heroes.h"
#include "tests/play/bad_day.h"
#include "tests/play/hero_cards.h"
#include "tutorial/tutorial_finger_script.h"

namespace
{

using namespace quillhaven;
using enum e_CraftSlot;

constexpr int flour = 201, wheatForFlour = 2;

class Crafts : public InTown
{
protected:
    static constexpr int millKind = 12, millerKind = 3;

    // A player with two millers for the mill
    Crafts()
        : InTown([](Account& account) {
              account.part<Heroes>().add(millerKind, 3);
              account.part<Heroes>().add(millerKind, 2);
              account.materials[wheat] = 30;
              account.level = 5;
          })
    {
        open(town()->FieldUnitByIndex(millKind));
    }

    void enter()
    {
        InTown::enter();
        open(town()->FieldUnitByIndex(millKind));
    }

    void open(const FieldUnitPtr& unit)
    {
        workshop = unit;
        FieldInputManager::Instance()->OpenProducer(workshop);
        player->wait(0.5);
    }

    static Ref<Object> screen()
    {
        const auto needsHero = FindOpenPanel(e_UiPanel_ThirdProduction);
        return needsHero ? needsHero : FindOpenPanel(e_UiPanel_AdvCraftProduction);
    }
    static vec2 placeOf(const Object& shown)
    {
        return cameraOfLayer(shown.layer)->worldToScreen(shown.worldPosition());
    }
    static vec2 placeOf(int slot)
    {
        const auto boxes = screen()->getBelow<CraftSlotBox>(true);
        return placeOf(*boxes[size_t(slot)]->itemTexture);
    }

    void employ(int stars)
    {
        tap("heroBtn");
        player->tap(heroCard(stars));
        player->wait(0.5);
        tap("UIPanelPopupV3HeroSelect/body/okBtn");
    }

    void brew(int recipe, int slot)
    {
        const vec2 row = placeOf(screen()->getBelow<CraftRecipeRow>()[size_t(recipe)]->tkDreg->object());
        sweep(*player, {row, (row + placeOf(slot)) / 2.f, placeOf(slot), placeOf(slot)});
    }

    void touch(int slot) { sweep(*player, {placeOf(slot)}); }

    void buySlot()
    {
        tap("slotAdd/completeButton");
        tap("slotAdd/completeButton");
    }

    std::vector<e_CraftSlot> slots() const
    {
        std::vector<e_CraftSlot> states;
        for (int slot = 0; slot < craftSlots; ++slot)
            states.push_back(CraftSlotOf(*workshop, slot));
        return states;
    }

    void finishForCash(int slot) // a touch on its price
    {
        const auto box = screen()->getBelow<CraftSlotBox>(true)[size_t(slot)];
        sweep(*player, {placeOf(*box->object().child("cashPriceObj"))});
        tap("cashCheckBtn");
        tap("cashCompleteBtn");
        player->wait(0.5);
    }

    static int64_t cash() { return UserDataManager::Instance()->GetCash(); }
    static int held(int material) { return MaterialInvenCountByIndex(material); }

    FieldUnitPtr workshop; // whose screen is open
};

TEST_F(Crafts, FollowOneAnotherUnderAMillerWhoStays)
{
    const int grain = held(wheat);
    const auto placeOfMiller = [this] { return workshop->cur_CitizenPrefab->parent()->name; };
    employ(3);
    show("miller");
    EXPECT_EQ(placeOfMiller(), "fp_1");
    brew(0, 0);
    show("first");
    EXPECT_EQ(placeOfMiller(), "fp_2");
    brew(0, 1);
    EXPECT_EQ(slots(), (std::vector{Working, Waiting, Locked, Locked, Locked}));
    EXPECT_EQ(held(wheat), grain - 2 * wheatForFlour);
    show("queue");

    const int64_t before = cash();
    touch(0);
    EXPECT_TRUE(world().find("cashCheckBtn"));
    sweep(*player, {placeOf(screen()->getBelow<CraftRecipeRow>().front()->tkDreg->object())});
    EXPECT_FALSE(world().find("cashCheckBtn")) << "the player thinks of something else";
    touch(0);
    show("offer");
    tap("cashCheckBtn");
    tap("cashCompleteBtn");
    player->wait(2);
    show("finished");
    EXPECT_LT(cash(), before);
    EXPECT_EQ(held(flour), 1);
    EXPECT_EQ(slots(), (std::vector{Empty, Working, Locked, Locked, Locked}));

    brew(0, 0);
    setUtcNow(utcNow() + 700s);
    player->wait(2);
    show("done");
    EXPECT_EQ(placeOfMiller(), "fp_3");
    EXPECT_EQ(slots(), (std::vector{Finished, Finished, Locked, Locked, Locked}));
    sweep(*player, {placeOf(0), placeOf(1)});
    EXPECT_EQ(held(flour), 3);
    EXPECT_EQ(slots(), (std::vector{Empty, Empty, Locked, Locked, Locked}));

    buySlot();
    show("bought");
    EXPECT_EQ(slots(), (std::vector{Empty, Empty, Empty, Locked, Locked}));
    brew(0, 2);
    const int64_t left = cash();
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    show("restarted");
    EXPECT_EQ(GetUserHeroDataByUserIndex(workshop->cur_hero_user_index).heroIndex, millerKind);
    EXPECT_EQ(slots(), (std::vector{Working, Empty, Empty, Locked, Locked}));
    EXPECT_EQ(held(flour), 3);
    EXPECT_EQ(held(wheat), grain - 4 * wheatForFlour);
    EXPECT_EQ(cash(), left);
    finishForCash(0);
    EXPECT_EQ(held(flour), 4);
}

TEST_F(Crafts, ShowANewPlayerHowToBeginAlsoOnceTheGuideIsRead)
{
    employ(3);
    player->pressBack();
    UserDataManager::Instance()->UserLevel() = 4;
    open(workshop);
    const auto isShown = [] {
        const auto hands = screen()->getBelow<TutorialFingerScript>();
        return !hands.empty() && hands.front()->object().get<Panel>()->alpha > 0;
    };
    EXPECT_TRUE(isShown());
    tap("guideBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_TutoExplain));
    EXPECT_FALSE(isShown());
    tap("skipBtn");
    tap("m_backObject");
    EXPECT_FALSE(IsOpen(e_UiPanel_TutoExplain));
    EXPECT_TRUE(isShown());

    player->pressBack();
    DeleteMaterialInven(wheat, int(held(wheat)));
    open(workshop);
    EXPECT_FALSE(isShown()) << "there is no wheat for it";
}

// Bread needs eggs, and there are none.
TEST_F(Crafts, ShowANewPlayerWhatCanBeMadeNow)
{
    static constexpr int corn = 2, milk = 102, cornBread = 1;
    changeAccount([](Account& account) {
        account.level = 4;
        account.materials = {{flour, 2}, {corn, 3}, {milk, 1}};
    });
    enter();
    player->pressBack();
    const auto bakery = town()->FieldUnitByIndex(13);
    bakery->level = 2;
    bakery->cur_hero_user_index = My<HeroList>().userHeroAllData.front().index;
    open(bakery);
    player->waitUntil(
        [] {
            const auto hands = screen()->getBelow<TutorialFingerScript>();
            const auto recipe = screen()->getBelow<CraftRecipeRow>()[cornBread];
            return !hands.empty() && glm::distance(placeOf(*hands.front()->object().child("fingerSprite")),
                                                   placeOf(recipe->object())) < 60;
        },
        5, "the hand on the corn bread");
    show("corn-bread");
}

TEST_F(Crafts, WhatIsWorkedOnComesToTheFront)
{
    employ(3);
    brew(0, 0);
    brew(0, 1);
    const vec2 front = placeOf(0);
    setUtcNow(workshop->pMtrlData[0].MtrlCompletTime + 1s);
    player->wait(3);
    EXPECT_EQ(slots(), (std::vector{Finished, Working, Locked, Locked, Locked}));
    EXPECT_EQ(placeOf(1), front);
    EXPECT_NE(placeOf(0), front);
    touch(0);
    EXPECT_EQ(held(flour), 1);
}

// Whoever takes one after the other finds each where they saw it.
TEST_F(Crafts, WaitUntilTheLastOneIsTaken)
{
    employ(3);
    buySlot();
    for (const int slot : {0, 1, 2})
        brew(0, slot);
    setUtcNow(workshop->pMtrlData[2].MtrlCompletTime + 1s);
    player->wait(3);
    const vec2 last = placeOf(2);
    for (const int slot : {0, 1})
    {
        touch(slot);
        player->wait(0.3);
        EXPECT_EQ(placeOf(2), last);
    }
    EXPECT_EQ(held(flour), 2);
    player->wait(2);
    EXPECT_NE(placeOf(2), last);
}

// What is paid for stays in its slot until there is room for all of it.
TEST_F(Crafts, WaitForRoomInTheStorehouse)
{
    employ(3);
    brew(0, 0);
    player->wait(0.5);
    int& extra = workshop->pMtrlData[0].product_bonus_mtrl_amount;
    extra = 1000;
    finishForCash(0);
    EXPECT_TRUE(player->sees("The storehouse has no room"));
    show("full");
    player->pressBack();
    player->wait(0.5);
    brew(0, 0);
    EXPECT_EQ(slots(), (std::vector{Finished, Working, Locked, Locked, Locked}));
    extra = 0;
    touch(0);
    EXPECT_EQ(held(flour), 1);
}

// Also after a look into one where work goes on.
TEST_F(Crafts, GreetWhoeverLooksIn)
{
    constexpr int bakery = 13, baker = 4;
    changeAccount([](Account& account) {
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == bakery)
                unit.hero = int(account.part<Heroes>().add(baker, 1));
    });
    enter();
    employ(3);
    const auto isSpeaking = [] { return bool(world().find("npcBalloon")); };
    player->waitUntil(isSpeaking, 5, "the greeting");
    player->waitUntil([&] { return !isSpeaking(); }, 5, "the end of it");
    for (int looks = 0; looks < 20; ++looks)
    {
        player->wait(0.2);
        EXPECT_FALSE(isSpeaking()) << "there is nothing to do yet";
    }
    brew(0, 0);
    player->wait(4);
    EXPECT_FALSE(isSpeaking());
    tap("rightArrow");
    player->wait(1);
    EXPECT_TRUE(player->sees("Bakery"));
    EXPECT_TRUE(world().find("npcBalloon"));
    show("greeting");
}

// Toys are shown as begun, and the screen can be left, once the server has agreed.
TEST_F(Crafts, AToymakerWaitsForTheServer)
{
    constexpr int toymaker = 35;
    const s_Material toy = materialAllData.find(_fieldUnit_DB.find(toymaker).product_info[0].product_index);
    const NeededItems needs = IngredientsOf(toy);
    changeAccount([&](Account& account) {
        account.town.units[9000] = {.guid = 9000, .kind = toymaker, .x = 24, .z = 30, .slots = 2};
        for (const s_NeedItemData& need : needs)
            account.materials[need.index] += need.value;
    });
    enter();
    closeAll();
    open(town()->FieldUnitByIndex(toymaker));
    server.faults.play(silence, "setprodtask");
    brew(0, 0);
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_AdvCraftProduction));
    EXPECT_FALSE(player->sees("59:5"));
    server.faults.end();
    const auto isAtWork = [&] {
        setUtcNow(utcNow() + 100ms); // the game is played faster than the server's clock runs
        return player->sees("59:5");
    };
    player->waitUntil(isAtWork, 10, "the work's last hour");
    show("toymaker");
    const vec2 finish = pixelOf(*screen()->getBelow<CraftSlotBox>(true)[0]->object().child("completeButton"));
    server.faults.play(silence, "collectprodtask");
    sweep(*player, {finish});
    sweep(*player, {finish});
    player->waitUntil([&] { return held(toy.material_index) == 1; }, 10, "the toy");
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_AdvCraftProduction));
    server.faults.end();
    const auto isLeft = [&] {
        player->pressBack();
        return !IsOpen(e_UiPanel_AdvCraftProduction);
    };
    player->waitUntil(isLeft, 10, "the server's word");
}

TEST_F(Crafts, TheWorkbenchWritesLandDeeds)
{
    constexpr int workbench = 3, deed = 810;
    changeAccount([](Account& account) {
        account.town.units[9000] = {.guid = 9000, .kind = workbench, .x = 24, .z = 30};
        account.materials = {{wood, 3}};
    });
    enter();
    closeAll();
    const int before = held(deed);
    const FieldUnitPtr bench = town()->FieldUnitByIndex(workbench);
    EXPECT_TRUE(bench->ItemBalloonBack_Prefab) << "there is something to craft";
    FieldInputManager::Instance()->OpenUnit(bench);
    player->wait(1);
    tap("Land deed");
    show("workbench");
    tap("Get to work");
    player->waitToSee("Tap to put it");
    EXPECT_EQ(held(wood), 0);
    EXPECT_EQ(held(deed), before + 1);
    EXPECT_FALSE(bench->ItemBalloonBack_Prefab) << "and nothing more";
    expectAgreement();
}

// All that workshops can make, from the drag to the storehouse.
TEST_F(Crafts, MakeEveryRecipeOfEveryWorkshop)
{
    std::vector<Cell> places = {{24, 30}, {27, 30}, {23, 34}, {27, 34}, {24, 38}};
    std::vector<TownUnit> workshops;
    std::map<int, int> needs;
    for (const FieldUnitData_DB& kind : _fieldUnit_DB)
    {
        if (kind.unit_index == millKind || (kind.unit_type != FIELD_FACTORY_V3 && kind.unit_type != FIELD_ADV_CRAFT))
            continue;
        ASSERT_FALSE(places.empty());
        const auto [column, row] = places.back();
        places.pop_back();
        workshops.push_back({.guid = 9000 + kind.unit_index, .kind = kind.unit_index, .x = column, .z = row});
        workshops.back().level = kind.product_info.back().product_unlock;
        for (const s_ProductInfo& recipe : kind.product_info)
            for (const s_NeedItemData& need : IngredientsOf(materialAllData.find(recipe.product_index)))
                needs[need.index] += need.value;
    }
    changeAccount([&](Account& account) {
        enlargeStorehouse(account);
        for (TownUnit& unit : workshops)
        {
            unit.hero = int(account.part<Heroes>().add(millerKind, 1));
            account.town.units[unit.guid] = unit;
        }
        for (const auto& [material, count] : needs)
            account.materials[material] += count;
        account.level = 50;
    });
    enter();
    for (const TownUnit& unit : workshops)
    {
        closeAll();
        open(town()->FieldUnitByGuid(std::to_string(unit.guid)));
        const auto recipes = workshop->_unit_DB().product_info;
        for (size_t i = 0; i < recipes.size(); ++i)
        {
            SCOPED_TRACE(materialAllData.find(recipes[i].product_index).name);
            const int before = held(recipes[i].product_index);
            brew(int(i), 0);
            EXPECT_EQ(slots()[0], Working);
            setUtcNow(utcNow() + std::chrono::seconds(recipes[i].product_time + 1));
            player->wait(1.5);
            touch(0);
            EXPECT_GE(held(recipes[i].product_index), before + recipes[i].product_material);
        }
        show("workshop" + std::to_string(unit.kind));
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Whatever the server says and whenever the game ends: the wheat has become flour, and what was paid was bought.
class CraftsOnABadDay : public OnABadDay<Crafts>
{
protected:
    void act()
    {
        const std::string& mode = day.mode;
        if (mode == "setprodtask")
            brew(0, 1);
        else if (mode == "unlockslot")
            buySlot();
        else if (mode == "setprodmanager")
            employ(2);
        else if (mode == "instantprodtask")
            finishForCash(0);
        else
        {
            setUtcNow(utcNow() + 301s);
            player->wait(0.5);
            touch(0);
        }
    }
};

TEST_P(CraftsOnABadDay, LoseAndDoubleNothing)
{
    employ(3);
    const int grain = held(wheat);
    const int64_t purse = cash();
    brew(0, 0);
    player->wait(0.5);
    spoil([this] { act(); });
    enter();

    const auto in = [this](e_CraftSlot state) { return int(std::ranges::count(slots(), state)); };
    const int made = held(flour), brewed = in(Working) + in(Waiting) + in(Finished) + made;
    const bool isFinished = day.mode == "instantprodtask" && in(Working) == 0, isBought = in(Locked) == 2;
    EXPECT_EQ(held(wheat) + wheatForFlour * brewed, grain);
    EXPECT_EQ(cash() + isFinished + 5 * isBought, purse);
    const int manager = workshop->cur_hero_user_index;
    for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        EXPECT_EQ(hero.useHero, hero.index == manager ? HERO_AT_WORK : HERO_IDLE);

    // The server takes what the game does next.
    setUtcNow(utcNow() + 1000s);
    player->wait(1.5);
    sweep(*player, {placeOf(0), placeOf(1)});
    EXPECT_EQ(held(flour), brewed);
    brew(0, 0);
    brew(0, 1);
    player->wait(1);
    EXPECT_FALSE(player->sees("OK"));
    EXPECT_EQ(slots()[1], Waiting);
}

INSTANTIATE_TEST_SUITE_P(Asking, CraftsOnABadDay,
                         badDaysOf("setprodtask", "instantprodtask", "collectprodtask", "unlockslot",
                                   "setprodmanager"));

} // namespace
