#include "core/session.h"

#include "engine/world.h"

namespace quillhaven
{

namespace
{

long sessions = 0;

} // namespace

long SessionNumber()
{
    static long run = 0;
    if (std::exchange(run, world().number) != world().number)
        ++sessions;
    return sessions;
}

void EndSession()
{
    for (const SessionEnd& end : SessionEnds::all())
        end.forget();
    ++sessions;
}

void EndTown()
{
    for (const TownEnd& end : TownEnds::all())
        end.forget();
}

} // namespace quillhaven
