// Somebody whose town has the animals' board.
#pragma once

#include "adventures/animal_manager.h"
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "tests/play/in_town.h"

class OnAnimalBoard : public InTown
{
protected:
    static constexpr int board = 470, rabbit = 1, tracksOfRabbits = 901;

    void openBoard()
    {
        quillhaven::FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(board));
        player->waitUntil([] { return quillhaven::IsOpen(quillhaven::e_UiPanel_AnimalDungeon); }, 10, "the board");
        player->wait(5); // its legend introduces itself
    }

    static const quillhaven::s_AnimalDungeonServerData& now()
    {
        return quillhaven::AnimalManager::Instance()->userAnimalDungeonInfo;
    }

    // The first bush that hides this animal; 0: one without any.
    static int tileWith(int animal)
    {
        int tile = 0;
        while (now().openStageList.contains(tile) || now().rewardList[size_t(tile)].reward_animal != animal)
            ++tile;
        return tile;
    }

    void turnOver(int tile)
    {
        const auto item = quillhaven::FindScreen<quillhaven::UIPanelAnimalDungeon>()
                              ->object()
                              .child("boardBack/stageList")
                              ->child(size_t(tile));
        player->tap(*item);
        player->wait(0.5);
        show("price");
        player->tap(*item->child("buttonGroup/buyStageBtn"));
        player->wait(0.2);
        player->tap(*item->child("buttonGroup/okBuyStageBtn"));
        player->wait(0.2);
    }

    void play(int taps)
    {
        player->wait(1.5);
        show("intro");
        tap("startBack");
        player->pressBack();
        show("countdown");
        player->wait(4.2);
        for (int i = 0; i < taps; ++i)
        {
            player->tap("dgColliders/Touch");
            if (i == 9)
                show("play");
        }
    }
};
