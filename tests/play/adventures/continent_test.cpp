// The continent, against the local server: from the pier over the first island, and on to the next one.
// PICTURES=/tmp ./test Continent keeps pictures there.
#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ctnt_adv_mtrl_balloon.h"
#include "adventures/continent/ui_panel_adventure_map.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "engine/camera.h"
#include "engine/ui/panel.h"
#include "guild/chat/ui_chat.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "tutorial/finger_types.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

constexpr int pier = 612, stone = 32, signFlour = 201, bread = 202, axe = 911;

class OnTheContinent : public InTown
{
protected:
    OnTheContinent()
    {
        arrive([](Account& account) {
            account.level = 11;
            account.materials[wood] = 2;
            account.materials[stone] = 2;
            account.materials[signFlour] = 3;
            account.materials[bread] = 1;
            account.town.units[9000] = {.guid = 9000, .kind = pier, .x = 13, .z = 45};
        });
    }

    void arrive(const std::function<void(Account&)>& change)
    {
        changeAccount(change);
        enter();
        openMap();
    }

    void openMap()
    {
        FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(pier));
        player->waitToSee("First-time reward", 10);
        player->wait(1);
    }

    void startStage()
    {
        tap("stageStartBtn");
        player->waitUntil([] { return IsOpen(e_UiPanel_ContinentAdventure); }, 10, "the stage");
        player->wait(1.5);
    }

    static Ref<ContinentAdventure> stage()
    {
        return FindOpenPanel(e_UiPanel_ContinentAdventure)->getBelow<ContinentAdventure>().at(0);
    }
    static vec2 tile(int x, int y) { return pixelOf(stage()->TileAt({x - 1, y - 1})->object()); }

    // The upper end of what stands there
    void touchHead(int x, int y)
    {
        constexpr float justBelow = 8;
        const auto tile = stage()->TileAt({x - 1, y - 1});
        const vec3 head = tile->object().toWorld({0, tile->Top() - justBelow, 0});
        sweep(*player, {cameraOfLayer(tile->object().layer)->worldToScreen(head)});
        player->wait(0.5);
    }

    void touchTile(int x, int y)
    {
        sweep(*player, {tile(x, y)});
        player->wait(0.5);
    }

    void dragMaterial(int x, int y)
    {
        constexpr float buttons = 90; // along the upper edge
        const vec2 from = pixelOf(stage()->object().getBelow<CtntMtrlDrag>().at(0)->object());
        EXPECT_TRUE((Rect{{0, buttons}, screenSize()}.contains(from))) << "the goods lie where no finger gets";
        sweep(*player, {from, (from + tile(x, y)) / 2.f, tile(x, y), tile(x, y)});
        player->wait(0.5);
    }

    // With taps at a place on which the talk lies.
    void hearOut(vec2 place)
    {
        while (FindOpenScreen<UIConv>())
            sweep(*player, {place});
        player->wait(1);
        EXPECT_FALSE(stage()->object().getBelow<CtntMtrlDrag>().empty()) << "the goods are gone";
    }

    void clear(int x, int y)
    {
        touchTile(x, y);
        listen();
        dragMaterial(x, y);
        finishClearing();
    }

    void finishClearing()
    {
        for (int seconds = 0; stage()->dragActionState; ++seconds)
        {
            ASSERT_LT(seconds, 30) << "it doesn't end";
            if (const auto reward = FindOpenPanel(e_UiPanel_DGReward))
                reward->get<HVUIPanelInterface>()->ExitBtnClick();
            listen();
            player->wait(1);
        }
        player->wait(1);
    }
};

TEST_F(OnTheContinent, AnIslandOpensTileByTile)
{
    show("map");
    for (const s_ContStageData& island : ContStageDataDic)
    {
        GetContLocData(island.stageLocIndex);
        std::set<int> taken;
        for (const s_ContLocData& place : ContLocDataList)
            if (const int material = ContObjectDataList.find(place.objectIndex).objectNeedMtrlIndex)
                taken.insert(material);
        EXPECT_EQ(island.stageUseItem, taken) << "is what island " << island.stageIndex << " lists";
    }
    startStage();
    show("stage");
    touchTile(3, 1);
    show("balloon");
    dragMaterial(3, 1);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 0);
    player->wait(1.2);
    show("work");
    player->wait(5);
    show("reward");
}

TEST_F(OnTheContinent, TheSeaGivesTheTownBack)
{
    startStage();
    closeAll();
    player->wait(1);
    show("town_again");
    EXPECT_EQ(UiManager::Instance()->GetUiMain()->get<Panel>()->alpha, 1);
    tap("MenuOpen/Build");
    EXPECT_TRUE(IsOpen(e_UiPanel_Building));
}

TEST_F(OnTheContinent, AClearedStageLeadsToTheNextOne)
{
    const int64_t before = gold();
    startStage();
    clear(3, 1);
    EXPECT_TRUE(stage()->TileAt({3, 0})->IsOpen()); // the clouds have lifted
    clear(4, 2);
    clear(5, 4);
    EXPECT_TRUE(player->sees("You have found the path inland!"));
    player->wait(1);
    show("cleared");
    player->pressBack(); // the reward comes along, whichever way they leave
    player->waitToSee("The green coast", 10);
    player->wait(2);
    show("waiting");
    EXPECT_EQ(gold(), before + 50 + 500);
    EXPECT_TRUE(IsStageAwaited());
    expectAgreement();

    setUtcNow(utcNow() + std::chrono::minutes(5));
    player->waitUntil([] { return ctntTotalData.stageIndex == 2; }, 10, "the next stage");
    enter();
    openMap();
    EXPECT_EQ(ctntTotalData.stageIndex, 2);
    EXPECT_EQ(gold(), before + 50 + 500);
    startStage();
    EXPECT_EQ(stage()->TileAt({2, 2})->objData.objectNeedMtrlIndex, wood); // on its own map
    show("grove");
}

TEST_F(OnTheContinent, AnOfferThatEndsLeadsToTheTownAsLeavingDoes)
{
    const int64_t before = gold();
    const auto chat = UiManager::Instance()->GetUiMainScript()->GetChatScrt();
    startStage();
    clear(3, 1);
    clear(4, 2);
    sweep(*player, {tile(1, 1)});
    const AudioSource& steps = HVSoundManager::Instance()->GetLoopAudioSource();
    EXPECT_TRUE(steps.playing());
    DBSendManager::Instance()->OfferEnded();
    EXPECT_FALSE(steps.playing());
    closeAll();

    openMap();
    startStage();
    clear(5, 4);
    DBSendManager::Instance()->OfferEnded();
    player->wait(3);
    EXPECT_EQ(gold(), before + 50 + 500);
    EXPECT_EQ(chat->object().get<Panel>()->alpha, 1);
    expectAgreement();
}

TEST_F(OnTheContinent, TheBeachShopSellsWhatIsMissing)
{
    DeleteMaterialInven(wood, 2);
    startStage();
    touchTile(3, 1);
    dragMaterial(3, 1);
    player->waitToSee("The beach shop", 5);
    player->wait(0.5);
    show("shop");
    tap("Wood 2");
    show("pack");
    tap("okBtn");
    player->wait(2);
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 2);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 99);

    DeleteMaterialInven(wood, 2);
    setUtcNow(ctntTotalData.ctntItemTimeComplete + 1s);
    touchTile(3, 1);
    dragMaterial(3, 1);
    player->waitToSee("The beach shop", 5);
    player->wait(0.5);
    tap("Wood 2"); // the next day's
    tap("okBtn");
    player->wait(2);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 98);
    dragMaterial(3, 1); // the balloon is there again
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 0);
}

TEST_F(OnTheContinent, TheTutorialPointsAtATile)
{
    startStage();
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialState = true;
    tutorial->tutorialData = {.value = "3,1", .explain_text = "0", .finger_type = FingerRingOnTile};
    tutorial->TutorialProgress();
    player->wait(0.4);
    show("finger");
    const auto finger = UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger");
    ASSERT_TRUE(finger);
    EXPECT_LT(glm::distance(pixelOf(*finger), tile(3, 1)), 30);
    touchTile(2, 1); // not the one that is meant
    EXPECT_FALSE(stage()->dragActionState);
    touchTile(3, 1);
    EXPECT_TRUE(stage()->dragActionState); // there is no way back
}

// --- The hills are wider than the screen

class InTheHills : public OnTheContinent
{
protected:
    InTheHills()
    {
        arrive([](Account& account) {
            account.level = 12;
            account.materials[wheat] = 0;
            account.materials[wood] = 4;
            account.materials[stone] = 4;
            account.materials[bread] = 2;
            account.parts["continent"] = {.text = R"({"world": 1, "stage": 2, "next": ")" + toText(utcNow()) + "\"}"};
        });
        player->waitUntil([] { return ctntTotalData.worldIndex == 2; }, 10, "the way from the coast's last island");
        player->wait(1);
        startStage();
    }
};

TEST_F(InTheHills, TheIslandIsDraggedAndFlung)
{
    show("hills");
    const vec2 before = tile(3, 1), start{1500, 300};
    sweep(*player, {start, start - vec2(30, 0), start - vec2(60, 0)});
    const vec2 flung = tile(3, 1);
    EXPECT_LT(flung.x, before.x - 60); // it goes on
    player->wait(3);
    const vec2 end = tile(3, 1);
    sweep(*player, {start, start - vec2(700, 0)});
    player->wait(1);
    EXPECT_LT(tile(3, 1).x, end.x + 1);
    EXPECT_GT(tile(10, 4).x, 960); // never out of sight
}

TEST_F(InTheHills, TheMillTurnsAgain)
{
    clear(5, 2);
    EXPECT_EQ(MaterialInvenCountByIndex(axe), 1);
    show("boulder");
    touchHead(4, 3);
    EXPECT_TRUE(player->sees("lost its flock"));
    show("sheep");
    hearOut(tile(4, 2));
    dragMaterial(4, 3); // the shop on the beach has no wheat
    show("wheat");
    tap("okBtn");
    player->wait(1);
    EXPECT_EQ(UserDataManager::Instance()->GetCash(), 97);
    dragMaterial(4, 3);
    finishClearing();
    clear(7, 3);
    show("clouds");
    touchHead(8, 4);
    player->wait(3);
    show("marten");
    hearOut(tile(7, 4));
    dragMaterial(8, 4);
    finishClearing();
    clear(5, 5);
    show("mill");
    sweep(*player, {pixelOf(*stage()->TileAt({4, 5})->ctntObj->child("Sails"))});
    EXPECT_TRUE(player->sees("/4")) << "the tile behind it has answered";
    const vec2 planks = pixelOf(stage()->object().getBelow<CtntMtrlDrag>().at(0)->object());
    sweep(*player, {planks, planks + vec2(0, 4), planks + vec2(0, 8)});
    EXPECT_EQ(MaterialInvenCountByIndex(wood), 4) << "spent before they are there";
    show("planks");
    sweep(*player, {{960, 600}, {960, 500}, {960, 400}}); // now it stands at the screen's edge
    player->wait(2);
    touchTile(5, 6);
    show("edge");
    dragMaterial(5, 6);
    finishClearing();
    EXPECT_TRUE(player->sees("What a view!"));
    show("view");
    player->pressBack();
    player->wait(3);
    show("hillsmap");
    EXPECT_TRUE(player->sees("You have explored every island"));
    expectAgreement();
}

// --- What comes and goes at a moment

using ContinentAtTheMoment = AtTheMoment<OnTheContinent>;

TEST_P(ContinentAtTheMoment, TheNextStageOpens)
{
    const Instant opening = utcNow() + 1h;
    arrive([=](Account& account) {
        account.parts["continent"] = {.text = R"({"world": 1, "stage": 1, "place": [3, 1], "next": ")" +
                                              toText(opening) + "\"}"};
    });
    press(opening, [] {});
    setUtcNow(opening + 10s);
    player->waitUntil([] { return ctntTotalData.stageIndex == 2; }, 10, "the next stage");
    player->wait(1);
    startStage();
    expectAgreement();
}

TEST_P(ContinentAtTheMoment, APackIsSoldOnceADay)
{
    startStage();
    DeleteMaterialInven(wood, 2);
    touchTile(3, 1);
    dragMaterial(3, 1);
    player->waitToSee("The beach shop", 5);
    player->wait(0.5);
    tap("Wood 2");
    const Purse before = purse();
    press(ctntTotalData.ctntItemTimeComplete, [this] {
        player->tap("okBtn");
        player->wait(2);
        AddInvenItem({e_RewardType::Mater, wood, 2}); // that this test took away
    });
    expectAllOrNothing(before, before + Purse{.cash = -1, .materials = {{wood, 2}}});
}
INSTANTIATE_TEST_SUITE_P(Seconds, ContinentAtTheMoment, lastSeconds);

// --- Whatever happens to a request

using ContinentOnABadDay = OnABadDay<OnTheContinent>;

TEST_P(ContinentOnABadDay, TakesAndGivesOnce)
{
    const Purse before = purse(), bought = before + Purse{.cash = -1, .materials = {{wood, 2}}};
    DeleteMaterialInven(wood, 2);
    startStage();
    spoil([&] {
        touchTile(3, 1);
        dragMaterial(3, 1);
        player->waitToSee("The beach shop", 5);
        player->wait(0.5);
        tap("Wood 2");
        tap("okBtn");
        player->wait(2);
        if (day.mode == "removeobject")
            dragMaterial(3, 1);
        player->wait(3);
    });
    enter();
    if (day.mode == "removeobject")
        expectAllOrNothing(bought, bought + Purse{.gold = 50, .materials = {{wood, -2}}});
    else
        expectAllOrNothing(before, bought);
    openMap();
    startStage();
}
INSTANTIATE_TEST_SUITE_P(Asking, ContinentOnABadDay, badDaysOf("buymtrlcontinent", "removeobject"));

} // namespace
