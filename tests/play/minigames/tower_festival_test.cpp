// The tower of the festival: its lesson, its rules, and a whole play.
#include "core/session.h"
#include "engine/json.h"
#include "engine/ui/touch_events.h"
#include "minigames/mini_game_balance.h"
#include "minigames/mini_game_event_tables.h"
#include "minigames/mini_game_requests.h"
#include "minigames/tower/tower_controller.h"
#include "minigames/tower/tower_mini_game.h"
#include "minigames/towerstack/tower_view.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "server/tower_game.h"
#include "tests/play/in_mini_game.h"
#include "ui/sound_manager.h"
#include "user/records/tower_game.h"

namespace
{

using namespace quillhaven;

class TowerFestival : public InMiniGame
{
protected:
    static constexpr int towerEvent = 1;

    explicit TowerFestival(const Change& prepare = {}) : InMiniGame(towerEvent, 0, {}, prepare) {}

    static Ref<TowerController> tower() { return world().first<TowerController>(); }
    static Ref<Object> shown(const std::string& name) { return world().find(name); }
    static std::string text(const std::string& label) { return shown(label)->get<Label>()->text; }
    static bool isPlayed() { return events()->gCurrentMiniGame && !shown("gInputBlockObj"); }

    void take(eMiniItem item)
    {
        constexpr int clovers = 30, cash = 3;
        DBSend_BuyMiniGameClover(clovers, cash, item, 1, clovers);
        player->wait(1);
        events()->UpdateMiniGameItemUseState(item, true);
    }

    void play()
    {
        enterGame();
        player->waitUntil(isPlayed, 30, "the first block");
    }

    void touch()
    {
        auto& input = player->game.input;
        const vec2 middle = screenSize() / 2.f;
        input.press(leftButton, middle);
        player->wait(0.02);
        input.release(leftButton, middle);
        player->wait(0.02);
    }

    // How far the block is from the middle of the tower; from 1 on they don't meet.
    static float distance()
    {
        const auto &block = tower()->CurrentBlock(), &top = tower()->Top();
        return std::abs(block->object().position().x - top->object().position().x) * 2 /
               (block->BlockSizeX() + top->BlockSizeX());
    }

    void dropWhen(const std::function<bool()>& isTime)
    {
        const auto isGood = [&] { return !isPlayed() || (tower()->CurrentBlock() && isTime()); };
        player->waitUntil(isGood, 10, "the block to come");
        touch();
    }
    void dropWell()
    {
        dropWhen([] {
            const bool isBomb = tower()->CurrentBlock()->BlockStateType() == TowerBlock::BOOM;
            return isBomb ? distance() > 1.2f : distance() < 0.5f;
        });
    }
    void dropBadly()
    {
        dropWhen([] {
            const bool isBomb = tower()->CurrentBlock()->BlockStateType() == TowerBlock::BOOM;
            return isBomb ? distance() < 0.7f : distance() > 1.2f;
        });
    }

    // Only such blocks come from now on.
    static void onlyBring(TowerBlock::eBlockStateType kind)
    {
        Json table = Json::parse(*Folder("content/tables").read("minigames/stackup.json"));
        table[0][8] = {{1, 9999, 0, 0, 0}};
        table[0][8][0][2 + size_t(kind)] = 1;
        ASSERT_TRUE(gTowerGameData.loadText(table.dump()));
    }
};

TEST_F(TowerFestival, IsLearntAndPlayedToItsEnd)
{
    take(eMiniItem::ADDITIONAL_LIFE);
    take(eMiniItem::DOUBLE_CLOVER);
    enterGame();
    player->waitToSee("One extra life!");
    EXPECT_EQ(text("gLifeLabel"), "3");
    player->wait(0.5);
    show("item");
    player->waitUntil(isPlayed, 30, "the first block");
    EXPECT_EQ(text("gLifeLabel"), "4");

    EXPECT_TRUE(player->sees("Tap when the new floor is over the tower."));
    dropBadly();
    show("lesson");
    EXPECT_TRUE(player->sees("Tap when the new floor is over the tower."));
    dropWell();
    EXPECT_TRUE(player->sees("This one brings you a clover."));
    dropWell();
    EXPECT_TRUE(player->sees("A bomb!"));
    player->wait(1);
    show("bomb");
    dropBadly();
    dropWell();
    EXPECT_FALSE(player->sees("A bomb!"));
    EXPECT_EQ(text("gLifeLabel"), "4");
    EXPECT_EQ(text("scoreLabel"), "2");
    EXPECT_EQ(text("countLabel"), "2") << "it counts twice";

    for (int blocks = 1; isPlayed(); ++blocks)
    {
        dropWell();
        if (blocks % 8 == 3)
            show("floor" + std::to_string(blocks));
    }
    const int floors = int(tower()->TowerHeight());
    std::printf("%d floors\n", floors);
    EXPECT_GT(floors, 20);
    player->wait(1);
    show("over");
    player->waitToSee("Mini-game prizes", 30); // so many floors win the first one
    player->wait(2);
    FindOpenScreen<UIPanelDGRewardScriptV2>()->BackGroudClick();
    player->wait(2);
    expectTown();
    EXPECT_EQ(events()->MiniGameHighestRecode, floors);
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    EXPECT_EQ(gMiniGameItemDic.find(eMiniItem::ADDITIONAL_LIFE).itemHaveCount, 0);
    expectAgreement();
}

// An offer that has just ended closes all screens.
TEST_F(TowerFestival, GivesTheTownBackWhateverClosesIt)
{
    const auto& music = HVSoundManager::Instance()->GetBgmAudioSource();
    const auto ofFair = music.clip;
    play();
    EXPECT_NE(music.clip, ofFair);
    DBSendManager::Instance()->OfferEnded();
    player->wait(1);
    expectTown();
    EXPECT_EQ(music.clip, ofFair);
}

TEST_F(TowerFestival, FollowsItsRules)
{
    constexpr int best = 5; // no lesson
    server.change(me, [](Account& account) { account.part<MiniGames>().best = best; });
    events()->MiniGameHighestRecode = best;
    events()->CurrentMiniGameStep = 6;
    onlyBring(TowerBlock::NORMAL);
    play();
    EXPECT_FALSE(player->sees("Tap when"));
    EXPECT_EQ(tower()->CurrentBlock()->BlockDirType(), TowerBlock::RIGHT);
    const float ground = tower()->Top()->object().worldPosition().y;
    for (int floors = 0; floors < 2; ++floors)
        dropWell();
    EXPECT_EQ(tower()->TowerHeight(), 2u);
    EXPECT_EQ(text("scoreLabel"), "2");
    const float height = tower()->Top()->object().worldPosition().y;
    EXPECT_GT(height, ground);
    dropWell();
    touch(); // while the tower sinks
    EXPECT_EQ(text("gLifeLabel"), "3");
    player->wait(0.5);
    EXPECT_NEAR(tower()->Top()->object().worldPosition().y, height, 0.001f);

    dropBadly();
    EXPECT_EQ(text("gLifeLabel"), "2");
    EXPECT_EQ(tower()->TowerHeight(), 3u);

    // A bomb stays in the tower and brings nothing; beside it, it does no harm.
    onlyBring(TowerBlock::BOOM);
    dropWell();
    player->wait(0.5);
    dropWell();
    EXPECT_EQ(text("gLifeLabel"), "2");
    dropBadly();
    show("smoke");
    EXPECT_EQ(text("gLifeLabel"), "1");
    EXPECT_EQ(tower()->TowerHeight(), 5u);
    dropBadly();
    EXPECT_FALSE(isPlayed());
    confirmResult();
    EXPECT_EQ(events()->MiniGameHighestRecode, 5);

    // The back key leads nowhere. Whose screens all close keeps the ticket.
    play();
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(isPlayed());
    UiManager::Instance()->AllPanelClose();
    player->wait(1);
    expectTown();
    EXPECT_EQ(MaterialInvenCountByIndex(ticket), 4);
    expectAgreement();
}

struct FestivalDay : TowerFestival
{
    FestivalDay()
        : TowerFestival([](Account& account) {
              account.materials = {{ticket, 2}, {wheat, 8}};
              account.cash = 10;
              account.town.units[9000] = {.guid = 9000, .kind = brickTower, .x = 13, .z = 45};
              MiniGames& games = *runningMiniGames(account, tables);
              games.points = 19;
              games.best = 5;
              games.clovers = 40;
          })
    {}

    static constexpr int brickTower = 274;

    void visit(const FieldUnitPtr& building)
    {
        closeAll();
        FieldInputManager::Instance()->OpenUnit(building);
        player->wait(2);
    }

    void expectHub(const std::string& tickets, const std::string& points, const std::string& clovers)
    {
        visit(town()->GetUnitOfType(FIELD_EVENT_MANAGE));
        const auto texts = player->texts();
        for (const std::string& text : {tickets, points, clovers})
            EXPECT_TRUE(std::ranges::count(texts, text)) << text;
    }

    static TowerView& bricks() { return *FindScreen<UIPanelTowerGame>()->object().getBelow<TowerView>().front(); }
    void dropBricks(float from, float to) // as far beside those below
    {
        const auto isThere = [=] {
            const float way = std::abs(bricks().Active().Left() - bricks().Top().Left());
            return way >= from && way <= to;
        };
        player->waitUntil(isThere, 10, "a good moment");
        player->tap("touchZone");
        player->wait(0.5);
    }
};

TEST_F(FestivalDay, BeginsWithATicketAndEndsAtTheBrickTower)
{
    visit(town()->GetUnitOfType(FIELD_EVENT_TICKET));
    tap("1/startBtn");
    tap("1/cashBtn");
    tap("1/cashBtn");
    player->wait(2);
    expectHub("3/1", "19/20", "40");

    tap("storeBtn");
    tap("Item1/gItemBtn");
    player->wait(1);
    tap("UIPanelMinigameStore/body/gExitBtn");
    tap("itemGroup/MiniGameUseItemPrefab/itemBtn"); // a spare heart
    onlyBring(TowerBlock::NORMAL);
    tap("enterBtn");
    readGuide();
    player->waitUntil(isPlayed, 30, "the first block");
    EXPECT_EQ(text("gLifeLabel"), "4");
    dropWell();
    while (isPlayed())
        dropBadly();
    player->waitToSee("Mini-game prizes", 30);
    player->wait(2);
    FindOpenScreen<UIPanelDGRewardScriptV2>()->BackGroudClick();
    player->wait(3);
    expectTown();
    expectHub("2/1", "0/40", "10");
    enter();
    closeGreetings();
    expectHub("2/1", "0/40", "10");

    visit(town()->FieldUnitByIndex(brickTower));
    tap("Build!");
    player->wait(3);
    dropBricks(0, 1);
    dropBricks(4.1f, 9);
    tap("Done");
    expectAgreement();
    enter();
    const s_UserTowerGameData& today = My<s_UserTowerGameData>();
    EXPECT_EQ(today.todayTopFloor, 2);
    EXPECT_EQ(today.playCount, BrickTower::freePlays - 1);
}

} // namespace
