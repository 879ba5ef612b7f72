// The player raises the storehouse and the castle, takes a house into the manor, and finds it all again.
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/upgrades/ui_merge.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "events/passes/ui_daily_bingo.h"
#include "production/product_start.h"
#include "production/slot_work.h"
#include "production/storehouse/material_stock.h"
#include "quests/levels/level_requests.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "tests/play/in_town.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

constexpr int storehouse = 7, castle = 1, manor = 23;

class Upgrading : public InTown
{
protected:
    void reach(int level)
    {
        server.welcomeDevelopers(true);
        DBSend_Get_UserTestLevelUp(level);
        player->wait(1);
        enter();
        ASSERT_EQ(UserDataManager::Instance()->UserLevel(), level);
    }

    static float distance() { return world().first<actionCam>()->cam_dist; } // of the town

    static FieldUnitPtr first(int kind) { return FieldUnitManager::Instance()->FieldUnitByIndex(kind); }

    // What both sides have to agree on: gold, gems, wood, experience and the building's level.
    using State = std::array<int64_t, 5>;
    static State state(int kind)
    {
        const auto user = UserDataManager::Instance();
        return {user->GetGold(), user->GetCash(), MaterialInvenCountByIndex(wood), user->GetExp(), first(kind)->level};
    }

    void openStorehouse()
    {
        OpenScreen<UIUpgrade>()->UIUpgradeStart(first(storehouse), true);
        player->wait(1);
    }

    void buyAndRaise()
    {
        player->tap("UpgradeBtn");
        player->wait(0.5);
        player->tap("okBtn");
    }
};

TEST_F(Upgrading, TheStorehouseGrowsWithBoughtWood)
{
    reach(3);
    openStorehouse();
    buyAndRaise();
    waitForNewLevel("Level up!");
    EXPECT_TRUE(player->sees("140"));
    player->tap("okBtn");
    player->wait(1);
    const State raised{800, 96, 0, 24, 2};
    EXPECT_EQ(state(storehouse), raised);
    EXPECT_EQ(GameDataManager::Instance()->UserStorageMax, 140);
    enter();
    EXPECT_EQ(state(storehouse), raised);
    EXPECT_EQ(GameDataManager::Instance()->UserStorageMax, 140);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Upgrading, TheTownTakesNoTouchesUntilTheNewLevelIsTold)
{
    reach(3);
    const auto state = StateManager::Instance();
    int gaps = 0;
    const auto isTold = [&] {
        gaps += !state->activeFullUI();
        return IsOpen(e_UiPanel_BuildLevelUp);
    };
    openStorehouse();
    buyAndRaise();
    player->waitUntil([&] { return isTold() || !IsOpen(e_UiPanel_Upgrade); }, 10, "the work's begin");
    setUtcNow(utcNow() + 3s);
    player->waitUntil(isTold, 10, "the new level");
    EXPECT_EQ(gaps, 0);
    player->wait(0.5);
    tap("okBtn");
    closeGreetings(); // a prize for its experience, say
    EXPECT_FALSE(state->activeFullUI());
}

TEST_F(Upgrading, ABuildingThatIsStillChangingHoldsNobody)
{
    reach(3);
    openStorehouse();
    first(storehouse)->pro_state = UPGRADE_STATE_START;
    buyAndRaise();
    player->wait(2);
    first(storehouse)->pro_state = PRODUCT_STATE_NONE;
    closeAll();
    tap("MenuOpen/Build");
    EXPECT_TRUE(IsOpen(e_UiPanel_Building));
}

// As a quest asks for it.
TEST_F(Upgrading, ASawmillSawsOnMeanwhileAndTeachesMoreThen)
{
    constexpr int sawmill = 8;
    reach(6);
    const FieldUnitPtr mill = first(sawmill);
    const auto saw = [&] {
        const int64_t before = UserDataManager::Instance()->GetExp();
        FinishSlot(mill, 0);
        player->wait(0.5);
        EXPECT_TRUE(CollectSlot(mill, 0));
        player->wait(0.5);
        return UserDataManager::Instance()->GetExp() - before;
    };
    const s_Material logs = NewProduct(*mill);
    UserDataManager::Instance()->SpendGold(logs.product_tot_gold);
    FillSlot(mill, 0, logs);
    player->wait(0.5);
    QuestManager::Instance()->MissionLink(int(eMissionLink::BUILDING_UPGRADE), 0, sawmill);
    player->wait(1);
    show("sawmill");
    buyAndRaise();
    waitForNewLevel("Level up!");
    player->wait(1);
    show("sawmill-raised");
    EXPECT_TRUE(player->sees("5%"));
    closeAll();
    EXPECT_EQ(mill->level, 2);
    EXPECT_GT(saw(), 0) << "its work was lost";
    expectAgreement();
    enter();
    expectAgreement();
}

// Whoever came before the quests for it, or has two, is led there by the missions of a day.
TEST_F(Upgrading, TheSecondBarnGrowsForAMissionOfTheDay)
{
    constexpr int cowBarn = 41;
    changeAccount([](Account& account) {
        account.level = 12;
        account.parts.erase("missions");
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == cowBarn)
                unit.level = 3;
        account.town.units[9000] = {.guid = 9000, .kind = cowBarn, .x = 13, .z = 45};
    });
    enter();
    closeGreetings();
    tap("todayMission");
    player->waitToSee("Upgrade the cow barn");
    show("board");
    player->tap(*FindOpenScreen<UIDailyBingo>()->object().getBelow<DailyBingoItem>().back()->object().child("goBtn"));
    player->wait(1);
    buyAndRaise();
    waitForNewLevel("Level up!");
    tap("okBtn");
    EXPECT_EQ(town()->FieldUnitByGuid("9000")->level, 2);
    const auto mark = UiManager::Instance()->GetUiMainScript()->todayMission->child("Animated/RedDot");
    player->waitUntil([&] { return mark->activeSelf(); }, 10, "the button's mark");
    const int64_t before = gold();
    tap("todayMission");
    tap("takeBtn");
    player->wait(2);
    EXPECT_EQ(gold(), before + 300);
    closeAll();
    EXPECT_FALSE(mark->activeSelf());
    expectAgreement();
}

TEST_F(Upgrading, WhatItCostsCanBeDraggedOntoTheBuilding)
{
    reach(3);
    openStorehouse();
    player->drag("item", "DragArea");
    player->wait(0.5);
    player->tap("okBtn"); // wood is missing
    waitForNewLevel("Level up!");
}

TEST_F(Upgrading, WhatIsFoundOnExpeditionsIsShownWithAHand)
{
    changeAccount([](Account& account) {
        account.level = 5;
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == storehouse)
                unit.level = 2;
    });
    enter();
    closeGreetings();
    openStorehouse();
    player->tap("infoBtn"); // of the nails
    player->wait(0.5);
    tap("moveBtn");
    player->wait(1.5);
    show("where-nails-are");
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    EXPECT_TRUE(world().find("TutorialClickFinger"));
}

TEST_F(Upgrading, ARefusalOrAnEarlyEndLosesNothing)
{
    reach(3);
    const struct
    {
        const char *name, *mode;
        std::optional<Fault> fault;
        State after;
    } cases[] = {
        {"answer about wood lost", "buymtrl", returnCode(403), {1000, 96, 4, 0, 1}},
        {"answer about the level lost", "funitlevelup", returnCode(403), {800, 96, 0, 24, 2}},
    };
    for (const auto& [name, mode, fault, after] : cases)
    {
        SCOPED_TRACE(name);
        openStorehouse();
        if (fault)
            server.faults.play(*fault, mode);
        if (state(storehouse)[2] == 0)
            buyAndRaise();
        else
            player->tap("UpgradeBtn");
        player->wait(3);
        server.faults.end();
        enter();
        EXPECT_EQ(state(storehouse), after);
    }
}

// The feast is asked for once the server knows of the rise: before, it would know of no new level.
TEST_F(Upgrading, ARiseThatFillsALevelIsCelebrated)
{
    changeAccount([](Account& account) {
        account.level = 3;
        account.exp = 15; // of 36, and the rise brings 24
        account.materials[wood] = 10;
    });
    enter();
    openStorehouse();
    asked("");
    server.faults.play(silence, "funitlevelup");
    player->tap("UpgradeBtn");
    player->wait(2);
    EXPECT_EQ(asked("checklvlup"), 0);
    server.faults.end();
    waitForNewLevel("Level up!");
    player->tap("okBtn");
    player->waitToSee("Hooray!", 20);
    EXPECT_EQ(UserDataManager::Instance()->UserLevel(), 4);
    EXPECT_EQ(UserDataManager::Instance()->GetExp(), 15 + 24 - 36);
}

TEST_F(Upgrading, WhatCanRiseAgainSaysSoAtOnce)
{
    static constexpr int nails = 800;
    changeAccount([](Account& account) {
        account.level = 5;
        account.materials[wood] = account.materials[nails] = 4;
    });
    enter();
    openStorehouse();
    player->tap("UpgradeBtn");
    waitForNewLevel("Level up!");
    player->tap("okBtn");
    player->wait(1);
    EXPECT_TRUE(first(storehouse)->ItemBalloonBack_Prefab);
}

TEST_F(Upgrading, TheManorAsksForAHouseOnceItStands)
{
    changeAccount([](Account& account) {
        account.level = 8;
        account.town.units[9001] = {
            .guid = 9001, .kind = manor, .x = 23, .z = 35, .built = toText(utcNow() + std::chrono::minutes(1))};
    });
    enter();
    const FieldUnitPtr site = first(manor);
    EXPECT_FALSE(site->ItemBalloonBack_Prefab);
    setUtcNow(utcNow() + std::chrono::minutes(1));
    player->waitUntil([&] { return site->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    site->CompleteBuilding(false);
    player->wait(1);
    EXPECT_TRUE(site->ItemBalloonBack_Prefab);
    town()->ChangeTownSkin({manor}, 0, false);
    player->wait(0.5);
    EXPECT_FALSE(site->ItemBalloonBack_Prefab) << "it only gets new looks";
    setUtcNow(utcNow() + std::chrono::seconds(3));
    player->wait(1);
    EXPECT_TRUE(site->ItemBalloonBack_Prefab);
}

// Its people move along, so nobody leaves the town.
TEST_F(Upgrading, TheManorTakesAHouseIn)
{
    const auto population = [] { return UserDataManager::Instance()->GetPopulationLimit(); };
    const auto houses = [] { return FieldUnitManager::Instance()->PlacedUnitCountByIndex(cottage); };
    changeAccount([](Account& account) {
        account.level = 8;
        account.town.units[9001] = {.guid = 9001, .kind = manor, .x = 23, .z = 35};
    });
    enter();
    const int before = houses();
    const int64_t people = population();
    const float far = distance();
    OpenScreen<UIMerge>()->UIMergeStart(first(manor), true);
    player->wait(1);
    show("manor");
    player->tap("UpgradeBtn");
    player->wait(0.5);
    player->tap("okBtn");
    waitForNewLevel("Level up!");
    player->tap("okBtn");
    player->wait(1);
    EXPECT_NEAR(distance(), far, 0.001f);
    const State raised{700, 100, 0, 20, 2};
    for (int start = 0; start < 2; ++start)
    {
        EXPECT_EQ(state(manor), raised);
        EXPECT_EQ(houses(), before - 1);
        EXPECT_EQ(population(), people);
        enter();
    }

    const FieldUnitPtr full = first(manor);
    full->level = full->upgrade_max_level;
    OpenScreen<UIMerge>()->UIMergeStart(full, true);
    player->wait(1);
    show("full");
    EXPECT_TRUE(world().find("afterPeople"));
    EXPECT_FALSE(world().find("beforePeople"));
}

TEST_F(Upgrading, TheCastleTellsItsStory)
{
    reach(5);
    const float far = distance();
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(first(castle), false, -1);
    player->wait(1);
    buyAndRaise();
    waitForNewLevel("The first neighbours");
    player->waitUntil([] { return IsOpen(e_UiPanel_Loading); }, 20, "the black between page and talk");
    player->waitToSee("Skip", 20);
    EXPECT_FALSE(IsOpen(e_UiPanel_Loading));
    player->tap("Skip");
    player->waitToSee("The castle has grown!", 20);
    player->tap("okBtn");
    player->wait(1);
    EXPECT_TRUE(player->sees("The first neighbours")); // the page stands out among the others
    player->pressBack();
    player->wait(0.5);
    EXPECT_NEAR(distance(), far, 0.001f);
    const State raised{500, 95, 0, 25, 2};
    EXPECT_EQ(state(castle), raised);
    enter();
    EXPECT_EQ(state(castle), raised);
}

TEST_F(Upgrading, ACastleThatOpensNothingMakesRoomForPeople)
{
    static constexpr int stone = 32, hammer = 801;
    changeAccount([](Account& account) {
        account.level = 9;
        account.gold = 5000;
        account.materials[stone] = account.materials[hammer] = 10;
        for (auto& [guid, unit] : account.town.units)
            if (unit.kind == castle)
                unit.level = 2;
    });
    enter();
    OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(first(castle), false, -1);
    player->wait(1);
    show("castle-opens-nothing");
    EXPECT_TRUE(player->sees("Room for 15 more people"));
    EXPECT_FALSE(player->sees("Labs"));
    player->tap("UpgradeBtn");
    waitForNewLevel("The bell");
    player->waitToSee("Skip", 20);
    player->tap("Skip");
    player->waitToSee("The castle has grown!", 20);
    player->wait(1);
    show("castle-made-room");
    EXPECT_TRUE(player->sees("35"));
    player->tap("okBtn");
    player->wait(1);
    closeAll();
    show("castle-with-bell");
}

} // namespace
