// Tests what is offered until a moment, or can be had from a moment on. Each case is a test by itself: the player
// presses a second before it, at the moment itself, and later, when the game's clock may be behind the server's:
//
//     using FairAtItsEnd = AtTheMoment<Fair>;
//     TEST_P(FairAtItsEnd, SellsOrSaysThatItIsOver)
//     {
//         openCounter();
//         press(endOfFair, [&] { tap("buyBtn"); });
//         expectAllOrNothing(before, before + Purse{…});
//     }
//     INSTANTIATE_TEST_SUITE_P(Seconds, FairAtItsEnd, lastSeconds);
#pragma once

#include "core/game_time_manager.h"
#include "tests/play/in_town.h"
#include "ui/popups/error_popup.h"

struct Second // from the moment, on both clocks
{
    std::string name;
    std::chrono::seconds server, game;

    friend void PrintTo(const Second& second, std::ostream* out) { *out << second.name; }
};

using namespace std::chrono_literals;
inline const auto lastSeconds = testing::Values(
    Second{"a second before", -1s, -1s}, Second{"at the moment", 0s, 0s}, Second{"two seconds after", 2s, 2s},
    Second{"two seconds after, on a late clock", 2s, -1s}, Second{"a second before, on an early clock", -1s, 1s});

template <class Fixture>
class AtTheMoment : public Fixture, public testing::WithParamInterface<Second>
{
protected:
    // The game goes on, whether it was in time or not: nobody is thrown out.
    void press(engine::Instant moment, const std::function<void()>& act)
    {
        const Second second = GetParam();
        quillhaven::setUtcNow(moment + second.server);
        quillhaven::GameTimeManager::Instance()->on_physics(); // takes the jump
        quillhaven::GameTimeManager::Instance()->g_ServerTime = moment + second.game;
        act();
        this->player->wait(3);
        EXPECT_FALSE(quillhaven::IsErrorPopupOpen());
        this->expectAgreement();
    }
};
