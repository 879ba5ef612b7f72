// The stages of boards, touched by the player.
#include "core/game_time_manager.h"
#include "data/cash_prices.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;
using Stage = s_UserDungeonStageData;

// Puts the first stage of a board into a chosen state and touches it as the player would, to see
// what finishing early costs and what happens to a failed floor. open() must come first: it shows
// the board, overwrites slot 0 in DungeonManager and has the panel redraw it. The tests then tap
// and compare the screen, the stage and the cash.
class StagesOfBoards : public InTown
{
protected:
    void open(e_UiPanel screen, int board, Stage first) // whose first stage stands so
    {
        OpenScreen<BoardPanel>(screen)->DungeonBoardPanelStartServer(board);
        player->wait(2);
        // Callers name just the fields they care about, so the index is taken from the stage that
        // already stands in the slot.
        first.stageIndex = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, 0).stageIndex;
        dungeons->AddUserDungeonStageData(board, first);
        dungeons->ServerUserDungeonDataCallBack();
        FindOpenScreen<BoardPanel>(screen)->BoardStageUpdate(0);
        player->wait(1);
    }
    static std::string priceOf(int seconds)
    {
        return std::to_string(Get_Instant_Cash3(seconds, e_InstatntCashType::DUNGEON));
    }

    Ref<DungeonManager> dungeons = DungeonManager::Instance();
};

TEST_F(StagesOfBoards, EndAtOnceForAPriceThatSinksWithTheTime)
{
    constexpr int way = 3000, later = 2900;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    open(e_UiPanel_DungeonBoard, 3, {.stageEndTime_DateTime = now + std::chrono::seconds(way)});
    tap("HVDGStagePrefabNew/TouchArea");
    EXPECT_TRUE(player->sees(priceOf(way)));
    tap("completeBtn");
    // Jumps over 2900 of the 3000 seconds while the popup stays open, so it must now show the
    // price of the last 100.
    setUtcNow(utcNow() + std::chrono::seconds(later));
    player->wait(1);
    const auto popup = FindOpenPanel(e_UiPanel_HVCash);
    ASSERT_TRUE(popup);
    EXPECT_TRUE(player->sees(priceOf(way - later)));
    EXPECT_FALSE(player->sees(priceOf(way)));
}

TEST_F(StagesOfBoards, KeepAFailedFloorUntilTheWayOnIsPaid)
{
    UserDataManager::Instance()->AddCash(9, false, true);
    open(e_UiPanel_DungeonBoardTypeFour, 2, {.stageType = Stage::Failed});
    // Nine cash don't cover the price. The second round proves that the first refusal changed
    // neither floor nor cash.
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

} // namespace
