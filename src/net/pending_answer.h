// The answer to a request, on its way. Who needs it waits for it, in a sequence that ends with its screen:
//
//     const Answer boxes = co_await DBSend_GuildMissionReward();
//
// By then the mode's own method has taken it. An answer that ends the session never comes. Who has booked something
// before it was answered says how it is undone:
//
//     AddGold(-price);
//     SendInTurn("rentstall", {stall}).IfEnded([price] { AddGold(price); });
#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/sequence.h"

namespace quillhaven
{

class PendingAnswer
{
public:
    struct Arrival
    {
        std::optional<Answer> answer;
        std::function<void()> undo = nullptr;
    };
    using Place = std::shared_ptr<Arrival>;

    explicit PendingAnswer(Place place) : place_(std::move(place)) {}
    // Nobody had to be asked.
    static PendingAnswer Here() { return PendingAnswer(std::make_shared<Arrival>(Arrival{Answer()})); }

    bool IsHere() const { return place_->answer.has_value(); }

    // What the game has booked already goes back when the offer has ended meanwhile: the answer never comes then
    // either.
    PendingAnswer IfEnded(std::function<void()> undo) const
    {
        place_->undo = std::move(undo);
        return *this;
    }

    struct Wait
    {
        Place place;
        Sequence arrival;

        bool await_ready() const { return false; }
        void await_suspend(Sequence::Handle by) { arrival.await_suspend(by); }
        Answer await_resume() const { return *place->answer; }
    };
    Wait operator co_await() const
    {
        return {place_, until([place = place_] { return place->answer.has_value(); })};
    }

private:
    Place place_;
};

} // namespace quillhaven
