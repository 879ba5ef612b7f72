/*
 * Numbers the sessions. Once the count goes up, each part kept by My() is made anew at its next
 * use, so no list of parts is needed here.
 */
#include "core/session.h"

#include "core/singletons.h"

namespace quillhaven
{

namespace
{

long sessions = 0;

class SessionRuns : public NamedManager<SessionRuns>
{
public:
    static constexpr const char* objectName = "_SessionRuns";
};

} // namespace

long SessionNumber()
{
    static long run = 0;
    if (std::exchange(run, world().number) != world().number)
        ++sessions;
    return sessions;
}

Component& WithSession()
{
    return *SessionRuns::Instance();
}

void EndSession()
{
    for (const SessionEnd& end : SessionEnds::all())
        end.forget();
    WithSession().stopSequences();
    // Raised last, so that the functions above still reach the old parts through My().
    ++sessions;
}

void EndTown()
{
    for (const TownEnd& end : TownEnds::all())
        end.forget();
}

} // namespace quillhaven
