// Whoever leads the player through the game: for a while only one thing may be done, and they hear when it is.
#pragma once

#include <functional>
#include <string>

namespace engine
{

struct Guide
{
    std::function<bool(const std::string& action)> allows; // without a name: what nobody is ever led to
    std::function<void(const std::string& action)> hears;  // it has been done
};

Guide& guide(); // empty: the player does as they like

// Does it if the guide allows. `act` may return false: then nothing came of it, and the guide doesn't hear of it.
template <class Act>
void doGuided(const std::string& action, const Act& act)
{
    if (guide().allows && !guide().allows(action))
        return;
    bool isDone = true;
    if constexpr (std::is_void_v<decltype(act())>)
        act();
    else
        isDone = act();
    if (isDone && !action.empty() && guide().hears)
        guide().hears(action);
}

} // namespace engine
