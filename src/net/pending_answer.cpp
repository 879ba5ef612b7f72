#include "net/pending_answer.h"

#include <algorithm>

#include "engine/object.h"
#include "net/db_callback_manager.h"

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
    auto& targets = DBCallBackManager::Instance()->_rpc_data;
    const auto own = std::ranges::find(targets, place->target, &s_RPC_DATA::rt_check_id);
    if (own != targets.end())
        own->rt_Object = sequences().ownerOf(place->waiting).object();
    arrival = Arrive(place, request, place->waiting);
    arrival.await_suspend(by);
}

} // namespace quillhaven
