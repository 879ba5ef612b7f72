// The animals of the zoo, against the local server: they move in, eat, grow fond of the player and rise in rank.
// PICTURES=/tmp ./test Zoo keeps pictures there.
#include "adventures/animal_manager.h"
#include "adventures/animal_requests.h"
#include "adventures/animal_tables.h"
#include "adventures/zoo/ui_panel_animal_museum.h"
#include "adventures/zoo/ui_panel_animal_upgrade.h"
#include "core/game_time_manager.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"

namespace
{

using namespace quillhaven;

// The rabbit is found by its house: this index of a town building is the key for opening the house
// and for reading the animal's state.
constexpr int rabbitHouse = 356, rabbitTrack = 901, carrot = 3;

class Zoo : public InTown
{
protected:
    Zoo()
    {
        // The account is filled before enter(), so the town opens with these amounts. The counts
        // expected below start from them.
        changeAccount([](Account& account) {
            account.level = 8;
            account.cash = 500;
            account.materials[carrot] = 8;
            account.materials[rabbitTrack] = 20;
        });
        enter();
    }

    void openMuseum()
    {
        OpenScreen<UIPanelAnimalMuseum>()->StartUIPanelAnimalMuseum();
        player->waitToSee("Rabbit");
        player->wait(0.5);
    }

    void moveIn()
    {
        openMuseum();
        tap("applyBtn");
        player->wait(1);
        placeHeld();
        // A rank above 0 is the sign that the rabbit lives in the house; before that, the test
        // must not go on.
        player->waitUntil([] { return Rabbit().animalRank > 0; }, 10, "the rabbit");
    }

    void openHouse()
    {
        OpenScreen<UIPanelAnimalUpgrade>()->StartUIPanelAnimalUpgrade(town()->FieldUnitByIndex(rabbitHouse));
        player->wait(2);
    }

    void feed()
    {
        player->drag("gDragFood", "dragOverCheckObj");
        // The panel closing marks the end of the meal. The test reads gold and materials only
        // after a further pause.
        player->waitUntil([] { return !IsOpen(e_UiPanel_AnimalUpgrade); }, 10, "the end of the meal");
        player->wait(4);
    }

    // Asks the manager anew on each call, so the condition polled in moveIn() sees the change.
    static s_UserAnimalData Rabbit() { return AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(rabbitHouse); }

    static void letTimePass(int seconds) { setUtcNow(utcNow() + std::chrono::seconds(seconds)); }
};

TEST_F(Zoo, ARabbitMovesInEatsAndRises)
{
    openMuseum();
    show("museum");
    // moveIn() opens the museum itself, so the one opened for the picture is closed first.
    closeAll();
    moveIn();
    // Moving in took 5 of the 20.
    EXPECT_EQ(MaterialInvenCountByIndex(rabbitTrack), 15);

    // Read after the move, so that only what the meal brings is measured.
    const int64_t before = gold();
    openHouse();
    show("feeding");
    feed();
    EXPECT_EQ(gold(), before + 20);
    // One meal takes 2 of the 8 carrots.
    EXPECT_EQ(MaterialInvenCountByIndex(carrot), 6);
    EXPECT_EQ(Rabbit().animalIntimacyNowPoint, 10);
    // A lower bound, since seconds go by while feed() waits.
    EXPECT_GT(Rabbit().animalFeedDelayTime, 590);
    openHouse();
    show("full");
}

} // namespace
