// The events of the mini-games, their tickets, and what a player can take into a game. The games' own numbers are in
// mini_game_balance.h and tail_catch_tables.h; this list has them all.
#pragma once

#include "data/table.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

extern Table<s_MiniGameEventData> miniGameEventData;
extern Table<s_MiniGameBuyTicketData> MiniGameTicketBuyListTable;

struct s_MiniGameResultLabel
{
    int languageNum = 0; // a text

    static void columns(Columns<s_MiniGameResultLabel>&);
};

struct s_MiniGameResultUI
{
    int type = 0; // of the game
    std::vector<s_MiniGameResultLabel> resultLabelList;

    static void columns(Columns<s_MiniGameResultUI>&);
};
extern Table<s_MiniGameResultUI> gResultUIDataList;

extern Table<s_MiniGameItem, eMiniItem> gMiniGameItemDic;

} // namespace quillhaven
