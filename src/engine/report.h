// Faults that the game survives: bad content, a missing file, a program error inside one callback. Each is told on the
// error output and in the log, once, with the place it came from, and the game goes on with what it has.
#pragma once

#include <sstream>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

void reportText(std::string text);

template <class... Parts>
void report(const Parts&... parts)
{
    std::ostringstream text;
    (text << ... << parts);
    reportText(std::move(text).str());
}

// What was reported since the last call; tests read it.
std::vector<std::string> takeReports();

// Runs a callback of the game. An exception that escapes it is reported with the callback's name and ends only that
// callback.
template <class F>
void guarded(std::string_view where, F&& callback) noexcept
try
{
    callback();
}
catch (const std::exception& error)
{
    report(where, ": ", error.what());
}

} // namespace engine
