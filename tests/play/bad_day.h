// Tests whatever may happen to a request. Each case is a test by itself, which begins in a new town:
//
//     using WoodsOnABadDay = OnABadDay<Woods>;
//     TEST_P(WoodsOnABadDay, CostWhatTheyCost)
//     {
//         spoil([&] { tap("okBtn"); });
//         enter(); // now game and server must agree
//     }
//     INSTANTIATE_TEST_SUITE_P(Asking, WoodsOnABadDay, badDaysOf("unlockfarea"));
#pragma once

#include "tests/play/in_town.h"

struct BadDay
{
    enum Ending // how the player gets on
    {
        Popup, // leads back to the title
        Killed,
        Late,
    };

    std::string mode; // empty: all of them
    std::string name;
    std::optional<quillhaven::Fault> fault;
    Ending ending;
    size_t number = 0; // among those of its mode

    friend void PrintTo(const BadDay& day, std::ostream* out)
    {
        *out << day.mode << (day.mode.empty() ? "" : " ") << day.name;
    }
};

void spoil(const BadDay&, Player&, quillhaven::LocalServer&, const std::function<void()>& act);

template <class Fixture>
class OnABadDay : public Fixture, public testing::WithParamInterface<BadDay>
{
protected:
    // After a popup the player goes on in the same run.
    void spoil(const std::function<void()>& act)
    {
        ::spoil(day, *this->player, this->server, act);
        this->hasBegunAnew = day.ending == BadDay::Popup;
        if (this->hasBegunAnew)
            this->beginAnew();
    }

    BadDay day = GetParam();
};

std::vector<BadDay> listBadDays(std::vector<std::string> modes);

auto badDaysOf(const auto&... modes)
{
    return testing::ValuesIn(listBadDays({modes...}));
}
