#include "net/pending_answer.h"

namespace quillhaven
{

namespace
{

Sequence Arrive(PendingAnswer::Place place, Running request, Running waiting)
{
    while (!place->answer && request.lasts())
        co_await nextFrame();
    if (place->answer)
        co_return;
    waiting.stop();
    co_await nextFrame(); // which it no longer sees
}

} // namespace

void PendingAnswer::Wait::await_suspend(Sequence::Handle by)
{
    place->waiting = by.promise().run;
    arrival = Arrive(place, request, place->waiting);
    arrival.await_suspend(by);
}

} // namespace quillhaven
