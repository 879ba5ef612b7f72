// The stages of boards, touched by the player.
#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "dungeon/stage/board_stages.h"
#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"
#include "engine/world.h"
#include "production/storehouse/ware_info.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;
using Stage = s_UserDungeonStageData;

class StagesOfBoards : public InTown
{
protected:
    void open(e_UiPanel screen, int board, Stage first) // whose first stage stands so
    {
        OpenScreen<BoardPanel>(screen)->DungeonBoardPanelStartServer(board);
        player->wait(2);
        first.stageIndex = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, 0).stageIndex;
        dungeons->AddUserDungeonStageData(board, first);
        dungeons->ServerUserDungeonDataCallBack();
        FindOpenScreen<BoardPanel>(screen)->BoardStageUpdate(0);
        player->wait(1);
    }
    static bool reads(const char* place, int wayLeft) // its price
    {
        const auto price = std::to_string(Get_Instant_Cash3(wayLeft, e_InstatntCashType::DUNGEON));
        const auto labels = world().find(place)->getBelow<Label>();
        return std::ranges::any_of(labels, [&](const auto& label) { return label->text == price; });
    }

    Ref<DungeonManager> dungeons = DungeonManager::Instance();
};

TEST_F(StagesOfBoards, EndAtOnceForAPriceThatSinksWithTheTime)
{
    constexpr int way = 3000, later = 2900;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    open(e_UiPanel_DungeonBoard, 3, {.stageEndTime_DateTime = now + std::chrono::seconds(way)});
    tap("HVDGStagePrefabNew/TouchArea");
    EXPECT_TRUE(reads("completeBtn", way));
    tap("completeBtn");
    setUtcNow(utcNow() + std::chrono::seconds(later));
    player->wait(1);
    EXPECT_TRUE(reads("UIPanelHVCashPopup", way - later));
    EXPECT_FALSE(reads("UIPanelHVCashPopup", way));
    dungeons->PlayDungeonEndCallBack(3, 1); // another stage
    EXPECT_TRUE(IsOpen(e_UiPanel_HVCash));
    dungeons->PlayDungeonEndCallBack(3, 0);
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_HVCash));
}

// What calls for help looks as if it could be touched.
TEST_F(StagesOfBoards, AreTouchedAtTheirExclamationMarkToo)
{
    const Stage away{.stageEndTime_DateTime = GameTimeManager::Instance()->g_ServerTime + 1h};
    for (const auto& [screen, board] : {std::pair(e_UiPanel_DungeonBoardTypeThree, 1),
                                        {e_UiPanel_DungeonBoardTypeFour, 2},
                                        {e_UiPanel_DungeonBoard, 3},
                                        {e_UiPanel_DungeonBoardTypeMagic, 11}})
    {
        open(screen, board, away);
        const Object& stage = FindOpenScreen<BoardPanel>(screen)->object().getBelow<BoardStage>().front()->object();
        const auto mark = stage.child("infoPrefab/accidentGroup");
        mark->setActive(true);
        player->wait(0.1);
        EXPECT_EQ(touchEvents().topmostAt(pixelOf(*mark)), stage.child("TouchArea")) << board;
        closeAll();
    }
}

TEST_F(StagesOfBoards, KeepAFailedFloorUntilTheWayOnIsPaid)
{
    UserDataManager::Instance()->SetCash(9, false);
    open(e_UiPanel_DungeonBoardTypeFour, 2, {.stageType = Stage::Failed});
    for (int asked = 0; asked < 2; ++asked)
    {
        tap("HVDGStageFourPrefabNew/TouchArea");
        tap("UIPanelHVCashPopupTwo/okBtn");
        EXPECT_EQ(dungeons->GetUserDungeonBoardStageDataBySlotIndex(2, 0).stageType, Stage::Failed);
        EXPECT_EQ(UserDataManager::Instance()->GetCash(), 9);
        player->pressBack(); // out of the offer of more cash
        player->wait(1);
    }
}

// A hammer leaps out of the woods, rests there, and flies into the storehouse.
TEST_F(StagesOfBoards, BurstWithWhatAnAccidentLeaves)
{
    open(e_UiPanel_DungeonBoardTypeThree, 1, {});
    dungeons->ServerAccidentCallBack(1, 0, {e_RewardType::Mater, hammer, 1});
    const auto icon = world().find("HVDropItemNew");
    ASSERT_TRUE(icon);
    const vec3 start = icon->worldPosition();
    player->wait(0.5);
    show("burst");
    const vec3 rest = icon->worldPosition();
    EXPECT_GT(glm::distance(rest, start), 0.1f);
    player->wait(0.2);
    EXPECT_EQ(icon->worldPosition(), rest);
    EXPECT_TRUE(UiManager::Instance()->GetWareInfo()->object().active());
    player->wait(1);
    EXPECT_FALSE(icon);
}

TEST_F(StagesOfBoards, NameWhatAsksForCertainHeroes)
{
    open(e_UiPanel_DungeonBoardTypeThree, 1, {.requireIndex = 1});
    EXPECT_TRUE(player->sees("Strange noises ✅ Ready!"));
    show("required");
}

} // namespace
