// The boards of expeditions: the ways to them, what they show, and the stamina that they sell.
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panels.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stamina.h"
#include "engine/camera.h"
#include "engine/ui/panel.h"
#include "production/storehouse/ware_info.h"
#include "server/heroes/expeditions.h"
#include "tests/play/bad_day.h"
#include "tests/play/last_second.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class Boards : public InTown
{
protected:
    static constexpr int three = 1, four = 2, row = 3, magic = 11;

    Boards() : InTown([](Account& account) { account.level = 12; }) {}

    void open(int board)
    {
        const int entrance = dungeonBoardAllDataTable.find(board).eventObjectIndex;
        DungeonManager::Instance()->EventDungeonObjectTouch(entrance);
        waitFor(board);
    }
    void waitFor(int board)
    {
        player->waitUntil([=] { return FindOpenBoard() && FindOpenBoard()->nowBoardIndex == board; }, 10, "the board");
        player->wait(1);
    }

    static std::vector<Ref<BoardStage>> stages() { return FindOpenBoard()->object().getBelow<BoardStage>(); }
    static bool isInView(size_t stage) { return FindOpenBoard()->IsInView(*stages().at(stage)); }

    void earnRewardOfTheDay()
    {
        open(row);
        changeAccount([](Account& account) { account.part<Expeditions>().boards[row].dailyCount = 4; });
        enter();
        open(row);
    }

    // Cash, and stamina at its price, as the server keeps them.
    std::pair<int64_t, int> cashAndStamina()
    {
        std::pair<int64_t, int> kept;
        server.change(me, [&](Account& account) { kept = {account.cash, account.part<Stamina>().points}; });
        EXPECT_EQ(UserDataManager::Instance()->GetCash(), kept.first);
        EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, kept.second);
        return kept;
    }

    void touchShortcut(size_t stage)
    {
        const auto shortcut = world().find("stageShotcutGroup")->child(stage);
        const vec2 at = cameraOfLayer(shortcut->layer)->worldToScreen(shortcut->worldPosition());
        sweep(*player, {at, at});
        player->wait(2);
    }
};

TEST_F(Boards, ShowTheirStages)
{
    const std::pair<int, size_t> boards[] = {{three, 3}, {four, 1}, {row, 4}, {magic, 3}};
    for (const auto& [board, count] : boards)
    {
        SCOPED_TRACE(board);
        open(board);
        show("board" + std::to_string(board));
        EXPECT_TRUE(player->sees(dungeonBoardAllDataTable.find(board).dungeonName));
        EXPECT_EQ(stages().size(), count);
        const auto map = world().find("backTexture")->get<Sprite>();
        EXPECT_GT(map->naturalSize().x, 1000) << "it lies on its own map";
        for (const auto& stage : stages())
            EXPECT_NE(stage->stageNowPlayType, e_StagePlay::None);
        player->pressBack();
        player->wait(1);
        EXPECT_FALSE(FindOpenBoard());
    }
}

// Cards and buttons have panels of their own.
TEST_F(Boards, LieBelowTheStorehousesGauge)
{
    for (const int board : {three, row})
    {
        open(board);
        const auto gauge = UiManager::Instance()->GetWareInfo();
        gauge->WareInfoShow();
        player->wait(1);
        show("gauge" + std::to_string(board));
        for (const auto& panel : FindOpenBoard()->object().getBelow<Panel>())
            EXPECT_GT(gauge->object().get<Panel>()->depth, panel->depth) << panel->object().name;
        player->pressBack();
        player->wait(1);
    }
}

TEST_F(Boards, BringOneStageOfARowToTheMiddle)
{
    open(row);
    EXPECT_TRUE(isInView(0));
    tap("rightArrowBtn");
    EXPECT_TRUE(isInView(1));
    touchShortcut(3);
    EXPECT_TRUE(isInView(3));
    show("row_end");
    sweep(*player, {{300, 560}, {500, 560}, {700, 560}, {900, 560}});
    player->wait(2);
    EXPECT_FALSE(isInView(3));
}

TEST_F(Boards, StandBehindAButtonOfTheHud)
{
    for (const int board : {three, row})
    {
        open(board);
        player->pressBack();
        player->wait(1);
    }
    const Object& icons = *world().find("dgShotcutBtn")->child("shotcutGroup");
    tap("dgShotcutBtn");
    EXPECT_TRUE(icons.active());
    player->pressBack();
    player->wait(0.5);
    EXPECT_FALSE(icons.active());
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupGamePlayEnd));
    tap("dgShotcutBtn");
    show("shortcuts");
    tap("shortcutList/2/Button_DgShotcut");
    waitFor(row);
    player->pressBack();
    player->wait(1);
    EXPECT_FALSE(world().find("shotcutGroup"));
}

TEST_F(Boards, ClimbFloorByFloor)
{
    open(four);
    const auto floor = [] { return stages().back()->slotIndex; };
    EXPECT_EQ(floor(), 0);
    stages().back()->object().get<HVDGStageFourPrefabNew>()->StageSuccessRewardEnd();
    player->wait(0.5);
    show("stairs");
    player->pressBack(); // not on the stairs
    player->wait(1);
    ASSERT_TRUE(FindOpenBoard());
    EXPECT_EQ(stages().size(), 1);
    EXPECT_EQ(floor(), 1);
    player->pressBack();
    player->wait(1);
    EXPECT_FALSE(FindOpenBoard());
}

TEST_F(Boards, GiveTheRewardOfTheDayOnce)
{
    earnRewardOfTheDay();
    show("daily_full");
    tap("gauges/dailyGageTouchWidget");
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_DGReward));
    player->wait(5);
    player->pressBack();
    player->waitUntil([] { return !IsOpen(e_UiPanel_DGReward); });
    player->wait(1);
    show("daily_taken");
    tap("gauges/dailyGageTouchWidget"); // now it only explains itself
    EXPECT_FALSE(IsOpen(e_UiPanel_DGReward));
    EXPECT_TRUE(IsOpen(e_UiPanel_DGItemInfo));
}

TEST_F(Boards, SellEachOfferOfStaminaOnceADay)
{
    const auto user = UserDataManager::Instance();
    const auto buy = [this](const std::string& offer) {
        tap("healthStoreItem/" + offer + "/card");
        tap("UIPanelHealthStorePopup/body/okBtn");
        show("store_flight");
        player->wait(3);
    };
    const int stamina = My<StaminaGauge>().userNowHealthGage;
    const int64_t cash = user->GetCash();
    open(row);
    tap("healthObj");
    player->wait(1);
    show("store");
    buy("First");
    show("store_sold");
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, stamina + 5);
    EXPECT_EQ(user->GetCash(), cash - 1);
    tap("healthStoreItem/First/card"); // it is sold
    EXPECT_FALSE(IsOpen(e_UiPanel_HealthStorePopup));
    player->pressBack();
    player->wait(1);
    EXPECT_TRUE(player->sees(std::to_string(stamina + 5)));
    EXPECT_TRUE(player->sees(std::to_string(cash - 1)));

    enter();
    EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, stamina + 5);
    EXPECT_EQ(My<StaminaGauge>().GetHealthItemBuyInfo(0), 1);
    open(row);
    tap("healthObj");
    setUtcNow(utcNow() + 24h);
    player->wait(3);
    tap("healthStoreItem/First/card");
    EXPECT_TRUE(IsOpen(e_UiPanel_HealthStorePopup));
}

TEST_F(Boards, StaminaGrowsOnBothSidesWhileTheDeviceSleeps)
{
    changeAccount([](Account& account) {
        account.part<Stamina>().take(20, account.level);
        account.part<Stamina>().since = toText(utcNow() - 20min);
    });
    enter();
    const int before = My<StaminaGauge>().userNowHealthGage;
    setUtcNow(utcNow() + 15min); // without a single frame
    player->wait(1);
    const int after = My<StaminaGauge>().userNowHealthGage;
    EXPECT_GT(after, before);
    server.change(me, [after](Account& account) {
        account.part<Stamina>().grow(account.level);
        EXPECT_EQ(account.part<Stamina>().points, after);
    });
}

// The board's day begins at four in the morning.
const Instant fourOClock = *toInstant({2027, 3, 4, 4});

TEST_F(Boards, SendTheRewardOfTheDayToWhoLeavesItThere)
{
    earnRewardOfTheDay();
    const Purse before = purse();
    Json letters = posted();
    letters.push_back({e_RewardType::Cash, 0, 2});
    setUtcNow(fourOClock + 10s);
    player->wait(1);
    tap("gauges/dailyGageTouchWidget"); // it still looks full
    player->wait(2);
    EXPECT_TRUE(player->sees("just ended"));
    EXPECT_FALSE(world().find("dailyGageTouchWidget")) << "the board would lie over it";
    tap("OK");
    player->wait(1);
    tap("gauges/dailyGageTouchWidget");
    EXPECT_TRUE(IsOpen(e_UiPanel_DGItemInfo)) << "a new day has begun";
    EXPECT_EQ(purse(), before);
    EXPECT_EQ(posted(), letters);
    enter();
    EXPECT_EQ(posted(), letters);
}

using BoardsInTheMorning = AtTheMoment<Boards>;

TEST_P(BoardsInTheMorning, StillGiveTheRewardOfTheDay)
{
    earnRewardOfTheDay();
    const Purse before = purse();
    const Json letters = posted();
    press(fourOClock, [&] { tap("gauges/dailyGageTouchWidget"); });
    EXPECT_EQ(purse(), (before + Purse{.cash = 2}));
    EXPECT_EQ(posted(), letters);
}

TEST_P(BoardsInTheMorning, SellStaminaAnewWhenTheyOfferIt)
{
    const auto buy = [this] {
        player->wait(0.5);
        tap("healthStoreItem/First/card");
        if (IsOpen(e_UiPanel_HealthStorePopup))
            tap("UIPanelHealthStorePopup/body/okBtn");
    };
    open(row);
    tap("healthObj");
    player->wait(1);
    buy();
    player->wait(3);
    const auto [cash, stamina] = cashAndStamina();
    press(fourOClock, buy);
    const bool isOffered = GetParam().game >= 0s;
    EXPECT_EQ(cashAndStamina(), isOffered ? std::pair(cash - 1, stamina + 5) : std::pair(cash, stamina));
}

INSTANTIATE_TEST_SUITE_P(Seconds, BoardsInTheMorning, lastSeconds);

using BoardsOnABadDay = OnABadDay<Boards>;

TEST_P(BoardsOnABadDay, SellStaminaForExactlyItsPrice)
{
    const auto before = cashAndStamina();
    open(row);
    tap("healthObj");
    player->wait(1);
    tap("healthStoreItem/First/card");
    spoil([this] { player->tap("UIPanelHealthStorePopup/body/okBtn"); });
    enter();
    if (const auto now = cashAndStamina(); now != before)
        EXPECT_EQ(now, std::pair(before.first - 1, before.second + 5));
}

INSTANTIATE_TEST_SUITE_P(Asking, BoardsOnABadDay, badDaysOf("buystamina"));

} // namespace
