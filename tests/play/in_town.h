// A player in their own town, against a local server.
#pragma once

#include "tests/play/road.h"
#include "town/editing/field_input_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

// What a town is made of, and what lies in its storehouse.
inline constexpr int cottage = 20, fountain = 70;
inline constexpr int wheat = 1, wood = 31, egg = 101, hammer = 801;

// What a player has, as the server keeps it. Who knows what a deed brings can tell whether it was booked once:
//
//     const Purse before = purse();
//     spoil([&] { tap("orderBtn"); });
//     enter();
//     expectAllOrNothing(before, before + Purse{.gold = 333, .materials = {{bread, -3}}});
struct Purse
{
    int64_t gold = 0, cash = 0, exp = 0;
    std::map<int, int64_t> materials = {};

    bool operator==(const Purse&) const = default;
};
Purse operator+(Purse, const Purse&);
void PrintTo(const Purse&, std::ostream*);

class InTown : public Road
{
protected:
    using Change = std::function<void(quillhaven::Account&)>;

    InTown() { enter(); }

    // Somebody who has more, or has come further, than a new player, perhaps at another time.
    explicit InTown(const Change& prepare, engine::Instant now = {});

    void enter();
    void playOn(); // from the title, or wherever else the game is

    // The game is killed, and the player's account changes before they come back, or before they first come.
    void changeAccount(const Change&);
    void restoreAccount(const quillhaven::Account& former);

    // Residents stay at home, where they are in nobody's way, unless a test is about them.
    void letPeopleOut()
    {
        arePeopleOut = true;
        quillhaven::CitizenManager::Instance()->GetVipGroup()->setActive(true);
    }

    static void enlargeStorehouse(quillhaven::Account&);

    // No season runs yet. Until the game is entered again the first one does, and the board belongs to it.
    static void beginSeason(int board);

    void forget() // player and device: the next ones are new
    {
        player.reset();
        std::filesystem::remove_all(folder);
    }

    void beginAnew();       // the popup leads to the title, and that into a town that can be played
    void expectAgreement(); // game and server know the same of what the player has

    Purse purse();
    void expectAllOrNothing(const Purse& before, const Purse& after); // and that the game knows the same
    quillhaven::Json posted(); // the goods of all letters: [[kind, value, amount], …]

    void takeOn(int quest);        // between two games
    static int doneFor(int quest); // as the game knows it
    static int64_t goldEarned();   // as achievements count it

    void listen() // to the end of what somebody says
    {
        for (int taps = 0; quillhaven::FindOpenScreen<quillhaven::UIConv>() && taps < 30; ++taps)
            tap("UIPanelConv/touchArea");
    }

    void closeAll() // screens, and whoever talks in between
    {
        for (int tries = 0; quillhaven::UiManager::Instance()->ActivePanelCount() > 0; ++tries)
        {
            ASSERT_LT(tries, 20) << "a screen doesn't close";
            listen();
            player->pressBack();
            player->wait(0.5);
        }
    }

    void closeGreetings() // and what they lead to
    {
        for (int quiet = 0; quiet < 3; ++quiet)
        {
            listen();
            if (quillhaven::UiManager::Instance()->ActivePanelCount() > 0)
            {
                player->pressBack();
                quiet = -1;
            }
            player->wait(1);
        }
    }

    // The gauge goes by the server's clock.
    void waitForNewLevel(const std::string& text)
    {
        player->wait(3);
        quillhaven::setUtcNow(quillhaven::utcNow() + std::chrono::seconds(3));
        player->waitToSee(text, 20);
    }

    void tap(const std::string& target)
    {
        player->tap(target);
        player->wait(0.5);
    }

    // What lies there, and what the player holds

    static void lookAt(engine::Cell);
    void pickUp(const quillhaven::FieldUnitPtr&);
    void dragHeld(engine::Cell to);
    void placeHeld(); // on the first free ground

    static engine::Ref<quillhaven::FieldUnitManager> town() { return quillhaven::FieldUnitManager::Instance(); }
    static quillhaven::FieldUnitPtr held() { return quillhaven::FieldInputManager::Instance()->HeldUnit(); }
    static int64_t gold() { return quillhaven::UserDataManager::Instance()->GetGold(); }

    // PICTURES=/tmp ./test Crafts keeps there what these tests show.
    void show(const std::string& name);

    bool areOffersWelcome = false; // or none opens by itself
    bool areNoticesWelcome = false;

    std::unique_ptr<Player> player;
    int64_t me = 0;            // as the server knows the player
    bool hasBegunAnew = false; // and is told all that the server knows, as whoever enters again

private:
    bool arePeopleOut = false;
};
