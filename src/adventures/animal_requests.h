// What the server is asked about animals.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

enum AnimalsFor
{
    TheTown,
    TheirHouse, // the player wants to feed one
    TheMuseum,
};
PendingAnswer DBSend_GetUserAnimalData(AnimalsFor, int house = 0, bool netLock = false);

PendingAnswer DBSend_FeedAnimal(int house);
void DBSend_InstantFeedWait(int house, int price); // which the player has paid
PendingAnswer DBSend_LevelupAnimal(int house);

// The board on which new ones are found.
PendingAnswer DBSend_GetUserAnimalDungeonInfo(int uiOpenState, bool netLock = false); // 1: it opens with the answer

struct AnimalTile
{
    int index = 0;
    bool isPaidInCash = false;
    int legend = -1;  // how many legends had been found before this one; -1: it is none
    int rewards = -1; // how many the player has won there; -1: it is only turned over
};
PendingAnswer DBSend_GetUserAnimalDungeonStageReward(const AnimalTile&);

void ShowKeysInTown(); // over the board, and on the HUD

} // namespace quillhaven
