// The answer to a request, on its way. Who needs it waits for it, in a sequence that ends with its screen:
//
//     const Answer boxes = co_await DBSend_GuildMissionReward();
//
// Where none comes, as to an offer that has ended or on a broken road, the sequence ends there. Who is busy until then
// keeps it, `buying = start(Buy())`, and asks `buying.lasts()`.
//
// What the answer brings, or takes, must not be lost with a screen. It is booked by the mode's own method or, where it
// depends on the question, by Then: both come first, whoever still waits.
//
//     const auto sell = [=] { AddGold(price); };
//     co_await DBSend_SellHeroItem(weapon).Then(sell);
//     ShowGold(price);
//
// Many requests name what their answer holds:
//
//     Pending<s_RewardItemData> DBSend_GetSocialGiftReward(int64_t giver)
//     {
//         return {Send("spgiftget", {giver}), InGift};
//     }
//
// Who has booked something before it was answered says how it is undone:
//
//     AddCash(-price);
//     SendInTurn("rentstall", {stall}).IfEnded([price] { AddCash(price); });
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/sequence.h"

namespace quillhaven
{

// What is called with what has come, or without it.
template <class What, class F>
std::function<void(const What&)> Taking(F taken)
{
    if constexpr (std::is_invocable_v<F&, const What&>)
        return taken;
    else
        return [taken](const What&) { taken(); };
}

class PendingAnswer
{
public:
    struct Arrival
    {
        std::optional<Answer> answer;
        std::function<void()> undo = nullptr;
        std::vector<std::function<void(const Answer&)>> then = {};
        std::function<void(const Answer&)> unseen = nullptr;
        Running waiting = {}; // for it
        int target = 0;       // their number, see db_callback_manager.h
    };
    using Place = std::shared_ptr<Arrival>;

    PendingAnswer(Place place, Running request) : place_(std::move(place)), request_(request) {}
    // Nobody had to be asked.
    static PendingAnswer Here() { return {std::make_shared<Arrival>(Arrival{Answer()}), {}}; }

    bool IsHere() const { return place_->answer.has_value(); }
    Running Request() const { return request_; } // lasts until it is answered, or never will be

    // What the game has booked already goes back when the offer has ended meanwhile: the answer never comes then
    // either.
    PendingAnswer IfEnded(std::function<void()> undo) const
    {
        place_->undo = std::move(undo);
        return *this;
    }
    template <class F>
    PendingAnswer Then(F then) const
    {
        if (IsHere())
            Taking<Answer>(std::move(then))(*place_->answer);
        else
            place_->then.push_back(Taking<Answer>(std::move(then)));
        return *this;
    }
    PendingAnswer For(int target) const
    {
        place_->target = target;
        return *this;
    }
    // When those who waited have gone.
    PendingAnswer IfUnseen(std::function<void(const Answer&)> unseen) const
    {
        place_->unseen = std::move(unseen);
        return *this;
    }

    struct Wait
    {
        Place place;
        Running request;
        Sequence arrival = {};

        bool await_ready() const { return false; }
        void await_suspend(Sequence::Handle by);
        Answer await_resume() const { return *place->answer; }
    };
    Wait operator co_await() const { return {place_, request_}; }

private:
    Place place_;
    Running request_;
};

// An answer that is read as a record with names.
template <class Record>
class Pending
{
public:
    using Reading = Record (*)(const Answer&);

    Pending(const PendingAnswer& answer, Reading read) : answer_(answer), read_(read) {}
    Pending(const PendingAnswer& answer, Reading read, void (*unseen)(const Record&))
        : Pending(answer.IfUnseen([=](const Answer& late) { unseen(read(late)); }), read)
    {}

    operator PendingAnswer() const { return answer_; }
    Running Request() const { return answer_.Request(); }

    Pending IfEnded(std::function<void()> undo) const { return {answer_.IfEnded(std::move(undo)), read_}; }
    template <class F>
    Pending Then(F then) const
    {
        answer_.Then([then = Taking<Record>(std::move(then)), read = read_](const Answer& a) { then(read(a)); });
        return *this;
    }

    struct Wait : PendingAnswer::Wait
    {
        Reading read;

        Record await_resume() const { return read(*place->answer); }
    };
    Wait operator co_await() const { return {answer_.operator co_await(), read_}; }

private:
    PendingAnswer answer_;
    Reading read_;
};

} // namespace quillhaven
