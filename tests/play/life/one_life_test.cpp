// One player's life, from the mirror to a night in a friend's town. PICTURES=/tmp ./test OneLife keeps pictures there.
#include "adventures/animal_tables.h"
#include "adventures/continent/continent_adventure.h"
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"
#include "adventures/night_action/night_action_char_script.h"
#include "adventures/night_action/night_action_manager.h"
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "buildings/shop/ui_building.h"
#include "custom/hv_char_customize_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/ui_product_drag.h"
#include "server/modes.h"
#include "server/social/care.h"
#include "services/ad_manager.h"
#include "tests/core/noted_calls.h"
#include "tests/play/on_animal_board.h"
#include "tests/play/videos.h"
#include "tests/play/visits.h"
#include "town/units/shop_tabs.h"
#include "town/units/unit_tables.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/sound_manager.h"

namespace
{

using namespace quillhaven;

constexpr int carrots = 3, museumHouse = 611, rabbitsHouse = 356, longPier = 612;

class OneLife : public OnAnimalBoard
{
protected:
    OneLife()
    {
        forget();
        server.dressNewPlayers(false);
        setUtcNow(readInstant(nextMidnight()) + 9h); // a long day
    }

    void step(const std::string& name)
    {
        player->wait(0.5);
        show(std::to_string(++steps) + " " + name);
    }

    void grow(const std::function<void(Account&)>& change)
    {
        changeAccount(change);
        comeBack();
    }

    void comeBack()
    {
        enter();
        closeGreetings(); // the gift of the day, say
    }

    void build(int kind)
    {
        const FieldUnitShopData_DB& offer = _fieldUnitShop_DB.find(kind);
        tap("MenuOpen/Build");
        FindOpenScreen<UIBuilding>()->ActiveTab(offer);
        player->wait(1);
        tap(offer.name);
        placeHeld();
        closeAll();
        const FieldUnitPtr site = town()->GetUnitBuildStateByIndex(kind);
        ASSERT_TRUE(site);
        setUtcNow(site->CompletTime + 1s);
        player->wait(1);
        site->CompleteBuilding(false);
        player->wait(2);
        closeAll();
    }

    void open(int kind) { FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(kind)); }

    void redeem(const std::string& code, const std::string& answer)
    {
        tap("couponBtn");
        tap("UIPanelPopupCoupon/input");
        player->type(code);
        tap("UIPanelPopupCoupon/okBtn");
        player->waitToSee(answer);
    }

    void speak(const std::string& language)
    {
        tap("optionGObj");
        tap("languageBtn");
        tap(language);
        tap("UIPanelPopupLanguageScroll/okBtn");
        playOn();
        player->wait(1);
    }

    void harvestAndSow()
    {
        const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
        lookAt({field->pos_x, field->pos_z});
        player->wait(0.5);
        const vec2 place = mainCamera()->worldToScreen(field->cur_Prefab->child(size_t(0))->worldPosition());
        sweep(*player, {place});
        player->wait(1);
        sweep(*player, {place, place + vec2(1, 0)});
        player->wait(1);
        sweep(*player, {place});
        player->wait(1);
        const Object& seeds = *UiManager::Instance()->GetUIProductDrag()->child("productDrag")->child(size_t(0));
        sweep(*player, {cameraOfLayer(seeds.layer)->worldToScreen(seeds.worldPosition()), place});
        player->wait(1);
    }

    static Ref<ContinentAdventure> island()
    {
        return FindOpenPanel(e_UiPanel_ContinentAdventure)->getBelow<ContinentAdventure>().at(0);
    }

    void clear(int x, int y) // a tile of it
    {
        const auto isFree = [] { return !island()->dragActionState; };
        const vec2 tile = pixelOf(island()->TileAt({x - 1, y - 1})->object());
        sweep(*player, {tile});
        player->wait(0.5);
        const vec2 material = pixelOf(island()->object().getBelow<CtntMtrlDrag>().at(0)->object());
        sweep(*player, {material, (material + tile) / 2.f, tile, tile});
        player->waitUntil([&] { return isFree() || IsOpen(e_UiPanel_DGReward); }, 15, "the clearing");
        player->wait(2);
        for (int taps = 0; IsOpen(e_UiPanel_DGReward) && taps < 5; ++taps)
        {
            FindOpenPanel(e_UiPanel_DGReward)->get<HVUIPanelInterface>()->ExitBtnClick();
            player->wait(1);
        }
        player->waitUntil(isFree, 15, "the end of the clearing");
        player->wait(1);
    }

    void touchMonsters()
    {
        const auto group = world().find("NightCharGroup");
        if (!group)
            return;
        for (const auto& monster : group->getBelow<NightActionCharScript>())
            if (monster)
                sweep(*player, {mainCamera()->worldToScreen(monster->object().worldPosition() + vec3(0, 0.4f, 0))});
    }

    static std::vector<int> worn() { return HVCharCustomizeManager::Instance()->userCharCustomData.GetListIndex(); }
    static bool wears(int kind) { return std::ranges::count(worn(), kind) > 0; }

    int steps = 0;
};

TEST_F(OneLife, GoesWellFromTheMirrorToTheNight)
{
    constexpr int flowerCrown = 12, wildflower = 133, headband = 131;
    const auto user = [] { return UserDataManager::Instance(); };

    player = begin();
    player->waitToSee("Who are you?", 60);
    player->tap("UIPanelCreateChar/charPositionObjRight");
    step("she is chosen");
    player->tap("nextBtn");
    player->waitUntil(isTownPlayed, 60, "the town");
    me = user()->UserGuid();
    EXPECT_TRUE(wears(wildflower));
    step("her town");

    grow([](Account& account) {
        account.level = 7;
        account.gold = 3000;
        account.cash = 500;
    });
    tap("Customize_Button");
    player->waitToSee("Your clothes");
    tap("toggleShop");
    tap("Flower crown");
    step("a crown");
    tap("applyBtn");
    tap("UIPanelCustomBuy/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(gold(), 1500);
    EXPECT_EQ(user()->GetCustomMileage(), 5);
    EXPECT_TRUE(wears(flowerCrown));

    tap("toggleInven");
    tap("Wildflower");
    tap("Wear this");
    tap("sellBtnObj");
    tap("Flower crown");
    tap("sellBtn");
    step("is sold again");
    tap("UIPanelCustomSell/body/applyBtn");
    player->wait(3);
    EXPECT_EQ(gold(), 1650);

    tap("toggleMale");
    tap("buyBtn");
    player->wait(3);
    closeAll();
    step("a man");
    EXPECT_EQ(user()->GetCash(), 400);
    comeBack();
    EXPECT_TRUE(wears(headband));
    EXPECT_EQ(user()->GetCash(), 400);

    tap("optionGObj");
    tap("bgmToggle");
    EXPECT_TRUE(HVSoundManager::Instance()->IsBGMMute());
    redeem("WELCOME", "It comes by letter");
    closeAll();
    tap("mailbox");
    player->waitToSee("A gift for your coupon");
    closeAll();
    tap("optionGObj");
    redeem("WELCOME", "This coupon has been used already.");
    tap("UIPanelHVPopup/okBtn");
    closeAll();
    speak("Korean");
    step("in Korean");
    tap("optionGObj");
    EXPECT_TRUE(player->sees("설정"));
    closeAll();
    speak("English");

    grow([](Account& account) { account.level = 13; });
    bringVideos(*player);
    tap("dailyAdObj");
    step("a gift each day");
    const int64_t before = gold();
    tap("adBtn");
    player->wait(1);
    EXPECT_GT(gold(), before);
    EXPECT_EQ(AdManager::Instance()->DailyAdRewardIndex, 1);

    grow([](Account& account) {
        account.level = 24;
        account.materials[tracksOfRabbits] = 20;
        account.materials[carrots] = 8;
        account.clearAreas = {1, 2, 3, 4, 5, 6};
        account.materials[wood] = 2;
        account.materials[32] = 2;
        account.materials[201] = 3;
        account.materials[202] = 1;
    });
    build(board);
    openBoard();
    step("the animals' board");
    turnOver(tileWith(rabbit));
    if (FindOpenPanel(e_UiPanel_AnimalDungeonClickerPlay)) // the legend may have been quicker
        play(30);
    player->waitToSee("Collect", 30);
    player->wait(2);
    step("caught");
    tap("Collect");
    player->wait(4);
    closeAll();

    build(museumHouse);
    open(museumHouse);
    player->waitToSee("Rabbit");
    tap("applyBtn");
    player->wait(1);
    placeHeld();
    const FieldUnitPtr house = town()->FieldUnitByIndex(rabbitsHouse);
    player->waitUntil([&] { return house->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the house");
    house->CompleteBuilding(false);
    const auto animal = [] { return AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(rabbitsHouse); };
    player->waitUntil([&] { return animal().animalRank > 0; }, 10, "the rabbit");
    const auto openHouse = [&] {
        OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(town()->FieldUnitByIndex(rabbitsHouse));
        player->wait(2);
    };
    openHouse();
    player->drag("gDragFood", "dragOverCheckObj");
    step("a carrot");
    player->waitUntil([] { return !IsOpen(e_UiPanel_AnimalUpgrade); }, 10, "the end of the meal");
    player->wait(4);
    EXPECT_GT(animal().animalFeedDelayTime, 500);
    setUtcNow(utcNow() + 18min);
    player->wait(2);
    EXPECT_TRUE(PartOf<FieldUnitObject>(town()->FieldUnitByIndex(rabbitsHouse))->HasItemBalloon());
    openHouse();
    tap("Rank up");
    waitForNewLevel("A new rank!");
    player->wait(4);
    step("a rank");
    EXPECT_EQ(animal().animalRank, 2);
    tap("OK");
    player->wait(2);

    build(longPier);
    open(longPier);
    player->waitToSee("The green coast", 10);
    player->wait(1);
    const int64_t beforeTheIsland = gold();
    tap("stageStartBtn");
    player->waitUntil([] { return IsOpen(e_UiPanel_ContinentAdventure); }, 10, "the island");
    player->wait(1.5);
    for (const auto& [x, y] : {std::pair(3, 1), {4, 2}, {5, 4}})
        clear(x, y);
    step("the island");
    player->pressBack();
    player->waitToSee("The green coast", 10);
    player->wait(2);
    EXPECT_EQ(gold(), beforeTheIsland + 50 + 500);
    closeAll();
    expectAgreement();

    harvestAndSow();
    std::map<int, Notification> calls;
    player->game.services.notifications = std::make_unique<NotedCalls>(calls);
    user()->SetNightPushTerms(true);
    player->game.world.tellPause(true);
    constexpr int crops = 100;
    EXPECT_EQ(calls.count(crops), 1);
    player->game.world.tellPause(false);
    player->game.world.tellFocus(true);

    constexpr int trolls = 1, ada = 115;
    grow([](Account& account) { account.part<Care>().visits[ada] = {.monsters = 9}; });
    visitTown(*player, ada);
    const int64_t beforeTheNight = gold();
    NightActionManager::Instance()->StartNightFriend(trolls, 0);
    player->waitToSee("Trolls!");
    player->wait(1);
    step("a night");
    tap("panelBlockBox");
    for (int tries = 0; !player->sees("Tap to go on") && tries < 300; ++tries)
    {
        if (const auto play = world().find("actionBtn"); play && play->active()) // the host has come
        {
            player->wait(1);
            tap("actionBtn");
            player->wait(2);
        }
        touchMonsters();
        player->wait(0.1);
    }
    step("is over");
    tap("backBg");
    player->wait(3);
    EXPECT_GT(gold(), beforeTheNight);
    server.change(me, [](const Account& account) { EXPECT_EQ(gold(), account.gold); });
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

} // namespace
