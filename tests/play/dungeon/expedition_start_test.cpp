// Heroes are chosen for a stage and set out. PICTURES=/tmp ./test ExpeditionStart keeps pictures of it.
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/screens/stage_reward_preview.h"
#include "dungeon/screens/ui_panel_dg_start_boss_ani_script.h"
#include "dungeon/screens/ui_panel_dungeon_start_script.h"
#include "dungeon/stage/board_stages.h"
#include "dungeon/stamina.h"
#include "engine/joined_files.h"
#include "engine/text.h"
#include "engine/ui/label.h"
#include "heroes/user_heroes.h"
#include "rewards/reward_icons.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

class ExpeditionStart : public InTown
{
protected:
    static constexpr int board = 1, slot = 0;

    ExpeditionStart()
        : InTown([](Account& account) {
              account.level = 12;
              auto& heroes = account.part<Heroes>();
              heroes = {};
              for (const int kind : {1, 2, 2, 1, 3, 1, 2})
                  heroes.add(kind, 1, true);
          })
    {
        open();
    }

    void open()
    {
        DBSend_GetUserDungeonBoardData(board, false, false, true);
        player->wait(1);
        DungeonManager::Instance()->DungeonStartUIStart(board, slot, 0);
        player->wait(1);
    }

    void film(const std::string& name, int pictures)
    {
        for (int i = 0; i < pictures; ++i)
        {
            player->wait(0.4);
            show(name + "-" + std::to_string(10 + i));
        }
    }

    // What the game knows, and whether the server agrees.
    std::string state()
    {
        const auto& stage = DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
        const int stamina = My<StaminaGauge>().GetUserHealthGage()[0];
        int busy = 0, told = 0, kept = 0;
        for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
            busy += hero.useHero == HERO_ON_EXPEDITION;
        server.change(me, [&](Account& account) {
            told = account.part<Stamina>().points;
            kept = int(account.part<Expeditions>().boards[board].places.at(slot).heroes.size());
        });
        return formatText("{0} away, {1} stamina, {2}", busy, stamina,
                          PlayOf(stage) == e_StagePlay::Playing ? "under way" : "ready") +
               (told == stamina && kept == busy ? "" : formatText(", but {0} and {1}", kept, told));
    }
};

TEST_F(ExpeditionStart, ThePartyRunsAndItsStageBegins)
{
    show("1-empty");
    tap("Chances");
    EXPECT_TRUE(player->sees("50% double, 50% triple"));
    const auto words = FindOpenPanel(e_UiPanel_HVPopupNew)->child("defaultGroup/textLabel")->get<Label>();
    const OrderedJson texts = readJoinedFiles("content/texts", 1);
    for (const char* board : {"2072", "2073", "2074", "2075", "2076"})
        for (const std::string text : texts.at(board))
            EXPECT_EQ(layOut(text, *words, {words->width, words->height}).lines.size(),
                      1 + std::ranges::count(text, '\n'))
                << text;
    show("1-chances");
    player->pressBack();
    player->wait(0.5);
    tap("guideBtn");
    player->wait(1);
    show("1-guide");
    for (int taps = 0; IsOpen(e_UiPanel_TutoExplain) && taps < 9; ++taps)
    {
        player->pressBack();
        player->wait(1);
        show("1-guide" + std::to_string(taps));
    }
    EXPECT_EQ(state(), "0 away, 30 stamina, ready");
    tap("Choose for me");
    player->wait(2);
    show("2-chosen");
    player->game.input.press(leftButton, {1130, 245});
    player->wait(0.3);
    show("2-rewards");
    player->game.input.release(leftButton, {1130, 245});
    EXPECT_TRUE(player->sees("Missing for the best reward: 0"));
    player->tap("intoBtn");
    film("3-run", 14);
    player->wait(3);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartStageAni));
    EXPECT_EQ(state(), "2 away, 28 stamina, under way");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(ExpeditionStart, HeroesCanBeSortedBackAndForth)
{
    for (const std::string order : {"Strongest first", "Fastest first", "Strongest first"})
    {
        tap("popupList/button");
        tap(order);
        EXPECT_EQ(engine::world().find("popupList")->child("button/chosenLabel")->get<Label>()->text, order);
    }
}

// Another stage is looked at while nobody has been chosen for it.
TEST_F(ExpeditionStart, TellsOfStrengthAndTimeThatAreReallyGained)
{
    constexpr int stronger = 7, stages = 3;
    changeAccount([](Account& account) { account.part<Heroes>().add(stronger, 3, true); });
    enter();
    for (int place = 0; place < stages; ++place)
    {
        DBSend_GetUserDungeonBoardData(board, false, false, true);
        player->wait(1);
        DungeonManager::Instance()->DungeonStartUIStart(board, place, 0);
        player->wait(1);
        EXPECT_FALSE(player->sees("% strength"));
        const auto& stage = DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(board, place);
        const bool canBeFaster = dungeonStageAllDataTable.find(stage.stageIndex).stageTime > 60;
        tap("+18%");
        EXPECT_EQ(player->sees("s faster"), canBeFaster);
        closeAll();
    }
}

TEST_F(ExpeditionStart, PromisesWhatTheChestWillHold)
{
    const auto dungeons = DungeonManager::Instance();
    const auto preview = engine::world().first<StageRewardPreview>();
    s_UserDungeonStageData stage = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    for (int rank = 0; rank < 3; ++rank)
    {
        preview->SetRewardNRankInfo(rank);
        player->wait(1);
        player->game.input.press(leftButton, pixelOf(*engine::world().find("rewardBox")));
        player->wait(0.3);
        show("rewards-" + std::to_string(rank));
        stage.rewardRank = rank;
        const size_t given = dungeons->GetRewardRateList(stage, board, 0).size();
        for (size_t i = 0; i < stage.rewardItemList.size(); ++i)
            if (const auto& good = stage.rewardItemList[i]; good.reward_kind == e_RewardType::Mater)
                EXPECT_EQ(player->sees(IconNameByRewardDate(good, false)), i < given) << rank << ' ' << i;
        player->game.input.release(leftButton, vec2(0));
        player->wait(0.2);
    }
}

TEST_F(ExpeditionStart, TheRunEndsWithATouch)
{
    tap("Choose for me");
    player->wait(2);
    player->tap("intoBtn");
    player->waitUntil([] { return IsOpen(e_UiPanel_DGBoardStartStageAni); }, 3, "the run");
    player->wait(0.3);
    player->game.input.press(leftButton, screenSize() / 2.f);
    player->wait(0.05);
    player->game.input.release(leftButton, screenSize() / 2.f);
    player->wait(0.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartStageAni));
    EXPECT_EQ(state(), "2 away, 28 stamina, under way");
}

TEST_F(ExpeditionStart, TheStageBeginsEvenIfTheRunIsClosed)
{
    closeAll();
    DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
    player->waitUntil([] { return bool(FindOpenBoard()); }, 10, "the board");
    player->wait(1);
    const auto stage = FindOpenBoard()->object().getBelow<BoardStage>().at(slot);
    DungeonManager::Instance()->DungeonStartUIStart(board, slot, 0);
    player->wait(1);
    tap("Choose for me");
    player->wait(2);
    tap("intoBtn");
    player->waitUntil([] { return IsOpen(e_UiPanel_DGBoardStartStageAni); }, 3, "the run");
    player->wait(1);
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_DGBoardStartStageAni);
    player->waitUntil([=] { return stage->stageNowPlayType == e_StagePlay::Playing; }, 5, "the stage");
}

TEST_F(ExpeditionStart, ASeasonHasItsOwnTimeLookAndPrize)
{
    constexpr int favoured = 2;
    beginSeason(board);
    DungeonManager::Instance()->DungeonStartUIStart(board, slot, 0);
    player->wait(1);
    show("6-season");
    EXPECT_TRUE(player->sees("Cherry blossom festival"));
    EXPECT_TRUE(player->sees("Who will help at the festival?"));
    EXPECT_TRUE(player->sees("1h 30m"));

    const UserHeroes offered = GetDungeonRequireUserHeroList(0);
    const auto hero = std::ranges::find(offered, favoured, &s_UserHeroData::heroIndex);
    EXPECT_EQ(PowerFor({board, 0, true}, *hero), 2 * PowerFor({board, 0, false}, *hero));
    tap("Choose for me");
    player->wait(2);
    show("6-season-prize");
    EXPECT_TRUE(player->sees("You may win: Spring petal"));
}

TEST_F(ExpeditionStart, WhomTheServerTurnsAwayIsBackAtOnce)
{
    expectRefused("enterstage");
    server.change(me, [](Account& account) {
        for (auto& [index, hero] : account.part<Heroes>().owned)
            hero.restsUntil = toText(utcNow() + 600s); // the game doesn't know
    });
    server.faults.play({.members = {{"retcd", 0}}}, "enterstage"); // but an empty answer
    tap("Choose for me");
    player->wait(2);
    player->tap("intoBtn");
    player->wait(3);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartStageAni));
    EXPECT_EQ(state(), "0 away, 30 stamina, ready");
}

TEST_F(ExpeditionStart, TheGameMayEndAsTheyRun)
{
    tap("Choose for me");
    player->wait(2);
    player->tap("intoBtn");
    player->wait(1.5);
    UiManager::Instance()->GetUIPanelGameObjectActive(e_UiPanel_DungeonBoardTypeFour);
    takeReports();
    player->game.world.tellQuit();
    player.reset();
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

using ExpeditionOnABadDay = OnABadDay<ExpeditionStart>;

TEST_P(ExpeditionOnABadDay, IsUnderWayForBothSidesOrForNone)
{
    spoil([this] {
        tap("Choose for me");
        player->wait(2);
        player->tap("intoBtn");
        player->wait(1.5);
    });
    enter();
    if (const std::string now = state(); now != "0 away, 30 stamina, ready")
        EXPECT_EQ(now, "2 away, 28 stamina, under way");
}

INSTANTIATE_TEST_SUITE_P(Asking, ExpeditionOnABadDay, badDaysOf("enterstage"));

TEST_F(ExpeditionStart, ABossEntersAndLetsTheBoardGoOn)
{
    const auto screen = [] { return OpenScreen<UIPanelDGStartBossAniScript>(); };
    screen()->StartUIPanelDGStartBoss(board, true, false);
    film("4-boss", 18);
    EXPECT_TRUE(DungeonManager::Instance()->BossAniPlay);
    player->wait(2);
    EXPECT_FALSE(DungeonManager::Instance()->BossAniPlay);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartBossAni));
    screen()->StartUIPanelDGStartRequire("Strange noises");
    film("5-require", 7);
    player->wait(2);
    EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartBossAni));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(ExpeditionStart, ATapSkipsWhatEnters)
{
    const auto screen = [] { return OpenScreen<UIPanelDGStartBossAniScript>(); };
    const auto skip = [this](const char* what) {
        sweep(*player, {screenSize() / 2.f});
        player->wait(0.6);
        EXPECT_FALSE(IsOpen(e_UiPanel_DGBoardStartBossAni)) << what;
        EXPECT_FALSE(DungeonManager::Instance()->BossAniPlay) << what;
    };
    screen()->StartUIPanelDGStartBoss(board, false, false);
    skip("before it shows");
    screen()->StartUIPanelDGStartBoss(board, false, false);
    player->waitToSee("The forest troll", 5);
    skip("the boss");
    screen()->StartUIPanelDGStartRequire("Strange noises");
    player->wait(1);
    skip("the condition");
}

TEST_F(ExpeditionStart, RunnersLeaveTheBoardToTheFinger)
{
    closeAll();
    DungeonManager::Instance()->EventDungeonObjectTouch(dungeonBoardAllDataTable.find(board).eventObjectIndex);
    player->waitUntil([] { return bool(FindOpenBoard()); }, 10, "the board");
    player->wait(1);
    DungeonManager::Instance()->DungeonStartUIStart(board, slot, 0);
    player->wait(1);
    tap("Choose for me");
    player->wait(2);
    tap("intoBtn");
    player->waitUntil([] { return IsOpen(e_UiPanel_DGBoardStartStageAni); }, 3, "the run");
    const auto& stage = DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    const auto hasArrived = [&] { return PlayOf(stage) == e_StagePlay::Playing && !world().find("startGroup"); };
    player->waitUntil(hasArrived, 10, "the woods");
    player->wait(0.1);
    player->tap("UIPanelDungeonBoardTypeThree/Frame/exitBtn");
    player->wait(0.5);
    EXPECT_FALSE(FindOpenBoard()) << "the runners have taken the touch";
}

} // namespace
