// The answer to a request, on its way. Who needs it waits for it, in a sequence that ends with its screen:
//
//     const Answer boxes = co_await DBSend_GuildMissionReward();
//
// By then the mode's own method has taken it. An answer that ends the session never comes.
#pragma once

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
    using Place = std::shared_ptr<std::optional<Answer>>; // where it arrives

    explicit PendingAnswer(Place place) : place_(std::move(place)) {}
    // Nobody had to be asked.
    static PendingAnswer Here() { return PendingAnswer(std::make_shared<std::optional<Answer>>(Answer())); }

    bool IsHere() const { return place_->has_value(); }

    struct Wait
    {
        Place place;
        Sequence arrival;

        bool await_ready() const { return false; }
        void await_suspend(Sequence::Handle by) { arrival.await_suspend(by); }
        Answer await_resume() const { return **place; }
    };
    Wait operator co_await() const
    {
        return {place_, until([place = place_] { return place->has_value(); })};
    }

private:
    Place place_;
};

} // namespace quillhaven
