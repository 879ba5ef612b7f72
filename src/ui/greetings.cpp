/*
 * Gives out one turn for opening something by itself, held in a shared flag, and notes in the
 * preferences which greeting a player has had.
 */
#include "ui/greetings.h"

#include "core/session.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

struct Greetings
{
    bool isOver = false;
};

std::string KeyOf(const std::string& what)
{
    return "Greeted_" + what;
}

// The player's id is part of the stored value, so another player on the same device is greeted as
// well.
std::string Met(Instant since)
{
    return formatText("{0} {1}", UserDataManager::Instance()->UserGuid(), toText(since));
}

} // namespace

bool MayGreet()
{
    return !std::exchange(My<Greetings>().isOver, true);
}

void GreetAnew()
{
    My<Greetings>() = {};
}

bool MayGreet(const std::string& what, Instant since)
{
    // Asked before the turn is taken, so that a repeated greeting leaves the turn to something
    // else.
    if (HasGreeted(what, since) || !MayGreet())
        return false;
    preferences().set(KeyOf(what), Met(since));
    return true;
}

bool HasGreeted(const std::string& what, Instant since)
{
    return preferences().text(KeyOf(what)) == Met(since);
}

} // namespace quillhaven
