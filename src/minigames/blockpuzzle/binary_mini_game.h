// Bales of hay: they are laid on a board until the time is up or nothing fits any more. Full lines are cleared, and
// with them what the missions ask for.
#pragma once

#include <map>

#include "minigames/mini_game_base.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

class BinaryController;
class UIPanelBinaryMiniGame;

class BinaryMiniGame : public MiniGameBase
{
public:
    Ref<BinaryController> gController;

    void SetUI(UIPanelBinaryMiniGame&);
    void StartUI() override;
    void MissionMake(); // with the first pieces
    void StartGame() override;
    void GameScore(int points) override;
    void EndGame() override;
    void ExitBtnClick() override;

    bool IsRunning() const { return time.lasts(); }
    std::vector<int> GetMissionKeyList() const; // kinds

    // What happens on the board
    void MissionBlockCheck(int kind); // one of these is gone
    void AddClover(vec3 worldPlace);
    void UsedItem(eMiniItem);
    void TutorialStep(); // a piece was laid
    void BlockFullGameOver();

    static void describe(Class<BinaryMiniGame>);

private:
    Sequence CoTime();

    Ref<UIPanelBinaryMiniGame> gBinaryUI;
    std::map<int, int> gMissionDic; // how many of a kind are still to clear
    Running time;
};

} // namespace quillhaven
