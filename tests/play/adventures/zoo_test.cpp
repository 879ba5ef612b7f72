// The animals of the zoo, against the local server: they move in, eat, grow fond of the player and rise in rank.
// PICTURES=/tmp ./test Zoo keeps pictures there.
#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "adventures/animal_tables.h"
#include "adventures/zoo/ui_panel_animal_museum.h"
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "core/game_time_manager.h"
#include "engine/animation/particles.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "town/views/item_balloon_unit.h"
#include "tutorial/finger_types.h"
#include "tutorial/tutorial_finger_script.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

constexpr int museum = 611, rabbitHouse = 356, duckHouse = 357, rabbitTrack = 901, duckFood = 2, carrot = 3;

class Zoo : public InTown
{
protected:
    Zoo() : Zoo(museum) {}

    // Where such a building stands, for a player who has what a rabbit needs.
    explicit Zoo(int building)
        : InTown([building](Account& account) {
              account.level = 8;
              account.cash = 500;
              account.materials[carrot] = 8;
              account.materials[rabbitTrack] = 20;
              account.town.units[9000] = {.guid = 9000, .kind = building, .x = 13, .z = 45};
          })
    {}

    void openMuseum()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(museum));
        player->waitToSee("Rabbit");
        player->wait(0.5);
    }

    void moveIn()
    {
        openMuseum();
        tap("applyBtn");
        player->wait(1);
        show("price");
        EXPECT_TRUE(held()->cur_AnimalPrefab) << "the rabbit sits in it";
        placeHeld();
        const FieldUnitPtr house = town()->FieldUnitByIndex(rabbitHouse);
        player->waitUntil([&] { return house->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the house");
        house->CompleteBuilding(false);
        player->waitUntil([] { return Rabbit().animalRank > 0; }, 10, "the rabbit");
    }

    void openHouse()
    {
        OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(town()->FieldUnitByIndex(rabbitHouse));
        player->wait(2);
    }

    void feed()
    {
        player->drag("gDragFood", "dragOverCheckObj");
        player->waitUntil([] { return !IsOpen(e_UiPanel_AnimalUpgrade); }, 10, "the end of the meal");
        player->wait(4);
    }

    static s_UserAnimalData Rabbit()
    {
        return AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(rabbitHouse);
    }

    static void letTimePass(int seconds) { setUtcNow(utcNow() + std::chrono::seconds(seconds)); }
};

TEST_F(Zoo, ARabbitMovesInEatsAndRises)
{
    openMuseum();
    show("museum");
    closeAll();
    const auto calls = [] { return bool(town()->FieldUnitByIndex(museum)->ItemBalloonBack_Prefab); };
    EXPECT_TRUE(calls());
    moveIn();
    EXPECT_FALSE(calls()) << "the rabbit lives here now";
    EXPECT_EQ(MaterialInvenCountByIndex(rabbitTrack), 15);

    const int64_t before = gold();
    player->wait(2);
    show("hungry");
    openHouse();
    show("feeding");
    feed();
    EXPECT_EQ(gold(), before + 20);
    EXPECT_EQ(MaterialInvenCountByIndex(carrot), 6);
    EXPECT_EQ(Rabbit().animalIntimacyNowPoint, 10);

    // It is full for a while, or less for cash.
    openHouse();
    EXPECT_TRUE(player->sees("17:00"));
    show("full");
    player->drag("gDragFood", "dragOverCheckObj");
    player->wait(1);
    EXPECT_EQ(MaterialInvenCountByIndex(carrot), 6);
    tap("cashBtn");
    tap("cashCompleteBtn");
    EXPECT_LT(UserDataManager::Instance()->GetCash(), 500);
    feed();
    EXPECT_TRUE(player->sees("Closer friends"));
    show("fonder");
    EXPECT_EQ(Rabbit().animalIntimacyLevel, 2);
    tap("OK");

    openHouse();
    tap("Rank up");
    waitForNewLevel("A new rank!");
    player->wait(4);
    show("risen");
    EXPECT_EQ(Rabbit().animalRank, 2);
    EXPECT_EQ(MaterialInvenCountByIndex(rabbitTrack), 0);
    tap("OK");
    player->wait(2);
    show("after");

    enter(); // the server knows the same
    EXPECT_EQ(Rabbit().animalRank, 2);
    EXPECT_EQ(Rabbit().animalIntimacyLevel, 2);
    EXPECT_GT(Rabbit().animalFeedDelayTime, 500);
    expectAgreement();
}

TEST_F(Zoo, WhoeverCanRiseSaysSoWhenFullToo)
{
    const auto says = [] {
        const auto& balloon = town()->FieldUnitByIndex(rabbitHouse)->ItemBalloonBack_Prefab;
        return balloon ? balloon->get<ItemBalloonUnit>()->icon() : "";
    };
    moveIn();
    openHouse();
    feed();
    player->wait(2);
    EXPECT_EQ(says(), "");
    AddInvenItem({e_RewardType::Mater, rabbitTrack, 1});
    player->wait(0.5);
    EXPECT_EQ(says(), "icon_upgrade3");
    openHouse();
    EXPECT_EQ(says(), "");
    closeAll(); // not now
    player->wait(2);
    EXPECT_EQ(says(), "") << "until the next piece comes";
}

TEST_F(Zoo, RareAnimalsWaitForExperiencedPlayers)
{
    openMuseum();
    const Ref<Object> screen = UiManager::Instance()->GetUiPanelArr(e_UiPanel_AnimalMuseum);
    for (const auto& [place, source] :
         {std::pair(1, "from level 12, the animals' board"), // duck: when the trade house opens
          {2, "from level 16, the animals' board"}})         // fox: when it has them
    {
        player->tap(screen->getBelow<AnimalMuseumItem>().at(size_t(place))->object());
        player->wait(0.3);
        EXPECT_TRUE(player->sees(source));
    }
    tap("toggleObj/Rare");
    EXPECT_TRUE(player->sees("from level 15"));
    show("locked");
    changeAccount([](Account& account) {
        account.level = 24;
        account.materials[906] = 15;
    });
    enter();
    openMuseum();
    for (const auto& [tab, animals] :
         {std::pair("Common", "Rabbit|Duck|Fox"), {"Rare", "Panda|Penguin"}, {"Legends", "Unicorn"}})
    {
        tap(std::string("toggleObj/") + tab);
        std::string shown;
        for (const auto& item :
             UiManager::Instance()->GetUiPanelArr(e_UiPanel_AnimalMuseum)->getBelow<AnimalMuseumItem>())
        {
            player->tap(item->object());
            player->wait(0.3);
            const s_AnimalData& animal = GetAnimalDataByAnimalIndex(item->animalIndex);
            EXPECT_TRUE(player->sees(animal.animalName));
            shown += (shown.empty() ? "" : "|") + animal.animalName;
            show("museum-" + animal.animalName);
        }
        EXPECT_EQ(shown, animals);
    }
    EXPECT_TRUE(player->sees("Move in")) << "the unicorn could";
    tap("guideBtn");
    player->wait(2);
    show("guide-museum");
    EXPECT_TRUE(player->sees("Rabbit")) << "it tells about the common ones, which fill the shelf";
}

TEST_F(Zoo, WhatWinsRareAnimalsTwinkles)
{
    constexpr int pandaTrack = 904, unicornTrack = 906;
    const auto popup = OpenScreen<UIPanelDGRewardScriptV2>();
    popup->StartCtntReward({{e_RewardType::Mater, rabbitTrack, 1},
                            {e_RewardType::Mater, pandaTrack, 1},
                            {e_RewardType::Mater, unicornTrack, 1}});
    player->wait(2);
    show("tracks");
    std::string twinkling;
    for (const auto& slot : popup->object().child("itemGroup/itemGroupFour")->children())
        twinkling += slot->getBelow<Particles>().empty() ? '-' : '*';
    EXPECT_EQ(twinkling, "-**-");
}

// The rabbit is there already.
class RabbitHouse : public Zoo
{
protected:
    RabbitHouse() : Zoo(rabbitHouse) { openHouse(); }

    const Purse meal{.gold = 20, .exp = 2, .materials = {{carrot, -2}}};
};

TEST_F(RabbitHouse, SellsTheFoodThatIsMissing)
{
    DeleteMaterialInven(carrot, 7);
    player->drag("gDragFood", "dragOverCheckObj");
    player->wait(1);
    ASSERT_TRUE(IsOpen(e_UiPanel_HVMaterialCashPopup));
    EXPECT_EQ(Rabbit().animalIntimacyNowPoint, 0);
}

TEST_F(RabbitHouse, IsNotTheOnlyOneWithANewFriend)
{
    changeAccount([](Account& account) {
        account.town.units[9001] = {.guid = 9001, .kind = duckHouse, .x = 20, .z = 45};
        account.materials[duckFood] = 8;
        account.parts["zoo"] = {.text = R"({"animals": [[356, {"points": 10}], [357, {"points": 10}]]})"};
    });
    enter();
    for (const int house : {rabbitHouse, duckHouse})
    {
        OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(town()->FieldUnitByIndex(house));
        player->wait(1);
        player->drag("gDragFood", "dragOverCheckObj");
        player->waitUntil([] { return !IsOpen(e_UiPanel_AnimalUpgrade); }, 10, "the end of the meal");
    }
    for (const char* animal : {"Rabbit", "Duck"})
    {
        player->waitToSee("Closer friends");
        EXPECT_EQ(world().find("fAnimalName")->get<Label>()->text, animal);
        tap("OK");
    }
}

// Two lessons: the second one begins once the screen has answered the first.
TEST_F(RabbitHouse, IsWhereLessonsShowHowToFeed)
{
    Json lessons = Json::array();
    for (const auto& [action, finger] :
         {std::pair("AnimalFeedRefresh", int(FingerNone)), {"AnimalFeed3", int(FingerFeeds)}})
    {
        const int place = int(lessons.size()) + 1, isLast = place == 2;
        lessons.push_back({90000 + place, 900, place, 1,      action, 1, 0, "0",    "0", "0", {0, 0}, finger, 0, 0,
                           {0, 0},        0,   0,     isLast, 0,      0, 0, {0, 0}, 0,   "",  "",     0,      ""});
    }
    ASSERT_TRUE(tutorialAllData.loadText(lessons.dump()));
    TutorialManager::Instance()->TutorialStartByIndex(90001);
    player->wait(0.5);
    show("lesson");
    EXPECT_TRUE(world().first<TutorialFingerScript>());
    feed();
    EXPECT_FALSE(TutorialManager::Instance()->tutorialState);
}

using RabbitAtTheMoment = AtTheMoment<RabbitHouse>;

TEST_P(RabbitAtTheMoment, EatsWhenItIsHungryAgain)
{
    feed();
    openHouse();
    const Purse before = purse();
    const Instant hungry =
        GameTimeManager::Instance()->g_ServerTime + std::chrono::seconds(Rabbit().animalFeedDelayTime);
    press(hungry, [this] {
        player->wait(0.1);
        player->drag("gDragFood", "dragOverCheckObj");
        player->wait(5);
    });
    expectAllOrNothing(before, before + meal);
}
INSTANTIATE_TEST_SUITE_P(Seconds, RabbitAtTheMoment, lastSeconds);

using RabbitOnABadDay = OnABadDay<RabbitHouse>;

TEST_P(RabbitOnABadDay, LosesNothingAndGivesNothingTwice)
{
    const bool isFull = day.mode == "instantfeedwait";
    if (isFull)
    {
        feed();
        openHouse();
        tap("cashBtn");
    }
    const Purse before = purse();
    const Purse change = isFull                     ? Purse{.cash = -2}
                         : day.mode == "feedanimal" ? meal
                                                    : Purse{.materials = {{rabbitTrack, -15}}};
    spoil([&] {
        if (day.mode == "feedanimal")
            player->drag("gDragFood", "dragOverCheckObj");
        else
            tap(isFull ? "cashCompleteBtn" : "Rank up");
        player->wait(0.5);
    });
    enter();
    expectAllOrNothing(before, before + change);
    openHouse();
    const bool isDone = purse() != before;
    EXPECT_EQ(Rabbit().animalRank, 1 + (isDone && day.mode == "levelupanimal"));
    EXPECT_EQ(Rabbit().animalFeedDelayTime > 0, isFull ? !isDone : isDone && day.mode == "feedanimal");
}
INSTANTIATE_TEST_SUITE_P(Asking, RabbitOnABadDay, badDaysOf("feedanimal", "instantfeedwait", "levelupanimal"));

} // namespace
