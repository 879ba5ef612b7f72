// The boards of expeditions, opened against the local server.
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/board_panel.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Boards : public InTown
{
protected:
    // Asks the server for the board, so the wait has to cover the answer as well as the drawing.
    void open(e_UiPanel screen, int board)
    {
        OpenScreen<BoardPanel>(screen)->DungeonBoardPanelStartServer(board);
        player->wait(3);
    }
    void picture(const std::string& name)
    {
        player->game.picture()->savePng("/tmp/boards/" + name + ".png");
    }
};

TEST_F(Boards, Pictures)
{
    std::filesystem::create_directories("/tmp/boards");
    // Pairs each kind of screen with a board that it shows. Only the first pair spells out its
    // type, and the braces after it follow that. Each board is left with the back key before the
    // next opens.
    for (const auto& [screen, board] : {std::pair{e_UiPanel_DungeonBoard, 3}, {e_UiPanel_DungeonBoardTypeThree, 1}, {e_UiPanel_DungeonBoardTypeFour, 2}, {e_UiPanel_DungeonBoardTypeMagic, 11}})
    {
        open(screen, board);
        picture("board" + std::to_string(board));
        player->pressBack();
        player->wait(1);
    }
}

} // namespace
