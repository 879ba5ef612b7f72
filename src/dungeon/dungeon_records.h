// Where the player stands with the boards of expeditions.
#pragma once

#include "user/records/dungeon_stage.h"

namespace quillhaven
{

struct s_UserDungeonBoardData
{
    int boardIndex = 0;
    int dgIntoCount = 0; // how often the player has entered
    int bossNowPoint = 0;
    int dailyCheckCount = 0, dailySuccess = 0; // expeditions towards the reward of the day; 1: that is taken
    int floorCheck = 0;                        // of a board that is climbed floor by floor
    std::vector<s_UserDungeonStageData> userDungeonStageData;
};

// What a stage shows. Its scene has a pose for each from `Ready` on.
enum class e_StagePlay
{
    None = -1,
    Delay,
    Ready,
    Playing,
    Succeeded, // its chest waits
    Failed,
    Accident, // something has happened on the way: a touch helps
    Helped,   // for a moment
};
e_StagePlay PlayOf(const s_UserDungeonStageData&); // without accidents: the stage's timer knows these

// What the HUD and the balloons over the town tell of a board.
enum class e_DgNotice
{
    None,
    Enter,
    Running,
    Reward,
    Accident,
};

struct s_DgShortcutData
{
    int boardIndex = 0;
    e_DgNotice iconType = e_DgNotice::None;
};

// How a board is shown. Its place in the town decides, and then the board's own type.
enum class e_BoardKind
{
    Main,
    Three,
    Magic,
    Four, // floor by floor
    Zone, // in the town itself, without a screen
    None, // of a season that is over
};

} // namespace quillhaven
