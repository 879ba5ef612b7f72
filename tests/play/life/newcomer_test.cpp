// The first minutes of somebody who has never seen the game, as it leads them: greeting, harvest, quests, the first
// level and the first building. PICTURES=/tmp ./test Newcomer keeps a picture of each step.
#include "engine/ui/button.h"
#include "server/quests/quests.h"
#include "server/shops/orders.h"
#include "tests/play/led.h"
#include "town/editing/field_build_grid.h"
#include "town/scenes/input_tables.h"
#include "town/scenes/touch_play_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/plain_screen.h"

namespace
{

using namespace quillhaven;

class Newcomer : public Led
{
protected:
    void work() override {}

    static Ref<TutorialManager> tutorial() { return TutorialManager::Instance(); }
    void awaitLesson(std::string_view action)
    {
        player->waitUntil([=] { return tutorial()->tutorialState && tutorial()->tutorialData.value == action; }, 20,
                          std::string(action));
        player->wait(0.5);
    }

    void answerQuest(const std::string& title, const std::string& answer)
    {
        const auto isAsked = [&] { return player->sees(title) && player->sees(answer); };
        player->waitUntil(isAsked, 20, title);
        player->wait(0.5);
        show(title);
        tap(answer);
    }
};

TEST_F(Newcomer, IsLedToTheFirstLevelAndTheFirstBuilding)
{
    player->waitToSee("Tansy");
    tap("UIPanelConv/touchArea"); // the rest of the sentence
    show("greeting");
    for (int taps = 0; !player->sees("An easy one, please") && taps < 10; ++taps)
        tap("UIPanelConv/touchArea");
    tap("An easy one, please");
    listen();
    EXPECT_EQ(gold(), 1050);

    awaitLesson("MtrlReap1");
    show("harvest");
    const FieldUnitPtr field = town()->GetProductUnitListByIndex(39).front();
    tap("MenuOpen/Build"); // not now
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0);
    sweep(*player, {placeOf(*field)});
    player->wait(1);
    sweep(*player, {placeOfTool(), placeOf(*field)});
    awaitLesson("39");
    sweep(*player, {placeOf(*field)});
    awaitLesson("MtrlProduct");
    show("sow");
    sweep(*player, {placeOfTool(), placeOf(*field)});
    EXPECT_EQ(field->pMtrlData[0].material_index, 1);

    player->waitToSee("The field next door", 20);
    answerQuest("The field next door", "OK");
    answerQuest("Boards for everything", "OK");
    const FieldUnitPtr sawmill = town()->FieldUnitByIndex(8);
    lookAt({sawmill->pos_x, sawmill->pos_z});
    player->wait(0.5);
    sweep(*player, {placeOf(*sawmill)});
    player->waitToSee("I see!"); // a film shows how it works
    show("film");
    tap("I see!");
    sweep(*player, {placeOf(*sawmill)});
    player->wait(1);
    sweep(*player, {placeOfTool(), placeOf(*sawmill)});
    answerQuest("Boards for everything", "Collect");
    player->waitToSee("Hooray!", 20);
    show("level");
    tap("Hooray!");

    player->waitToSee("Otto", 20);
    listen();
    awaitLesson("Build");
    show("build");
    tap("MenuOpen/Build");
    awaitLesson("UnitShopCategory1");
    tap("Production");
    awaitLesson("DairyToggle");
    tap("dairyToggle");
    awaitLesson("41,13,0,-45");
    show("barn");
    tap("Cow barn");
    awaitLesson("CloseEditUIOK");
    placeHeld();
    player->waitToSee("I see!"); // how to harvest many fields while the barn is being built
    tap("I see!");
    awaitLesson("MtrlReap");
    show("site");
    EXPECT_EQ(gold(), 1050 - 2 + 100 + 100 - 100);
    EXPECT_EQ(UserDataManager::Instance()->UserLevel(), 2);
    player->waitToSee("Posy", 20);
    listen();
    answerQuest("What is in the fog?", "OK");
    player->wait(5);
    EXPECT_TRUE(player->sees("Whatever sparkles is ripe"));
    EXPECT_FALSE(player->sees("Somebody on the roof")) << "the dragon's lesson would refuse the hammer";
    setUtcNow(utcNow() + 60s);
    awaitLesson("BuildOk");
    player->waitUntil([this] { return finishSite(); }, 30, "the barn");
    player->waitToSee("the seeds find"); // the lesson goes on, though nobody has harvested
    player->waitToSee("I see!");
    tap("I see!");
    answerQuest("Somebody on the roof", "OK");
    EXPECT_FALSE(player->sees("Gifts")) << "they come by post, and there is no mailbox yet";

    enter(); // and all is as it was
    EXPECT_TRUE(town()->FieldUnitByIndex(41));
    EXPECT_EQ(gold(), 1050 - 2 + 100);
    EXPECT_EQ(UserDataManager::Instance()->UserLevel(), 2);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Newcomer, IsLedToTheDragonAndItsGold)
{
    static constexpr int wheat = 1, inStore = 6, aboutDragon = 301, reward = 100;
    changeAccount([](Account& account) {
        account.level = 2;
        account.tutorial = {TutorialManager::Over, 0, 0, 0};
        account.materials = {{wheat, inStore}};
        account.part<Quests>() = {.hasBegun = true, .known = {{aboutDragon, {Quests::Offered}}}};
    });
    enter();
    const int64_t before = gold();
    answerQuest("Somebody on the roof", "OK");
    player->waitToSee("It's a dragon!", 20);
    listen();
    awaitLesson("Build");
    show("dragon-build");
    tap("MenuOpen/Build");
    awaitLesson("UnitShopCategory3");
    show("dragon-shop");
    tap("Public buildings");
    awaitLesson("47,20,0,-40");
    show("dragon-offer");
    tap("Dragon's board");
    awaitLesson("CloseEditUIOK");
    show("dragon-place");
    placeHeld();
    setUtcNow(utcNow() + 10s);
    player->waitUntil([this] { return finishSite(); }, 30, "the board");
    player->wait(2);
    const FieldUnitPtr board = town()->FieldUnitByIndex(dragonBoard), sawmill = town()->FieldUnitByIndex(8);
    ASSERT_TRUE(board->ItemBalloonBack_Prefab);
    constexpr int frog = 3;
    EXPECT_FALSE(IsBuiltOver(touchPlayTypeDB.find(frog).position_value.front()));
    constexpr float farEnough = 70; // pixels
    EXPECT_GT(glm::distance(pixelOf(*board->ItemBalloonBack_Prefab), placeOf(*sawmill)), farEnough)
        << "who is shown the sawmill would tap the dragon's sign";
    sweep(*player, {placeOf(*board)});
    player->waitToSee("Pick a dragon", 10);
    show("dragon-guide");
    for (int taps = 0; taps < 5 && FindOpenScreen<UITutorialExplain>(); ++taps)
    {
        player->pressBack();
        player->wait(0.5);
    }
    show("dragon-order");
    tap("orderBtn");
    answerQuest("Somebody on the roof", "Collect");
    player->waitUntil([&] { return gold() > before + reward; }, 20, "the dragon's gold");
    player->wait(3);
    const int64_t after = gold(), paid = after - before - reward;
    EXPECT_TRUE(paid >= 21 && paid <= 26) << paid << " for five sheaves: each order pays a little more or less";
    enter();
    EXPECT_EQ(gold(), after);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

// Whatever they have looked at meanwhile. Later barns take longer, and nobody waits for those.
TEST_F(Newcomer, OpensTheFirstBarnBeforeTheDragonComes)
{
    static constexpr int cowBarn = 41, aboutDragon = 301;
    for (const bool hasOne : {false, true})
    {
        changeAccount([=](Account& account) {
            account.level = 2;
            account.tutorial = {TutorialManager::Over, 0, 0, 0};
            account.part<Quests>() = {.hasBegun = true, .known = {{aboutDragon, {Quests::Offered}}}};
            account.town.units[9001] = {
                .guid = 9001, .kind = cowBarn, .x = 19, .z = 41, .built = toText(utcNow() + 30s)};
            if (hasOne)
                account.town.units[9002] = {.guid = 9002, .kind = cowBarn, .x = 13, .z = 45};
        });
        enter();
        player->wait(5);
        EXPECT_EQ(player->sees("Somebody on the roof"), hasOne);
    }
}

TEST_F(Newcomer, IsOfferedFreeGroundForTheKitchen)
{
    constexpr int kitchen = 14;
    const FieldUnitData_DB& row = _fieldUnit_DB.find(kitchen);
    EXPECT_TRUE(FieldBuildGrid::Instance()->Is_BuidableArea(town()->GetAsidePosForSameUnit(kitchen, 0),
                                                            row.build_size_x, row.build_size_z, 0, row.ground));
}

TEST_F(Newcomer, IsLedNowhereByNoButton)
{
    changeAccount([](Account& account) {
        account.level = 9;
        account.tutorial = {TutorialManager::Over, 0, 0, 0};
    });
    enter();
    std::vector<Ref<Object>> buttons;
    for (const auto& button : UiManager::Instance()->GetUiMain()->getBelow<Button>())
        if (button->counts())
            buttons.push_back(button->object());
    ASSERT_GT(buttons.size(), 3u);
    for (const auto& button : buttons)
    {
        SCOPED_TRACE(button->name);
        if (!button->active())
            continue;
        sweep(*player, {pixelOf(*button)});
        player->wait(0.5);
        for (const auto& root : world().roots())
            for (const auto& screen : root->getBelow<PlainScreen>())
                EXPECT_FALSE(screen->counts());
        for (int times = 0; times < 3 && UiManager::Instance()->ActivePanelCount() > 0; ++times)
            player->pressBack();
    }
}

} // namespace
